#pragma once
// A line of text that the player types. A tap selects all of it, another one sets the caret; the clipboard
// works with the usual keys. Return, or a tap elsewhere, ends the editing. For several lines see TextArea.

#include <string>

#include "engine/core/Event.h"
#include "engine/ui/Control.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

NAMED_ENUM(InputContent, Standard, Integer, Decimal)

class InputField : public Control, public ClickHandler {
 public:
  Ref<Text> label;               // shows what was typed; its parent should have a RectMask
  Ref<SceneObject> placeholder;  // seen while there is nothing
  InputContent contentType = InputContent::Standard;
  int characterLimit = 0;  // 0: none
  bool isReady = false;    // takes what is typed as soon as it appears, without a tap
  Color caretColor{1, 1, 1, 1};
  Color selectionColor{0.3f, 0.55f, 1, 0.4f};
  Event<std::string> onChange;  // also when code sets the text
  Event<std::string> onEndEdit;

  InputField() { springy = false; }
  const std::string& Value() const { return text_; }
  void SetValue(const std::string& text);
  void SetValueWithoutNotify(const std::string& text);

  void Focus();
  void EndEdit();
  bool IsFocused() const { return Focused() == this; }
  // The one that takes what is typed, or none. Keys mean nothing else meanwhile.
  static InputField* Focused();
  Rect CaretOnScreen() const;  // in pixels

  void Wake() override;
  void Frame() override;
  void LateFrame() override;
  void Disable() override;
  void PointerClick(const Pointer& pointer) override;

  FIELDS_OF(Control, label, placeholder, contentType, characterLimit, isReady, caretColor, selectionColor,
            onChange, onEndEdit, text_)
  ACTIONS_OF(Control, SetValue, Focus, EndEdit)

 protected:
  bool hasLines_ = false;
  float scrolled_ = 0;  // how far the label has moved up

  void LimitScroll();

 private:
  // Between two letters: in a line of the label, in units from its left edge.
  struct Gap {
    size_t line;
    float x;
  };

  void ShowText();
  void Accept();                            // all letters but those that are being composed
  size_t Insert(const std::string& typed);  // gives how many letters had room
  void TakeTyped();
  void Erase(size_t from, size_t to);
  void HandleKeys();
  bool IsAllowed(char32_t character) const;
  bool IsPressedAgain(std::string_view key);
  void MoveCaret();
  // For each line of the label the letter with which it begins.
  std::vector<size_t> LineStarts();
  Gap GapBefore(size_t letter);
  size_t LetterAt(const Gap& gap);
  void ShowCaret();
  void ScrollToCaret(const Gap& caret);

  std::string text_;
  std::string before_;      // what stood there when editing began
  std::u32string letters_;  // the text, as it is edited
  size_t caret_ = 0;        // before this letter
  size_t composed_ = 0;     // letters that an input method may still change
  size_t composedAt_ = 0;   // where these begin
  bool allSelected_ = false;
  bool hasAppeared_ = false;
  Vec2 labelPlace_;  // while the text fits
  Ref<Image> caretImage_, selection_;
  std::string_view repeated_;  // the key that is held
  double repeatsAt_ = 0;
  double caretSetAt_ = 0;
};

#pragma once
// Shows what is chosen, and opens a list to choose from.

#include <string>
#include <vector>

#include "engine/core/Event.h"
#include "engine/ui/Control.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

struct DropdownOption {
  std::string text;
  Ref<Sprite> picture;

  FIELDS(text, picture)
};

class Dropdown : public Control, public ClickHandler {
 public:
  std::vector<DropdownOption> options;
  // What shows the choice; the picture may be missing.
  Ref<Text> caption;
  Ref<Image> captionPicture;
  // The list, inactive until it is opened, and the row in it that is copied for each option: a button with a
  // text and perhaps, as "Picture", an image.
  Ref<SceneObject> list;
  Ref<SceneObject> row;
  Event<int> onChange;  // also when code chooses

  int Value() const { return value_; }
  void SetValue(int index);
  void SetValueWithoutNotify(int index);
  void AddOptions(const std::vector<std::string>& texts);

  void Open();
  void Close();
  bool IsOpen() const { return bool(catcher_); }
  static Dropdown* Opened();  // the one whose list is open, which Escape closes

  void Wake() override { SetValueWithoutNotify(value_); }
  void LateFrame() override;
  void Disable() override;
  void PointerClick(const Pointer&) override { Open(); }

  FIELDS_OF(Control, options, caption, captionPicture, list, row, onChange, value_)
  ACTIONS_OF(Control, SetValue, Open, Close)

 private:
  void ShowOption(const DropdownOption& option, Text* text, Image* picture) const;
  // In the place of the control, but on top of everything else.
  SceneObject* MakeStand();
  void AddRow(int index);

  int value_ = 0;
  Ref<SceneObject> catcher_;  // covers everything beneath the open list
  std::vector<Ref<SceneObject>> rows_;
};

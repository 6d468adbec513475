#include "engine/ui/InputField.h"

#include "engine/core/Time.h"
#include "engine/input/Input.h"
#include "engine/services/Desktop.h"
#include "engine/text/Utf8.h"
#include "engine/ui/Canvas.h"

REGISTER(InputField);

namespace {

Ref<InputField> focused;

Image* MakeBar(const char* name, Text& label, Color color) {
  auto* bar = SceneObject::Make(name, label.Object())->Add<Image>();
  bar->color = color;
  bar->takesInput = false;
  return bar;
}

}  // namespace

void InputField::Fields(FieldVisitor& visitor) {
  Control::Fields(visitor);
  static const detail::FieldNames names(
      "label, placeholder, contentType, characterLimit, caretColor, selectionColor, onChange, onEndEdit, "
      "text");
  detail::VisitFields(visitor, names, label, placeholder, contentType, characterLimit, caretColor,
                      selectionColor, onChange, onEndEdit, text_);
}

InputField* InputField::Focused() { return focused.Get(); }

// ---- Text --------------------------------------------------------------------------------------------

void InputField::Wake() {
  if (label) {
    label->richText = label->wrap = false;
    labelX_ = label->Area().AnchoredPosition().x;
  }
  SetValueWithoutNotify(text_);
}

void InputField::SetValue(const std::string& text) {
  if (text == text_) return;
  SetValueWithoutNotify(text);
  onChange.Invoke(text_);
}

void InputField::SetValueWithoutNotify(const std::string& text) {
  text_ = text;
  caret_ = text_.size();
  allSelected_ = false;
  ShowText();
}

void InputField::ShowText() {
  if (label) label->text = text_;
  if (placeholder) placeholder->SetActive(text_.empty());
  caretSetAt_ = Time::real;
}

bool InputField::IsAllowed(char32_t c) const {
  if (c < ' ' || c == 0x7F) return false;
  if (contentType == InputContent::Standard) return true;
  if (c == '-') return caret_ == 0 && !text_.starts_with('-');
  if (c == '.') return contentType == InputContent::Decimal && text_.find('.') == text_.npos;
  return c >= '0' && c <= '9';
}

void InputField::Insert(std::string_view typed) {
  if (allSelected_) Erase(0, text_.size());
  for (size_t at = 0; at < typed.size();) {
    const char32_t character = NextCharacter(typed, at);
    if (!IsAllowed(character) || (characterLimit > 0 && CountCharacters(text_) >= characterLimit)) continue;
    std::string bytes;
    AppendCharacter(bytes, character);
    text_.insert(caret_, bytes);
    caret_ += bytes.size();
  }
}

void InputField::Erase(size_t from, size_t to) {
  text_.erase(from, to - from);
  caret_ = from;
  allSelected_ = false;
}

// ---- Editing -----------------------------------------------------------------------------------------

void InputField::Focus() {
  if (IsFocused() || !IsActive() || !IsInteractable()) return;
  if (focused) focused->EndEdit();
  focused = this;
  before_ = text_;
  caret_ = text_.size();
  allSelected_ = !text_.empty();
  caretSetAt_ = Time::real;
}

void InputField::EndEdit() {
  if (!IsFocused()) return;
  focused = nullptr;
  allSelected_ = false;
  ShowCaret();
  onEndEdit.Invoke(text_);
}

void InputField::Disable() {
  Control::Disable();
  if (IsFocused()) focused = nullptr;
}

void InputField::PointerClick(const Pointer& pointer) {
  if (!IsFocused()) return Focus();
  const Canvas* canvas = Canvas::Of(*Object());
  if (!label || !canvas) return;
  allSelected_ = false;
  caretSetAt_ = Time::real;
  const float x = label->Object()->ToLocal(canvas->ToWorld(pointer.position)).x - label->Area().Local().x;
  // The nearest gap between two characters.
  caret_ = text_.size();
  float nearest = std::abs(x - CaretX());
  for (const TextGlyph& glyph : label->Layout().glyphs) {
    const float distance = std::abs(x - glyph.pen.x);
    if (distance >= nearest) continue;
    nearest = distance;
    caret_ = glyph.source;
  }
}

bool InputField::IsPressedAgain(std::string_view key) {
  if (Input::IsKeyDown(key)) {
    repeated_ = key;
    repeatsAt_ = Time::real + 0.4;
    return true;
  }
  if (repeated_ != key || !Input::IsKeyHeld(key) || Time::real < repeatsAt_) return false;
  repeatsAt_ = Time::real + 0.035;
  return true;
}

void InputField::HandleKeys() {
  if (Input::IsKeyHeld("left ctrl") || Input::IsKeyHeld("right ctrl")) {
    if (Input::IsKeyDown("a")) allSelected_ = !text_.empty();
    const bool cut = Input::IsKeyDown("x");
    if (cut || Input::IsKeyDown("c")) Desktop::SetClipboard(text_);
    if (cut) Erase(0, text_.size());
    if (Input::IsKeyDown("v")) Insert(Desktop::Clipboard());
    return;
  }
  Insert(Input::TypedText());
  const bool back = IsPressedAgain("backspace"), forth = IsPressedAgain("delete");
  if ((back || forth) && allSelected_) {
    Erase(0, text_.size());
  } else if (back) {
    Erase(CharacterBefore(text_, caret_), caret_);
  } else if (forth && caret_ < text_.size()) {
    size_t end = caret_;
    NextCharacter(text_, end);
    Erase(caret_, end);
  }
  const size_t caret = caret_;
  if (IsPressedAgain("left")) caret_ = CharacterBefore(text_, caret_);
  if (IsPressedAgain("right") && caret_ < text_.size()) NextCharacter(text_, caret_);
  if (Input::IsKeyDown("home")) caret_ = 0;
  if (Input::IsKeyDown("end")) caret_ = text_.size();
  if (caret_ == caret) return;
  allSelected_ = false;
  caretSetAt_ = Time::real;
}

void InputField::Frame() {
  if (!IsFocused()) return;
  const std::string text = text_;
  HandleKeys();
  if (text_ != text) {
    ShowText();
    onChange.Invoke(text_);
  }
  for (const Touch& touch : Input::Touches()) {
    if (touch.phase != TouchPhase::Began) continue;
    const SceneObject* on = UiPointer::ObjectAt(touch.position);
    if (!on || !on->IsBelow(Object())) return EndEdit();
  }
  if (Input::IsKeyDown("escape")) SetValue(before_);
  if (Input::IsKeyDown("escape") || Input::IsKeyDown("return") || Input::IsKeyDown("keypad enter"))
    return EndEdit();
  ShowCaret();
}

// ---- Caret -------------------------------------------------------------------------------------------

float InputField::CaretX() {
  const TextLayout& layout = label->Layout();
  for (const TextGlyph& glyph : layout.glyphs)
    if (glyph.source >= caret_) return glyph.pen.x;
  return layout.lines[0].left + layout.lines[0].width;
}

void InputField::ShowCaret() {
  if (!label) return;
  if (!caretImage_) {
    selection_ = MakeBar("Selection", *label, selectionColor);
    caretImage_ = MakeBar("Caret", *label, caretColor);
  }
  // Half a second on, half a second off; on while something happens.
  const bool blinks = std::fmod(Time::real - caretSetAt_, 1) < 0.5;
  caretImage_->Object()->SetActive(IsFocused() && !allSelected_ && blinks);
  selection_->Object()->SetActive(IsFocused() && allSelected_);

  const float height = label->fontSize * 1.15f, x = CaretX();
  const TextLine& line = label->Layout().lines[0];
  const auto place = [&](Image& bar, float left, float width) {
    bar.Area().SetAnchors({0, 0.5f}, {0, 0.5f});
    bar.Area().SetPivot({0, 0.5f});
    bar.Area().SetSizeDelta({width, height});
    bar.Area().SetAnchoredPosition({left, 0});
  };
  place(*caretImage_, x, std::max(2.f, label->fontSize * 0.06f));
  place(*selection_, line.left, line.width);

  // A text that is too long slides, so that the caret is seen.
  UiRect& area = label->Area();
  const float shift = IsFocused() ? std::max(0.f, x - area.Size().x + 4) : 0;
  area.SetAnchoredPosition({labelX_ - shift, area.AnchoredPosition().y});
}

#include "engine/ui/InputField.h"

#include "engine/core/Time.h"
#include "engine/core/Unicode.h"
#include "engine/input/Input.h"
#include "engine/services/Desktop.h"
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
  letters_ = ToCodePoints(text);
  caret_ = letters_.size();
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
  if (c == '-') return caret_ == 0 && !letters_.starts_with(U'-');
  if (c == '.') return contentType == InputContent::Decimal && letters_.find(U'.') == letters_.npos;
  return c >= '0' && c <= '9';
}

void InputField::Insert(const std::string& typed) {
  if (typed.empty()) return;
  if (allSelected_) Erase(0, letters_.size());
  for (char32_t letter : ToCodePoints(typed)) {
    const bool isFull = characterLimit > 0 && int(letters_.size()) >= characterLimit;
    if (!isFull && IsAllowed(letter)) letters_.insert(caret_++, 1, letter);
  }
}

void InputField::Erase(size_t from, size_t to) {
  letters_.erase(from, to - from);
  caret_ = from;
  allSelected_ = false;
}

// ---- Editing -----------------------------------------------------------------------------------------

void InputField::Focus() {
  if (IsFocused() || !IsActive() || !IsInteractable()) return;
  if (focused) focused->EndEdit();
  focused = this;
  before_ = text_;
  caret_ = letters_.size();
  allSelected_ = !letters_.empty();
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
  // The nearest gap between two letters.
  caret_ = letters_.size();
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
    if (Input::IsKeyDown("a")) allSelected_ = !letters_.empty();
    const bool cut = Input::IsKeyDown("x");
    if (cut || Input::IsKeyDown("c")) Desktop::SetClipboard(text_);
    if (cut) Erase(0, letters_.size());
    if (Input::IsKeyDown("v")) Insert(Desktop::Clipboard());
    return;
  }
  Insert(Input::TypedText());
  const bool back = IsPressedAgain("backspace"), forth = IsPressedAgain("delete");
  if ((back || forth) && allSelected_) {
    Erase(0, letters_.size());
  } else if (back && caret_ > 0) {
    Erase(caret_ - 1, caret_);
  } else if (forth && caret_ < letters_.size()) {
    Erase(caret_, caret_ + 1);
  }
  const size_t caret = caret_;
  if (IsPressedAgain("left") && caret_ > 0) --caret_;
  if (IsPressedAgain("right") && caret_ < letters_.size()) ++caret_;
  if (Input::IsKeyDown("home")) caret_ = 0;
  if (Input::IsKeyDown("end")) caret_ = letters_.size();
  if (caret_ == caret) return;
  allSelected_ = false;
  caretSetAt_ = Time::real;
}

void InputField::Frame() {
  if (!IsFocused()) return;
  HandleKeys();
  if (std::string text = ToUtf8(letters_); text != text_) {
    text_ = std::move(text);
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

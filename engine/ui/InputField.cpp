/*
 * Turns keys, typed letters and taps into an edited text, and shows it with a caret or a selection
 * of the whole. letters_ is what stands on the screen; text_ is the accepted value, which lacks
 * what an input method is still composing. Accept brings text_ up to date and tells the listeners.
 * In a frame the focused field takes keys, accepts, moves the caret and then shows it, in that
 * order, because caret places are read from the label's layout. All fields share one variable for
 * the focus, so at most one is edited at a time.
 */
#include "engine/ui/InputField.h"

#include <algorithm>
#include <utility>

#include "engine/core/Stage.h"
#include "engine/core/Time.h"
#include "engine/core/Unicode.h"
#include "engine/input/Input.h"
#include "engine/platform/Window.h"
#include "engine/services/Desktop.h"
#include "engine/text/Typeface.h"
#include "engine/ui/Canvas.h"

REGISTER(InputField);

namespace {

Ref<InputField> focused;
OnStage listen(Stage::Layout,
               [] { Window::SetTyping(focused ? std::optional(focused->CaretOnScreen()) : std::nullopt); });

// The bars are children of the label, so they slide along when it scrolls, and their places count
// in its units. They take no input, so a tap on them is not kept from the field.
Image* MakeBar(const char* name, Text& label, Color color) {
  auto* bar = SceneObject::Make(name, label.Object())->Add<Image>();
  bar->color = color;
  bar->takesInput = false;
  return bar;
}

}  // namespace

InputField* InputField::Focused() { return focused.Get(); }

// ---- Text --------------------------------------------------------------------------------------------

void InputField::Wake() {
  if (label) {
    // With markup off, a glyph's source can serve as an index into letters_, on which all caret
    // places rest.
    label->richText = false;
    label->wrap = hasLines_;
    labelPlace_ = label->Area().AnchoredPosition();
  }
  // Brings letters_, label and placeholder in line with the stored text, without onChange.
  SetValueWithoutNotify(text_);
}

void InputField::SetValue(const std::string& text) {
  if (text == text_) return;
  SetValueWithoutNotify(text);
  onChange.Invoke(text_);
}

void InputField::SetValueWithoutNotify(const std::string& text) {
  text_ = text;
  // One entry per code point, so that caret and limit count letters and not UTF-8 bytes.
  letters_ = ToCodePoints(text);
  caret_ = letters_.size();
  composed_ = 0;
  allSelected_ = false;
  ShowText();
}

void InputField::ShowText() {
  if (label) label->text = ToUtf8(letters_);
  if (placeholder) placeholder->SetActive(letters_.empty());
  // Besides starting the blinking anew, this makes ScrollToCaret follow the caret in this frame.
  caretSetAt_ = Time::real;
}

// Decides by where the caret stands now. In a number a minus fits only at the very start and only
// once: with "5" it is refused behind the digit, but before it gives "-5".
bool InputField::IsAllowed(char32_t c) const {
  if (hasLines_ && (c == '\n' || c == '\t')) return true;
  if (c < ' ' || c == 0x7F) return false;
  if (contentType == InputContent::Standard) return true;
  if (c == '-') return caret_ == 0 && !letters_.starts_with(U'-');
  if (c == '.') return contentType == InputContent::Decimal && letters_.find(U'.') == letters_.npos;
  return c >= '0' && c <= '9';
}

// Letters that are refused or have no room are skipped, and the rest goes on: "1a2" becomes "12"
// in an Integer field. With a limit of 3 and "ab" there, "cde" adds only the c and gives 1.
size_t InputField::Insert(const std::string& typed) {
  if (typed.empty()) return 0;
  if (allSelected_) Erase(0, letters_.size());
  // Taken after the erasing, which moves the caret to 0.
  const size_t from = caret_;
  for (char32_t letter : ToCodePoints(typed)) {
    const bool isFull = characterLimit > 0 && int(letters_.size()) >= characterLimit;
    if (!isFull && IsAllowed(letter)) letters_.insert(caret_++, 1, letter);
  }
  return caret_ - from;
}

void InputField::Erase(size_t from, size_t to) {
  letters_.erase(from, to - from);
  caret_ = from;
  // Indices behind the gap have shifted, so composedAt_ no longer holds.
  composed_ = 0;
  allSelected_ = false;
}

// Does nothing if the value is the same, so it can run each frame. Listeners are called last, when
// text, label and caret already agree.
void InputField::Accept() {
  std::u32string letters = letters_;
  if (composed_ > 0) letters.erase(composedAt_, composed_);
  std::string text = ToUtf8(letters);
  if (text == text_) return;
  text_ = std::move(text);
  ShowText();
  onChange.Invoke(text_);
}

// What is being composed stands among the letters already. It counts once it is typed, or the editing ends.
void InputField::TakeTyped() {
  const std::optional<std::string>& composed = Input::ComposedText();
  // The last composition is replaced as a whole. After "ab", composing "ni" makes "abni" with
  // composedAt_ 2; when "nih" follows, letters 2 and 3 go and three come in. Accept gives "ab" all
  // the while.
  if (composed_ > 0 && (composed || !Input::TypedText().empty())) Erase(composedAt_, composedAt_ + composed_);
  Insert(Input::TypedText());
  if (!composed) return;
  composed_ = Insert(*composed);
  // Counted back from the caret, since Insert may have erased a selection first or dropped
  // letters.
  composedAt_ = caret_ - composed_;
  // Accept leaves composed letters out and may see no change, so the label is set here.
  ShowText();
}

// ---- Editing -----------------------------------------------------------------------------------------

void InputField::Focus() {
  if (IsFocused() || !IsActive() || !IsInteractable()) return;
  // The former field ends first, and its listeners run before this one takes the focus.
  if (focused) focused->EndEdit();
  focused = this;
  before_ = text_;
  composed_ = 0;
  caret_ = letters_.size();
  allSelected_ = !letters_.empty();
  caretSetAt_ = Time::real;
}

void InputField::EndEdit() {
  if (!IsFocused()) return;
  // Cleared before listeners run, so an EndEdit called from one of them returns at once. Setting
  // composed_ to 0 then lets Accept count the composed letters too.
  focused = nullptr;
  composed_ = 0;
  Accept();
  allSelected_ = false;
  ShowCaret();
  onEndEdit.Invoke(text_);
}

void InputField::Disable() {
  Control::Disable();
  // Focus is dropped without EndEdit, so onEndEdit is not invoked.
  if (IsFocused()) focused = nullptr;
  hasAppeared_ = false;
}

void InputField::PointerClick(const Pointer& pointer) {
  if (!IsFocused()) return Focus();
  const Canvas* canvas = Canvas::Of(*Object());
  if (!label || !canvas) return;
  allSelected_ = false;
  caretSetAt_ = Time::real;
  const Rect area = label->Area().Local();
  // Measured from the label's upper left corner with y upwards, so places and line bottoms are
  // negative further down.
  const Vec2 place = label->Object()->ToLocal(canvas->ToWorld(pointer.position)) - Vec2{area.x, area.Top()};
  const std::vector<TextLine>& lines = label->Layout().lines;
  size_t line = 0;
  while (line + 1 < lines.size() && place.y < lines[line].bottom) ++line;
  caret_ = LetterAt({line, place.x});
}

// True when the key goes down, then again after 0.4 seconds and at most every 0.035 seconds while
// it is held. Only the key pressed last repeats. The view is kept across frames, so pass string
// literals.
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
  TakeTyped();
  if (Input::IsKeyHeld("left ctrl") || Input::IsKeyHeld("right ctrl")) {
    if (Input::IsKeyDown("a")) allSelected_ = !letters_.empty();
    const bool cut = Input::IsKeyDown("x");
    if (cut || Input::IsKeyDown("c")) Desktop::SetClipboard(text_);
    if (cut) Erase(0, letters_.size());
    if (Input::IsKeyDown("v")) Insert(Desktop::Clipboard());
    // With ctrl held, the keys below do nothing.
    return;
  }
  const bool back = IsPressedAgain("backspace"), forth = IsPressedAgain("delete");
  if ((back || forth) && allSelected_) {
    Erase(0, letters_.size());
  } else if (back && caret_ > 0) {
    Erase(caret_ - 1, caret_);
  } else if (forth && caret_ < letters_.size()) {
    Erase(caret_, caret_ + 1);
  }
  if (hasLines_ && (IsPressedAgain("return") || IsPressedAgain("keypad enter"))) Insert("\n");
}

void InputField::MoveCaret() {
  // Also where the caret stays: what comes next stands beside the text, not in its place.
  constexpr const char* kKeys[] = {"left", "right", "up", "down", "home", "end"};
  if (std::ranges::any_of(kKeys, Input::IsKeyDown)) {
    allSelected_ = false;
    caretSetAt_ = Time::real;
  }
  // The caret moves sideways first; up and down then start from the new place.
  const size_t caret = caret_;
  if (IsPressedAgain("left") && caret_ > 0) --caret_;
  if (IsPressedAgain("right") && caret_ < letters_.size()) ++caret_;
  if (label) {
    const Gap gap = GapBefore(caret_);
    constexpr float kFar = 1e5f;
    if (IsPressedAgain("up") && gap.line > 0) caret_ = LetterAt({gap.line - 1, gap.x});
    if (IsPressedAgain("down")) caret_ = LetterAt({gap.line + 1, gap.x});
    if (Input::IsKeyDown("home")) caret_ = LetterAt({gap.line, -kFar});
    if (Input::IsKeyDown("end")) caret_ = LetterAt({gap.line, kFar});
  }
  if (caret_ != caret) caretSetAt_ = Time::real;
}

void InputField::Frame() {
  // The flag is set even if isReady is false, so turning that on later has no effect until the
  // field was disabled and enabled again.
  if (!std::exchange(hasAppeared_, true) && isReady) Focus();
  if (!IsFocused()) return;
  HandleKeys();
  Accept();
  MoveCaret();
  for (const Touch& touch : Input::Touches()) {
    if (touch.phase != TouchPhase::Began) continue;
    const SceneObject* on = UiPointer::ObjectAt(touch.position);
    if (!on || !on->IsBelow(Object())) return EndEdit();
  }
  ShowCaret();
}

// Last in the frame: to others with the same keys it is still focused.
void InputField::LateFrame() {
  if (!IsFocused()) return;
  // Goes back to the text from before the focus; this drops composed letters too, so EndEdit does
  // not accept them.
  if (Input::IsKeyDown("escape")) SetValue(before_);
  const bool isEntered = Input::IsKeyDown("return") || Input::IsKeyDown("keypad enter");
  if (Input::IsKeyDown("escape") || (isEntered && !hasLines_)) EndEdit();
}

// ---- Caret -------------------------------------------------------------------------------------------

std::vector<size_t> InputField::LineStarts() {
  const TextLayout& layout = label->Layout();
  std::vector<size_t> starts;
  size_t next = 0;
  for (const TextLine& line : layout.lines) {
    starts.push_back(line.begin < line.end ? layout.glyphs[line.begin].source : next);
    next = line.begin < line.end ? layout.glyphs[line.end - 1].source + 1 : next;
    if (next < letters_.size() && letters_[next] == '\n') ++next;
  }
  return starts;
}

InputField::Gap InputField::GapBefore(size_t letter) {
  const std::vector<size_t> starts = LineStarts();
  const TextLayout& layout = label->Layout();
  const size_t line = size_t(std::ranges::upper_bound(starts, letter) - starts.begin()) - 1;
  const TextLine& place = layout.lines[line];
  for (size_t i = place.begin; i < place.end; ++i)
    if (layout.glyphs[i].source >= letter) return {line, layout.glyphs[i].pen.x};
  if (place.begin == place.end) return {line, place.left};
  const TextGlyph& last = layout.glyphs[place.end - 1];  // a blank, maybe, which counts for no width
  Typeface* typeface = last.face.typeface;
  return {line, last.pen.x + (typeface ? typeface->Advance(last.character, last.face.bold) * last.size : 0)};
}

// Tries each gap of the line and takes the nearest; of two equally near, the earlier. A very large
// x on either side thus finds the line's start or end.
size_t InputField::LetterAt(const Gap& gap) {
  const std::vector<size_t> starts = LineStarts();
  const size_t line = std::min(gap.line, starts.size() - 1);
  // Before the line feed, or before the last letter of a line that was wrapped.
  const size_t last = line + 1 < starts.size() ? starts[line + 1] - 1 : letters_.size();
  size_t nearest = starts[line];
  for (size_t letter = starts[line]; letter <= last; ++letter)
    if (std::abs(GapBefore(letter).x - gap.x) < std::abs(GapBefore(nearest).x - gap.x)) nearest = letter;
  return nearest;
}

void InputField::ShowCaret() {
  if (!label) return;
  // Made when first needed; until then CaretOnScreen gives the field's own rectangle.
  if (!caretImage_) {
    selection_ = MakeBar("Selection", *label, selectionColor);
    caretImage_ = MakeBar("Caret", *label, caretColor);
  }
  // Half a second on, half a second off; on while something happens.
  const bool blinks = std::fmod(Time::real - caretSetAt_, 1) < 0.5;
  caretImage_->Object()->SetActive(IsFocused() && !allSelected_ && blinks);
  selection_->Object()->SetActive(IsFocused() && allSelected_);

  const Gap caret = GapBefore(caret_);
  const TextLayout& layout = label->Layout();
  const TextLine& line = layout.lines[caret.line];
  const float side = hasLines_ ? 1 : 0.5f;  // a single line is centred
  const auto place = [&](Image& bar, Rect rect) {
    bar.Area().SetAnchors({0, side}, {0, side});
    bar.Area().SetPivot({0, side});
    bar.Area().SetSizeDelta(rect.Size());
    bar.Area().SetAnchoredPosition({rect.x, rect.y});
  };
  const float height = label->fontSize * 1.15f, top = hasLines_ ? line.top : 0;
  place(*caretImage_, {caret.x, top, std::max(2.f, label->fontSize * 0.06f), height});
  place(*selection_, {layout.lines[0].left, 0, layout.size.x, hasLines_ ? layout.size.y : height});
  ScrollToCaret(caret);
}

Rect InputField::CaretOnScreen() const {
  return UiRect::Of(caretImage_ ? *caretImage_->Object() : *Object()).ScreenRect();
}

// A text that is too long slides, so that the caret is seen.
void InputField::ScrollToCaret(const Gap& caret) {
  UiRect& area = label->Area();
  if (!hasLines_) {
    // With a width of 200 and the caret at 230 the label moves left by 34, which leaves 4 units
    // for the caret. Without focus the text's beginning shows again.
    const float shift = IsFocused() ? std::max(0.f, caret.x - area.Size().x + 4) : 0;
    return area.SetAnchoredPosition({labelPlace_.x - shift, labelPlace_.y});
  }
  // Only in a frame in which the caret was set, so that scrolling by other means is not undone.
  if (caretSetAt_ == Time::real) {
    const TextLine& line = label->Layout().lines[caret.line];
    // The smallest move that shows the whole line. In an area 50 high, a line from -40 to -60
    // needs a scroll between 10 and 40; from 0 it goes to 10.
    scrolled_ = std::max(std::min(scrolled_, -line.top), -line.bottom - area.Size().y);
  }
  LimitScroll();
}

void InputField::LimitScroll() {
  if (!label) return;
  UiRect& area = label->Area();
  // A text lower than its area gives a range of 0 to 0, so it stays at its place.
  scrolled_ = std::clamp(scrolled_, 0.f, std::max(0.f, label->Layout().size.y - area.Size().y));
  area.SetAnchoredPosition({labelPlace_.x, labelPlace_.y + scrolled_});
}

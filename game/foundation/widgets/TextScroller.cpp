/*
 * Runs a label's text through its parent's width in an endless linear tween, and puts the label
 * back at its home position when stopped. ShowText() starts a run only for a text that overflows.
 */
#include "game/foundation/widgets/TextScroller.h"

#include "engine/ui/Text.h"

REGISTER(TextScroller);

constexpr float kUnitsPerSecond = 200;

void TextScroller::Init() {
  // Wake() and ShowText() both come here. The home position is taken once, since a running label
  // is no longer there.
  if (isInitialised_) return;
  isInitialised_ = true;
  if (!uiText) uiText = Get<Text>();
  homePosition_ = UiRect::Of(*uiText->Object()).AnchoredPosition();
}

void TextScroller::Start() {
  if (auToStart) MoveText();
}

float TextScroller::Window() const { return UiRect::Of(*uiText->Object()->Parent()).Size().x; }

bool TextScroller::IsOverflow() const { return uiText->PreferredWidth() > Window() + offsetOverflow; }

void TextScroller::MoveText() {
  moving_.Kill();
  const std::string once = uiText->text;
  for (int i = 1; i < numberTextDupplicate; ++i) uiText->text += " " + once;

  // Where the text's left edge goes in the window, and the label with it.
  const float width = uiText->PreferredWidth(), window = Window();
  const float from = moveRight ? -width : offsetX + window, to = moveRight ? window : -width;
  // Turns a left edge into the position of the centred label. A text 300 wide in a window of 500
  // gives -100, so to the right it runs from -400 to 400, and at speed 1 its 800 units take 4
  // seconds.
  const float middle = (width - window) / 2;
  UiRect& rect = UiRect::Of(*uiText->Object());
  moving_ = Tweens::Value(uiText.Get()->Self(), from + middle, to + middle,
                          std::abs(to - from) / speed / kUnitsPerSecond,
                          [&rect, y = homePosition_.y](float x) {
                            rect.SetAnchoredPosition({x, y});
                          })
                .Ease(Ease::Linear)
                .Repeat(-1);
}

void TextScroller::Stop() {
  moving_.Kill();
  UiRect::Of(*uiText->Object()).SetAnchoredPosition(homePosition_);
}

void TextScroller::OnTextChange() { MoveText(); }

void TextScroller::ShowText(const std::string& text) {
  Init();
  Stop();
  uiText->text = text;
  if (IsOverflow()) OnTextChange();
}

/*
 * Takes one toast through its life: the text is set and measured, then a single real-time tween
 * drives both height and opacity, and at its end the object returns to its pool before onDone is
 * called.
 */
#include "game/foundation/overlay/Toast.h"

#include <algorithm>

#include "engine/core/Tween.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Text.h"

REGISTER(Toast);

namespace {

constexpr float kSeconds = 2.5f;
constexpr float kHeight = 50;
constexpr float kComing = 0.05f, kGoing = 0.1f;  // shares of the time in which it fades

}  // namespace

void Toast::showToast(const std::string& text, std::function<void()> onDone) {
  label->text = text;
  FitText();
  Object()->SetAsLastSibling();
  Rise(0);
  Tweens::Value(Self(), 0, 1, kSeconds, [this](float share) { Rise(share); })
      .Ease(Ease::Linear)
      .RealTime()
      .OnDone([this, onDone = std::move(onDone)] {
        pool.lock()->Release(Object(), false);
        if (onDone) onDone();
      });
}

void Toast::FitText() {
  UiRect& area = label->Area();
  // The width has to be set first, since the preferred height depends on where the lines wrap.
  area.SetSize({std::min(std::ceil(label->PreferredWidth()), widestText), 0});
  area.SetSize({area.Size().x, label->PreferredHeight()});
  UiRect::Of(*Object()).SetSize(area.Size() + Vec2{10, 10});
}

void Toast::Rise(float share) {
  UiRect::Of(*Object()).SetAnchoredPosition({0, startPosition + kHeight * Eased(Ease::OutQuad, share)});
  // The smaller share wins: of 2.5 s, the first 0.125 s fade in and the last 0.25 s fade out.
  group->alpha = Clamp01(std::min(share / kComing, (1 - share) / kGoing));
}

/*
 * Dims the screen with a fading overlay and a percentage that moves on with each frame.
 * StartLoading resets and fades in; EndLoading completes the percentage, fades out and destroys
 * the object. Frame calls EndLoading by itself when the wait exceeds its limit.
 */
#include "game/foundation/overlay/AlphaLoading.h"

#include "engine/core/Time.h"
#include "engine/core/Tween.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Text.h"

REGISTER(AlphaLoading);

void AlphaLoading::StartLoading(float fadeTime) {
  percent_ = {};
  loadingText->text = percent_.Text();
  shownTime_ = 0;
  isEnding_ = false;
  bg->alpha = 0;
  FadeTo(1, fadeTime);
}

void AlphaLoading::Shade(float fadeTime) {
  StartLoading(fadeTime);
  // Has to follow StartLoading, whose fade towards 1 has just turned the blocking on.
  bg->blocksInput = false;  // whoever plays goes on
  for (SceneObject* sign : bg->Object()->Children()) sign->SetActive(false);
}

void AlphaLoading::EndLoading(float fadeTime) {
  if (Time::scale == 0) return DestroyNow(Object());
  percent_.Finish();
  isEnding_ = true;
  FadeTo(0, fadeTime, [this] { DestroyNow(Object()); });
}

void AlphaLoading::ShowCustomLoadingText(const std::string& text) {
  hasCustomText_ = true;
  loadingText->text = text;
}

void AlphaLoading::Frame() {
  percent_.Step();
  if (!hasCustomText_) loadingText->text = percent_.Text();
  shownTime_ += Time::realDelta;
  // Without the flag each later frame would start the closing fade over, and it would never
  // finish.
  if (shownTime_ > maxTimeDestroy && !isEnding_) EndLoading(0.5f);
}

void AlphaLoading::FadeTo(float alpha, float seconds, std::function<void()> onDone) {
  // An earlier fade is ended first, or both would write the alpha in turn.
  Tweens::Kill(Self());
  // Input is blocked from the start of a fade in and free from the start of a fade out.
  bg->blocksInput = alpha > 0;
  Tweens::Value(Self(), bg->alpha, alpha, seconds, [this](float value) { bg->alpha = value; })
      .RealTime()
      .OnDone(std::move(onDone));
}

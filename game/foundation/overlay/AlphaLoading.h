#pragma once

#include <string>

#include "game/foundation/overlay/CreepingPercent.h"
#include "game/foundation/overlay/Overlay.h"

class CanvasGroup;
class Text;

// Dims the screen during short waits, such as for an ad. It is gone after each of them.
class AlphaLoading : public Overlay<AlphaLoading> {
 public:
  static constexpr char kTemplate[] = "AlphaLoadingCanvas";

  Ref<Text> loadingText;
  Ref<CanvasGroup> bg;
  int maxTimeDestroy = 999999;  // seconds after which it gives up

  void StartLoading(float fadeTime);
  void Shade(float fadeTime);  // for a blink: nothing tells that something loads
  void EndLoading(float fadeTime);
  void ShowCustomLoadingText(const std::string& text);

  void Frame() override;

  FIELDS(loadingText, bg, maxTimeDestroy)

 private:
  void FadeTo(float alpha, float seconds, std::function<void()> onDone = {});

  CreepingPercent percent_;
  bool hasCustomText_ = false;
  bool isEnding_ = false;
  float shownTime_ = 0;
};

#pragma once

#include <vector>

#include "engine/scene/Component.h"

class Camera;
class UiRect;

// Keeps the room that the ad banner takes at the foot of the screen free of anything else, on canvases that
// have no CanvasHelper to do so.
class BannerArea : public Component {
 public:
  static inline Ref<BannerArea> ins;
  static inline float heightDevideWidth = 0;  // 0: there is no banner
  static float Height();                      // in pixels of the screen

  std::vector<Ref<UiRect>> listReposition;  // whose lower edge stands on the banner
  Event<> onSizeChanged;
  Event<> onShowBanner;
  Event<> onHideBanner;

  void Wake() override;
  void Frame() override;
  void Show();
  void Hide();
  static Vec3 ScreenToWorldInOtherCamera(Vec2 point, const Camera& camera);

  FIELDS(listReposition, onShowBanner, onHideBanner)
  ACTIONS(Show, Hide)

 private:
  void LayOut(float width);

  float appliedRatio_ = -1, appliedWidth_ = 0;
};

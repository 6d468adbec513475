/*
 * Shakes, zooms and moves the stage while a song plays, by tweens on the cameras, the stage, the
 * HUD and the background. mapCameraSize and hudZoom hold the sizes at rest: the Set methods for
 * them change these, while the Add methods swing away and come back to them. TakeDrawnSizes has to
 * run before the map zooms and FitStage, which calculate from the sizes it stores. Focusing has
 * two phases: a glide that brings the object to the middle, then FollowFocusObject, called
 * repeatedly, which makes up for the object's movement until time runs out or the object is gone.
 */
#include "game/play/song/StageCamera.h"

#include <cmath>

#include "engine/core/Numbers.h"
#include "engine/core/Time.h"
#include "engine/graphics/Camera.h"
#include "game/hud/GameUI.h"
#include "game/play/song/GameController.h"
#include "game/save/SettingController.h"
#include "game/stage/maps/MapData.h"

// ---- Shakes: "seconds, strength" for the stage and for the camera ------------------------------------

namespace {

struct Shake {
  float seconds = 0, strength = 0;

  // "0.5,0.1" gives 0.5 seconds at strength 0.1, and anything after a second comma is ignored.
  // Parts that are missing or not numbers become 0, which IsAny then turns into no shake at all.
  explicit Shake(const std::string& text) {
    const size_t comma = text.find(',');
    seconds = ParseFloat(text.substr(0, comma)).value_or(0);
    if (comma == std::string::npos) return;
    const std::string rest = text.substr(comma + 1);
    strength = ParseFloat(rest.substr(0, rest.find(','))).value_or(0);
  }
  bool IsAny() const { return seconds > 0 && strength != 0; }
};

// One at a time of each kind; it ends where the object was.
void StartShake(Tween tween, const std::string& id, std::function<void()> restore) {
  Sequence().Append(std::move(tween)).Id(id).OnDone(std::move(restore));
}

void ShakeObject(const Ref<SceneObject>& object, const Shake& shake, const std::string& id, bool position,
                 bool rotation, bool scale) {
  if (!object || !shake.IsAny()) return;
  const float seconds = shake.seconds, strength = shake.strength;
  if (position) {
    // The running shake has to end before `before` is read below; otherwise a shaken position
    // would be taken for the place of rest, and the object would stay displaced.
    Tweens::Complete(id + "position");
    StartShake(Tweens::ShakePosition(object.Get(), seconds, {strength, strength, 0}), id + "position",
               [object, before = object->LocalPosition()] { object->SetLocalPosition(before); });
  }
  if (rotation) {
    Tweens::Complete(id + "rotation");
    // Strength is scaled up for angles, and the turn is about z alone: 0.1 becomes 9.
    StartShake(Tweens::ShakeRotation(object.Get(), seconds, {0, 0, strength * 90}), id + "rotation",
               [object, before = object->LocalAngles()] { object->SetLocalAngles(before); });
  }
  if (scale) {
    Tweens::Complete(id + "scale");
    StartShake(Tweens::ShakeScale(object.Get(), seconds, {strength, strength, 0}), id + "scale",
               [object, before = object->LocalScale()] { object->SetLocalScale(before); });
  }
}

}  // namespace

void StageCamera::ScreenShake(const std::string& stage, const std::string& camera, bool position,
                              bool rotation, bool scale) {
  // The two ids differ, so the stage and the camera can shake at the same time without ending each
  // other's shake.
  ShakeObject(game_.mapData->Object(), Shake(stage), "ScreenShake0", position, rotation, scale);
  ShakeObject(game_.mainCamera->Object(), Shake(camera), "ScreenShake1", position, rotation, scale);
}

// ---- Zooms: only for players who want them -----------------------------------------------------------

namespace {

constexpr float kSmallestView = 0.01f;  // charts ask for anything

void TweenSize(Camera& camera, float size, float seconds, Ease ease = kDefaultEase) {
  // Two tweens writing the same size would fight over it, so the newest replaces the one before.
  Tweens::Kill(camera.Self());
  Tweens::Float(
      camera.Self(), [&camera] { return camera.size; }, [&camera](float now) { camera.size = now; }, size,
      seconds)
      .Ease(ease);
}

}  // namespace

// A pulse: the size jumps at once and eases back to mapCameraSize, which itself stays the same.
// With 5 at rest, a ratio of 0.1 starts at 4.5. A ratio that would leave next to nothing in view,
// such as 1, is ignored together with its HUD pulse.
void StageCamera::AddCameraZoom(float ratio, float hudRatio, float duration) {
  const float size = mapCameraSize - mapCameraSize * ratio;
  if (size < kSmallestView || !SettingController::IsCameraEffectEnable) return;
  game_.mapCamera->size = size;
  TweenSize(*game_.mapCamera, mapCameraSize, duration);
  if (hudRatio != 0) AddCameraHudZoom55(hudRatio, duration, Ease::Linear);
}

void StageCamera::SetCameraZoom(float zoom, float duration, Ease ease) {
  // Calculated from the default size, not the current one, so repeated zooms don't add up: with a
  // default of 5, zoom 2 gives 2.5 each time. Zero and negative zooms become 0 and are turned away
  // by the next check.
  const float size = zoom > 0 ? defaultMapCameraSize / zoom : 0;
  if (size < kSmallestView || !SettingController::IsCameraEffectEnable) return;
  // Stored as the new size at rest, so later pulses come back to this zoom.
  mapCameraSize = size;
  TweenSize(*game_.mapCamera, size, duration, ease);
}

void StageCamera::SetMainCamZoom46(float size, float duration) {
  if (size >= kSmallestView && SettingController::IsCameraEffectEnable)
    TweenSize(*game_.mainCamera, size, duration);
}

void StageCamera::AddCameraHudZoom55(float add, float duration, Ease ease) {
  const float scale = hudZoom + add;
  if (!HasHudZoom() || scale <= 0) return;
  // Jumps to the enlarged scale and eases back to hudZoom. The ids let a new pulse stop the one
  // before it on the tap areas.
  const auto pulse = [&](const Ref<SceneObject>& object, const std::string& id) {
    if (!object) return;
    object->SetLocalScale(scale);
    Tweens::Scale(object.Get(), hudZoom, duration).Ease(ease).Id(id);
  };
  Tweens::Kill(game_.gameUI->hudContainer);
  pulse(game_.gameUI->hudContainer, "");
  Tweens::Kill("AddHudZoom_TapArea1");
  Tweens::Kill("AddHudZoom_TapArea2");
  pulse(game_.notes.first.tTapArea, "AddHudZoom_TapArea1");
  pulse(game_.notes.second.tTapArea, "AddHudZoom_TapArea2");
}

void StageCamera::AddCameraHudZoom54(float add, float duration, float timeBack, Ease ease) {
  if (!HasHudZoom()) return;
  const Ref<SceneObject> hud = game_.gameUI->hudContainer;
  Tweens::Kill(hud);
  if (hudZoom <= 0) return;
  // Eases out and then back, unlike the jump in AddCameraHudZoom55. The zoom to return to is the
  // one in force at the call, kept by the lambda.
  Tweens::Scale(hud.Get(), hudZoom + add, duration).Ease(ease).OnDone([hud, timeBack, zoom = hudZoom] {
    Tweens::Scale(hud.Get(), zoom, timeBack);
  });
}

void StageCamera::SetCameraHudZoom54(float zoom, float duration, Ease ease) {
  if (zoom == 0 || !HasHudZoom()) return;
  Tweens::Kill(game_.gameUI->hudContainer);
  // A negative zoom is stored but not shown; AddCameraHudZoom54 then starts nothing until a
  // positive one is set.
  hudZoom = zoom;
  if (zoom > 0) Tweens::Scale(game_.gameUI->hudContainer.Get(), zoom, duration).Ease(ease);
}

bool StageCamera::HasHudZoom() const {
  return SettingController::IsCameraEffectEnable && game_.gameUI->hudContainer;
}

void StageCamera::SetMapZoom(float zoom, float duration) {
  if (!SettingController::IsCameraEffectEnable || !std::isfinite(zoom)) return;
  SceneObject* stage = game_.mapData->Object();
  Tweens::Kill(stage->Self());
  // The chart's zoom counts from 0 as normal size. Below zero, mapZoom works as a divisor: at size
  // 1, a zoom of 0.5 gives scale 1.5, while -3 gives mapZoom -2 and scale 0.5.
  mapZoom = zoom + 1;
  const float size = defaultMapScale * SettingController::GetMapZoomSetting(game_.songID);
  Tweens::Scale(stage, mapZoom < 0 ? -size / mapZoom : mapZoom * size, duration);
}

void StageCamera::TakeDrawnSizes() {
  drawnMainSize = defaultMainCameraSize = game_.mainCamera->size;
  drawnMapSize = defaultMapCameraSize = mapCameraSize = game_.mapCamera->size;
}

void StageCamera::FitStage(float size) {
  Tweens::Kill(game_.mapCamera);
  // Keeps the current zoom while the default changes: from default 5 with 2.5 at rest, a new
  // default of 6 gives 3. The old default is the divisor, so it may be overwritten only
  // afterwards.
  mapCameraSize *= size / defaultMapCameraSize;
  defaultMapCameraSize = size;
  game_.mapCamera->size = mapCameraSize;
}

void StageCamera::UpdateMapSize() {
  if (defaultMapScale == 0) return;  // the song still loads, and takes its size when it is there
  const float size = defaultMapScale * SettingController::GetMapZoomSetting(game_.songID);
  game_.mapData->Object()->SetLocalScale({size, size, 1});
}

// ---- On an object -------------------------------------------------------------------------------------

void StageCamera::FocusObject(Ref<SceneObject> object) {
  if (!object) return;
  focusObject = object;
  isFocusingObject = true;
  focusObjectElapsed = 0;
  GlideToFocusObject();
}

void StageCamera::GlideToFocusObject() {
  if (!focusObject) return;
  // Holds FollowFocusObject back until the glide is done, because the two places it measures from
  // are taken only then.
  isFocusObjectReady = false;
  Tweens::Kill(game_.background);
  const Vec3 place = game_.background->Position(), focus = focusObject->Position();
  // Moves the background by the object's distance from the origin: with the background at 0 and
  // the object at (3, 1), it goes to (-3, -1).
  Tweens::Move(game_.background.Get(), {place.x - focus.x, place.y - focus.y}, cameraFocusDuration)
      .OnDone([this] {
        if (!focusObject) return;
        focusObjectStart = game_.background->Position();
        focusObjectTarget = focusObject->LocalPosition();
        isFocusObjectReady = true;
      });
}

void StageCamera::FollowFocusObject() {
  if (!isFocusingObject || (focusObject && !isFocusObjectReady)) return;
  // A focusObjectTime of -1 means no time limit. The time of the glide isn't counted, as the early
  // return above skips the clock.
  const bool isOver = focusObjectTime != -1 && focusObjectElapsed >= focusObjectTime;
  if (isOver || !focusObject) {
    isFocusingObject = isFocusObjectReady = false;
    focusObjectTime = -1;
    Tweens::Move(game_.background.Get(), {}, cameraFocusDuration);
    return;
  }
  focusObjectElapsed += Time::delta;
  // Measured from the places stored after the glide rather than from the last frame, so errors
  // don't build up. If the object has moved 2 to the right and the background's scale is 1.5, the
  // background stands 3 to the left of its start.
  const Vec3 way = focusObject->LocalPosition() - focusObjectTarget;
  game_.background->SetPosition(focusObjectStart - way * game_.background->LocalScale().x);
}

/*
 * Notes the object's scale as it wakes; each beat starts again from that, so swells don't add up,
 * and takes twice the time in all, 1 s by default.
 */
#include "game/stage/maps/ImageScaleTick.h"

#include "engine/assets/PackClasses.h"
#include "engine/core/Tween.h"
#include "engine/scene/SceneObject.h"

REGISTER_FOR_PACKS(ImageScaleTick);

void ImageScaleTick::Wake() {
  const Vec3 scale = Object()->LocalScale();
  baseScale_ = {scale.x, scale.y};
}

void ImageScaleTick::Tick(int /*bpm*/) {
  Object()->SetLocalScale(Vec3(baseScale_.x, baseScale_.y, 0));
  Tweens::Scale(Object(), Vec3(scale.x, scale.y, 0), time).OnDone([this] {
    Tweens::Scale(Object(), Vec3(baseScale_.x, baseScale_.y, 0), time);
  });
}

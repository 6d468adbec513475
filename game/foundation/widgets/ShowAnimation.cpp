/*
 * Moves an object out of sight when it is disabled and tweens it to its waking pose when it is
 * enabled. The base class works on scale and local position; the derived one overrides the same
 * steps for anchored positions, fades, a delay and real time. Both keep the tween under way in
 * moving_, which the hiding methods end before they start another.
 */
#include "game/foundation/widgets/ShowAnimation.h"

#include "engine/assets/PackClasses.h"
#include "engine/ui/Image.h"

REGISTER_FOR_PACKS(ShowAnimationTranform);
REGISTER_FOR_PACKS(ShowAnimation);

void ShowAnimationTranform::Wake() {
  // The pose has to be read before Hide() changes it, as later tweens lead back to it.
  defaultScale = Object()->LocalScale();
  defaultPosition = Position();
  Hide();
}

void ShowAnimationTranform::Enable() { moving_ = Show(); }

void ShowAnimationTranform::Disable() { Hide(); }

void ShowAnimationTranform::Hide() {
  moving_.Complete();
  // A fade is put in its shown state, with nothing moved away; a shake has no hidden pose at all.
  const bool comesInWhole = showAnimType == ShowAnimType::FADE;
  if (showAnimType != ShowAnimType::SHAKE) MoveTo(comesInWhole, 0);
}

Tween ShowAnimationTranform::Show() {
  if (showAnimType != ShowAnimType::SHAKE) return MoveTo(true, timeAnim);
  return Tweens::ShakeRotation(Object(), timeAnim, {0, 0, 10}, 10, 45);
}

Vec2 ShowAnimationTranform::Distance() const {
  // Until Wake() has run the scale is all zero and there is no place to measure from. The range
  // test relies on the enum's order: the four MOVE values stand together, just before FADE.
  const bool hasWoken = defaultScale != Vec3{};
  const bool moves = showAnimType >= ShowAnimType::MOVE_FROM_BOTTOM && showAnimType != ShowAnimType::FADE;
  return hasWoken && moves ? Position() - defaultPosition : Vec2{};
}

Vec2 ShowAnimationTranform::Position() const {
  const Vec3 position = Object()->LocalPosition();
  return {position.x, position.y};
}
void ShowAnimationTranform::SetPosition(Vec2 position) {
  Object()->SetLocalPosition({position.x, position.y, Object()->LocalPosition().z});
}

Tween ShowAnimationTranform::MoveTo(bool shown, float seconds) {
  const auto zoom = [&](float hidden) {
    return Tweens::Scale(Object(), defaultScale * (shown ? 1 : hidden), seconds);
  };
  const auto move = [&](float Vec2::*axis, float hidden) {
    // The tween runs on the offset and adds defaultPosition anew at each step. With a default x of
    // 100, MOVE_FROM_LEFT begins at offset -3000, so at x -2900, and ends at 100.
    return Tweens::Float(  // from its place, which may change meanwhile
        Self(), [this, axis] { return (Position() - defaultPosition).*axis; },
        [this, axis](float value) {
          Vec2 position = Position();
          position.*axis = defaultPosition.*axis + value;
          SetPosition(position);
        },
        shown ? 0 : hidden, seconds);
  };
  switch (showAnimType) {
    case ShowAnimType::ZOOM_IN: return zoom(maxZoom);
    case ShowAnimType::MOVE_FROM_BOTTOM: return move(&Vec2::y, -maxHeight);
    case ShowAnimType::MOVE_FROM_TOP: return move(&Vec2::y, maxHeight);
    case ShowAnimType::MOVE_FROM_LEFT: return move(&Vec2::x, -maxWidth);
    case ShowAnimType::MOVE_FROM_RIGHT: return move(&Vec2::x, maxWidth);
    // ZOOM_OUT comes here, and so does FADE in the base class.
    default: return zoom(minZoom);
  }
}

// ---- On the interface ----

void ShowAnimation::HideAnimation() {
  if (showAnimType == ShowAnimType::SHAKE) return;
  moving_.Kill();
  moving_ = MoveTo(false, timeAnim).RealTime();
}

Tween ShowAnimation::Show() { return ShowAnimationTranform::Show().Delay(delayTime).RealTime(); }

Vec2 ShowAnimation::Position() const { return UiRect::Of(*Object()).AnchoredPosition(); }
void ShowAnimation::SetPosition(Vec2 position) { UiRect::Of(*Object()).SetAnchoredPosition(position); }

Tween ShowAnimation::MoveTo(bool shown, float seconds) {
  if (showAnimType != ShowAnimType::FADE) return ShowAnimationTranform::MoveTo(shown, seconds);
  if (auto* image = Get<Image>()) return Tweens::Fade(*image, shown, seconds);
  // Callers chain on the result, so they get a tween of the same length.
  return Tweens::Delayed(Self(), seconds, {});  // nothing that could fade
}

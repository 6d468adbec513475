/*
 * Places its object relative to a point of the map camera's view and shifts it when the screen
 * changes size. OnUpdatePosition places it and remembers the corner, from which FollowResize works
 * out how far to move. A resize with no corner remembered only records one.
 */
#include "game/stage/maps/WorldObjectPositionController.h"

#include "engine/assets/PackClasses.h"
#include "engine/graphics/Camera.h"
#include "engine/platform/Window.h"
#include "engine/scene/Scenes.h"

REGISTER_FOR_PACKS(WorldObjectPositionController);

void WorldObjectPositionController::Wake() {
  start_ = Object()->Position();
  // The handle is kept so that Destroy can take the listener off again.
  listener_ = Screen::OnResize().Add(Bind([this] { FollowResize(); }));
}

void WorldObjectPositionController::Destroy() { Screen::OnResize().Remove(listener_); }

std::optional<Vec2> WorldObjectPositionController::Corner() const {
  const SceneObject* object = Scenes::Find("MapCamera");
  const auto* camera = object ? object->Get<Camera>() : nullptr;
  if (!camera) return {};
  const Vec3 low = camera->ScreenToWorld({});
  const Vec3 high = camera->ScreenToWorld(Screen::Size());
  // The anchors run row by row from the top, hence y from high to low. BOTTOM_LEFT is 6: column 0,
  // row 2, so low.x and low.y.
  const float x[] = {low.x, 0, high.x}, y[] = {high.y, 0, low.y};
  return Vec2{x[int(anchor) % 3], y[int(anchor) / 3]};
}

void WorldObjectPositionController::OnUpdatePosition() {
  corner_ = Corner();
  if (!corner_ || anchor == Anchor::MIDDLE_CENTER) return;
  const bool staysInX = int(anchor) % 3 == 1, staysInY = int(anchor) / 3 == 1;
  Object()->SetPosition({staysInX ? start_.x : corner_->x - offsetPosition.x,
                         staysInY ? start_.y : corner_->y - offsetPosition.y, start_.z});
}

// By as much as its corner moved: the stage may stand elsewhere at that moment, following a singer.
void WorldObjectPositionController::FollowResize() {
  const std::optional<Vec2> corner = Corner();
  if (corner && corner_) Object()->SetPosition(Object()->Position() + Vec3(*corner - *corner_));
  corner_ = corner;
}

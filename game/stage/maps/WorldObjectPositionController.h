#pragma once

#include <optional>

#include "engine/core/Math.h"
#include "engine/scene/Component.h"

NAMED_ENUM(Anchor, TOP_LEFT, TOP_CENTER, TOP_RIGHT, MIDDLE_LEFT, MIDDLE_CENTER, MIDDLE_RIGHT, BOTTOM_LEFT,
           BOTTOM_CENTER, BOTTOM_RIGHT)

// Keeps something on the stage at an edge or corner of the screen, whatever its shape. Along an axis where
// the anchor is the middle it stays where it was made.
class WorldObjectPositionController : public Component {
 public:
  Anchor anchor = Anchor::MIDDLE_CENTER;
  Vec3 offsetPosition;  // taken off

  void Wake() override;
  void Destroy() override;

  void SetOffsetPosition(float x, float y, float z) { offsetPosition = {x, y, z}; }
  void OnUpdatePosition();

  FIELDS(anchor, offsetPosition)
  ACTIONS(OnUpdatePosition)

 private:
  // The corner of the map camera's view that it keeps to; 0 along an axis where it stays.
  std::optional<Vec2> Corner() const;
  void FollowResize();

  Vec3 start_;
  std::optional<Vec2> corner_;  // when it was last placed
  int listener_ = 0;
};

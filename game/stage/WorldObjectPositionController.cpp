/*
 * Places an object relative to an edge or corner of what MapCamera shows, by its anchor. An axis
 * that is anchored in the middle keeps its place from Wake, so Wake must come before
 * OnUpdatePosition.
 */
#include "game/stage/WorldObjectPositionController.h"

#include "engine/graphics/Camera.h"
#include "engine/platform/Window.h"
#include "engine/scene/Scenes.h"

REGISTER(WorldObjectPositionController);

void WorldObjectPositionController::Wake() { start_ = Object()->Position(); }

void WorldObjectPositionController::OnUpdatePosition() {
  const SceneObject* object = Scenes::Find("MapCamera");
  const auto* camera = object ? object->Get<Camera>() : nullptr;
  if (!camera || anchor == Anchor::MIDDLE_CENTER) return;

  const Vec3 low = camera->ScreenToWorld({});
  const Vec3 high = camera->ScreenToWorld({float(Screen::Width()), float(Screen::Height())});
  // Anchors count row by row from the top left: 5 is row 1, column 2, so x follows the right edge
  // and y stays.
  const int row = int(anchor) / 3, column = int(anchor) % 3;
  Vec3 place = start_;
  if (column != 1) place.x = (column == 0 ? low : high).x - offsetPosition.x;
  if (row != 1) place.y = (row == 0 ? high : low).y - offsetPosition.y;
  Object()->SetPosition(place);
}

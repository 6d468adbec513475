/*
 * Carries the place of an interface element over to a camera's world by way of screen coordinates,
 * which both cameras understand; UpdatePosition does so once for each call and does not follow the
 * element.
 */
#include "game/stage/decor/UIToWorld.h"

#include <cmath>

#include "engine/assets/PackClasses.h"
#include "engine/graphics/Camera.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/UiRect.h"

REGISTER_FOR_PACKS(UIToWorld);

Vec3 UiToWorldUtil::GetWorldPosition(const UiRect& element, const Camera* uiCamera,
                                     const Camera& targetCamera, float planeDistance) {
  const Vec3 place = element.Object()->Position();
  const Vec3 screen = uiCamera ? uiCamera->WorldToScreen(place) : place;
  // A camera at z = -10 gets a distance of 10.
  if (planeDistance == 0) planeDistance = std::abs(targetCamera.Object()->Position().z);
  return targetCamera.ScreenToWorld({screen.x, screen.y, planeDistance});
}

void UIToWorld::UpdatePosition() {
  if (!uiElement || !targetCamera || !worldObject) return;
  const float distance = std::abs(targetCamera->Object()->Position().z);
  worldObject->SetPosition(
      UiToWorldUtil::GetWorldPosition(*uiElement, uiCamera.Get(), *targetCamera, distance));
}

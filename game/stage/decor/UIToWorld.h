#pragma once

#include "engine/core/Math.h"
#include "engine/scene/Component.h"

class Camera;
class UiRect;

namespace UiToWorldUtil {

// Where the element is seen in a camera's world. `uiCamera`: none for an overlay; `planeDistance` 0: that of
// the plane through the origin.
Vec3 GetWorldPosition(const UiRect& element, const Camera* uiCamera, const Camera& targetCamera,
                      float planeDistance);

}  // namespace UiToWorldUtil

// Puts an object of the world where an element of the interface is.
class UIToWorld : public Component {
 public:
  Ref<UiRect> uiElement;
  Ref<Camera> uiCamera;
  Ref<Camera> targetCamera;
  Ref<SceneObject> worldObject;

  void UpdatePosition();

  FIELDS(uiElement, uiCamera, targetCamera, worldObject)
  ACTIONS(UpdatePosition)
};

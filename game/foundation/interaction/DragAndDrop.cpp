/*
 * Lets the pointer move one object at a time. Objects enter the manager's list when enabled and
 * leave it when disabled. In each frame the manager moves the held object, lets it go, or, on a
 * new press, looks for one below the finger.
 */
#include "game/foundation/interaction/DragAndDrop.h"

#include <algorithm>

#include "engine/assets/PackClasses.h"
#include "engine/graphics/Camera.h"
#include "engine/input/Input.h"
#include "engine/physics/BoxCollider.h"
#include "engine/scene/SceneObject.h"

REGISTER_FOR_PACKS(DragAndDropObject);
REGISTER_FOR_PACKS(DragAndDropObjectManager);

void DragAndDropObject::Enable() {
  // An object enabled before the manager wakes isn't added later, so the manager has to come
  // first.
  if (auto* manager = DragAndDropObjectManager::instance.Get())
    manager->listDragAndDropObject.push_back(this);
}
void DragAndDropObject::Disable() {
  if (auto* manager = DragAndDropObjectManager::instance.Get())
    std::erase(manager->listDragAndDropObject, Ref(this));
}

// Where the finger is for the camera that shows it: stages have one of their own.
static Vec3 FingerFor(const DragAndDropObject& object) {
  const Camera* camera = Camera::ThatShows(*object.Object());
  return camera ? camera->ScreenToWorld(Input::PointerPosition()) : Vec3{};
}

void DragAndDropObjectManager::Frame() {
  const bool isPressed = Input::IsPointerHeld();
  // Only the first frame of a press can pick something: a held finger that slides onto an object
  // doesn't take it.
  const bool isNew = isPressed && !wasPressed_;
  wasPressed_ = isPressed;
  if (dragged_) {
    if (isPressed) {
      const Vec3 place = FingerFor(*dragged_);
      // The object's position jumps to the finger, without regard to where it was gripped, and its
      // depth becomes 0.
      dragged_->Object()->SetPosition({place.x, place.y, 0});
    } else {
      dragged_ = nullptr;
    }
    return;
  }
  if (!isNew) return;
  const auto isBelow = [](const Ref<DragAndDropObject>& object) {
    const auto* collider = object ? object->Get<BoxCollider>() : nullptr;
    return collider && collider->Contains(FingerFor(*object));
  };
  const auto found = std::ranges::find_if(listDragAndDropObject, isBelow);
  if (found != listDragAndDropObject.end()) dragged_ = *found;
}

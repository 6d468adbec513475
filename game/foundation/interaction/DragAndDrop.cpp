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
  if (auto* manager = DragAndDropObjectManager::instance.Get())
    manager->listDragAndDropObject.push_back(this);
}
void DragAndDropObject::Disable() {
  if (auto* manager = DragAndDropObjectManager::instance.Get())
    std::erase(manager->listDragAndDropObject, Ref(this));
}

void DragAndDropObjectManager::Frame() {
  const bool isPressed = Input::IsPointerHeld();
  const bool isNew = isPressed && !wasPressed_;
  wasPressed_ = isPressed;
  const Vec2 finger = Input::PointerPosition();
  const Vec3 place = Camera::Main() ? Camera::Main()->ScreenToWorld({finger.x, finger.y, 0}) : Vec3{};
  if (dragged_) {
    if (isPressed) {
      dragged_->Object()->SetPosition({place.x, place.y, 0});
    } else {
      dragged_ = nullptr;
    }
    return;
  }
  if (!isNew) return;
  const auto isBelow = [&](const Ref<DragAndDropObject>& object) {
    const auto* collider = object ? object->Get<BoxCollider>() : nullptr;
    return collider && collider->Contains({place.x, place.y});
  };
  const auto found = std::ranges::find_if(listDragAndDropObject, isBelow);
  if (found != listDragAndDropObject.end()) dragged_ = *found;
}

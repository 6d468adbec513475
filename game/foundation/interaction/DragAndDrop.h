#pragma once

#include <vector>

#include "engine/scene/Component.h"

// Can be moved with a finger, while there is a manager and by its BoxCollider.
class DragAndDropObject : public Component {
 public:
  void Enable() override;
  void Disable() override;
};

class DragAndDropObjectManager : public Component {
 public:
  static inline Ref<DragAndDropObjectManager> instance;

  std::vector<Ref<DragAndDropObject>> listDragAndDropObject;  // the first one under the finger is taken

  void Wake() override { instance = this; }
  void Frame() override;

 private:
  Ref<DragAndDropObject> dragged_;
  bool wasPressed_ = false;
};

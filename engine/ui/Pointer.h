#pragma once
// Fingers, and the mouse, on the interface. A component that implements one of the interfaces below is told
// what happens on its element, and on those below it in the tree that have no such component themselves.

#include "engine/core/Math.h"
#include "engine/scene/SceneObject.h"

struct Pointer {
  int finger = 0;
  Vec2 position, delta;  // in pixels of the screen
  Vec2 start;            // where it went down
  Ref<SceneObject> on;   // the topmost element beneath it
};

class PressHandler {
 public:
  virtual ~PressHandler() = default;
  virtual void PointerDown(const Pointer&) = 0;
  // Wherever the finger is by now; also when the press turned into a drag of something else.
  virtual void PointerUp(const Pointer&) = 0;
};

// Down and up on the same element.
class ClickHandler {
 public:
  virtual ~ClickHandler() = default;
  virtual void PointerClick(const Pointer&) = 0;
};

// A finger comes when it goes down or slides there; a mouse without its button, too.
class HoverHandler {
 public:
  virtual ~HoverHandler() = default;
  virtual void PointerEnter(const Pointer&) = 0;
  virtual void PointerExit(const Pointer&) = 0;
};

// From the moment that a finger has moved far enough to mean it.
class DragHandler {
 public:
  virtual ~DragHandler() = default;
  // A finger went down that may come to drag. True if that alone was its purpose, as when it stops a list:
  // then it presses nothing.
  virtual bool Catch(const Pointer&) { return false; }
  virtual void DragBegin(const Pointer&) = 0;
  virtual void Drag(const Pointer&) = 0;
  virtual void DragEnd(const Pointer&) = 0;
};

class WheelHandler {
 public:
  virtual ~WheelHandler() = default;
  virtual void PointerWheel(const Pointer&, Vec2 steps) = 0;
};

namespace UiPointer {

// The topmost element at that point of the screen that takes input, or none.
SceneObject* ObjectAt(Vec2 screen);
inline bool IsOverUi(Vec2 screen) { return ObjectAt(screen) != nullptr; }
// The finger of a touch went down on the interface, wherever it is by now.
bool IsOnUi(int finger);
// From now on it isn't, and clicks nothing there.
void LetGo(int finger);
// All that a tap on the object sets off, its sound too.
void Click(SceneObject& object);

}  // namespace UiPointer

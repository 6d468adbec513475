/*
 * Turns each frame's touches and mouse state into calls on the handler interfaces. The topmost
 * element under a point is searched first, then the nearest listener at or above it, and its
 * active components of that kind are told. What a finger presses, may click and may drag is chosen
 * when it goes down and kept in `fingers` under the touch's number, so later events go there
 * wherever the finger is by then. Only hovering follows the finger, and a click compares both
 * ends. The mouse shares slot 0 with the first finger.
 */
#include "engine/ui/Pointer.h"

#include <array>

#include "engine/core/Stage.h"
#include "engine/input/Input.h"
#include "engine/platform/Window.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/DoubleClick.h"
#include "engine/ui/Graphic.h"

namespace {

// ---- What is beneath a point -------------------------------------------------------------------------

bool IsOn(const UiRect& rect, Vec2 world) {
  const SceneObject& object = *rect.Object();
  // The flat case is ruled out first, so that ToLocal is not asked to undo a transform that has no
  // inverse.
  return !object.ToWorld().IsFlat() && rect.Local().Contains(object.ToLocal(world));
}

// Searches depth first: the children from last to first, then the object itself, so what is drawn
// later wins. A child may lie outside its parent's rectangle and still be found, unless the parent
// masks.
SceneObject* TopmostAt(SceneObject& object, Vec2 world) {
  if (!object.IsActiveSelf()) return nullptr;
  const UiRect* rect = object.Rect();
  const bool isInside = rect && IsOn(*rect, world);
  if (rect) {
    // This shuts out the whole subtree, not just the object, and the search goes on with what lies
    // behind it.
    if (rect->group && !rect->group->blocksInput) return nullptr;
    if ((rect->rectMask || rect->mask) && !isInside) return nullptr;
  }
  const auto& children = object.Children();
  for (auto child = children.rbegin(); child != children.rend(); ++child)
    if (SceneObject* found = TopmostAt(**child, world)) return found;
  return isInside && rect->graphic && rect->graphic->takesInput ? &object : nullptr;
}

// ---- Who is told -------------------------------------------------------------------------------------

// The element itself or the nearest above it that listens.
template <class Handler>
Ref<SceneObject> Listener(SceneObject* object) {
  for (; object; object = object->Parent())
    for (Component* component : object->Components())
      if (component->IsActive() && dynamic_cast<Handler*>(component)) return object;
  // Inactive components are passed over, so a disabled handler leaves the event to an ancestor.
  return {};
}

template <class Handler, class... Arguments>
void Tell(const Ref<SceneObject>& object, void (Handler::*what)(const Pointer&, Arguments...),
          const Pointer& pointer, Arguments... arguments) {
  if (!object) return;
  std::vector<Ref<Component>> components;  // any of them may end the others
  for (Component* component : object->Components()) components.push_back(component);
  for (const auto& component : components) {
    // Checked just before each call, since a handler called earlier in this loop may have
    // destroyed or disabled this one.
    if (!component || !component->IsActive()) continue;
    if (auto* handler = dynamic_cast<Handler*>(component.Get())) (handler->*what)(pointer, arguments...);
  }
}

bool IsCaught(const Ref<SceneObject>& dragged, const Pointer& pointer) {
  bool caught = false;
  if (dragged) {
    // The |= does not stop at the first true, so each handler hears of the finger and can stop its
    // own movement.
    for (DragHandler* handler : dragged->GetAll<DragHandler>()) caught |= handler->Catch(pointer);
  }
  return caught;
}

// ---- Fingers -----------------------------------------------------------------------------------------

struct Finger {
  Vec2 start;
  // Until the lift `clicked` is only a candidate, and `dragged` is one until isDragging is set.
  Ref<SceneObject> hovered, pressed, clicked, dragged;
  // isOnUi outlasts the lift, so IsOnUi still answers for a finger that has just gone; the next
  // press sets it anew.
  bool isDown = false, isOnUi = false, isDragging = false;
};

std::array<Finger, Input::kMaxFingers> fingers;  // by the number of the touch
Vec2 lastMouse;

OnReset reset([] {
  fingers = {};
  lastMouse = {};
});

// A hundredth of the screen's height: what a finger wavers by.
float DragThreshold() { return Screen::Height() * 0.01f; }

void Hover(Finger& finger, const Pointer& pointer, Ref<SceneObject> now) {
  if (finger.hovered == now) return;
  const Ref<SceneObject> before = finger.hovered;
  // Stored before anyone is told, so a handler that comes back to this finger finds the new state.
  finger.hovered = now;
  Tell(before, &HoverHandler::PointerExit, pointer);
  Tell(now, &HoverHandler::PointerEnter, pointer);
}

void Release(Finger& finger, const Pointer& pointer) {
  const Ref<SceneObject> pressed = finger.pressed;
  // Cleared before the call, so that the Release in Lift tells nothing more once a drag has
  // already ended the press.
  finger.pressed = nullptr;
  Tell(pressed, &PressHandler::PointerUp, pointer);
}

void Press(Finger& finger, const Pointer& pointer) {
  SceneObject* on = pointer.on.Get();
  // Asked before FingerDown is told of this touch, or the touch could be measured against itself.
  const bool isSecond = DoubleClick::IsSecond(pointer.finger, pointer.position);
  DoubleClick::FingerDown(pointer.finger, pointer.position);
  finger.start = pointer.position;
  finger.isDown = true;
  finger.isOnUi = on != nullptr;
  finger.isDragging = false;
  finger.dragged = Listener<DragHandler>(on);
  // IsCaught stands on the left so that it runs for a second tap too. A caught finger presses and
  // clicks nothing, but `dragged` stays, so it can still drag.
  const bool caught = IsCaught(finger.dragged, pointer) || isSecond;
  finger.pressed = caught ? nullptr : Listener<PressHandler>(on);
  finger.clicked = caught ? nullptr : Listener<ClickHandler>(on);
  Tell(finger.pressed, &PressHandler::PointerDown, pointer);
}

void Move(Finger& finger, const Pointer& pointer) {
  if (!finger.dragged) return;
  if (!finger.isDragging) {
    // Measured from where the finger went down, not summed up: on a screen 1000 pixels high, 9
    // pixels away is nothing yet and 10 begins the drag. The first Drag follows in the same call,
    // with the delta of this touch alone.
    if ((pointer.position - finger.start).Length() < DragThreshold()) return;
    finger.isDragging = true;
    // A list that is dragged by one of its buttons does not press it.
    if (finger.clicked != finger.dragged) finger.clicked = nullptr;
    // Another element's press ends before the drag begins. An element that takes both keeps its
    // press until the lift.
    if (finger.pressed != finger.dragged) Release(finger, pointer);
    Tell(finger.dragged, &DragHandler::DragBegin, pointer);
  }
  Tell(finger.dragged, &DragHandler::Drag, pointer);
}

// The order is PointerUp, click, DragEnd, PointerExit. A click needs the same listener beneath the
// finger as at the start, so sliding off a button and lifting there does nothing.
void Lift(Finger& finger, const Pointer& pointer, bool canceled) {
  finger.isDown = false;
  DoubleClick::FingerUp(pointer.finger, finger.isDragging);
  Release(finger, pointer);
  if (!canceled && finger.clicked && finger.clicked == Listener<ClickHandler>(pointer.on.Get()))
    Tell(finger.clicked, &ClickHandler::PointerClick, pointer);
  if (finger.isDragging) Tell(finger.dragged, &DragHandler::DragEnd, pointer);
  Hover(finger, pointer, {});
}

void TellTouch(const Touch& touch) {
  Finger& finger = fingers[touch.finger];
  const bool began = touch.phase == TouchPhase::Began;
  // A finger that LetGo has lifted also ends up here, and is ignored until it goes down again.
  if (!began && !finger.isDown) {  // it was down already when it was first heard of
    finger.isOnUi = false;
    return;
  }
  Pointer pointer{touch.finger, touch.position, touch.delta, began ? touch.position : finger.start,
                  UiPointer::ObjectAt(touch.position)};
  // Before Press, so an element is entered before it is pressed.
  Hover(finger, pointer, Listener<HoverHandler>(pointer.on.Get()));
  if (began) Press(finger, pointer);
  // Also for a touch that ends, so its last step is dragged before the lift.
  if (touch.delta != Vec2{}) Move(finger, pointer);
  const bool canceled = touch.phase == TouchPhase::Canceled;
  if (canceled || touch.phase == TouchPhase::Ended) Lift(finger, pointer, canceled);
}

// Only a mouse moves without being down.
void TellMouse() {
  const Vec2 position = Input::PointerPosition();
  const Vec2 wheel = Input::Wheel();
  // The position is stored even while the button is down, so the way made during a drag does not
  // count as a move afterwards.
  const bool moved = position != std::exchange(lastMouse, position);
  if (fingers[0].isDown || (!moved && wheel == Vec2{})) return;
  const Pointer pointer{0, position, {}, position, UiPointer::ObjectAt(position)};
  if (moved) Hover(fingers[0], pointer, Listener<HoverHandler>(pointer.on.Get()));
  if (wheel != Vec2{})
    Tell(Listener<WheelHandler>(pointer.on.Get()), &WheelHandler::PointerWheel, pointer, wheel);
}

OnStage step(Stage::Touch, [] {
  DoubleClick::WatchPlaces();
  const std::vector<Touch> touches = Input::Touches();
  // Touches go first, so that TellMouse sees whether finger 0 is down in this frame.
  for (const Touch& touch : touches) TellTouch(touch);
  TellMouse();
});

}  // namespace

SceneObject* UiPointer::ObjectAt(Vec2 screen) {
  // The last canvas is asked first, each with the point in its own world, and the first hit ends
  // the search.
  const std::vector<Canvas*> canvases = Canvas::All();
  for (auto canvas = canvases.rbegin(); canvas != canvases.rend(); ++canvas)
    if (SceneObject* found = TopmostAt(*(*canvas)->Object(), (*canvas)->ToWorld(screen))) return found;
  return nullptr;
}

bool UiPointer::IsOnUi(int finger) {
  return finger >= 0 && finger < int(fingers.size()) && fingers[finger].isOnUi;
}

void UiPointer::LetGo(int finger) {
  Finger& one = fingers[finger];
  // Lifted as cancelled with nothing beneath it: press, drag and hover end properly, but no click
  // follows.
  Lift(one, {finger, one.start, {}, one.start, {}}, true);
  one.isOnUi = false;
}

// Goes to the object's own components without looking further up, and with an empty Pointer, so
// its position says nothing.
void UiPointer::Click(SceneObject& object) { Tell(&object, &ClickHandler::PointerClick, {}); }

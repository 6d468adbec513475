#include "engine/ui/DoubleClick.h"

#include <array>

#include "engine/core/Stage.h"
#include "engine/core/Time.h"
#include "engine/input/Input.h"
#include "engine/platform/Window.h"
#include "engine/scene/World.h"
#include "engine/ui/Pointer.h"
#include "engine/ui/UiRect.h"

namespace {

constexpr double kReading = 0.5;  // seconds

// What answers to a tap, with all that stands beside it: buttons such as "on" and "off" take each other's
// place without being new.
struct Group {
  Ref<SceneObject> object;
  int since = 0;  // else it went and came again, as a popup does with its next question

  static Group At(Vec2 screen) {
    for (SceneObject* object = UiPointer::ObjectAt(screen); object; object = object->Parent())
      if (object->Get<PressHandler>() || object->Get<ClickHandler>()) return Around(*object);
    return {};
  }
  bool operator==(const Group&) const = default;

 private:
  static Group Around(SceneObject& object) {
    SceneObject& all = object.Parent() ? *object.Parent() : object;
    return {&all, all.Rect() ? World::ActiveSince(*all.Rect()) : 0};
  }
};

// Where a finger is, or was last.
struct Place {
  Vec2 screen;
  bool isDown = false;
  double leftAt = -100;  // in real time
  Group there;
  double changedAt = -100;

  bool IsTapped() const { return isDown || Time::real < leftAt + kReading; }
};

std::array<Place, Input::kMaxFingers> places;
OnReset reset([] { places = {}; });

}  // namespace

bool DoubleClick::IsSecond(int finger, Vec2 screen) {
  const Place& place = places[finger];
  const float reach = Screen::Height() * 0.05f;  // no finger taps twice on the same point
  return place.IsTapped() && (screen - place.screen).Length() < reach &&
         Time::real < place.changedAt + kReading;
}

void DoubleClick::WatchPlaces() {
  for (Place& place : places) {
    if (!place.IsTapped()) continue;
    const Group before = std::exchange(place.there, Group::At(place.screen));
    if (place.there != before) place.changedAt = Time::real;
  }
}

void DoubleClick::FingerDown(int finger, Vec2 screen) {
  const double changedAt = IsSecond(finger, screen) ? places[finger].changedAt : -100;
  places[finger] = {.screen = screen, .isDown = true, .there = Group::At(screen), .changedAt = changedAt};
}

// What a finger has pulled past its place isn't new there.
void DoubleClick::FingerUp(int finger, bool hasDragged) {
  places[finger].isDown = false;
  if (!hasDragged) places[finger].leftAt = Time::real;
}

// Components that keep their object moving.

#include <cmath>

#include "engine/assets/PackClasses.h"
#include "engine/core/Random.h"
#include "engine/core/Time.h"
#include "engine/core/Tween.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/UiRect.h"

// Turns its object around the z axis without end, a full circle in timePerLoop seconds.
class RotationLoop : public Component {
 public:
  float timePerLoop = 10;

  void Start() override {
    // A linear pace joins one turn to the next; with another curve the speed would vary within
    // each turn.
    Tweens::RotateBy(Object(), {0, 0, 360}, timePerLoop).Ease(Ease::Linear).Repeat(-1);
  }

  FIELDS(timePerLoop)
};
REGISTER_FOR_PACKS(RotationLoop);

// Sways from side to side, around the middle of the world.
class MovingLoop : public Component {
 public:
  float range = 3, speed = 2;

  // Objects that share a speed would all move in step without an offset of their own.
  void Enable() override { phase_ = Random::Float(0, 1); }
  void Frame() override {
    const Vec3 position = Object()->Position();
    Object()->SetPosition({Offset(), position.y, position.z});
  }

  FIELDS(range, speed)

 protected:
  // The cosine runs from -1 to 1, so a range of 3 covers -3 to 3. A whole sway takes 2π / speed,
  // about 3.1 seconds at a speed of 2.
  float Offset() const { return range * float(std::cos(Time::now * speed + phase_)); }

 private:
  float phase_ = 0;
};
REGISTER_FOR_PACKS(MovingLoop);

// The same sway for an element of the interface, along one axis of its anchored position. It
// swings around 0 there, and the other coordinate stays as it is.
class MovingLopUI : public MovingLoop {
 public:
  bool isHorizontal = true;

  void Frame() override {
    UiRect& rect = UiRect::Of(*Object());
    Vec2 position = rect.AnchoredPosition();
    (isHorizontal ? position.x : position.y) = Offset();
    rect.SetAnchoredPosition(position);
  }

  FIELDS_OF(MovingLoop, isHorizontal)
};
REGISTER_FOR_PACKS(MovingLopUI);

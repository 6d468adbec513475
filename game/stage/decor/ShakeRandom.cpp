// Something that rattles now and then: a sign, a lid.
#include "engine/assets/PackClasses.h"
#include "engine/core/Random.h"
#include "engine/core/Tween.h"
#include "engine/scene/SceneObject.h"

class ShakeRandom : public Component {
 public:
  float minTime = 3, maxTime = 6;  // seconds between two shakes: one length for all of them
  float timeShake = 1;
  float shakeDelay = 4;
  Vec3 strengthRotate{0, 0, 70};  // degrees

  void Start() override {
    shakeDelay = Random::Float(minTime, maxTime);
    Sequence()
        .Interval(shakeDelay)
        .Append(Tweens::ShakeRotation(Object(), timeShake, strengthRotate))
        .Target(Self())
        .Repeat(1000);
  }
  void Destroy() override { Tweens::Kill(Self()); }

  FIELDS(minTime, maxTime, timeShake, strengthRotate)
};

REGISTER_FOR_PACKS(ShakeRandom);

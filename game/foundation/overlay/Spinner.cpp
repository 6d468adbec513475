#include "engine/assets/PackClasses.h"
#include "engine/core/Time.h"
#include "engine/scene/Needs.h"

// Turns a picture without end, in a paused game too.
class Spinner : public Component, public HasNeeds {
 public:
  Ref<SceneObject> Progress;
  float RotationSpeed = 100;  // degrees a second, against the clock

  void Frame() override {
    Progress->SetLocalAngles(Progress->LocalAngles() + Vec3{0, 0, RotationSpeed * Time::realDelta});
  }

  FIELDS(Progress, RotationSpeed)
  NEEDS(Progress)
};

REGISTER_FOR_PACKS(Spinner);

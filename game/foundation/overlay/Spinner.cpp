#include "engine/assets/PackClasses.h"
#include "engine/core/Time.h"
#include "engine/scene/SceneObject.h"

// Turns a picture without end, in a paused game too.
class Spinner : public Component {
 public:
  Ref<SceneObject> Progress;
  float RotationSpeed = 100;  // degrees a second, against the clock

  void Frame() override {
    if (Progress)
      Progress->SetLocalAngles(Progress->LocalAngles() + Vec3{0, 0, RotationSpeed * Time::realDelta});
  }

  FIELDS(Progress, RotationSpeed)
};

REGISTER_FOR_PACKS(Spinner);

#include <cmath>
#include <numbers>
#include <optional>

#include "engine/core/Time.h"
#include "engine/scene/SceneObject.h"

// Turns its object to where that is going, as a boat does. The picture points up.
class FaceMovement : public Component {
 public:
  float timeToTurn = 0.1f;  // roughly, in seconds

  void LateFrame() override {
    const Vec2 place = Object()->Position(), way = place - last_.value_or(place);
    last_ = place;
    if (way.Length() > 1e-4f) heading_ = std::atan2(-way.x, way.y) * 180 / std::numbers::pi_v<float>;
    const float from = Object()->Rotation();
    const float turn = std::remainder(heading_ - from, 360.f);
    Object()->SetRotation(from + turn * std::min(1.f, Time::delta / timeToTurn));
  }

  FIELDS(timeToTurn)

 private:
  std::optional<Vec2> last_;
  float heading_ = 0;
};
REGISTER(FaceMovement);

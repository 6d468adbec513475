#include <utility>

#include "engine/assets/PackClasses.h"
#include "game/play/song/GameController.h"

// What lies under the singers, or flies between them, goes with them to the sides of a wide window.
class WithSingers : public Component {
 public:
  bool areAnimated = false;  // placed anew in each frame

  void LateFrame() override {
    const GameController* game = GameController::THIS.Get();
    const float spread = game ? game->camera.singersSpread : 1;
    const float change = spread / std::exchange(spread_, areAnimated ? 1 : spread);
    if (change == 1) return;
    for (SceneObject* child : Object()->Children()) {
      const Vec3 place = child->LocalPosition();
      child->SetLocalPosition({place.x * change, place.y, place.z});
    }
  }

  FIELDS(areAnimated)

 private:
  float spread_ = 1;
};
REGISTER_FOR_PACKS(WithSingers);

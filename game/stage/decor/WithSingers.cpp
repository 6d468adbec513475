#include <utility>

#include "engine/assets/PackClasses.h"
#include "game/play/song/GameController.h"

// What lies under the singers goes with them to the sides of a wide window.
class WithSingers : public Component {
 public:
  void Frame() override {
    const GameController* game = GameController::THIS.Get();
    const float spread = game ? game->camera.singersSpread : 1;
    const float change = spread / std::exchange(spread_, spread);
    if (change == 1) return;
    for (SceneObject* child : Object()->Children()) {
      const Vec3 place = child->LocalPosition();
      child->SetLocalPosition({place.x * change, place.y, place.z});
    }
  }

 private:
  float spread_ = 1;
};
REGISTER_FOR_PACKS(WithSingers);

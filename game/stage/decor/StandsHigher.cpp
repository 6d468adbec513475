#include <algorithm>
#include <utility>

#include "engine/assets/PackClasses.h"
#include "game/play/song/GameController.h"

// A wide window shows less of the ground: who stands at its lower edge comes up there, too.
class StandsHigher : public Component {
 public:
  float bottom = 0;  // the edge may be as high up on the stage before they do

  void LateFrame() override {
    const GameController* game = GameController::THIS.Get();
    const float up = game ? std::max(0.f, game->camera.bottomOfStage - bottom) : 0;
    Object()->SetLocalPosition(Object()->LocalPosition() + Vec3(0, up - std::exchange(up_, up)));
  }

  FIELDS(bottom)

 private:
  float up_ = 0;
};
REGISTER_FOR_PACKS(StandsHigher);

#include "engine/assets/PackClasses.h"
#include "game/play/song/GameController.h"
#include "game/stage/decor/Adapted.h"

// What lies under the singers, or flies between them, goes with them to the sides of a wide window.
class WithSingers : public Component {
 public:
  void LateFrame() override {
    const GameController* game = GameController::THIS.Get();
    const auto& children = Object()->Children();
    places_.resize(children.size());
    for (size_t i = 0; i < children.size(); ++i) {
      const Vec3 place = children[i]->LocalPosition();
      const float x = places_[i].Show(place.x, game ? game->camera.singersSpread : 1);
      children[i]->SetLocalPosition({x, place.y, place.z});
    }
  }

 private:
  std::vector<Adapted> places_;  // of its children
};
REGISTER_FOR_PACKS(WithSingers);

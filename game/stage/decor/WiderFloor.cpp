#include <algorithm>

#include "engine/assets/PackClasses.h"
#include "engine/graphics/SpriteRenderer.h"
#include "game/play/song/GameController.h"

// A floor that ends beside the singers. In a wide window, where they stand further apart, it reaches as far, and
// what grew at its ends stands behind it.
class WiderFloor : public Component {
 public:
  int sortingOrder = 0;  // while it is wider

  void Start() override {
    floor_ = Get<SpriteRenderer>();
    if (floor_) drawnOrder_ = floor_->sortingOrder;
  }

  void LateFrame() override {
    const GameController* game = GameController::THIS.Get();
    const float wider = game ? std::max(1.f, game->camera.singersSpread) : 1;
    Object()->SetLocalScale({wider, 1, 1});
    if (floor_) floor_->sortingOrder = wider > 1 ? sortingOrder : drawnOrder_;
  }

  FIELDS(sortingOrder)

 private:
  Ref<SpriteRenderer> floor_;
  int drawnOrder_ = 0;
};
REGISTER_FOR_PACKS(WiderFloor);

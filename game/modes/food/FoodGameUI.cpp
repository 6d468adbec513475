#include "game/hud/GameUI.h"
#include "game/modes/food/FoodGameController.h"

// What lies over the table. Between songs the score line keeps its last text.
class FoodGameUI : public GameUI {
 public:
  void UpdateScoreInfo() override {
    const auto* game = dynamic_cast<FoodGameController*>(GameController::RunningSong());
    if (game && game->currentDisk)
      ShowScoreInfo("{4} | Speed:x{5:0.#}\n Score:{0} | Misses:{1} | Accuracy:{2}% | Rating:{7}");
  }
};
REGISTER(FoodGameUI);

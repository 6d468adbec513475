#include "game/foundation/scene/SceneController.h"

#include "engine/core/Stage.h"
#include "game/foundation/config/GameConfig.h"

REGISTER(SceneController);

namespace {

std::string modeSelect, gameResult;
OnReset reset([] { modeSelect = gameResult = ""; });

}  // namespace

const std::string& SceneController::SCENE_MODE_SELECT() {
  if (modeSelect.empty()) modeSelect = "ModeSelect" + std::to_string(GameConfig::MODE_SELECT_3);
  return modeSelect;
}

const std::string& SceneController::SCENE_GAME_RESULT() {
  if (gameResult.empty())
    gameResult = "GameResult" + (GameConfig::GAME_RESULT < 1 ? "" : std::to_string(GameConfig::GAME_RESULT));
  return gameResult;
}

/*
 * Fills the board of one game mode whenever it is enabled, and holds the button that leads there.
 * The mode is static, so the button can set it before the board's scene exists. Without a server
 * the player's own best stands alone; otherwise the players are loaded and shown, and in story
 * mode the own best is then posted, which brings the board back once more.
 */
#include "game/boards/LeaderboardController.h"

#include "engine/scene/SceneObject.h"
#include "engine/services/Analytics.h"
#include "game/basis/GameConfig.h"
#include "game/boards/GameModeLeaderboard.h"
#include "game/foundation/overlay/SceneLoading.h"
#include "game/foundation/scene/SceneController.h"
#include "game/save/PlayerStorage.h"
#include "game/save/SaveStore.h"

REGISTER(LeaderboardController);
REGISTER(LeaderboardButtonController);

namespace {

int BestRun(GameMode mode) { return SaveStore::GetHighScore(mode, "mode-story"); }

}  // namespace

void LeaderboardController::Start() {
  PlayerBoard::Start();
  SceneLoading::Instance()->EndLoading();  // where it is a scene of its own
}

Routine<> LeaderboardController::LoadBoard() {
  if (!HasServer()) co_return ShowMineAlone(BestRun(gameMode));
  co_await AskForName();
  GameModeLeaderboard* board = GameModeLeaderboard::Of(gameMode);
  if (!board) co_return ShowRows({});
  // Before the call, because kept players are shown within it, and ShowRows switches the sign off
  // again.
  SetBusy(true);
  board->LoadPlayers(Bind([this](const std::vector<LeaderboardPlayer>& players) { ShowPlayers(players); }),
                     Bind([this] { ShowFailure(); }));
}

// A best that the board doesn't know yet goes there, and the board comes back with it.
void LeaderboardController::ShowPlayers(const std::vector<LeaderboardPlayer>& players) {
  std::vector<BoardRow> rows;
  // The rank is the place in the list, which comes sorted: the first row is pushed while `rows` is
  // empty and gets 1. Equal scores still get different ranks.
  for (const LeaderboardPlayer& player : players) rows.push_back(BoardRow::Of(player, int(rows.size()) + 1));
  ShowRows(std::move(rows));
  // Past this line the mode is one that has a board, so Of gives no null. The reply leads back
  // into this method, and the second post stops there, as the score is noted as posted by then.
  if (gameMode != GameMode::StoryMode || !PlayerStorage::HasPlayerName()) return;
  GameModeLeaderboard::Of(gameMode)->PostScore(
      BestRun(gameMode), Bind([this](const std::vector<LeaderboardPlayer>& all) { ShowPlayers(all); }));
}

void LeaderboardButtonController::Start() { Object()->SetActive(GameConfig::IS_CALL_API_REQUEST > 0); }

void LeaderboardButtonController::OnClick() {
  // Set before the scene loads, since LoadBoard reads it as soon as the board is enabled.
  LeaderboardController::gameMode = gameMode;
  Analytics::Design("Leaderboard_" + NameOf(gameMode));
  if (auto* scene = Scenes::FindFirst<SceneController>())
    scene->LoadScene(SceneController::SCENE_LEADERBOARD);
}

/*
 * Shows the ranking by performance points, split between fixed places for the leaders and the list
 * below. On enabling, the saved answer is shown at once; with a server a new one is then fetched,
 * saved and shown the same way. The button for setting a name covers the end of the list, so its
 * state has to be settled before rows are shown.
 */
#include "game/boards/PlayerPPRankingController.h"

#include <algorithm>

#include "engine/scene/Scenes.h"
#include "engine/services/Desktop.h"
#include "engine/ui/Image.h"
#include "game/basis/GameConfig.h"
#include "game/boards/SongPPRankingController.h"
#include "game/online/PlayerPPStore.h"
#include "game/online/services/LeaderboardServiceClient.h"
#include "game/profile/PlayerNamePopup.h"
#include "game/save/PlayerStorage.h"
#include "game/save/SaveStore.h"

constexpr float kNameButton = 150;  // its height, where it lies over the list

REGISTER(PlayerPPRankingItemUI);
REGISTER(PlayerPPRankingController);

void PlayerPPRankingItemUI::OnClick() {
  // A row without an id has no player whose songs could be opened.
  if (row_.playerId.empty()) return;
  if (auto* songs = Scenes::FindFirst<SongPPRankingController>(true)) songs->Open(row_, avatar->sprite);
}

void PlayerPPRankingController::Start() {
  PlayerBoard::Start();
  helpBtn->SetActive(!GameConfig::PP_RANKING_HELP_URL.empty());
  playerNamePopup->ChangePlayerNameEvent.Add(Bind([this](const std::string&) {
    // Hidden first: ShowRanking reads the button's state to know how much of the list is covered.
    setNameBtn->SetActive(false);
    ShowCachedRanking();
  }));
}

void PlayerPPRankingController::Enable() {
  setNameBtn->SetActive(!PlayerStorage::HasPlayerName());
  ShowCachedRanking();
  if (HasServer()) StartRoutine(LoadPPRankingData());
}

void PlayerPPRankingController::OnClickHelp() { Desktop::OpenLink(GameConfig::PP_RANKING_HELP_URL); }

Routine<> PlayerPPRankingController::LoadPPRankingData() {
  // The saved ranking already stands behind the popup while this waits.
  co_await AskForName();
  SetBusy(true);
  const auto show = [this](const GetTotalPPLeaderboardResponse& ranking) {
    // Saved before it is shown, so that ShowCachedRanking finds this answer from now on.
    SaveStore::SetTotalPPCache(ToJson(ranking).Print());
    ShowRanking(ranking);
  };
  LeaderboardServiceClient::GetTotalPPLeaderboard({}, Bind(show), Bind([this] { ShowFailure(); }));
}

void PlayerPPRankingController::ShowCachedRanking() {
  GetTotalPPLeaderboardResponse ranking;
  if (!HasServer()) {
    ShowLeaders({});
    ShowMineAlone(PlayerPPStore::GetWeightedTotalPP());
  } else if (FromJson(Json::Parse(SaveStore::GetTotalPPCache()), ranking) && !ranking.board.empty()) {
    ShowRanking(ranking);
  }
}

void PlayerPPRankingController::ShowRanking(const GetTotalPPLeaderboardResponse& ranking) {
  std::vector<BoardRow> rows;
  for (const LeaderboardPlayerPP& player : ranking.board) rows.push_back(BoardRow::Of(player, player.index));
  ShowLeaders(rows);
  // Those around the player join only when the leaders' places are filled. With two on the board
  // and three places, they would be cut off below together with the leaders and be seen nowhere.
  const bool isFull = rows.size() >= leaders.size();
  // Those around the player, who may stand far behind.
  for (const LeaderboardPlayerPP& player : ranking.playerPosition)
    if (isFull && std::ranges::find(rows, player.PlayerId(), &BoardRow::playerId) == rows.end())
      rows.push_back(BoardRow::Of(player, player.index));
  // Asked before the leaders are cut off. With two players the list ends up empty and ShowRows
  // says that nobody is here, though both stand above; the last line takes that back.
  const bool isEmpty = rows.empty();
  // Ten on the board and three more around the player make 13 rows; without three leaders, 10 go
  // to the list. A player among the leaders is cut off too and so gets no copy below.
  rows.erase(rows.begin(), rows.begin() + std::min(rows.size(), leaders.size()));
  coveredEnd = setNameBtn->IsActiveSelf() ? kNameButton : 0;
  ShowRows(std::move(rows));
  if (!isEmpty) Say("");
}

void PlayerPPRankingController::ShowLeaders(const std::vector<BoardRow>& rows) {
  for (size_t i = 0; i < leaders.size(); ++i) {
    // Places without a player are switched off, so an empty list hides them all.
    leaders[i]->Object()->SetActive(i < rows.size());
    if (i < rows.size()) leaders[i]->Show(rows[i]);
  }
}

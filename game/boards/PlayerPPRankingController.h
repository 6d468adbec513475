#pragma once

#include "game/boards/PlayerBoard.h"

class SongPPRankingController;
struct GetTotalPPLeaderboardResponse;

// A player on it, whose songs a tap shows.
class PlayerPPRankingItemUI : public LeaderboardItemController {
 public:
  void OnClick();

  ACTIONS(OnClick)
};

// All players by their performance points: the three leaders, and a list of those behind them. The last
// answer shows until the server has a new one.
class PlayerPPRankingController : public PlayerBoard {
 public:
  std::vector<Ref<PlayerPPRankingItemUI>> leaders;
  Ref<SceneObject> setNameBtn;  // for those who have no name yet
  Ref<SceneObject> helpBtn;     // where there is a page to read about it

  void Start() override;
  void Enable() override;
  void OnClickHelp();

  FIELDS_OF(PlayerBoard, leaders, setNameBtn, helpBtn)
  ACTIONS_OF(PlayerBoard, OnClickHelp)

 private:
  Routine<> LoadPPRankingData();
  void ShowCachedRanking();
  void ShowRanking(const GetTotalPPLeaderboardResponse& ranking);
  void ShowLeaders(const std::vector<BoardRow>& rows);
};

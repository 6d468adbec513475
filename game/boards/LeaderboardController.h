#pragma once

#include "game/basis/GameMode.h"
#include "game/boards/PlayerBoard.h"

// The best players of a game mode.
class LeaderboardController : public PlayerBoard {
 public:
  static inline GameMode gameMode = GameMode::StoryMode;

  void Enable() override { StartRoutine(LoadBoard()); }
  void Start() override;

 private:
  Routine<> LoadBoard();
  void ShowPlayers(const std::vector<LeaderboardPlayer>& players);
};

// Opens it in a scene of its own.
class LeaderboardButtonController : public Component {
 public:
  GameMode gameMode = GameMode::StoryMode;

  void Start() override;
  void OnClick();

  FIELDS(gameMode)
  ACTIONS(OnClick)
};

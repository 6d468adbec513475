#pragma once

#include <functional>
#include <string>
#include <vector>

#include "game/boards/LeaderboardItemController.h"

class PlayerNamePopup;

// What all boards of players have in common. The player's own row is never lost: while it is out of sight,
// a copy of it stands below the others and leads there.
class PlayerBoard : public Component, public ScrollSource {
 public:
  Ref<ScrollList> scroller;
  Ref<LeaderboardItemController> leaderboardPlayerPrefab, myPlayerItem;
  float rowHeight = 150;
  Ref<Text> somethingWentWrong;  // where rows are missing, it says why
  Ref<SceneObject> busy;
  Ref<PlayerNamePopup> playerNamePopup;

  void Start() override { scroller->SetSource(this); }
  void LateFrame() override;
  void OnScrollToMyPlayerIndex();

  int GetNumberOfCells(ScrollList&) override { return int(rows_.size()); }
  float GetCellViewSize(ScrollList&, int) override { return rowHeight; }
  ScrollCell* GetCellView(ScrollList& list, int row, int cellIndex) override;

  FIELDS(scroller, leaderboardPlayerPrefab, myPlayerItem, rowHeight, somethingWentWrong, busy,
         playerNamePopup)
  ACTIONS(OnScrollToMyPlayerIndex)

 protected:
  static bool HasServer();
  // Without a server there is still what this device knows.
  void ShowMineAlone(double score);
  void ShowRows(std::vector<BoardRow> rows);
  void ShowFailure();
  void SetBusy(bool isBusy);
  void Say(const std::string& english);

  // For those who have no name yet: only with one do others see them. Over when they chose one or didn't.
  Routine<> AskForName();

  float coveredEnd = 0;  // of the list, by a button

 private:
  std::vector<BoardRow> rows_;
  int myPlayerIndex_ = -1;
};

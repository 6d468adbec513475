#pragma once
// What a player's performance points are made of.

#include <string>
#include <vector>

#include "engine/ui/ScrollList.h"
#include "game/online/services/LeaderboardRequests.h"

class PlayerStatisticsUI;
class Sprite;
class Text;
struct BoardRow;

class SongPPRankingItemUI : public ScrollCell {
 public:
  Ref<Text> rankingIndexTxt, songNameTxt, songInfoTxt, ppTxt, completedTxt, weightTxt;

  // `weight`: how much of the points counts, in percent.
  void SetInfo(const LeaderboardSongPP& song, int index, int weight);
  void OnClick();  // to the song, in free play

  FIELDS(rankingIndexTxt, songNameTxt, songInfoTxt, ppTxt, completedTxt, weightTxt)
  ACTIONS(OnClick)

 private:
  std::string songId_;
};

// A player's best songs. Those of this device's own player show without a server too.
class SongPPRankingController : public Component, public ScrollSource {
 public:
  Ref<SongPPRankingItemUI> songPPRankingItemPrefab;
  Ref<ScrollList> scroller;
  Ref<Text> playerNameTxt;
  Ref<Text> noSongsTxt;
  Ref<SceneObject> busy;
  Ref<PlayerStatisticsUI> playerStatisticsUI;
  Ref<SceneObject> playerStatisticsBtn;
  Ref<SceneObject> ranking;  // closes with it when the player goes to a song

  void Start() override;
  void Open(const BoardRow& player, Ref<Sprite> avatar);
  void OpenPlayerStatisticsScreen();
  void Close();

  int GetNumberOfCells(ScrollList&) override { return int(songs_.size()); }
  float GetCellViewSize(ScrollList&, int) override { return 200; }
  ScrollCell* GetCellView(ScrollList& list, int row, int cellIndex) override;

  FIELDS(songPPRankingItemPrefab, scroller, playerNameTxt, noSongsTxt, busy, playerStatisticsUI,
         playerStatisticsBtn, ranking)
  ACTIONS(OpenPlayerStatisticsScreen)

 private:
  void LoadSongPPRankingData();
  void ShowSongs(std::vector<LeaderboardSongPP> songs, const std::string& whyNone = "");

  std::string userKey_, name_;
  bool hasFailed_ = false;
  Ref<Sprite> avatar_;
  std::vector<LeaderboardSongPP> songs_;
};

#pragma once
// What the song scene leaves for the result scene.

#include <memory>
#include <string>
#include <vector>

#include "game/basis/Singleton.h"
#include "game/catalogue/songs/Song.h"
#include "game/foundation/activity/PlayRecord.h"

class FinishedSongActivity;
class ItemMaster;
struct ChallengeGameContextPayload;
struct TurningMix;
struct TwoPlayerRound;

// Gacha tickets won with a song.
struct GachaItemData {
  Ref<ItemMaster> itemMaster;
  int num = 0;
};

class DataTransaction : public Singleton<DataTransaction> {
 public:
  // ---- The play ----
  GameResultType gameResult = GameResultType::LOSE;
  float gameAccuracy = 0;  // in percent
  RatingLevel ratingLevel = RatingLevel::None;
  int topPercent = 0;    // 1 to 99
  std::string ratingFC;  // "SFC", "GFC", "FC", "SDCB", "Clear" or "?"
  Hits hits;
  int songScore = 0;
  int playerPP = 0;
  bool hasCustomSong = false;
  PlayRecordPtr matchRecorder;

  // ---- What it earned ----
  int coinBonus = 0;
  int xCoinTimes = 1;
  std::vector<GachaItemData> listGachaItemRewards;
  int weekCoinBonus = 0;  // of the story week that ended with it …
  SongList openedWeek;    // … and the songs of the one that this opened

  // ---- A new best rating in free play, for the song list ----
  std::string songIdNewRatingFreePlay;  // empty once it was shown
  GameMode gameModeFreePlay = GameMode::FreePlay;
  DifficultyMode difficultModeFreePlay = DifficultyMode::easy;
  RatingLevel ratingLevelFreePlay = RatingLevel::None;
  RatingLevel ratingLevelFreeplayBefore = RatingLevel::None;

  // ---- Other modes ----
  std::shared_ptr<ChallengeGameContextPayload> onBrokeChallengeContext;
  std::shared_ptr<FinishedSongActivity> onFinishedSongActivity;
  std::shared_ptr<TwoPlayerRound> twoVeskerGamePlay;
  int totalDisk = 0;                                 // of the food game
  std::shared_ptr<TurningMix> currentLoopGameState;  // while the screen turns

  bool IsWin() const { return gameResult == GameResultType::WIN; }
  int TotalNote() const { return hits.Total(); }
  int ClearPercent() const;
  bool IsDefault() const;      // nothing was played yet
  void InitDataForTestCase();  // to look at a result scene without a song before
};

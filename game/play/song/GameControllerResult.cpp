// What a song leaves behind: the record for achievements, the figures of the result scene, and rewards.

#include <algorithm>

#include "engine/assets/Resources.h"
#include "engine/core/Numbers.h"
#include "engine/core/Random.h"
#include "game/basis/ByDifficulty.h"
#include "game/basis/DebugLog.h"
#include "game/basis/GameConfig.h"
#include "game/catalogue/songs/DataTransaction.h"
#include "game/catalogue/songs/LevelController.h"
#include "game/catalogue/songs/Song.h"
#include "game/foundation/activity/GameActivityCenter.h"
#include "game/foundation/activity/UnjudgedPlay.h"
#include "game/online/services/LeaderboardServiceClient.h"
#include "game/play/music/MusicController.h"
#include "game/play/song/GameController.h"
#include "game/play/song/LevelData.h"
#include "game/rewards/Grant.h"
#include "game/rewards/WeekClear.h"
#include "game/rewards/gacha/GachaMaster.h"
#include "game/save/PlayerStorage.h"
#include "game/save/SaveStore.h"
#include "game/stage/maps/MapData.h"

// How much of the song is played, when the player has chosen another start or end.
static float PlayedShare(const MusicController& music) {
  // The callers compare this share with exactly 1, so a whole song returns 1 without any division.
  const LevelController& level = *LevelController::ins;
  if (level.IsWholeSong()) return 1;
  const Song& song = *music.currentSong;
  // An endTime of 0 or less stands for the end of the song. With a total of 120, a start at 30 and
  // an end at 90 the share is 60 / 120 = 0.5; a total of 0 gives 0 instead of a division by zero.
  const float total = music.GetTotalTimePlay(), end = song.endTime > 0 ? song.endTime : total;
  return total > 0 ? std::clamp((end - song.startTime) / total, 0.f, 1.f) : 0;
}

// ---- The record of this play -------------------------------------------------------------------------

void GameController::FillPlayRecord() {
  // Overwrites the current record with the present state of level and run, so a later call simply
  // refreshes it. It leaves isWin alone: a caller that knows the outcome sets that afterwards.
  const LevelController& level = *LevelController::ins;
  PlayRecord& record = *CurrentPlayRecord();
  record.SetGameMode(level.gameMode);
  record.clearWeek = level.IsClearWeek();
  record.tryWeek = level.isTryWeek;
  record.score = run.score;
  record.hits = run.hits;
  record.accuracy = GetAccuracy();
  record.rating = GetTopPercent();
  record.date = DateTime::Now();
}

void GameController::FinishPlayRecord() {
  FillPlayRecord();
  PushFinishedGameActivity();
}

void GameController::PushFinishedGameActivity() {
  const PlayRecordPtr record = CurrentPlayRecord();
  DebugLog::Log("PushFinishedGameActivity: " + record->ToText());
  GameActivityCenter::Instance()->PushActivity(std::make_shared<FinishedSongActivity>(record));
}

// The record is filled, then marked as not won, and only then handed over, so the activity is made
// from a finished record.
void GameController::PushGameOverActivity() {
  FillPlayRecord();
  const PlayRecordPtr record = CurrentPlayRecord();
  record->isWin = false;
  GameActivityCenter::Instance()->PushActivity(std::make_shared<GameOverActivity>(record));
}

// ---- For the result scene ----------------------------------------------------------------------------

void GameController::WriteSongResult(GameResultType result) {
  // Order matters: the record is filled and isWin set before it is kept, and the rating is worked
  // out before it is saved. Coins and performance points come last and write their own figures
  // into the same DataTransaction.
  const LevelController& level = *LevelController::ins;
  const bool isWon = result == GameResultType::WIN;
  FillPlayRecord();
  CurrentPlayRecord()->isWin = isWon;
  const bool isWhole = PlayedShare(*musicController) == 1;
  if (level.IsPlayedForReal() && isWhole) UnjudgedPlay::Keep(*CurrentPlayRecord());

  DataTransaction& data = *DataTransaction::Instance();
  data.gameResult = result;
  data.songScore = run.score;
  data.hits = run.hits;
  data.gameAccuracy = GetAccuracy();
  data.topPercent = GetTopPercent();
  data.ratingFC = GetRatingFC();
  data.matchRecorder = CurrentPlayRecord();
  // None is for a play that is not for real or covers only part of the song; a whole song that was
  // lost still gets Bad. ratingFC is read back from data, so it has to be written above.
  data.ratingLevel = !level.IsPlayedForReal() || !isWhole ? RatingLevel::None
                     : isWon ? Judge::RatingOfWin(data.ClearPercent(), data.ratingFC)
                             : RatingLevel::Bad;

  const DifficultyMode difficulty = level.gameDifficultMode;
  // Read before TrySetRating, which may replace the stored value; afterwards the old rating would
  // be lost.
  const auto before = RatingLevel(SaveStore::GetRating(songID, difficulty, level.gameMode));
  // TrySetRating stands on the left of the &&, so it runs for custom songs too; they just never
  // count as better here.
  const bool isBetter =
      SaveStore::TrySetRating(songID, difficulty, int(data.ratingLevel), level.gameMode) && !isCustomSong;
  if (isBetter && data.ratingLevel != RatingLevel::None && InfoOf(level.gameMode).Has(IsFreePlay)) {
    data.songIdNewRatingFreePlay = songID;
    data.gameModeFreePlay = level.gameMode;
    data.difficultModeFreePlay = difficulty;
    data.ratingLevelFreePlay = data.ratingLevel;
    data.ratingLevelFreeplayBefore = before;
  }
  // GrantCoinBonus may return before it reaches GrantGachaItemBonus, which also clears this list;
  // without this line the items of an earlier song could stay in it.
  data.listGachaItemRewards.clear();
  GrantCoinBonus(result);
  RewardClearedWeek();
  SubmitPlayerPP(result);
}

// ---- Coins and tickets -------------------------------------------------------------------------------

void GameController::GrantCoinBonus(GameResultType result) {
  if (!GameConfig::IS_COIN_SYSTEM_ENABLED) return;
  DataTransaction& data = *DataTransaction::Instance();
  // Zeroed before the next check, so that a play not for real doesn't keep the coins of an earlier
  // one.
  data.coinBonus = 0;
  if (!LevelController::ins->IsPlayedForReal()) return;
  const float share = PlayedShare(*musicController);
  // The product is cut, not rounded: 25 coins for half of a song make 12.5 and so 12.
  data.coinBonus = TruncToInt(float(ComputeCoinBonus(result)) * share);
  Grant{.coins = data.coinBonus}.Give();
  if (share == 1) GrantGachaItemBonus(result);
}

int GameController::ComputeCoinBonus(GameResultType result) {
  // Written through the reference before the outcome is looked at, so the multiplier is up to date
  // after a lost song too, although that earns 0.
  int& times = DataTransaction::Instance()->xCoinTimes;
  times = 1;
  if (mapData->myPlayer && mapData->myPlayer->characterResource.resource)
    times = mapData->myPlayer->characterResource.GetCoinMultiplier();
  if (result != GameResultType::WIN) return 0;
  const DifficultyMode difficulty = LevelController::ins->gameDifficultMode;
  const SongPtr song = LevelController::ins->GetCurrentSong();
  // -1 means that no amount is set, here also for a missing song, and brings in the default; a 0
  // from the song stays 0. A song with 40 coins and a multiplier of 2 gives 80.
  const int coins = song ? song->GetCoinBonus(difficulty) : -1;
  return (coins == -1 ? GetDefaultCoinBonus(difficulty) : coins) * times;
}

int GameController::GetDefaultCoinBonus(DifficultyMode difficulty) const {
  using G = GameConfig;
  return ByDifficulty(difficulty, G::NUM_COIN_BONUS_EACH_SONG_EASY, G::NUM_COIN_BONUS_EACH_SONG,
                      G::NUM_COIN_BONUS_EACH_SONG_HARD, G::NUM_COIN_BONUS_EACH_SONG_HELL);
}

void GameController::GrantGachaItemBonus(GameResultType result) {
  std::vector<GachaItemData>& rewards = DataTransaction::Instance()->listGachaItemRewards;
  rewards.clear();
  if (result != GameResultType::WIN || GameConfig::GACHA_SYSTEM_ENABLE < 1 ||
      LevelController::ins->currentSongId < 1)
    return;
  const auto* gachas = Resources::Load<GachaMasterCollection>("gacha/GachaMasterCollection");
  if (!gachas) return;
  for (const Ref<GachaMaster>& gacha : gachas->GetActiveGachaMasters()) {
    if (!gacha->itemRequire) continue;
    const int count = Random::Int(1, GameConfig::MAX_NUM_ITEM_BONUS_EACH_SONG);
    // The grant and the list must use the same drawn number, or the list would differ from what
    // was given.
    Grant{.tickets = {{gacha->itemRequire->id, count}}}.Give();
    rewards.push_back({gacha->itemRequire, count});
  }
}

// ---- Performance points ------------------------------------------------------------------------------

float GameController::GetHellSpeedRate() const {
  // Uses the factor for hell whatever difficulty was played. The speed is raised to at least
  // HELL_MODE_MIN_SPEED times the base and then cut to tenths: 1.76 times the base becomes 17.6,
  // then 17, then 1.7.
  const float base = GameConfig::DEFAULT_BOX_SPEED;
  const SongPtr song = LevelController::ins->GetCurrentSong();
  const float factor = song ? song->GetSpeedMultiple(DifficultyMode::hell) : 1;
  const float speed =
      (base + musicController->levelData->offsetSpeed) * factor * GameConfig::BOOST_SPEED_UP_RATE;
  return float(TruncToInt(std::max(speed, base * GameConfig::HELL_MODE_MIN_SPEED) / base * 10)) / 10;
}

void GameController::SubmitPlayerPP(GameResultType result) {
  const LevelController& level = *LevelController::ins;
  int& points = DataTransaction::Instance()->playerPP;
  points = 0;
  const SongPtr song = level.GetCurrentSong();
  const float noteGap = musicController->levelData->CalculateAvarageTimeBetweenTwoNote();
  // The checks on song and noteCount also guard the code below, which reads the song and divides
  // by noteCount.
  const bool counts = result == GameResultType::WIN && level.IsPlayedForReal() && song && noteGap > 0 &&
                      run.playerPPSystem.noteCount > 0 && !isCustomSong && songID != Song::TutorialId &&
                      PlayerPPStore::IsPPRankingEnabled() &&
                      PlayerPPStore::IsGameModeCounted(level.gameMode) &&
                      PlayerStorage::GetPlayerName() != "Anonymous" &&
                      GetTopPercent() <= GameConfig::TOP_PERCENT_PLAYER_CAN_SUBMIT_PP;
  if (!counts) return;

  const DifficultyMode difficulty = level.gameDifficultMode;
  const int most =
      song->maxPP ? song->maxPP
                  : PlayerPPStore::CalculateMaxPP(musicController->GetTotalTimePlay(), GetHellSpeedRate(), 3,
                                                  noteGap, song->specialMaxPPBonus);
  const int maximum = TruncToInt(PlayerPPStore::GetDifficultyRatio(difficulty) * most);
  // The longest combo as a share of the notes: 80 of 100 gives 0.8, so only four fifths of the
  // accuracy go into the points.
  const float comboShare = float(run.playerPPSystem.maxCombo) / float(run.playerPPSystem.noteCount);
  points = PlayerPPStore::CalculatePP(GetAccuracy() * comboShare, maximum);
  if (PlayerPPStore::UpdateTopList(songID, points))
    LeaderboardServiceClient::PostPlayerPP(
        {songID, points, maximum, difficulty, GetSpeedRate()}, [](const PlayerPPLeaderboardResponse&) {
          // The total is worked out when the answer to the first post arrives, not when that post
          // is sent.
          LeaderboardServiceClient::PostTotalPP(PostTotalPPRequest(PlayerPPStore::GetWeightedTotalPP()));
        });
  // Stands outside both the condition and the callback, so it runs for every play that counts.
  PlayerPPStore::UpdateAllSongBest(songID, points);
}

/*
 * Checks what the end of a song writes down: rating, coins, rewards and performance points. No
 * song is played; the tests put hits straight into game->run and call WriteSongResult, then read
 * the shared DataTransaction and the saved data. Several results are often written in a row within
 * one test, since what an earlier one left behind, such as the best rating, is part of what is
 * checked.
 */
#include "game/catalogue/songs/DataTransaction.h"
#include "game/catalogue/songs/Song.h"
#include "game/save/PlayerStorage.h"
#include "game/save/SaveStore.h"
#include "tests/game/play/PlayTest.h"

namespace {

class ResultTest : public PlayTest {
 protected:
  // Runs the base first, because that creates the level and sets it to easy. The hard mode chosen
  // here is what makes the bonus of 25 apply.
  void SetUp() override {
    PlayTest::SetUp();
    result = DataTransaction::Instance();
    auto song = std::make_shared<Song>();
    song->id = game->songID = "quay";
    song->numCoinBonusHard = 25;
    LevelController::ins->listSong = {song};
    LevelController::ins->gameDifficultMode = DifficultyMode::hard;
    GameConfig::IS_COIN_SYSTEM_ENABLED = true;
    // The hits in the tests are out of these ten: 8 perfect and 2 missed make 80 %.
    game->run.totalPassedNoteCount = 10;
  }

  const DataTransaction* result = nullptr;
};

TEST_F(ResultTest, AWonSongPaysAndKeepsTheBestRating) {
  // Coins live in the save, so only the difference is compared.
  const int coins = SaveStore::GetCoins();
  game->run.hits.perfectCount = 8;
  game->run.hits.missCount = 2;
  game->WriteSongResult(GameResultType::WIN);
  EXPECT_EQ(result->gameAccuracy, 80);
  EXPECT_EQ(result->ratingFC, "SDCB");
  EXPECT_EQ(result->ratingLevel, RatingLevel::Great);
  EXPECT_EQ(result->coinBonus, 25);
  EXPECT_EQ(SaveStore::GetCoins(), coins + 25);
  EXPECT_EQ(result->ratingLevelFreePlay, RatingLevel::Great);
  EXPECT_TRUE(result->matchRecorder->isWin);

  game->run.hits.perfectCount = 6;
  game->run.hits.missCount = 4;
  // A worse win replaces the rating of this play but not the best one kept for the song.
  game->WriteSongResult(GameResultType::WIN);
  EXPECT_EQ(result->ratingLevel, RatingLevel::Good);
  EXPECT_EQ(result->ratingLevelFreePlay, RatingLevel::Great) << "no new best";

  game->run.hits.perfectCount = 10;
  game->run.hits.missCount = 0;
  game->WriteSongResult(GameResultType::WIN);
  EXPECT_EQ(result->ratingLevelFreePlay, RatingLevel::PerfectGold);
  // Still the best from before this win, so that the two can be shown side by side.
  EXPECT_EQ(result->ratingLevelFreeplayBefore, RatingLevel::Great);
}

TEST_F(ResultTest, APartOfASongPaysItsShareOnly) {
  GameConfig::GACHA_SYSTEM_ENABLE = 1;
  LevelController::ins->currentSongId = 1;
  game->run.hits.perfectCount = 10;
  music->currentSong = std::make_shared<Song>();
  music->totalTimePlay = 100;
  LevelController::ins->startTimeCustom = 30;
  music->currentSong->startTime = 30;
  game->WriteSongResult(GameResultType::WIN);
  // 70 of 100 s are left from the start at 30, and 17.5 coins are cut to 17.
  EXPECT_EQ(result->coinBonus, 17);  // 70 % of 25
  // One second of 100 is worth 0.25 coins, which is cut to none.
  music->currentSong->startTime = 99;
  game->WriteSongResult(GameResultType::WIN);
  EXPECT_EQ(result->coinBonus, 0);
  EXPECT_TRUE(result->listGachaItemRewards.empty());
  // A win over a part of the song leaves no rating in the save, even with every note hit.
  EXPECT_EQ(SaveStore::GetRating("quay", DifficultyMode::hard, LevelController::ins->gameMode), 0);

  LevelController::ins->startTimeCustom = 0;
  game->isCustomSong = true;  // other music
  game->WriteSongResult(GameResultType::WIN);
  // The song's startTime is still 99 here, yet the bonus is paid in full: with the custom start
  // back at 0, nothing is taken off.
  EXPECT_EQ(result->coinBonus, 25);
  EXPECT_FALSE(result->listGachaItemRewards.empty());
}

TEST_F(ResultTest, ALostSongOrOneThatTheGamePlayedPaysNothing) {
  const int coins = SaveStore::GetCoins();
  game->run.hits.perfectCount = 8;
  game->WriteSongResult(GameResultType::LOSE);
  EXPECT_EQ(result->ratingLevel, RatingLevel::Bad);
  EXPECT_EQ(result->hits.perfectCount, 8);
  EXPECT_FALSE(result->matchRecorder->isWin);

  // A leftover is planted, as the object outlives a song. Writing a result has to clear it even
  // when the new one earns nothing. It goes through Instance() because result is a const view.
  DataTransaction::Instance()->listGachaItemRewards.resize(1);
  LevelController::ins->isBotPlay = true;
  game->WriteSongResult(GameResultType::WIN);
  EXPECT_EQ(result->ratingLevel, RatingLevel::None);
  EXPECT_TRUE(result->listGachaItemRewards.empty()) << "those of the song before";
  // Compared once at the end, so it covers the loss and the bot's win together.
  EXPECT_EQ(SaveStore::GetCoins(), coins);
}

TEST_F(ResultTest, AGoodWinEarnsPerformancePointsForAPlayerWithAName) {
  GameConfig::PP_RANKING_ENABLE = 1;
  LevelController::ins->listSong[0]->maxPP = 200;
  LevelController::ins->gameMode = GameMode::FreePlay;
  for (float time : {1.0f, 2.0f}) {
    music->levelData->boxesOriginal.push_back(std::make_shared<BoxBaseData>());
    music->levelData->boxesOriginal.back()->start_time = time;
  }
  game->run.hits.perfectCount = game->run.playerPPSystem.noteCount = 10;
  // Ten notes were hit but the longest chain is 5, so half of the combo counts.
  game->run.playerPPSystem.maxCombo = 5;
  game->WriteSongResult(GameResultType::WIN);
  // Nobody has given a name yet, so the same win that earns 200 below earns nothing.
  EXPECT_EQ(result->playerPP, 0);
  PlayerStorage::SetPlayerName("Fennel");
  game->WriteSongResult(GameResultType::LOSE);
  EXPECT_EQ(result->playerPP, 0);
  game->WriteSongResult(GameResultType::WIN);
  // 200 doubled for hard is 400, and half of that is 200.
  EXPECT_EQ(result->playerPP, 200);  // twice as much for a hard one, half for the broken combo
  EXPECT_EQ(PlayerPPStore::GetWeightedTotalPP(), 200);
  EXPECT_EQ(PlayerPPStore::GetAllSongBestEntry().songId, "quay");
}

}  // namespace

// Nobody loses a song by accident or before they understand, and nobody wins it half asleep.

#include "engine/assets/Resources.h"
#include "engine/scene/Scenes.h"
#include "game/basis/GameConfig.h"
#include "game/catalogue/songs/LevelController.h"
#include "game/catalogue/songs/SongData.h"
#include "tests/game/GameTest.h"
#include "tests/game/play/HumanPlayer.h"

namespace {

class BalanceTest : public GameTest {
 protected:
  void SetUp() override {
    GameTest::SetUp();
    GameConfig::HELL_MODE_MIN_SPEED = 2;  // as the game ships
    GameConfig::IS_SHOW_ANIMATION_START_END_IN_FREEPLAY = 0;
  }

  static std::vector<SongPtr> Songs() {
    std::vector<SongPtr> songs = Resources::Load<SongData>("SongData")->listSong;
    std::erase_if(songs, [](const SongPtr& song) { return song->gameType != GameType::Vesk; });
    return songs;
  }

  // Who errs by 30 ms and misses this share of the notes: do they get to the end?
  bool Wins(SongPtr song, DifficultyMode difficulty, float missed) {
    if (!LevelController::ins) SceneObject::Make("Level")->Add<LevelController>();
    LevelController::ins->listSong = {song};
    LevelController::ins->gameDifficultMode = difficulty;
    Scenes::Load("Game");
    Step();
    GameController& game = *GameController::THIS;
    for (int i = 0; i < 600 && !game.isLoadDone; ++i) Step();
    HumanPlayer player(game, 0.03f, missed);
    for (int i = 0; i < 60 * 200 && !game.IsOver(); ++i) {
      player.Play();
      Step();
      if (game.run.health.currentHealth <= 0) return false;
    }
    return true;
  }
};

}  // namespace

TEST_F(BalanceTest, MissingSomeIsForgivenAndMissingHalfIsNot) {
  for (const SongPtr& song : Songs()) {
    SCOPED_TRACE(song->id);
    EXPECT_TRUE(Wins(song, DifficultyMode::normal, 0.12f));
    EXPECT_FALSE(Wins(song, DifficultyMode::normal, 0.6f));
    EXPECT_TRUE(Wins(song, DifficultyMode::hell, 0.03f));
  }
}

TEST_F(BalanceTest, ASongGivesTimeToUnderstand) {
  constexpr int kMisses[] = {14, 10, 8, 5};  // in a row, from its start, that it forgives
  for (const SongPtr& song : Songs())
    for (const DifficultyMode difficulty :
         {DifficultyMode::easy, DifficultyMode::normal, DifficultyMode::hard, DifficultyMode::hell}) {
      EXPECT_FALSE(Wins(song, difficulty, 1)) << song->id;
      EXPECT_GT(GameController::THIS->run.hits.missCount, kMisses[int(difficulty)]) << song->id;
    }
}

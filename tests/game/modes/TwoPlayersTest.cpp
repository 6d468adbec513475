/*
 * Plays songs with two sides, the lower row at -3.8 and the upper one at 3.8, and counts hits and
 * misses for each player apart. The fixture adds the upper half to the one-player game and then
 * wakes it again. The tests queue notes for either side, with true as the fourth value for the
 * upper one, and touch by column and height or press keys. Counted puts the statistics of both
 * players into one line to compare.
 */
#include "game/catalogue/songs/DataTransaction.h"
#include "game/foundation/widgets/BannerArea.h"
#include "game/modes/duel/TwoVeskerGameController.h"
#include "game/stage/actions/PlayerHealth2.h"
#include "tests/game/play/PlayTest.h"

using enum TouchPhase;

namespace {

class TwoPlayersTest : public PlayTestOf<TwoVeskerGameController> {
 protected:
  static constexpr float kRow = 3.8f;

  void PlaceMore() override {
    game->isTwoVeskerMode = true;
    game->boxsContainer2 = SceneObject::Make("Upper");
    for (const Ref<SceneObject>& start : game->defaulBoxPos) {
      SceneObject* across = SceneObject::Make("Across");
      // Turned through the middle of the screen, so above the lanes run from right to left: the
      // rival's lane 0 is column 3, and lane 2 is column 1.
      across->SetLocalPosition(start->LocalPosition() * -1);
      game->defaulBoxPos2.push_back(across);
    }
    // The mode, the second container and its starts have to be there by now; the upper row is
    // fitted out only afterwards.
    game->Wake();  // again, with its second half
    NoteSide& above = game->notes.second;
    above.tTapArea = Instantiate(Resources::Load<SceneObject>("Prefabs/Play/TapArea"));
    above.tTapArea->SetLocalPosition({0, kRow});
    above.TakeUpRow();
    above.exit = 7.4f;
    game->notes.first.tTapArea->SetLocalPosition({0, -kRow});
    game->currentRound = std::make_shared<TwoPlayerRound>();
    LevelController::ins->isSelectPlayer1 = true;
  }

  // From left to right as everybody sees it who looks from below.
  void TapAt(int column, float y) {
    Touch(5, Began, column, y);
    Step();
    Touch(5, Ended, column, y);
    Step();
  }

  // What both have got so far, as "1 hit, 0 missed | 0 hit, 2 missed": that of the song's player first.
  std::string Counted() const {
    const auto of = [](const PlayStatistics& player) {
      return std::to_string(player.hits.perfectCount + player.hits.goodCount + player.hits.coolCount +
                            player.hits.badCount) +
             " hit, " + std::to_string(player.hits.missCount) + " missed";
    };
    return of(game->currentRound->firstPlayer) + " | " + of(game->currentRound->secondPlayer);
  }
};

TEST_F(TwoPlayersTest, EachHasAHalfOfTheScreenAndTheNotesOfOneSinger) {
  // Each tap finds one note on either side at its line. Column 0 above is the rival's lane 3,
  // which is empty, so a tap there costs the rival a miss.
  const struct {
    const char* what;
    bool isFirstThePlayer;
    int column;
    float y;
    const char* counted;
  } cases[] = {
      {"the player's note, below", true, 0, -1, "1 hit, 0 missed | 0 hit, 0 missed"},
      {"the rival's, turned round above", true, 3, 1, "0 hit, 0 missed | 1 hit, 0 missed"},
      {"the middle is the upper one's", true, 3, 0, "0 hit, 0 missed | 1 hit, 0 missed"},
      {"nothing there", true, 0, 1, "0 hit, 0 missed | 0 hit, 1 missed"},
      {"sides changed", false, 0, -1, "0 hit, 0 missed | 1 hit, 0 missed"},
      {"sides changed, above", false, 3, 5, "1 hit, 0 missed | 0 hit, 0 missed"},
  };
  for (const auto& [what, isFirstThePlayer, column, y, counted] : cases) {
    // Has to follow SetUp, which makes it true again.
    LevelController::ins->isSelectPlayer1 = isFirstThePlayer;
    Play({{0, 1}, {0, 1, 0, true}});
    StepTo(1);
    game->notes.ForEach([&](const BoxBase& note) {
      EXPECT_NEAR(note.boxPosition().y, note.isNoteDownToUp ? kRow : -kRow, 0.12f) << "both are on the beat";
    });
    TapAt(column, y);
    EXPECT_EQ(Counted(), counted) << what;
    // Done by hand, as each case counts from zero. The last SetUp leaves a game for the TearDown
    // that the framework calls itself.
    TearDown();
    SetUp();
  }
}

TEST_F(TwoPlayersTest, BothAreJudgedAlikeWhenTheyAreLate) {
  Play({{0, 1}, {0, 1, 0, true}});
  StepTo(1.18f);
  // This tap is 0.18 seconds late and the next a little more, as a tap takes two frames.
  TapAt(0, -1);
  TapAt(3, 1);
  EXPECT_EQ(Counted(), "1 hit, 0 missed | 1 hit, 0 missed");
}

TEST_F(TwoPlayersTest, EachHasFourKeys) {
  Play({{0, 1}, {3, 1}, {0, 1, 0, true}, {2, 1, 0, true}});
  StepTo(1);
  // d and k are lanes 0 and 3 below; right and down are lanes 0 and 2 above, where the order is
  // turned round.
  for (const char* key : {"d", "k", "right", "down"}) Input::FeedKey(key, true);
  Step();
  EXPECT_EQ(Counted(), "2 hit, 0 missed | 2 hit, 0 missed");
  EXPECT_EQ(game->run.score, game->currentRound->firstPlayer.score);
}

TEST_F(TwoPlayersTest, TheLowerPlayersGradesStandAboveABanner) {
  game->camera.defaultMainCameraSize = camera->size;
  BannerArea::heightDevideWidth = 0.15f;
  Play({{0, 1}});
  StepTo(1);
  TapAt(0, -1);
  const auto* grade = Scenes::FindFirst<TextScoreBonusEffect>();
  ASSERT_TRUE(grade);
  // The screen's lower edge is at -size, and the banner reaches up from there by its height.
  EXPECT_GT(grade->Object()->Position().y, game->BannerHeight() - camera->size);
}

TEST_F(TwoPlayersTest, AMissIsTheOwnOneAndSilencesTheSongUntilSomebodyHits) {
  Play({{1, 1}, {2, 3, 0, true}, {0, 3, 2}});
  StepTo(2.2f);
  EXPECT_EQ(Counted(), "0 hit, 1 missed | 0 hit, 0 missed");
  EXPECT_EQ(player->voice, 0);
  StepTo(3);
  // Column 1 above is the rival's lane 2. This hit brings back the voice that the other player's
  // miss had silenced.
  TapAt(1, kRow);
  EXPECT_EQ(player->voice, 1);
  Touch(0, Began, 0, -kRow);
  Step();
  // Nothing comes in column 0 above, so the rival gets a miss although a note is being held below.
  TapAt(0, kRow);
  EXPECT_EQ(Counted(), "1 hit, 1 missed | 1 hit, 1 missed") << "what one holds is no excuse for the other";
  EXPECT_EQ(game->run.health.currentHealth, 30) << "nobody loses health";
}

TEST_F(TwoPlayersTest, NoStageEndsTheSongEarly) {
  Play({{0, 1}});
  StepTo(0.5f);
  SceneObject::Make("Stage")->Add<PlayerHealth2>()->SetHP(0);
  EXPECT_TRUE(game->isPlaying());
}

TEST_F(TwoPlayersTest, HoldsLastAsLongAsTheirOwnFingerAlsoThoseOfSpecialNotes) {
  Play({{0, 1, 2, false, "lantern"}, {0, 1, 2, true}});
  const auto held = [&] {
    std::string sides;
    game->notes.ForEach([&](const BoxBase& note) {
      if (note.isTouched && !note.IsTouchEnd()) sides += note.isNoteDownToUp ? "upper " : "lower ";
    });
    return sides;
  };
  StepTo(1);
  Touch(0, Began, 0, -1);
  Touch(1, Began, 3, 1);
  StepTo(1.5f);
  // Either side may be visited first, so only the length is compared while both are held.
  EXPECT_EQ(held().size(), std::string("upper lower ").size());
  Touch(1, Ended, 3, 1);
  StepTo(1.6f);
  EXPECT_EQ(held(), "lower ");
}

TEST_F(TwoPlayersTest, BothPlayersKeysHoldOnOverAPause) {
  game->animations.isDone = game->isLoadDone = game->isGameStarted = true;
  game->notes.first.tapAreaPositionY = -kRow;
  game->notes.second.tapAreaPositionY = kRow;
  Play({{0, 1, 3}, {0, 1, 3, true}});
  StepTo(1);
  for (const char* key : {"d", "right"}) Input::FeedKey(key, true);
  StepTo(2);
  game->PauseGame();
  Step(30);
  game->ResumeGame();
  while (!game->isPlaying()) Step();
  // Both notes last from 1 to 4, and no key is pressed anew after the pause. At 3.9 they are held
  // only if the pause did not let go of them.
  StepTo(3.9f);
  EXPECT_EQ(game->touches.touchedBoxes.size(), 2u);
}

TEST_F(TwoPlayersTest, TheWinnersSingerCheersAtTheEnd) {
  for (const auto& [first, second, cheers] : {std::tuple{4, 0, "player"}, {0, 4, "rival"}, {4, 4, ""}}) {
    // Filled anew for each case, because EndSong changes what is in them: the rival's win puts its
    // scene into listEndAnimation, and a draw leaves that list empty. The state goes back to
    // PLAYING as the case before has ended the song.
    for (auto& [scenes, name] :
         {std::pair(&map->listEndAnimation, "player"), {&map->listLoseAnimation, "rival"}})
      *scenes = {SceneObject::Make(name)};
    game->currentRound->firstPlayer.score = first;
    game->currentRound->secondPlayer.score = second;
    game->gameState = GameState::PLAYING;
    game->EndSong();
    EXPECT_EQ(map->listEndAnimation.empty() ? "" : map->listEndAnimation[0]->name, cheers);
  }
}

TEST_F(TwoPlayersTest, AnUrchinIsWorthNothing) {
  Play({{0, 1}});
  StepTo(1);
  // With isMustTouch off, the tap that would have been a hit counts as a miss.
  game->notes.ForEach([](BoxBase& note) { note.isMustTouch = false; });
  TapAt(0, -1);
  EXPECT_EQ(Counted(), "0 hit, 1 missed | 0 hit, 0 missed");
}

}  // namespace

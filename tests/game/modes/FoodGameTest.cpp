/*
 * Tests the food mode in two layers: first its rules as plain functions on numbers, colors and
 * song lists, then the whole kitchen in its scene. For the second, the fixture makes a level with
 * another mode's score and revivals still in it, loads the scene and takes the controller from
 * there. A dish goes through a fixed order: a click opens it, its song plays and ends, a second
 * click eats the food, and the animations run out. Clicks on a dish do nothing until the kitchen's
 * opening is over, so tests skip that before they open one.
 */
#include <functional>
#include <set>

#include "engine/core/Numbers.h"
#include "engine/graphics/Camera.h"
#include "engine/graphics/SpriteRenderer.h"
#include "engine/platform/Window.h"
#include "engine/ui/Text.h"
#include "game/basis/GameConfig.h"
#include "game/catalogue/songs/DataTransaction.h"
#include "game/catalogue/songs/LevelController.h"
#include "game/hud/bars/HealthBar.h"
#include "game/modes/food/FoodGameController.h"
#include "game/play/music/MusicController.h"
#include "game/play/song/EventHandler.h"
#include "game/save/SaveStore.h"
#include "game/singers/Character.h"
#include "game/stage/maps/MapData.h"
#include "tests/game/GameTest.h"

namespace {

// ---- Rules -------------------------------------------------------------------------------------------

TEST(FoodRulesTest, APartBeginsAndEndsWhereTheOtherSideTakesOver) {
  const auto swapAt = [](std::vector<float> times) {  // the next one after a time, of any side
    // Holds its own copy of the times, since the function is used after swapAt has returned. Only
    // times strictly later count, and nullptr says that no change follows.
    return [times](float after, int) -> NotePtr {
      for (const float time : times) {
        if (time <= after) continue;
        auto note = std::make_shared<BoxBaseData>();
        note->start_time = time;
        return note;
      }
      return nullptr;
    };
  };
  const struct {
    const char* what;
    float length, from;
    std::vector<float> swaps;
    float start, end;
  } cases[] = {
      {"from one change to another", 100, 20, {24, 40, 58}, 24, 58},
      {"nobody takes over any more", 100, 20, {}, 20, 50},
      {"it begins with one, and ends by the clock", 100, 20, {24}, 24, 54},
      {"the music ends first", 60, 28, {35, 70}, 35, 60},
      {"music that is too short is played whole", 25, 0, {4}, 0, 25},
  };
  for (const auto& test : cases) {
    SCOPED_TRACE(test.what);
    // The part starts at the first change after `from`, or at `from` itself, and ends at the first
    // change once 30 seconds have passed, or right then. From 20 with changes at 24, 40 and 58: it
    // starts at 24, passes over 40 because 24 + 30 = 54, and ends at 58. With a length of 60, 35 +
    // 30 = 65 is cut to 60.
    const auto part = FoodRules::PlayedWindow(test.length, 30, test.from, swapAt(test.swaps));
    EXPECT_FLOAT_EQ(part.start, test.start);
    EXPECT_FLOAT_EQ(part.end, test.end);
  }
}

TEST(FoodRulesTest, AMealIsWorthWhatItsSongWas) {
  // The speed counts in whole numbers, and each step of difficulty adds one: 0 + 0 + 3, then 1 + 1
  // + 3, then 1 + 2 + 3.
  EXPECT_EQ(FoodRules::FoodHealth(DifficultyMode::easy, 0.9f, 3), 3);
  EXPECT_EQ(FoodRules::FoodHealth(DifficultyMode::normal, 1, 3), 5);
  EXPECT_EQ(FoodRules::FoodHealth(DifficultyMode::hard, 1.5f, 3), 6);
}

TEST(FoodRulesTest, TheFirstOfTheNearestColorsIsTaken) {
  const Color red{1, 0, 0}, dark{0.2f, 0, 0}, seeThrough{1, 0, 0, 0}, blue{0, 0, 1};
  EXPECT_EQ(FoodRules::FindClosestColor({blue, dark, red}, {0.8f, 0.1f, 0}), 2);
  // Transparency isn't compared, so the invisible red matches as well as the solid one and wins by
  // coming first.
  EXPECT_EQ(FoodRules::FindClosestColor({blue, seeThrough, red}, red), 1);
  // Both are equally far away, and the earlier one is kept.
  EXPECT_EQ(FoodRules::FindClosestColor({{0, 0, 0}, {1, 0, 0}}, {0.5f, 0, 0}), 0);
  EXPECT_EQ(FoodRules::FindClosestColor({}, red), -1);
}

SongPtr Named(const char* id, GameType type = GameType::Vesk) {
  auto song = std::make_shared<Song>();
  song->id = id;
  song->gameType = type;
  return song;
}

TEST(FoodRulesTest, EverySongComesOnceBeforeAnyComesAgain) {
  const SongList offline{Named("a"), Named("b"), Named("mix", GameType::Tunklet), Named("hidden"),
                         Named("c")};
  const SongList listed{offline[0], offline[1], offline[2], offline[4]};
  const SongList songs = FoodRules::Servable(offline, listed);
  // Left are a, b and c: the mix is of another game type, and the hidden one isn't in the list.
  ASSERT_EQ(songs.size(), 3u);
  FoodRules::SongPool pool;
  for (int round = 0; round < 3; ++round) {
    // A set drops doubles, so a song served twice within a round makes it too small.
    std::set<SongPtr> served;
    for (size_t i = 0; i < songs.size(); ++i) served.insert(pool.Take(songs));
    EXPECT_EQ(served.size(), songs.size());
  }
}

// ---- At the table ------------------------------------------------------------------------------------

class FoodGameTest : public GameTest {
 protected:
  void SetUp() override {
    GameTest::SetUp();
    // The level has to be there before the scene is loaded, as the kitchen resets its score and
    // revivals on starting.
    level = SceneObject::Make("Level")->Add<LevelController>();
    level->gameMode = GameMode::Food;
    // As another mode has left it.
    level->currentScore = 700;
    level->numRevival = 5;
    Scenes::Load("GameFood");
    Step(2);
    // Gives null when another kind of controller runs, and the check below then stops the test
    // before it starts.
    game = dynamic_cast<FoodGameController*>(GameController::THIS.Get());
    ASSERT_TRUE(game);
  }
  void Until(const std::function<bool()>& test, float seconds = 10) {
    for (float time = 0; time < seconds && !test(); time += 1 / 60.f) Step();
    // Leaves only this helper when it fails; the test that called it goes on.
    ASSERT_TRUE(test());
  }
  void Open(int dish) {
    game->disks[dish]->OnClick();
    Until([this] { return game->isPlaying(); });
  }
  void Eat(int dish) {
    // The same click as in Open: what it does depends on whether the dish still has its lid or has
    // food on it.
    game->disks[dish]->OnClick();
    Until([this] { return game->animations.isDone; });
  }

  LevelController* level = nullptr;
  FoodGameController* game = nullptr;
};

TEST_F(FoodGameTest, AMealFromLidToMouth) {
  EXPECT_EQ(level->currentScore, 0);
  EXPECT_EQ(level->numRevival, 0);
  game->disks[0]->OnClick();
  EXPECT_TRUE(game->disks[0]->canOpen()) << "the kitchen is still shut";
  game->SkipAnimation();
  Open(0);
  game->disks[1]->OnClick();
  EXPECT_TRUE(game->disks[1]->canOpen()) << "one at a time";
  EXPECT_EQ(level->GetCurrentSong()->id, game->disks[0]->song->id);
  EXPECT_EQ(level->gameDifficultMode, DifficultyMode::easy);
  EXPECT_FLOAT_EQ(game->run.health.currentHealth, 15);
  // The first dish is an easy one, so its difficulty adds nothing to the speed and the 3.
  EXPECT_EQ(game->mapData->food->health, TruncToInt(game->GetSpeedRate()) + 3);

  const int meal = game->mapData->food->health;
  game->run.score = 120;
  game->EndSong();
  Step();
  EXPECT_TRUE(game->disks[0]->hasFood());
  EXPECT_EQ(level->currentScore, 120);
  Eat(0);
  EXPECT_TRUE(game->disks[0]->canOpen());
  // The meal is added to the 15 of the start, and the sum has to carry over into the next song.
  EXPECT_FLOAT_EQ(game->run.health.currentHealth, float(15 + meal));
  EXPECT_EQ(DataTransaction::Instance()->totalDisk, 1);
  // Checked before another dish is opened, so the count must have been saved by the eating itself.
  EXPECT_EQ(SaveStore::GetHighScore(GameMode::Food, "disk"), 1) << "whoever leaves now has eaten it";
  Open(1);
  EXPECT_FLOAT_EQ(game->run.health.currentHealth, float(15 + meal));
  EXPECT_EQ(level->gameDifficultMode, DifficultyMode::normal);
}

TEST_F(FoodGameTest, DinerAndDishesAreInSightHoweverWideTheWindow) {
  for (const Vec2 window : {Vec2{540, 960}, Vec2{1920, 1080}, Vec2{2560, 1080}}) {
    SCOPED_TRACE(window.x);
    Screen::Simulate(int(window.x), int(window.y));
    Scenes::Load("GameFood");
    Step(2);
    const auto* kitchen = dynamic_cast<FoodGameController*>(GameController::THIS.Get());
    const Rect view = kitchen->mapCamera->WorldView();
    // The diner could run out of sight at the upper edge and the dishes at the lower one, so each
    // is checked only there.
    for (const auto* part : kitchen->defaultPlayer->Object()->GetAllInChildren<SpriteRenderer>())
      EXPECT_LE(part->WorldBounds().Top(), view.Top());
    for (const auto* part : kitchen->disks[0]->Object()->GetAllInChildren<SpriteRenderer>())
      EXPECT_GE(part->WorldBounds().y, view.y);
  }
}

TEST_F(FoodGameTest, TheOpeningIsOverOnceItIsSkipped) {
  // Lets the opening get under way first, so that it is cut off in the middle.
  Step(20);
  game->SkipAnimation();
  game->disks[0]->OnClick();
  // Long enough for leftover steps of the opening to show themselves by bringing back the button
  // or the hint.
  Step(120);
  EXPECT_FALSE(game->leaveButton->IsActiveSelf());
  EXPECT_EQ(game->hint->text, "");
}

TEST_F(FoodGameTest, ADishLeavesNothingBehind) {
  game->SkipAnimation();
  const auto counts = [this] {
    // Things a song adds to while it plays: note events, ticks, objects beside the diner and in
    // the background, and components on the music's object.
    return std::vector<size_t>{EventHandler::ins->noteEvents.size(), game->musicController->listTick.size(),
                               game->defaultPlayer->Object()->Parent()->Children().size(),
                               game->background->Children().size(),
                               game->musicController->Object()->Components().size()};
  };
  std::vector<size_t> first;
  for (int dish = 0; dish < 6; ++dish) {
    SCOPED_TRACE(dish);
    Open(dish % 3);
    Step(60);
    game->EndSong();
    Step(60);
    EXPECT_TRUE(EventHandler::ins->noteEvents.empty());
    // The first dish is the measure, so what is set up once and kept doesn't count as left behind.
    // Six rounds over three dishes open each of them twice.
    if (dish == 0) first = counts();
    EXPECT_EQ(counts(), first);
    Eat(dish % 3);
  }
}

TEST_F(FoodGameTest, GoingOnAfterADefeatGivesAFixedHealth) {
  game->SkipAnimation();
  Open(2);
  // Far more than the 15 of the start, so the song is lost at once.
  game->healthBar->Decrease(100);
  Until([this] { return game->animations.isDone; });
  EXPECT_EQ(game->gameState, GameState::GAME_OVER);
  game->Revival(false);
  // Neither the 15 of the start nor what was left at the defeat, but a value of its own.
  EXPECT_FLOAT_EQ(game->run.health.currentHealth, 30);
  Until([this] { return game->isPlaying(); });
}

}  // namespace

/*
 * Tries the shooting mode from the bare arithmetic of aiming up to a song started from the menus.
 * The Aim functions are called with tables of numbers. The fixture hangs a gun on the game that
 * its base sets up; its tests then queue notes by lane and time, move the clock to them, feed a
 * finger or keys, and read the sight and the run's counts. At the end a gun chosen in the menus
 * for an ad has to turn up in the next song.
 */
#include "engine/audio/AudioSource.h"
#include "game/ads/AdsManager.h"
#include "game/modes/shooting/GunController.h"
#include "game/modes/shooting/ShottingGameController.h"
#include "game/save/PlayerStorage.h"
#include "game/save/SettingController.h"
#include "tests/game/menus/MenuTest.h"
#include "tests/game/play/PlayTest.h"

namespace {

// Null without a running song or with one of another mode, so it can be polled while a scene
// loads.
GunController* GunOfSong() {
  const auto* game = dynamic_cast<ShottingGameController*>(GameController::RunningSong());
  return game ? game->gun.Get() : nullptr;
}

TEST(AimTest, ADragOverHalfTheScreenIsTheWholeRange) {
  const struct {
    float start, pixels, x;
  } cases[] = {{0, 0, 0}, {-3, 270, 3}, {0, 45, 1}, {3, 200, 3}, {-1, -500, -3}};
  // Half of 540 pixels covers the range of 6, so 45 pixels move 45 / 270 * 6 = 1. What goes past
  // an end stays there: 3 and 200 pixels more is still 3.
  for (const auto& [start, pixels, x] : cases)
    EXPECT_FLOAT_EQ(Aim::AfterDrag(start, pixels, 540, {-3, 3}), x) << start << " " << pixels;
  for (const auto& [x, lean] : {std::pair{-3.f, 43.f}, {0.f, 0.f}, {1.5f, -21.5f}, {9.f, -43.f}})
    EXPECT_FLOAT_EQ(Aim::Lean(x, {-3, 3}), lean);
}

// A note is 1.6 wide and high; 0.3 beside it is forgiven at the usual speed.
TEST(AimTest, TheSightIsOnANoteFromWhenItTouchesItsHead) {
  // For a note at the origin the sight counts from 0.8 below it to its length above it, both ends
  // included. Speed widens the margin: 1.1 to the side is off at 6.25 and on at 8.
  const struct {
    Vec2 sight;
    float length, speed;
    bool isOn;
  } cases[] = {
      {{0, -0.8f}, 1.6f, 6.25f, true},  {{0, -0.81f}, 1.6f, 6.25f, false}, {{0, 1.6f}, 1.6f, 6.25f, true},
      {{0, 1.61f}, 1.6f, 6.25f, false}, {{0, 5}, 5, 6.25f, true},          {{1.08f, 0}, 1.6f, 6.25f, true},
      {{1.1f, 0}, 1.6f, 6.25f, false},  {{1.1f, 0}, 1.6f, 8, true},        {{-1.78f, -1}, 1.6f, 30, true},
      {{1.08f, -0.5f}, 1.6f, 6, false},
  };
  for (const auto& [sight, length, speed, isOn] : cases)
    EXPECT_EQ(Aim::IsOn(sight, {0, 0}, length, speed), isOn) << sight.x << " " << sight.y << " " << speed;
}

class ShootingTest : public PlayTestOf<ShottingGameController> {
 protected:
  // The base comes first, for it makes the game that the gun hangs on.
  void SetUp() override {
    PlayTestOf::SetUp();
    game->gun = Instantiate(Resources::Load<GunController>("Prefabs/Guns/gun-1"), game->Object());
    game->gun->gunSightTrans->SetLocalPosition({0, kLine});
    Step();
  }

  // In world units, from the middle of the screen.
  void Finger(TouchPhase phase, float x) {
    Input::FeedTouch(0, phase, camera->WorldToScreen({x, 3}));
    Step();
  }
  float SightX() const { return game->gun->gunSightTrans->Position().x; }
};

TEST_F(ShootingTest, OnlyTheSightCounts) {
  Play({{1, 0.5f}, {3, 1.5f}, {0, 2}, {1, 3}});
  game->gun->AimAt(0);
  Finger(TouchPhase::Began, 2);
  // The drag counts, not the finger's place: 0.4 to the left takes the sight from 0 to -0.75, over
  // lane 1, while the finger stays on the right. Lanes 3 and 0 pass untouched, which makes the two
  // misses.
  Finger(TouchPhase::Moved, 1.6f);
  EXPECT_NEAR(SightX(), -0.75f, 0.01f);
  StepTo(2.9f);
  EXPECT_EQ(game->run.comboInRow, 1);
  EXPECT_EQ(game->run.hits.missCount, 2);

  Finger(TouchPhase::Ended, 1.6f);
  Finger(TouchPhase::Began, -3);
  Finger(TouchPhase::Ended, -3);
  EXPECT_NEAR(SightX(), -0.75f, 0.01f) << "the next drag goes on from there";
}

// Between two lanes it would have both, and songs were won without a move.
TEST_F(ShootingTest, AFingerThatRestsHasOneLane) {
  Play({{0, 0.5f}, {1, 1}, {2, 1.5f}, {3, 2}});
  // The sight rests at 0, as far from lane 1 as from lane 2. With one note in each of four lanes,
  // three misses leave exactly one hit.
  Finger(TouchPhase::Began, 0);
  StepTo(3);
  EXPECT_EQ(game->run.hits.missCount, 3);
}

TEST_F(ShootingTest, AShotAtNothingCostsNothing) {
  Play({{0, 1}});
  const float health = game->run.health.currentHealth;
  Finger(TouchPhase::Began, 2);
  StepTo(1);
  EXPECT_EQ(game->run.health.currentHealth, health);
  EXPECT_EQ(game->run.hits.missCount, 0);
}

TEST_F(ShootingTest, ANoteIsHeldUntilTheSightLeavesItOrTheFingerTheScreen) {
  Play({{1, 0.5f, 1}, {1, 2, 1}});
  for (const bool slides : {true, false}) {
    Finger(TouchPhase::Began, 0);
    StepTo(slides ? 1 : 2.5f);
    const Ref<BoxBase> note = game->touches.lastTouchedBox;
    ASSERT_TRUE(note && note->isTouched);
    EXPECT_FALSE(note->isTouchEnded);
    Finger(slides ? TouchPhase::Moved : TouchPhase::Ended, slides ? 3 : 0);
    EXPECT_TRUE(note->isTouchEnded) << slides;
    // Takes the sight back for the second note, which comes in the same lane.
    if (slides) Finger(TouchPhase::Moved, 0);
    Finger(TouchPhase::Ended, 0);
  }
}

TEST_F(ShootingTest, TheGunRestsWhenTheFingerIsLiftedInAPause) {
  game->animations.isDone = game->isLoadDone = game->isGameStarted = true;
  Play({{1, 0.5f, 2}});
  Finger(TouchPhase::Began, 0);
  StepTo(1);
  game->PauseGame();
  Finger(TouchPhase::Ended, 0);
  for (int i = 0; i < 6; ++i) {
    Step();
    EXPECT_EQ(game->gun->gunSightTrans->LocalScale().x, 1);
  }
  Finger(TouchPhase::Began, 0);
  game->ResumeGame();
  while (!game->isPlaying()) Step();
  // The note lasts from 0.5 to 2.5 and the pause came at 1, so there is still something to shoot
  // at.
  Step(3);
  EXPECT_GT(game->gun->gunSightTrans->LocalScale().x, 1) << "who holds the note again shoots again";
}

TEST_F(ShootingTest, KeysAimAndShoot) {
  SettingController::CurrentVolume = 0;
  Play({{3, 0.5f}, {0, 1}});
  for (const auto& [key, time, x] : {std::tuple{"k", 0.5f, 2.4f}, {"left", 1.f, -2.4f}}) {
    StepTo(time);
    Input::FeedKey(key, true);
    Step();
    EXPECT_FLOAT_EQ(SightX(), x);
    Input::FeedKey(key, false);
    Step();
  }
  EXPECT_EQ(game->run.hits.perfectCount, 2);
  EXPECT_EQ(game->gun->audioSource->volume, 0) << "as the player wants all";
}

class ToyGunsTest : public MenuTest {};

TEST_F(ToyGunsTest, AnAdBuysAnotherGunForTheNextSong) {
  SaveStore::SetCurrentGunId("../Menus/Song");  // a backup may say so
  GoToHub();
  Tap("Fair");
  Step(30);
  Tap("Shooting");
  Step(30);
  // An empty list would slip through the loop below unnoticed.
  EXPECT_FALSE(LevelController::ins->listSong.empty());
  for (const SongPtr& song : LevelController::ins->listSong) EXPECT_EQ(song->gameType, GameType::Vesk);

  Tap("Guns");
  EXPECT_TRUE(IsShown("Water pistol"));
  Tap("Previous");
  EXPECT_TRUE(IsShown("Bubble blower"));
  ads->available = {AdKind::Rewarded};
  AdsManager::ins->isInitAds = false;
  AdsManager::ins->Init();
  Step(3);
  // The ad closed too early comes first: after the watched one gun-3 is in use, and the other case
  // could no longer be told from it.
  for (const bool isWatched : {false, true}) {
    Tap("Select");
    ads->Close(isWatched);
    Step(30);
    EXPECT_EQ(SaveStore::currentGunId() == "gun-3", isWatched);
  }
  Tap("Guns/Frame/Close");
  Step(30);
  PlayerStorage::SetInUse("NOTE-", "compass");
  Tap("Random");
  EXPECT_TRUE(Until([] { return GunOfSong(); }));
  EXPECT_EQ(GunOfSong()->gunID, "gun-3");
  const GameController& game = *GameController::RunningSong();
  // The missing arrows prove something only once the row itself is there.
  EXPECT_TRUE(Until([&] { return bool(game.notes.first.tTapArea); }));
  EXPECT_FALSE(game.notes.first.tapAreaController)
      << "the sight has a line in place of arrows, whatever the notes";
}

}  // namespace

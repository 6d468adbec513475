/*
 * Gives stage tests a game and a clock whose own frame methods do nothing, so music time changes
 * when a test sets it. StageTest creates the level first, then the game and its clock, and joins
 * them as if a song were playing. Fixtures built on it have to call its SetUp before they use
 * either.
 */
#pragma once
// A song that stands still: whatever asks for the running game finds it, and the test moves its clock.

#include "engine/assets/Resources.h"
#include "game/catalogue/songs/LevelController.h"
#include "game/play/music/MusicController.h"
#include "game/play/song/GameController.h"
#include "tests/game/GameTest.h"

class StillGame : public GameController {
 public:
  int losses = 0;

  // The base version is not called, so the game has to register itself here.
  void Wake() override { THIS = this; }
  void Start() override {}
  void Frame() override {}
  void LateFrame() override {}
  void PreGameOver() override { ++losses; }
};

class StillClock : public MusicController {
 public:
  float time = 0;

  void Start() override {}
  void Frame() override {}
  float GetCurrentTimePlay() const override { return time; }
};

class StageTest : public GameTest {
 protected:
  void SetUp() override {
    GameTest::SetUp();
    LevelController::ins = SceneObject::Make("Level")->Add<LevelController>();
    game = SceneObject::Make("Game")->Add<StillGame>();
    clock = game->Object()->Add<StillClock>();
    game->musicController = clock;
    game->gameState = GameState::PLAYING;
    clock->bpm = 120;
    // Has to agree with the tempo: 60 s / 120 beats = 0.5 s.
    clock->timePerBeat = 0.5f;
  }

  // One from assets/.
  template <class T = SceneObject>
  T* Place(const char* path) {
    return Instantiate(Resources::Load<T>(path));
  }

  StillGame* game;
  StillClock* clock;
};

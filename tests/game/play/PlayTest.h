/*
 * Builds by hand what loading a song would give, then lets tests write a chart and step through
 * it. SetUp wires controller, music, camera, lanes and tap area together; Play appends notes and
 * starts the clock; each Step then runs the frames in which SilentMusic moves its time on and
 * hands out the notes that are due. Touch and Tap feed fingers through the same camera that shows
 * the lanes. Tests change settings after SetUp and before the first step.
 */
#pragma once
// A song that is being played on a bare stage: the real controller, notes and rows, with music that is only a
// clock.

#include <algorithm>

#include "engine/assets/Resources.h"
#include "engine/core/Numbers.h"
#include "engine/core/Time.h"
#include "engine/graphics/Camera.h"
#include "engine/input/Input.h"
#include "game/basis/GameConfig.h"
#include "game/catalogue/songs/LevelController.h"
#include "game/hud/GameUI.h"
#include "game/hud/TextScoreBonusEffect.h"
#include "game/hud/bars/HealthBar.h"
#include "game/play/music/MusicController.h"
#include "game/play/music/MusicPlayer.h"
#include "game/play/notes/BoxBase.h"
#include "game/play/notes/TapAreaController.h"
#include "game/play/song/GameController.h"
#include "game/play/song/LevelData.h"
#include "game/stage/maps/MapData.h"
#include "tests/game/GameTest.h"

// Plays nothing and keeps the last level set for the voice, so that a test can see when it is
// muted. Levels for the other track are dropped.
class SilentPlayer : public MusicPlayer {
 public:
  float voice = 1;

  void SetVolume(bool isVoice, float level) override {
    if (isVoice) voice = level;
  }
};

class SilentMusic : public MusicController {
 public:
  float time = 0;

  // Time stands still in the lead-in and whenever the game isn't playing, as real music would.
  void Frame() override {
    if (gameController->isPlaying() && gameController->clock.LeadInLeft() == 0) time += Time::realDelta;
  }
  float GetCurrentTimePlay() const override { return time; }
  void SetTimePlayMusic(float seconds) override { time = seconds; }
  // The song never ends by itself, so a test may step past the last note without a result being
  // written.
  bool CheckEndSong() override { return false; }
  // Hands out each entry once, in the order of the chart, and null when the next isn't due. Only
  // the next entry is looked at, so the chart must be sorted by start time: an early note behind a
  // late one would wait for it.
  NotePtr GetNextNote(float due) override {
    const NoteList& notes = levelData->boxes;
    return currentNoteIndex < int(notes.size()) && notes[currentNoteIndex]->start_time <= due
               ? notes[currentNoteIndex++]
               : nullptr;
  }
};

// The stage is there already.
template <class Game>
class LoadedGame : public Game {
 public:
  // Stands in for the whole Start of the base, which isn't called. SetUp has put everything in
  // place, and only the keys are still to be bound.
  void Start() override { this->BindLaneKeys(); }
};

// The controller is a parameter so that another way to play can use the same stage, adding its own
// parts in PlaceMore.
template <class Game>
class PlayTestOf : public GameTest {
 protected:
  void SetUp() override {
    GameTest::SetUp();
    // Without delays the position of the clock is the start time of the note on the line, which
    // lets tests step to plain chart times.
    GameConfig::DELAY_TIME_PLAY_MUSIC = GameConfig::DELAY_TIME_CUSTOM_DEFAULT = 0;
    LevelController::ins = SceneObject::Make("Level")->Add<LevelController>();
    LevelController::ins->gameDifficultMode = DifficultyMode::easy;
    SceneObject* scene = SceneObject::Make("Song");

    camera = SceneObject::Make("Camera")->template Add<Camera>();
    // Half the width comes to 3.2 units whatever the shape of the screen, enough for lanes from
    // -2.4 to 2.4.
    camera->size = 3.2f / camera->Aspect();
    camera->background = {0.05f, 0.08f, 0.16f, 1};
    map = SceneObject::Make("Stage")->template Add<MapData>();
    music = scene->Add<SilentMusic>();
    music->levelData = scene->Add<LevelData>();
    player = scene->Add<SilentPlayer>();
    music->musicPlayer = player;
    music->canGenerateNextNote = true;

    game = SceneObject::Make("Game")->template Add<LoadedGame<Game>>();
    music->gameController = game;
    game->musicController = music;
    game->mainCamera = game->mapCamera = camera;
    game->mapData = map;
    game->background = map->Object();
    game->healthBar = scene->Add<HealthBar>();
    game->run.health.MAX_HEALTH = 30;
    game->gameUI = scene->Add<GameUI>();
    game->boxsContainer = SceneObject::Make("Notes", scene);
    const auto prefab = [](const char* name) { return Resources::Load<SceneObject>(name); };
    game->boxSquarePrefab = prefab("Prefabs/Play/ShortNote");
    game->boxSquareLongPrefab = prefab("Prefabs/Play/LongNote");
    game->touchEffectPrefab = prefab("Prefabs/Play/TouchBurst");
    game->defaultTextScoreBonusEffect =
        prefab("Prefabs/Play/Judgement")->template Get<TextScoreBonusEffect>();
    game->effects.scoreTextPosition = prefab("Prefabs/Play/Judgement")->LocalPosition();
    for (int lane = 0; lane < 4; ++lane) {
      SceneObject* start = SceneObject::Make("Lane", scene);
      // Lanes stand at -2.4, -0.8, 0.8 and 2.4. Touch uses the same formula, so the two have to
      // change together.
      start->SetLocalPosition({-2.4f + 1.6f * lane, 6.6f});
      game->defaulBoxPos.push_back(start);
    }
    game->notes.first.tTapArea = Instantiate(prefab("Prefabs/Play/TapArea"), scene);
    game->notes.first.tTapArea->SetLocalPosition({0, kLine});
    game->notes.first.tapAreaController = game->notes.first.tTapArea->template Get<TapAreaController>();
    game->notes.first.top = 6;
    game->notes.first.exit = -7;
    game->clock.baseBoxSpeed = game->clock.boxSpeed = GameConfig::DEFAULT_BOX_SPEED;
    // No gap is smaller than -1, so notes may be as close as a test likes unless it sets a limit.
    game->notes.minTimeBetweenTwoNote = game->notes.minTimeBetweenTwoSpecialNote = -1;
    game->camera.timeChangeFocus = 1000;
    game->GetPool("", false);
    game->GetPool("", true);
    // Comes before the distance is worked out, so that lanes and rows placed here are in position
    // by then.
    PlaceMore();
    game->CalculateDistanceMoving();
  }
  virtual void PlaceMore() {}  // lanes and rows that this way to play has elsewhere, or besides

  // Times are in seconds. The id goes into the chart unchecked, so a test can pass one that is no
  // lane, such as -3.
  struct Sung {
    int id;
    float start, length = 0;
    bool isOpponents = false;
    const char* tag = "";
  };

  // Adds to the chart, so it can be called several times before the first step, with later notes
  // in later calls. Every call also puts the clock back to the beginning.
  void Play(std::initializer_list<Sung> notes) {
    for (const Sung& note : notes) {
      auto data = std::make_shared<BoxBaseData>();
      data->note_id = note.id;
      data->start_time = note.start;
      data->length = note.length;
      data->mustHitSection = !note.isOpponents;
      data->note_tag = note.tag;
      music->levelData->boxes.push_back(data);
    }
    music->levelData->numNote = int(music->levelData->boxes.size());
    game->clock.Begin(0);
    game->gameState = GameState::PLAYING;
  }

  // Goes forward only and does nothing if the time has passed. The 0.001 s spares an extra frame
  // when rounding leaves the clock a hair short. Play must have come first, or the clock never
  // gets there.
  void StepTo(float time) {
    while (game->clock.Position() < time - 0.001f) Step();
  }

  // From the next frame on.
  void Touch(int finger, TouchPhase phase, int lane, float y = -3) {
    const Vec3 place{-2.4f + 1.6f * lane, y};
    Input::FeedTouch(finger, phase, camera->WorldToScreen(place));
  }
  // The lane serves as the finger, so taps in different lanes don't mix. It takes two frames, one
  // down and one up, and the song moves on by as much.
  void Tap(int lane, float y = -3) {
    Touch(lane, TouchPhase::Began, lane, y);
    Step();
    Touch(lane, TouchPhase::Ended, lane, y);
    Step();
  }

  int CountNotes() {
    int count = 0;
    game->notes.ForEach([&](const BoxBase&) { ++count; });
    return count;
  }

  static constexpr float kLine = -2.9f;
  // Set anew by each SetUp. The scene owns the objects, so these are not to be kept past TearDown.
  Game* game = nullptr;
  SilentMusic* music = nullptr;
  SilentPlayer* player = nullptr;
  MapData* map = nullptr;
  Camera* camera = nullptr;
};

using PlayTest = PlayTestOf<GameController>;

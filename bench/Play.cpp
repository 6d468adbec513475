/*
 * Measures two costs of a song: turning the text of a chart into level data, and a frame of the
 * running game. The first builds its JSON by hand and reads it again in each iteration. The second
 * loads a real song, waits until it plays, and then swaps its notes for an even, dense stream, so
 * that the load stays the same throughout the measurement.
 */
#include <benchmark/benchmark.h>

#include <memory>

#include "engine/app/Engine.h"
#include "engine/assets/Asset.h"
#include "engine/scene/Scenes.h"
#include "game/basis/GameConfig.h"
#include "game/catalogue/songs/LevelController.h"
#include "game/play/music/MusicController.h"
#include "game/play/song/GameController.h"
#include "game/play/song/LevelData.h"

// A chart of 5,000 notes, from its text to what is played.
static void ReadChartOf5000Notes(benchmark::State& state) {
  std::string text = R"({ "song": { "song": "Long Night", "bpm": 160, "speed": 1.2, "notes": [)";
  for (int i = 0; i < 5000; ++i) {
    // Every tenth note closes the section before it, if there is one, and opens the next. The
    // 5,000 notes thus make 500 sections, with mustHitSection false and true in turn.
    if (i % 10 == 0) text += i ? "] }, " : "";
    if (i % 10 == 0)
      text += R"({ "mustHitSection": )" + std::string(i % 20 ? "true" : "false") + R"(, "sectionNotes": [)";
    // At 160 beats a minute a beat lasts 375 ms, so 93.75 is a quarter of one. The second number
    // goes round as 0, 3, 2, 1.
    text += (i % 10 ? ", [" : "[") + std::to_string(i * 93.75) + ", " + std::to_string(i * 7 % 4) +
            ", 0, \"\", 64]";
  }
  TextAsset chart;
  chart.text = text + "] }] } }";
  Engine::Start({});
  auto* levelData = SceneObject::Make("Chart")->Add<LevelData>();
  for (auto _ : state)
    if (!levelData->Init(&chart)) state.SkipWithError("not read");
  state.SetLabel("10 ms");
  Engine::Stop();
}
BENCHMARK(ReadChartOf5000Notes)->Unit(benchmark::kMillisecond);

// The song scene with its stage, singers and HUD, 60 notes on the screen, and the game playing them. Its time
// is that without drawing.
static void FrameOfADenseSong(benchmark::State& state, const char* scene) {
  Engine::Start({});
  auto* level = SceneObject::Make("Level")->Add<LevelController>();
  // The level has to outlive the change of scene below.
  Scenes::KeepForever(level->Object());
  LevelController::ins = level;
  auto song = std::make_shared<Song>();
  song->id = "chimneyking";
  level->listSong = {song};
  GameConfig::IS_SHOW_ANIMATION_START_END_IN_FREEPLAY = false;  // nobody is there to tap through a talk
  Scenes::Load(scene);
  for (int i = 0; i < 1000 && !(GameController::THIS && GameController::THIS->isPlaying()); ++i)
    Engine::Frame();
  GameController* game = GameController::THIS.Get();
  if (!game || !game->isPlaying()) {
    state.SkipWithError("the song doesn't start");
    return Engine::Stop();
  }

  LevelData& chart = *game->musicController->levelData;
  // As many notes are on their way at once as gaps fit into the moving time: if that is 1.5, a gap
  // is 0.025 and 60 notes are moving.
  const float gap = game->clock.timeMoving() / 60;
  const float start = game->clock.noteClock();
  chart.boxes.clear();
  for (int i = 0; i < 4000; ++i) {
    chart.boxes.push_back(std::make_shared<BoxBaseData>());
    BoxBaseData& note = *chart.boxes.back();
    note.note_id = i % 4;
    note.mustHitSection = true;
    note.start_time = start + float(i) * gap;
  }
  chart.numNote = int(chart.boxes.size());
  // The old index counted in the list that was just cleared, so it has to start again with the new
  // notes.
  game->musicController->currentNoteIndex = 0;
  game->notes.minTimeBetweenTwoNote = -1;
  game->run.playedBy = PlayedBy::Skill;
  // Lets the stream fill the screen before the time is taken.
  for (int i = 0; i < 300; ++i) Engine::Frame();
  for (auto _ : state) Engine::Frame();
  if (game->run.hits.missCount > 0) state.SkipWithError("notes were missed");
  state.SetLabel("100 us");
  Engine::Stop();
}
BENCHMARK_CAPTURE(FrameOfADenseSong, Falling, "Game")->Iterations(2000)->Unit(benchmark::kMicrosecond);
BENCHMARK_CAPTURE(FrameOfADenseSong, Rising, "GameDownToUp")->Iterations(2000)->Unit(benchmark::kMicrosecond);

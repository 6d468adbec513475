#include <benchmark/benchmark.h>

#include "engine/app/Engine.h"
#include "engine/assets/Asset.h"
#include "engine/scene/SceneObject.h"
#include "game/play/LevelData.h"

// A chart of 5,000 notes, from its text to what is played.
static void ReadChartOf5000Notes(benchmark::State& state) {
  std::string text = R"({ "song": { "song": "Long Night", "bpm": 160, "speed": 1.2, "notes": [)";
  for (int i = 0; i < 5000; ++i) {
    if (i % 10 == 0) text += i ? "] }, " : "";
    if (i % 10 == 0)
      text += R"({ "mustHitSection": )" + std::string(i % 20 ? "true" : "false") + R"(, "sectionNotes": [)";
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

// What the scene system costs. The label of a benchmark is the limit of its time; a counter has its own in
// its name, as in "drawing_us<=10000".

#include <benchmark/benchmark.h>

#include "engine/app/Engine.h"
#include "engine/core/Tween.h"
#include "engine/scene/SceneObject.h"

namespace {

// As much to copy as a usual component has.
class Part : public Component {
 public:
  std::string title = "a title too long for the small buffer";
  int count = 1;
  float speed = 2;
  bool isShown = true;
  Color color;
  Vec2 size;
  Ref<SceneObject> neighbour;
  std::vector<float> steps{1, 2, 3};
  Event<> onDone;

  Routine<> WaitForEver() {
    for (;;) co_await NextFrame();
  }

  FIELDS(title, count, speed, isShown, color, size, neighbour, steps, onDone)
};

class Mover : public Part {
 public:
  void Frame() override { Object()->SetLocalPosition(Object()->LocalPosition() + Vec3(0, speed)); }
};

class RunningEngine {
 public:
  RunningEngine() { Engine::Start({}); }
  ~RunningEngine() { Engine::Stop(); }
};

// 10 groups of 30 objects: every third moves itself; 40 are tweened, 40 host a routine.
void FrameOfABusyScene(benchmark::State& state) {
  RunningEngine engine;
  for (int i = 0; i < 10; ++i) {
    SceneObject* group = SceneObject::Make("group");
    for (int j = 1; j < 30; ++j) SceneObject::Make("object", group);
    for (int j = 0; j < 10; ++j) group->Child(j)->Add<Mover>();
    for (int j = 10; j < 14; ++j) Tweens::LocalMoveY(group->Child(j), 5, 1).Repeat(-1);
    for (int j = 14; j < 18; ++j) {
      Part* part = group->Child(j)->Add<Part>();
      part->StartRoutine(part->WaitForEver());
    }
  }
  for (auto _ : state) Engine::Frame();
  state.SetLabel("50 us");
}
BENCHMARK(FrameOfABusyScene)->Unit(benchmark::kMicrosecond);

void CopyOfATemplateOf20Objects(benchmark::State& state) {
  RunningEngine engine;
  SceneObject* original = SceneObject::Make("original");
  original->Add<Part>()->neighbour = original;
  for (int i = 1; i < 20; ++i)
    SceneObject::Make("part", original)->Add<Part>()->neighbour = original->Child(0);
  SceneObject* place = SceneObject::Make("place");
  for (auto _ : state) {
    Instantiate(original, place);
    if (place->Children().size() < 100) continue;
    state.PauseTiming();
    DestroyNow(place);
    Engine::Frame();
    place = SceneObject::Make("place");
    state.ResumeTiming();
  }
  state.SetLabel("20 us");
}
BENCHMARK(CopyOfATemplateOf20Objects)->Unit(benchmark::kMicrosecond);

void LookThroughARef(benchmark::State& state) {
  RunningEngine engine;
  Ref<Part> part = SceneObject::Make("object")->Add<Part>();
  for (auto _ : state) {
    benchmark::DoNotOptimize(part);  // or else it would be looked up just once
    benchmark::DoNotOptimize(part->count);
  }
  state.SetLabel("2 ns");
}
BENCHMARK(LookThroughARef);

}  // namespace

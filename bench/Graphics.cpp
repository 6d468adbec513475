// How long it takes to gather and draw 1,000 sprites of 8 textures, and a few large ones over each other. The
// time of drawing runs until the picture is there.

#include <benchmark/benchmark.h>
#include <epoxy/gl.h>

#include <algorithm>
#include <chrono>
#include <cmath>
#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/app/Engine.h"
#include "engine/graphics/BatchPainter.h"
#include "engine/graphics/Camera.h"
#include "engine/graphics/SpriteRenderer.h"
#include "engine/scene/SceneObject.h"

namespace {

constexpr int kSprites = 1000, kTextures = 8;

// The textures have the same pixels but are separate objects, so a change between them is a real
// change of texture for the painter. Every byte is 200, alpha too, which makes them partly
// transparent.
std::vector<Texture*> MakeTextures() {
  std::vector<Texture*> textures;
  const std::vector<uint8_t> pixels(256 * 256 * 4, 200);
  for (int i = 0; i < kTextures; ++i) textures.push_back(Texture::Make(256, 256, pixels.data()));
  return textures;
}

// Scatters sprites without chance, so that every run draws the same picture: sprite 10 gets 370
// and 910 % 900 = 10. The largest place is 499, 899, so a quad of 40 still ends within the canvas
// of 540 by 960.
Vec2 PlaceOf(int sprite) { return {float(sprite * 37 % 500), float(sprite * 91 % 900)}; }

// Building is the time outside of OpenGL. Medians, since other programs may take their share of the
// processor.
void Run(benchmark::State& state, const char* counter, const std::string& drawingLimit,
         const std::function<void()>& frame) {
  using Clock = std::chrono::steady_clock;
  // One frame outside the measurement, so that what is only done the first time doesn't count.
  frame();
  std::vector<double> building, drawing;
  for (auto _ : state) {
    const double before = BatchPainter::SecondsInOpenGL();
    const auto start = Clock::now();
    frame();
    const double gathered = std::chrono::duration<double>(Clock::now() - start).count();
    // The painter's counter is a running sum, so only its growth during this frame is taken off.
    // If a frame returns after 0.4 ms and 0.3 of them went to OpenGL, building took 0.1.
    building.push_back(gathered - (BatchPainter::SecondsInOpenGL() - before));
    // OpenGL may return before the work is done. Waiting here puts the rest of it into the drawing
    // time, which is all that is not building.
    glFinish();
    drawing.push_back(std::chrono::duration<double>(Clock::now() - start).count() - building.back());
  }
  const auto median = [](std::vector<double>& seconds) {
    // Puts only the middle value in its place, which is cheaper than sorting. With 200 frames that
    // is index 100, the upper of the two middle ones. There must be at least one frame.
    std::ranges::nth_element(seconds, seconds.begin() + seconds.size() / 2);
    return seconds[seconds.size() / 2] * 1e6;
  };
  state.counters[counter] = median(building);
  state.counters["drawing_us" + drawingLimit] = median(drawing);
}

void PainterBatches(benchmark::State& state) {
  const std::vector<Texture*> textures = MakeTextures();
  const std::unique_ptr<Texture> canvas(Texture::Make(540, 960));
  BatchPainter painter;
  Run(state, "build_us<=50", "<=10000", [&] {
    painter.Begin({canvas.get(), {540, 960}, {0, 0, 540, 960}, {}, Color{0, 0, 0, 1}});
    for (int i = 0; i < kSprites; ++i) {
      const Vec2 place = PlaceOf(i);
      // Neighbouring quads never share a texture, so joining only consecutive quads of one texture
      // would save nothing here.
      painter.Quad(textures[i % kTextures], {1, 0, 0, 1, place.x, place.y}, {0, 0, 40, 40}, {0, 0, 1, 1}, {});
    }
    painter.End();
  });
}

// As a stage is: a background, things before it, and small ones between them.
void LayersOfAStage(benchmark::State& state) {
  const std::vector<Texture*> textures = MakeTextures();
  const std::unique_ptr<Texture> canvas(Texture::Make(540, 960));
  BatchPainter painter;
  Run(state, "build_us", "<=6000", [&] {
    painter.Begin({canvas.get(), {540, 960}, {0, 0, 540, 960}, {}, Color{0, 0, 0, 1}});
    for (int i = 0; i < kTextures; ++i) {
      painter.Quad(textures[i], {}, {0, 0, 540, i == 0 ? 960.f : 300}, {0, 0, 1, 1}, {});
      for (int j = 0; j < 5; ++j) {
        const Vec2 place = PlaceOf(i * 5 + j);
        // The small quads use the first five textures again, which the large ones use too. In all
        // there are 8 large and 40 small quads, and their order matters because they overlap.
        painter.Quad(textures[j], {1, 0, 0, 1, place.x, place.y}, {0, 0, 40, 40}, {0, 0, 1, 1}, {});
      }
    }
    painter.End();
  });
}

void SceneOfSprites(benchmark::State& state) {
  Engine::Start({});
  auto* camera = SceneObject::Make("Camera")->Add<Camera>();
  camera->size = 480;
  camera->target = Texture::Make(540, 960);
  const std::vector<Texture*> textures = MakeTextures();
  std::vector<SceneObject*> objects;
  for (int i = 0; i < kSprites; ++i) {
    auto* renderer = SceneObject::Make("Sprite")->Add<SpriteRenderer>();
    renderer->sprite = Sprite::Make(textures[i % kTextures], {}, {0.5f, 0.5f}, 6.4f);
    // Orders repeat after 10 sprites and textures after 8, so each order holds four textures:
    // order 0 has sprites 0, 10, 20 and 30 with textures 0, 2, 4 and 6.
    renderer->sortingOrder = i % 10;
    objects.push_back(renderer->Object());
  }
  float time = 0;
  Run(state, "move_find_and_build_us", "", [&] {
    // The sine of this shifts all sprites sideways by up to one unit, so no frame can reuse the
    // positions of the last.
    time += 1;
    for (int i = 0; i < kSprites; ++i)
      objects[i]->SetLocalPosition(PlaceOf(i) - Vec2{270 + std::sin(time), 480});
    camera->Render();
  });
  Engine::Stop();
}

BENCHMARK(PainterBatches)->Iterations(200)->Unit(benchmark::kMillisecond);
BENCHMARK(LayersOfAStage)->Iterations(200)->Unit(benchmark::kMillisecond);
BENCHMARK(SceneOfSprites)->Iterations(200)->Unit(benchmark::kMillisecond);

}  // namespace

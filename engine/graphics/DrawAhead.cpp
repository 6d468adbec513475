#include "engine/graphics/DrawAhead.h"

#include <algorithm>
#include <vector>

#include "engine/app/Engine.h"
#include "engine/core/Background.h"
#include "engine/core/Parallel.h"
#include "engine/graphics/BatchPainter.h"
#include "engine/graphics/Camera.h"
#include "engine/graphics/Material.h"
#include "engine/graphics/SpriteRenderer.h"
#include "engine/platform/Window.h"
#include "engine/scene/SceneObject.h"

namespace {

struct Picture {
  Ref<const Texture> texture;
  std::function<Texture::Ready()> make;
  Texture::Ready pixels;
};

// Draws nothing, and remembers what it would have needed.
class Finder final : public Painter {
 public:
  std::vector<Picture> pictures;
  std::vector<Ref<const Material>> materials;

  void Quad(const Texture* texture, const Affine&, const Rect&, const Rect&, Color) override {
    const auto isKnown = [texture](const Picture& picture) { return picture.texture == texture; };
    if (texture && texture->WaitsForSource() && std::ranges::none_of(pictures, isKnown))
      pictures.push_back({texture, texture->Maker(), {}});
  }
  void Mesh(const Texture*, std::span<const PaintVertex>, std::span<const uint16_t>) override {}
  void Use(const Material* material) override {
    if (material && std::ranges::find(materials, material) == materials.end()) materials.push_back(material);
  }
  void Add(Color) override {}
  void PushClip(const Rect&) override {}
  void PopClip() override {}
  void BeginMask() override {}
  void EndMask() override {}
  void SetMaskUse(MaskUse) override {}
};

// A dot of so many textures in a corner, over which the next frame paints; in the window and, as pictures for
// effects are, in a texture.
void Rehearse(int textures, const Material* material = nullptr) {
  static const std::vector<Ref<Texture>> dots = [] {
    std::vector<Ref<Texture>> all(8);
    for (Ref<Texture>& dot : all) dot = Texture::Make(1, 1);
    return all;
  }();
  static const Ref<Texture> elsewhere = Texture::Make(1, 1);
  constexpr Rect kDot{0, 0, 1, 1};
  BatchPainter painter;
  for (Texture* target : {static_cast<Texture*>(nullptr), elsewhere.Get()}) {
    painter.Begin(
        {target, target ? Vec2{1, 1} : Vec2{float(Screen::Width()), float(Screen::Height())}, kDot});
    painter.Use(material);
    for (int i = 0; i < textures; ++i) painter.Quad(dots[size_t(i)].Get(), {}, kDot, kDot, {});
    painter.End();
  }
}

}  // namespace

std::shared_ptr<DrawAhead> DrawAhead::Start(const SceneObject* tree) {
  auto ahead = std::make_shared<DrawAhead>();
  const Camera* camera = Engine::IsHeadless() ? nullptr : Camera::Main();
  if (!tree || !camera) return ahead;
  Finder finder;
  const float pixelsPerUnit = float(Screen::Height()) / (2 * camera->HalfHeight());
  for (SpriteRenderer* renderer : tree->GetAllInChildren<SpriteRenderer>(true)) {
    finder.Use(renderer->material.Get());
    renderer->Draw(finder, pixelsPerUnit);
  }
  for (const CameraEffect* effect : tree->GetAllInChildren<CameraEffect>(true))
    finder.Use(effect->material.Get());
  ahead->rehearses_ = true;
  ahead->materials_ = std::move(finder.materials);
  if (finder.pictures.empty()) return ahead;

  ahead->isDrawn_ = false;
  auto pictures = std::make_shared<std::vector<Picture>>(std::move(finder.pictures));
  const auto draw = [pictures] {
    InParallel(pictures->size(), [&](size_t i) { (*pictures)[i].pixels = (*pictures)[i].make(); });
  };
  Background::Run(draw, [pictures, ahead] {
    for (Picture& picture : *pictures) {
      if (picture.texture) picture.texture->Take(std::move(picture.pixels));
      ahead->waiting_.push_back(picture.texture);
    }
    ahead->isDrawn_ = true;
  });
  return ahead;
}

bool DrawAhead::Step(std::chrono::steady_clock::time_point end) {
  while (!waiting_.empty() && std::chrono::steady_clock::now() < end) {
    if (waiting_.back()) waiting_.back()->OnGpu();
    waiting_.pop_back();
  }
  if (!isDrawn_ || !waiting_.empty()) return false;
  if (!rehearses_) return true;
  static int rehearsed = 0;  // of as many textures as one program may have
  for (; rehearsed < 4 && std::chrono::steady_clock::now() < end; ++rehearsed) Rehearse(1 << rehearsed);
  for (; !materials_.empty() && std::chrono::steady_clock::now() < end; materials_.pop_back())
    if (materials_.back()) Rehearse(1, materials_.back().Get());
  return rehearsed == 4 && materials_.empty();
}

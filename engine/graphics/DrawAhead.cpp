#include "engine/graphics/DrawAhead.h"

#include <algorithm>
#include <vector>

#include "engine/app/Engine.h"
#include "engine/core/Background.h"
#include "engine/core/Parallel.h"
#include "engine/graphics/Camera.h"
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

  void Quad(const Texture* texture, const Affine&, const Rect&, const Rect&, Color) override {
    const auto isKnown = [texture](const Picture& picture) { return picture.texture == texture; };
    if (texture && texture->WaitsForSource() && std::ranges::none_of(pictures, isKnown))
      pictures.push_back({texture, texture->Maker(), {}});
  }
  void Mesh(const Texture*, std::span<const PaintVertex>, std::span<const uint16_t>) override {}
  void Use(const Material*) override {}
  void Add(Color) override {}
  void PushClip(const Rect&) override {}
  void PopClip() override {}
  void BeginMask() override {}
  void EndMask() override {}
  void SetMaskUse(MaskUse) override {}
};

}  // namespace

std::shared_ptr<DrawAhead> DrawAhead::Start(const SceneObject* tree) {
  auto ahead = std::make_shared<DrawAhead>();
  const Camera* camera = Engine::IsHeadless() ? nullptr : Camera::Main();
  Finder finder;
  if (tree && camera) {
    const float pixelsPerUnit = float(Screen::Height()) / (2 * camera->HalfHeight());
    for (SpriteRenderer* renderer : tree->GetAllInChildren<SpriteRenderer>(true))
      renderer->Draw(finder, pixelsPerUnit);
  }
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
  return isDrawn_ && waiting_.empty();
}

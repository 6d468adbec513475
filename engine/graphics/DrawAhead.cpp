/*
 * Does ahead of time what the first frame of a tree would otherwise have to wait for. Start lets
 * the tree's sprite renderers draw into a Finder, which notes the textures that still wait for
 * their source; background work then makes their pixels, while the tree's materials are queued as
 * rehearsals. Step, called repeatedly with a deadline, first hands finished textures to the
 * graphics processor, then runs the rehearsals, and tells when nothing is left. Whoever calls
 * Start must keep the result, since the background work holds it only weakly and gives up once it
 * is gone.
 */
#include "engine/graphics/DrawAhead.h"

#include <epoxy/gl.h>

#include <algorithm>
#include <utility>
#include <vector>

#include "engine/app/Engine.h"
#include "engine/core/Background.h"
#include "engine/core/Parallel.h"
#include "engine/graphics/BatchPainter.h"
#include "engine/graphics/Camera.h"
#include "engine/graphics/Material.h"
#include "engine/graphics/SpriteRenderer.h"
#include "engine/graphics/SvgSprite.h"
#include "engine/platform/Window.h"
#include "engine/scene/Reachable.h"
#include "engine/scene/SceneObject.h"

namespace {

// The maker is fetched up front, so the work aside goes through `make` and `pixels`, and `texture`
// is looked at again only when the pixels are handed over. By then it may be gone.
struct Picture {
  Ref<const Texture> texture;
  std::function<Texture::Ready()> make;
  Texture::Ready pixels;
};

// Draws nothing, and remembers the pictures that it would have needed.
class Finder final : public Painter {
 public:
  std::vector<Picture> pictures;

  void Quad(const Texture* texture, const Affine&, const Rect&, const Rect&, Color) override {
    // Sprites often share a texture, and a second entry would have it drawn twice.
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

// In a corner, over which the next frame paints.
constexpr Rect kDot{0, 0, 1, 1};

// One over the other, each with a texture of its own.
void PaintDots(Painter& painter, int count) {
  // Made at the first call and then kept, because textures can't be made while the program's
  // statics are set up. There are four, so `count` may not be higher.
  static const std::vector<Ref<Texture>> dots = [] {
    std::vector<Ref<Texture>> all(4);
    for (Ref<Texture>& dot : all) dot = Texture::Make(3, 3);
    return all;
  }();
  for (int i = 0; i < count; ++i) painter.Quad(dots[size_t(i)].Get(), {}, kDot, kDot, {});
}

// All that a painter does without a look of somebody's own: a driver compiles something for each.
void (*const kWays[])(Painter&) = {[](Painter& painter) { PaintDots(painter, 1); },
                                   [](Painter& painter) { PaintDots(painter, 2); },
                                   [](Painter& painter) { PaintDots(painter, 4); },
                                   [](Painter& painter) {
                                     painter.Add({0.1f, 0, 0, 0});
                                     PaintDots(painter, 1);
                                   },
                                   [](Painter& painter) {
                                     painter.BeginMask();
                                     PaintDots(painter, 1);
                                     painter.EndMask();
                                   },
                                   [](Painter& painter) {
                                     painter.SetMaskUse(MaskUse::Inside);
                                     PaintDots(painter, 1);
                                   }};

void DrawDots(Texture* target, const std::function<void(Painter&)>& paint) {  // no target is the window
  const Vec2 size = target ? Vec2{float(target->Width()), float(target->Height())} : Screen::Size();
  // A new painter for each call, so that what one way leaves set, such as Add or SetMaskUse,
  // doesn't reach the next.
  BatchPainter painter;
  painter.Begin({target, size, kDot});
  paint(painter);
  painter.End();
}

void DrawLook(Texture* target, const Material& look) {
  DrawDots(target, [&look](Painter& painter) {
    painter.Use(&look);
    PaintDots(painter, 1);
  });
}

// Since a tree was loaded with a look that may be one of the whole picture.
bool usesCanvas = false;

using Steps = std::deque<std::function<void()>>;

// Each step looks up the canvas only when it runs, so queueing makes no texture yet.
void AddWays(Steps& steps, bool inCanvas) {
  for (const auto way : kWays)
    steps.push_back([=] { DrawDots(inCanvas ? &CameraEffect::Canvas() : nullptr, way); });
}

// A look may be that of a sprite or of the whole picture, which then goes through the canvas.
void AddRehearsals(Steps& steps, Ref<const Material> look) {
  // The step holds a Ref and asks again when it runs, as frames may pass in between and the
  // material may have been unloaded.
  steps.push_back([look] {
    if (look) DrawLook(nullptr, *look);
  });
  steps.push_back([] { CameraEffect::Canvas().BeginDrawingInto(); });  // which takes a while when it is new
  // The exchange gives the old value, so the canvas gets its plain ways once in the whole run,
  // with the first material that has a shader.
  if (!std::exchange(usesCanvas, true)) AddWays(steps, true);
  steps.push_back([look] {
    if (look) CameraEffect::Apply(*look, CameraEffect::Canvas(), kDot);
  });
}

}  // namespace

std::shared_ptr<DrawAhead> DrawAhead::Start(SceneObject* tree) {
  auto ahead = std::make_shared<DrawAhead>();
  const Camera* camera = place.camera ? place.camera.Get() : Camera::Main();
  // Nothing is queued and isDrawn_ is still true, so the first Step returns true and callers need
  // no special case.
  if (!tree || !camera || Engine::IsHeadless()) return ahead;
  Finder finder;
  const float scale = place.parent ? place.parent->WorldScale().y : 1;
  // The view is twice HalfHeight high. With a screen of 1080 pixels, a half height of 5 and a
  // parent scaled by 2, that is 2 * 1080 / 10 = 216 pixels to a unit.
  const float pixelsPerUnit = scale * float(Screen::Height()) / (2 * camera->HalfHeight());
  // Holds only while the renderers draw into the finder, and must be off again before anything is
  // drawn for real.
  SvgSprite::isPlanning = true;
  for (SpriteRenderer* renderer : tree->GetAllInChildren<SpriteRenderer>(true)) {
    const Color own = std::exchange(renderer->color, {});  // what fades in later has none yet
    renderer->Draw(finder, pixelsPerUnit);
    // The renderer belongs to the tree, so its own colour has to come back before anybody sees it.
    renderer->color = own;
  }
  SvgSprite::isPlanning = false;
  static bool isFirst = true;
  if (std::exchange(isFirst, false)) AddWays(ahead->rehearsals_, false);
  // A material without a shader is the plain look, which the ways above already cover.
  for (const Referable* asset : ReachableFrom(*tree))
    if (const auto* material = dynamic_cast<const Material*>(asset); material && material->shader)
      AddRehearsals(ahead->rehearsals_, material);
  if (finder.pictures.empty()) return ahead;

  // Until the work aside is done, this keeps Step from taking the empty waiting_ for the end.
  ahead->isDrawn_ = false;
  auto pictures = std::make_shared<std::vector<Picture>>(std::move(finder.pictures));
  // Weak, or the work would keep alive what its owner has dropped. Pictures not yet begun are then
  // skipped, and the handover below does nothing.
  const std::weak_ptr<DrawAhead> asked = ahead;
  const auto draw = [pictures, asked] {
    // Each call writes only the entry of its own index, so the threads need no lock.
    InParallel(pictures->size(), [&](size_t i) {
      if (!asked.expired()) (*pictures)[i].pixels = (*pictures)[i].make();
    });
  };
  Background::RunAside(draw, [pictures, asked] {
    const auto ahead = asked.lock();
    if (!ahead) return;
    for (Picture& picture : *pictures) {
      if (picture.texture) picture.texture->Take(std::move(picture.pixels));
      ahead->waiting_.push_back(picture.texture);
    }
    ahead->isDrawn_ = true;
  });
  return ahead;
}

Routine<> DrawAhead::Await(Ref<SceneObject> tree) {
  constexpr std::chrono::milliseconds kShare(3);  // of each frame
  // This routine is the only owner, so ending it early also stops the drawing.
  const auto pictures = Start(tree.Get());
  while (!pictures->Step(std::chrono::steady_clock::now() + kShare)) co_await NextFrame();
}

void DrawAhead::Rehearse(const Material& look) {
  if (Engine::IsHeadless()) return;
  DrawLook(nullptr, look);
  // The canvas is left out until Start has met a material with a shader.
  if (usesCanvas) DrawLook(&CameraEffect::Canvas(), look);
}

// The time is checked before each item, not within one, so a slow item can overrun `end`.
// Rehearsals don't begin before all textures are handed over.
bool DrawAhead::Step(std::chrono::steady_clock::time_point end) {
  while (!waiting_.empty() && std::chrono::steady_clock::now() < end) {
    // Empty when the texture was unloaded while it waited.
    if (waiting_.back()) waiting_.back()->OnGpu();
    waiting_.pop_back();
  }
  if (!isDrawn_ || !waiting_.empty()) return false;
  if (rehearsals_.empty()) return true;
  while (!rehearsals_.empty() && std::chrono::steady_clock::now() < end) {
    rehearsals_.front()();
    rehearsals_.pop_front();
  }
  glFinish();  // or the driver puts off its part, and keeps the pictures of a stage that is gone
  return rehearsals_.empty();
}

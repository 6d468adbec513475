// The picture of a frame: what all cameras see, and the interface over it.

#include <algorithm>
#include <memory>

#include "engine/app/Engine.h"
#include "engine/core/Stage.h"
#include "engine/graphics/BatchPainter.h"
#include "engine/graphics/Camera.h"
#include "engine/graphics/Capture.h"
#include "engine/graphics/Overlay.h"
#include "engine/platform/Window.h"
#include "engine/scene/SceneObject.h"

namespace {

using DrawOverlay = std::function<void(Painter&, Vec2)>;

// Made at first use, because OnOverlay objects in other modules may be constructed before this
// one's statics. It is never deleted.
std::vector<DrawOverlay>& Overlays() {
  static auto* overlays = new std::vector<DrawOverlay>;
  return *overlays;
}

std::vector<Camera*> CamerasInOrder() {
  std::vector<Camera*> cameras;
  Camera::Active().ForEach([&cameras](Camera& camera) { cameras.push_back(&camera); });
  // A texture camera of depth 5 thus comes before a screen camera of depth -1. Equal ones keep the
  // order of the active list.
  std::ranges::stable_sort(cameras, [](const Camera* p, const Camera* q) {
    // Textures first, since the others may show them.
    return std::pair(!p->target, p->depth) < std::pair(!q->target, q->depth);
  });
  return cameras;
}

// A camera with a smaller viewport doesn't count, as it leaves the rest of the screen untouched.
bool ClearsScreen(const Camera* camera) {
  return !camera->target && camera->clears && camera->viewport == Rect{0, 0, 1, 1};
}

// Into the texture, or (none) the window.
void DrawScreen(Texture* texture) {
  static BatchPainter painter;
  const Vec2 size = Screen::Size();
  const PaintTarget over{texture, size, {0, 0, size.x, size.y}, {}, {}};
  const std::vector<Camera*> cameras = CamerasInOrder();
  // Without this, the last frame would show through wherever no camera paints.
  if (std::ranges::none_of(cameras, &ClearsScreen)) {
    PaintTarget black = over;
    black.background = {0, 0, 0, 1};
    painter.Begin(black);
    painter.End();
  }
  for (Camera* camera : cameras) camera->RenderTo(camera->target ? camera->target.Get() : texture);

  // Begun without a background, so that what the cameras drew stays beneath the interface.
  painter.Begin(over);
  for (const DrawOverlay& draw : Overlays()) draw(painter, size);
  painter.End();
}

// Cameras with a target don't matter here, since effects can read that texture and need no canvas.
bool HasEffect(const Camera* camera) {
  const auto* effect = camera->Get<CameraEffect>();
  return effect && effect->IsActive() && !camera->target;
}

// Draws the whole frame, interface included, into the canvas and then copies that to the window as
// one rectangle.
void DrawThroughCanvas() {
  Texture& canvas = CameraEffect::Canvas();
  DrawScreen(&canvas);
  static BatchPainter painter;
  const Vec2 size = Screen::Size();
  const Rect whole{0, 0, size.x, size.y};
  painter.Begin({nullptr, size, whole, {}, Color{0, 0, 0, 1}});
  painter.Quad(&canvas, {}, whole, {0, 0, 1, 1}, {});
  painter.End();
}

void ShowFrame() {
  if (Engine::IsHeadless()) return;
  // An unseen window skips both drawing and Present.
  if (!Window::IsSeen()) return Window::Rest();
  if (std::ranges::any_of(CamerasInOrder(), &HasEffect)) {
    DrawThroughCanvas();
  } else {
    DrawScreen(nullptr);
  }
  Window::Present();
}

OnStage show(Stage::Picture, &ShowFrame);

}  // namespace

OnOverlay::OnOverlay(std::function<void(Painter&, Vec2)> draw) { Overlays().push_back(std::move(draw)); }

// Draws the frame anew instead of reading the window, so it doesn't depend on ShowFrame. Null
// without OpenGL.
Texture* CaptureScreen(Rect part) {
  if (!Window::UseOpenGL()) return nullptr;
  auto* screen = Texture::Make(Screen::Width(), Screen::Height());
  DrawScreen(screen);
  if (part == Rect{}) return screen;
  const std::unique_ptr<Texture> whole(screen);
  Texture* cut = Texture::Make(int(part.width), int(part.height));
  // The negative offset slides the whole picture: for a part at 100, 50 its pixel there lands on
  // 0, 0 of the cut.
  cut->SetPixels(-int(part.x), -int(part.y), screen->Width(), screen->Height(), screen->Pixels().data());
  return cut;
}

bool CaptureScreenTo(const std::string& file, Rect part) {
  const std::unique_ptr<Texture> picture(CaptureScreen(part));
  return picture && picture->SavePng(file);
}

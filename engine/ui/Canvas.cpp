/*
 * Fits root canvases to the screen or to a camera's view, lays out their trees and draws them.
 * UpdateAll, run at the layout stage, sizes each canvas before the elements in it, which are
 * measured against it. Overlay canvases are then painted by the overlay hook, the others in Draw,
 * in their turn among the renderers; a canvas within another is passed over by both.
 */
#include "engine/ui/Canvas.h"

#include <cmath>

#include "engine/assets/PackClasses.h"
#include "engine/core/Stage.h"
#include "engine/graphics/Overlay.h"
#include "engine/platform/Window.h"
#include "engine/text/GlyphAtlas.h"
#include "engine/ui/CanvasPainter.h"
#include "engine/ui/Layout.h"
#include "engine/ui/UiRect.h"

REGISTER_FOR_PACKS(Canvas);

namespace {

OnStage layout(Stage::Layout, &Canvas::UpdateAll);

OnOverlay overlay([](Painter& painter, Vec2) {
  GlyphAtlas::Trim();
  for (Canvas* canvas : Canvas::All())
    if (canvas->mode == CanvasMode::Overlay) CanvasPainter(painter, *canvas, 1).Draw();
});

}  // namespace

// ---- Which and where ---------------------------------------------------------------------------------

Canvas* Canvas::Of(const SceneObject& object) {
  // The climb doesn't stop at the first canvas found: the last one met is the outermost, and that
  // one draws the object.
  Canvas* top = nullptr;
  for (const SceneObject* above = &object; above; above = above->Parent())
    if (Canvas* canvas = above->Get<Canvas>()) top = canvas;
  return top;
}

std::vector<Canvas*> Canvas::All() {
  std::vector<Canvas*> overlays, canvases;
  for (Renderer* renderer : InDrawOrder()) {
    // The cast below is unchecked, so the class is compared first.
    if (&renderer->Class() != &ClassOf<Canvas>()) continue;
    auto* canvas = static_cast<Canvas*>(renderer);
    if (canvas->IsRoot()) (canvas->mode == CanvasMode::Overlay ? overlays : canvases).push_back(canvas);
  }
  // Overlays go to the end whatever their sorting, since they cover what cameras draw. Within both
  // groups the draw order stays.
  canvases.insert(canvases.end(), overlays.begin(), overlays.end());
  return canvases;
}

// The camera that draws it.
const Camera* Canvas::View() const { return camera ? camera.Get() : Camera::ThatShows(*Object()); }

Rect Canvas::PixelRect() const {
  const Vec2 screen = Screen::Size();
  const Camera* view = mode == CanvasMode::Camera ? View() : nullptr;
  const Rect part = view ? view->viewport : Rect{0, 0, 1, 1};
  return {part.x * screen.x, part.y * screen.y, part.width * screen.x, part.height * screen.y};
}

float Canvas::ScaleFactor() const {
  const Rect pixels = PixelRect();
  const float byWidth = pixels.width / referenceSize.x, byHeight = pixels.height / referenceSize.y;
  // A mean of both ratios, weighted by `match`. A screen of 1080 x 2400 for a reference of 1080 x
  // 1920 gives 1 and 1.25; match 0.5 makes that about 1.118.
  return std::pow(byWidth, 1 - match) * std::pow(byHeight, match);
}

Rect Canvas::ToScreen(const Rect& world) const {
  // Elements of an overlay are already measured in screen pixels, so there is nothing to convert.
  const Camera* view = mode == CanvasMode::Overlay ? nullptr : View();
  if (!view) return world;
  const Vec2 low = view->WorldToScreen(Vec2{world.x, world.y});
  const Vec2 high = view->WorldToScreen(Vec2{world.Right(), world.Top()});
  return {low.x, low.y, high.x - low.x, high.y - low.y};
}

Vec2 Canvas::ToWorld(Vec2 screen) const {
  const Camera* view = mode == CanvasMode::Overlay ? nullptr : View();
  return view ? Vec2(view->ScreenToWorld(screen)) : screen;
}

// ---- Keeping up with the screen ----------------------------------------------------------------------

void Canvas::FitScreen() {
  UiRect& rect = UiRect::Of(*Object());
  if (mode == CanvasMode::World || !IsRoot()) return;
  const Camera* view = mode == CanvasMode::Camera ? View() : nullptr;
  if (mode == CanvasMode::Camera && !view) return;

  const Rect pixels = PixelRect();
  const Rect world = view ? view->WorldView() : pixels;
  // The size in units of the elements. With the default fields, a screen of 540 x 1200 has the
  // factor 0.5, so the canvas becomes 1080 x 2400 units.
  const Vec2 size = pixels.Size() / ScaleFactor();
  rect.SetAnchors({0.5f, 0.5f}, {0.5f, 0.5f});
  rect.SetPivot({0.5f, 0.5f});
  rect.SetSizeDelta(size);
  // Wherever its object stands in the scene.
  const SceneObject* parent = Object()->Parent();
  const Vec3 above = parent ? parent->WorldScale() : Vec3{1, 1, 1};
  // World units for one unit of an element. The parent's scale is divided out, so the canvas fills
  // the view wherever it hangs; a parent flattened to zero leaves the scale as it was.
  const float scale = world.height / size.y;
  if (above.x != 0 && above.y != 0) Object()->SetLocalScale({scale / above.x, scale / above.y, 1});
  Object()->SetPosition({world.Center(), Object()->Position().z});
}

void Canvas::UpdateAll() {
  for (Canvas* canvas : All()) {
    canvas->FitScreen();
    LayOutTree(*canvas->Object());
  }
}

// ---- Among what cameras draw -------------------------------------------------------------------------

void Canvas::Draw(Painter& painter, float pixelsPerUnit) {
  if (mode != CanvasMode::Overlay && IsRoot()) CanvasPainter(painter, *this, pixelsPerUnit).Draw();
}

Rect Canvas::WorldBounds() const {
  // Empty for the canvases that Draw passes over.
  return mode == CanvasMode::Overlay || !IsRoot() ? Rect{} : UiRect::Of(*Object()).WorldRect();
}

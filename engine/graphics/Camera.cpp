/*
 * Finds the cameras that show things, converts between screen and world, and draws the scene
 * through a camera. RenderTo builds a transform from the camera's position, turn and size, marks
 * sprite masks in the stencil and draws the visible renderers in order; on a texture the camera's
 * effects follow. Scene and effects share one BatchPainter, so one Begin and End pair must be
 * finished before the next starts. HalfHeight is the common base of the view, the conversions and
 * the drawing, which keeps them in agreement.
 */
#include "engine/graphics/Camera.h"

#include <algorithm>
#include <cmath>

#include "engine/app/Engine.h"
#include "engine/assets/PackClasses.h"
#include "engine/graphics/BatchPainter.h"
#include "engine/graphics/Renderer.h"
#include "engine/graphics/SpriteMask.h"
#include "engine/platform/Window.h"
#include "engine/scene/SceneObject.h"

REGISTER_FOR_PACKS(Camera);
REGISTER(CameraEffect);

namespace {

Vec2 SizeOf(const Texture* canvas) {
  return canvas ? Vec2{float(canvas->Width()), float(canvas->Height())} : Screen::Size();
}

// Positive degrees turn counterclockwise: {1, 0} by 90 becomes {0, 1}.
Vec2 Turned(Vec2 v, float degrees) {
  const float sine = std::sin(Radians(degrees)), cosine = std::cos(Radians(degrees));
  return {cosine * v.x - sine * v.y, sine * v.x + cosine * v.y};
}

bool Touch(const Rect& p, const Rect& q) {
  return p.x <= q.Right() && q.x <= p.Right() && p.y <= q.Top() && q.y <= p.Top();
}

// Kept, since its lists have found their size.
BatchPainter& SharedPainter() {
  static BatchPainter painter;
  return painter;
}

// Kept, since a new one takes longer than an effect.
Texture& OfSize(Ref<Texture>& kept, int width, int height) {
  // A change of size deletes the old texture, so a reference from an earlier call must not be
  // kept.
  if (!kept || kept->Width() != width || kept->Height() != height) {
    delete kept.Get();
    kept = Texture::Make(width, height);
  }
  return *kept;
}

}  // namespace

ActiveList<Camera>& Camera::Active() {
  static ActiveList<Camera> all;
  return all;
}

// The first active camera marked as main wins, even one with a target. Otherwise it is the first
// active one without a target, or null.
Camera* Camera::Main() {
  Camera* first = nullptr;
  for (const Ref<Camera>& camera : Active().All()) {
    if (!camera || !camera->IsActive()) continue;
    if (camera->isMain) return camera.Get();
    if (!first && !camera->target) first = camera.Get();
  }
  return first;
}

// Prefers the main camera and falls back on it even if no camera shows the object. Null when there
// is no main camera.
Camera* Camera::ThatShows(const SceneObject& object) {
  Camera* main = Main();
  if (!main || main->Shows(object)) return main;
  for (const Ref<Camera>& camera : Active().All())
    if (camera && camera->IsActive() && !camera->target && camera->Shows(object)) return camera.Get();
  return main;
}

// ---- Space -------------------------------------------------------------------------------------------

Rect Camera::ViewportOn(Vec2 canvas) const {
  // The viewport is in shares of the canvas: x 0.5 and width 0.5 on 800 pixels give 400 to 800.
  return {viewport.x * canvas.x, viewport.y * canvas.y, viewport.width * canvas.x,
          viewport.height * canvas.y};
}

float Camera::Aspect() const {
  const Rect area = ViewportOn(SizeOf(target.Get()));
  return area.height > 0 ? area.width / area.height : 1;
}

// Keeps the half width between size * narrowest and size * widest. With size 5, widest 2 and an
// aspect of 2.5 the zoom is 0.8: half height 4, half width 10. With narrowest 1.5 and an aspect of
// 1 the half height grows to 7.5.
float Camera::HalfHeight() const {
  const float zoom = widest > 0 ? std::min(1.f, widest / Aspect()) : 1;
  return size * std::max(zoom, narrowest / Aspect());
}

// The upright box around the turned view. Two neighbouring corners suffice, since the others lie
// opposite: half sides 4 and 3 at 45 degrees reach about 4.95 both ways.
Rect Camera::WorldView() const {
  const Vec2 half{HalfHeight() * Aspect(), HalfHeight()};
  const Vec2 center = Object()->Position();
  const float turn = Object()->Rotation();
  if (turn == 0) return {center.x - half.x, center.y - half.y, 2 * half.x, 2 * half.y};
  const Vec2 p = Turned(half, turn), q = Turned({half.x, -half.y}, turn);
  const Vec2 reach{std::max(std::abs(p.x), std::abs(q.x)), std::max(std::abs(p.y), std::abs(q.y))};
  return {center.x - reach.x, center.y - reach.y, 2 * reach.x, 2 * reach.y};
}

// Scales the distance from the viewport's centre to units, then turns it with the camera. At half
// height 5 and 600 pixels, 60 pixels are one unit. z counts from the camera's own z.
Vec3 Camera::ScreenToWorld(Vec3 screen) const {
  const Rect area = ViewportOn(SizeOf(target.Get()));
  const Vec3 position = Object()->Position();
  const float unitsPerPixel = area.height > 0 ? 2 * HalfHeight() / area.height : 0;
  const Vec2 offset = Turned((Vec2(screen) - area.Center()) * unitsPerPixel, Object()->Rotation());
  return Vec3(Vec2(position) + offset, position.z + screen.z);
}

// The reverse of ScreenToWorld: turns back first, then scales to pixels.
Vec3 Camera::WorldToScreen(Vec3 world) const {
  const Rect area = ViewportOn(SizeOf(target.Get()));
  const Vec3 position = Object()->Position();
  const float pixelsPerUnit = size > 0 ? area.height / (2 * HalfHeight()) : 0;
  const Vec2 offset = Turned(Vec2(world) - Vec2(position), -Object()->Rotation());
  return Vec3(area.Center() + offset * pixelsPerUnit, world.z - position.z);
}

// ---- Drawing -----------------------------------------------------------------------------------------

uint64_t Camera::LayerBits() const {
  // An empty list means every layer. The & 63 keeps the shift within the 64 bits.
  uint64_t bits = layers.empty() ? ~uint64_t(0) : 0;
  for (const std::string& layer : layers) bits |= uint64_t(1) << (Layers::Index(layer) & 63);
  return bits;
}

bool Camera::Shows(const SceneObject& object) const { return LayerBits() >> (object.Layer() & 63) & 1; }

void Camera::Render(const SceneObject* tree) {
  // Headless there is no window to draw to, but a camera with a texture still renders.
  if (target || !Engine::IsHeadless()) RenderTo(target.Get(), tree);
}

void Camera::RenderTo(Texture* canvas, const SceneObject* tree) {
  const Vec2 canvasSize = SizeOf(canvas);
  const Rect area = ViewportOn(canvasSize), view = WorldView();
  const float pixelsPerUnit = size > 0 ? area.height / (2 * HalfHeight()) : 0;
  const Vec2 right = Turned({pixelsPerUnit, 0}, -Object()->Rotation());
  // The second axis is the first turned by a quarter, so the picture is turned and scaled evenly,
  // never skewed.
  const Affine axes{right.x, right.y, -right.y, right.x, 0, 0};
  // Chosen so that the camera's position lands in the middle of its viewport.
  const Vec2 origin = area.Center() - axes.Apply(Object()->Position());

  const auto isShown = [bits = LayerBits()](const Component& component) {
    return bits >> (component.Object()->Layer() & 63) & 1;
  };
  BatchPainter& painter = SharedPainter();
  painter.Begin({canvas,
                 canvasSize,
                 area,
                 {axes.a, axes.b, axes.c, axes.d, origin.x, origin.y},
                 clears ? std::optional(background) : std::nullopt});
  // The stencil serves one group at a time. A renderer of another group has its masks marked anew,
  // so alternating groups cost a marking at each change.
  const SceneObject* markedGroup = nullptr;
  const auto mark = [&](const SceneObject* group) {
    markedGroup = group;
    painter.BeginMask();
    SpriteMask::Active().ForEach([&](const SpriteMask& mask) {
      if (mask.group.Get() == group && isShown(mask)) mask.Draw(painter, pixelsPerUnit);
    });
    painter.EndMask();
  };
  mark(nullptr);

  for (Renderer* renderer : tree ? Renderer::InDrawOrder(*tree) : Renderer::InDrawOrder()) {
    if (!isShown(*renderer) || !Touch(view, renderer->WorldBounds())) continue;
    if (renderer->maskUse != MaskUse::Ignore && renderer->maskGroup.Get() != markedGroup)
      mark(renderer->maskGroup.Get());
    // Set after a possible mark, because masks draw through the same painter.
    painter.Use(renderer->material.Get());
    painter.SetMaskUse(renderer->maskUse);
    renderer->Draw(painter, pixelsPerUnit);
  }
  painter.End();
  // Effects need the finished picture and use the same painter, so they wait for End.
  if (canvas) ApplyEffects(*canvas);
}

// Each effect works on the result of the one before it.
void Camera::ApplyEffects(Texture& canvas) {
  for (const CameraEffect* effect : Object()->GetAll<CameraEffect>())
    if (effect->IsActive() && effect->material)
      CameraEffect::Apply(*effect->material, canvas, ViewportOn(SizeOf(&canvas)));
}

Texture& CameraEffect::Canvas() {
  static Ref<Texture> canvas;
  return OfSize(canvas, Screen::Width(), Screen::Height());
}

// The shader sees a copy of the picture so far, and draws over the original.
void CameraEffect::Apply(const Material& material, Texture& canvas, const Rect& area) {
  static Ref<Texture> kept;
  Texture& copy = OfSize(kept, canvas.Width(), canvas.Height());
  const Vec2 size = SizeOf(&canvas);
  const Rect whole{0, 0, size.x, size.y}, all{0, 0, 1, 1};
  BatchPainter& painter = SharedPainter();
  painter.Begin({&copy, size, whole, {}, Color{0, 0, 0, 0}});
  painter.Quad(&canvas, {}, whole, all, {});
  painter.End();
  // The quad spans the whole canvas so that copy and original line up pixel by pixel, while `area`
  // limits what is cleared and redrawn.
  painter.Begin({&canvas, size, area, {}, Color{0, 0, 0, 0}});
  painter.Use(&material);
  painter.Quad(&copy, {}, whole, all, {});
  painter.End();
}

/*
 * Walks the tree of a canvas, each element before its children, so that children and later
 * siblings cover what came earlier. The look is passed by value: tint, shift and mask gather on
 * the way down and don't reach siblings. Clips and masks are state of the painter instead, so
 * DrawTree has to undo them once the children are drawn.
 */
#include "engine/ui/CanvasPainter.h"

#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Control.h"
#include "engine/ui/Mask.h"

namespace {

// Larger or smaller around a point.
Affine Scaling(Vec2 center, float scale) {
  // Leaves the center where it is: with center 10 and scale 0.93, 10 becomes 9.3 + 0.7.
  return {scale, 0, 0, scale, center.x * (1 - scale), center.y * (1 - scale)};
}

}  // namespace

CanvasPainter::CanvasPainter(Painter& painter, const Canvas& canvas, float pixelsPerUnit)
    : painter_(painter), canvas_(canvas), pixelsPerUnit_(pixelsPerUnit) {
  // Taken from the canvas object, so the scale of single elements doesn't enter it.
  restScale_ = canvas.Object()->ToWorld().ApplyVector({0, 1}).Length() * pixelsPerUnit;
}

void CanvasPainter::Draw() {
  DrawTree(*canvas_.Object(), {});
  painter_.Use(nullptr);
}

void CanvasPainter::DrawTree(const SceneObject& object, Look look) {
  if (!object.IsActiveSelf()) return;
  const UiRect* rect = object.Rect();
  if (!rect) {
    for (const SceneObject* child : object.Children()) DrawTree(*child, look);
    return;
  }
  if (rect->group) look.tint.a *= rect->group->alpha;
  if (rect->control) {
    look.tint = look.tint * rect->control->Tint();
    const float scale = rect->control->Scale();
    // Includes the shift from above, so a control within a pressed one shrinks around the middle
    // that is seen, not the one in the scene.
    const Vec2 center = (look.shift * object.ToWorld()).Apply(rect->Local().Center());
    if (scale != 1) look.shift = Scaling(center, scale) * look.shift;
  }
  // Tints multiply on the way down, so nothing below could show either. No mask or clip has been
  // set yet that would need undoing.
  if (look.tint.a <= 0) return;

  const UiRect* outerMask = look.mask;
  if (rect->mask) {
    MarkMask(*rect, look);
    look.mask = rect;
  }
  if (rect->graphic && (!rect->mask || rect->mask->showsGraphic)) DrawElement(*rect, look);
  if (rect->rectMask) painter_.PushClip((look.shift * object.ToWorld()).Bounds(rect->Local()));
  for (const SceneObject* child : object.Children()) DrawTree(*child, look);
  if (rect->rectMask) painter_.PopClip();
  if (!rect->mask) return;
  painter_.SetMaskUse(MaskUse::Ignore);
  // The inner mask has replaced the outer one, which later siblings still need, so it is marked
  // again.
  if (outerMask) MarkMask(*outerMask, look);
}

void CanvasPainter::DrawElement(const UiRect& rect, const Look& look) {
  if (const Shadow* shadow = rect.shadow) {
    Look aside = look;
    // The distance is in the element's units, so it turns and grows with the element.
    const Vec2 distance = rect.Object()->ToWorld().ApplyVector(shadow->distance);
    aside.shift = Affine{1, 0, 0, 1, distance.x, distance.y} * look.shift;
    Brush brush = BrushFor(*rect.Object(), aside, shadow->color.WithAlpha(shadow->color.a * look.tint.a));
    brush.silhouette = true;
    rect.graphic->Draw(brush);
  }
  // The normal colour is for the control's own graphic; unlike Tint(), it isn't passed to the
  // children.
  const Color tint = rect.control ? look.tint * rect.control->normalColor : look.tint;
  if (rect.graphic->color.a * tint.a <= 0) return;
  rect.graphic->Draw(BrushFor(*rect.Object(), look, tint));
}

void CanvasPainter::MarkMask(const UiRect& rect, const Look& look) {
  if (!rect.graphic) return;
  painter_.BeginMask();
  // Takes the default tint, not the inherited one: a fading group doesn't fade the mask's shape.
  rect.graphic->Draw(BrushFor(*rect.Object(), look, {}));
  painter_.EndMask();
  painter_.SetMaskUse(MaskUse::Inside);
}

Brush CanvasPainter::BrushFor(const SceneObject& object, const Look& look, Color tint) const {
  painter_.Use(object.Rect()->graphic->material.Get());
  return {painter_,   look.shift * object.ToWorld(),       tint, pixelsPerUnit_,
          restScale_, canvas_.mode == CanvasMode::Overlay, false};
}

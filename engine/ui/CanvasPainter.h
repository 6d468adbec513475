#pragma once
// Draws a canvas: each element with what its groups, controls and masks make of it, then those below it.

#include "engine/ui/Graphic.h"

class Canvas;

class CanvasPainter {
 public:
  CanvasPainter(Painter& painter, const Canvas& canvas, float pixelsPerUnit);
  void Draw();

 private:
  // What elements pass on to those below them.
  struct Look {
    Color tint;
    // Moves what is drawn, in the painter's units, without moving the objects.
    Affine shift;
    const UiRect* mask = nullptr;
  };

  void DrawTree(const SceneObject& object, Look look);
  void DrawElement(const UiRect& rect, const Look& look);
  void MarkMask(const UiRect& rect, const Look& look);
  Brush BrushFor(const SceneObject& object, const Look& look, Color tint) const;

  Painter& painter_;
  const Canvas& canvas_;
  const float pixelsPerUnit_;
  float restScale_;
};

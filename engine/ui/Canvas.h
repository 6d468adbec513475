#pragma once
// The top of a tree of interface elements: what they are measured in, and where they are drawn.
//
//   { "name": "Menu", "Canvas": { "match": 0.5, "sortingOrder": 10 }, "children": [ … ] }
//
// An overlay canvas covers the screen, above all cameras; the world units of its elements are pixels of the
// screen. One of a camera fills that camera's view, among the other things that it draws. One in the world
// stands there like any object, in the size of its own UiRect. A canvas within another is a plain element.

#include <vector>

#include "engine/core/Math.h"
#include "engine/graphics/Camera.h"
#include "engine/graphics/Renderer.h"

NAMED_ENUM(CanvasMode, Overlay, Camera, World)

class Canvas : public Renderer {
 public:
  static constexpr int order = -1000;  // others find their size when they wake

  CanvasMode mode = CanvasMode::Overlay;
  Ref<Camera> camera;  // none: the main one
  // Elements are measured for a screen of this size. Another screen scales them with its width (match 0), its
  // height (1), or something between.
  Vec2 referenceSize{1080, 1920};
  float match = 0;

  // Pixels of the screen for one unit of the elements.
  float ScaleFactor() const;
  // Its part of the screen.
  Rect PixelRect() const;
  Rect ToScreen(const Rect& world) const;
  Vec2 ToWorld(Vec2 screen) const;

  // Brings all sizes and layouts up to date now, in place of at the frame's end.
  static void UpdateAll();
  // The one that draws the object.
  static Canvas* Of(const SceneObject& object);
  // Those that are drawn, the topmost last.
  static std::vector<Canvas*> All();

  void Enable() override { FitScreen(); }
  void Draw(Painter& painter, float pixelsPerUnit) override;
  Rect WorldBounds() const override;

  FIELDS_OF(Renderer, mode, camera, referenceSize, match)

 private:
  bool IsRoot() const { return Of(*Object()) == this; }
  const Camera* View() const;
  void FitScreen();
};

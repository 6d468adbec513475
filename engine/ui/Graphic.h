#pragma once
// What an interface element looks like. There is one on an object; game code changes its fields freely.

#include "engine/graphics/Material.h"
#include "engine/graphics/Painter.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/UiRect.h"

// How a canvas wants an element drawn.
struct Brush {
  Painter& painter;
  Affine place;             // from the element's units to those of the painter
  Color tint;               // what groups and controls above it say
  float pixelsPerUnit = 1;  // of the painter
  float restScale = 1;      // pixels for a unit of an element that is not scaled itself
  bool inPixels = true;     // the painter's units are pixels of the screen: worth aligning to them
  bool silhouette = false;  // in `tint` alone: a shadow

  Color Ink(Color color) const { return silhouette ? tint.WithAlpha(tint.a * color.a) : tint * color; }
  // Pixels of the screen for one unit of the element.
  float Scale() const { return place.ApplyVector({0, 1}).Length() * pixelsPerUnit; }
};

class Graphic : public Component {
 public:
  Color color;
  Ref<Material> material;
  bool takesInput = true;  // false: fingers reach what is beneath it

  UiRect& Area() const { return UiRect::Of(*Object()); }

  virtual void Draw(const Brush& brush) = 0;
  // The size it would like to have. A height may depend on the width that the element has.
  virtual float PreferredWidth() { return 0; }
  virtual float PreferredHeight() { return 0; }

  // A class below that has these callbacks too has to call them.
  void Enable() override { Area().graphic = this; }
  void Disable() override { UiRect::Leave(Area().graphic, this); }

  FIELDS(color, material, takesInput)
};

// Draws the graphic of its object a second time beneath it, in one colour and a little aside.
class Shadow : public Component {
 public:
  Color color{0, 0, 0, 0.5f};
  Vec2 distance{0, -6};

  void Enable() override { UiRect::Of(*Object()).shadow = this; }
  void Disable() override { UiRect::Leave(UiRect::Of(*Object()).shadow, this); }

  FIELDS(color, distance)
};

#pragma once
// Shows part of the world on the screen, or in a texture. What it drew then goes through the CameraEffects on
// its object.

#include <cstdint>
#include <string>
#include <vector>

#include "engine/core/Math.h"
#include "engine/graphics/Material.h"
#include "engine/graphics/Texture.h"
#include "engine/scene/ActiveList.h"
#include "engine/scene/Component.h"

class Camera : public Component {
 public:
  float size = 5;       // half the height of what it shows, in world units
  float narrowest = 0;  // width / height; on a narrower screen it shows more above and below
  float widest = 0;     // 0: any; on a wider screen it shows less above and below, not more beside
  int depth = 0;        // higher ones draw later, on top
  std::vector<std::string> layers;  // what it shows, by layer; empty: everything
  bool clears = true;               // starts from `background`, or else from what is there
  Color background{0, 0, 0, 1};
  Rect viewport{0, 0, 1, 1};  // its part of the target, as shares
  Ref<Texture> target;        // none: the screen
  bool isMain = false;

  // The active one that is marked so, or else the first that draws to the screen.
  static Camera* Main();
  // The main one, unless only another one shows the object on the screen.
  static Camera* ThatShows(const SceneObject& object);

  bool Shows(const SceneObject& object) const;  // its layer
  float Aspect() const;                         // width / height
  float HalfHeight() const;
  // The world in its view: upright, around a turned camera too.
  Rect WorldView() const;
  // Screen points are in pixels from the lower left; their z is the distance in front of the camera.
  Vec3 ScreenToWorld(Vec3 screen) const;
  Vec3 WorldToScreen(Vec3 world) const;

  // Draws into `target` now, whatever the frame is at; with a tree, only that. Active cameras are drawn each
  // frame without.
  void Render(const SceneObject* tree = nullptr);
  // The same into another texture, or (none) into the window.
  void RenderTo(Texture* canvas, const SceneObject* tree = nullptr);

  void Enable() override { Active().Add(this); }
  void Disable() override { Active().Remove(this); }
  static ActiveList<Camera>& Active();

  FIELDS(size, narrowest, widest, depth, layers, clears, background, viewport, target, isMain)

 private:
  Rect ViewportOn(Vec2 canvasSize) const;
  uint64_t LayerBits() const;
  void ApplyEffects(Texture& canvas);
};

// On a camera's object: everything that the camera has drawn is drawn again through the material, whose
// shader finds it as `image`. Several run in their order on the object. Comes and goes like any component.
class CameraEffect : public Component {
 public:
  Ref<Material> material;  // none: unchanged

  // Effects read the picture that they change, which can't be done with the window's own: this one has its size.
  static Texture& Canvas();
  // Changes only that area, in pixels.
  static void Apply(const Material& material, Texture& canvas, const Rect& area);

  FIELDS(material)
};

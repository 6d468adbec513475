#pragma once
// Anything in the world that cameras draw.

#include <vector>

#include "engine/core/Math.h"
#include "engine/graphics/Painter.h"
#include "engine/scene/Component.h"

class Material;

class Renderer : public Component {
 public:
  int sortingOrder = 0;  // higher ones are drawn later; equal ones in the order of the scene
  Ref<Material> material;
  MaskUse maskUse = MaskUse::Ignore;
  Ref<SceneObject> maskGroup;  // cut by the masks of this group; see SpriteMask

  // In world units. `pixelsPerUnit`: of the target, to choose how finely to draw.
  virtual void Draw(Painter& painter, float pixelsPerUnit) = 0;
  virtual Rect WorldBounds() const = 0;

  // Every active one in the order of drawing, or those of a tree. Good until one comes or goes.
  static const std::vector<Renderer*>& InDrawOrder();
  static std::vector<Renderer*> InDrawOrder(const SceneObject& tree);

  void Attach() override;
  void Detach() override;

  FIELDS(sortingOrder, material, maskUse, maskGroup)

 private:
  static void Collect(const SceneObject& tree, std::vector<Renderer*>& all);

  Renderer* next_ = nullptr;  // on the same object
};

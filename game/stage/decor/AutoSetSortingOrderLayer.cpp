// Puts what its object shows into one place in the order of drawing.
#include "engine/assets/PackClasses.h"
#include "engine/graphics/Renderer.h"
#include "engine/scene/SceneObject.h"

class AutoSetSortingOrderLayer : public Component {
 public:
  int sortingOrder = 0;

  void Start() override {
    if (auto* renderer = Get<Renderer>()) renderer->sortingOrder = sortingOrder;
  }

  FIELDS(sortingOrder)
};

REGISTER_FOR_PACKS(AutoSetSortingOrderLayer);

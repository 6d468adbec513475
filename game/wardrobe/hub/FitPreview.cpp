#include <algorithm>

#include "engine/scene/SceneObject.h"
#include "engine/ui/UiRect.h"

// Makes its object as large as fits into the element above it.
class FitPreview : public Component {
 public:
  Vec2 units{6.4f, 4.4f};  // what it takes, in its own units

  void Enable() override { LateFrame(); }
  void LateFrame() override {
    const Vec2 room = UiRect::Of(*Object()->Parent()).Size();
    Object()->SetLocalScale(std::max(1.f, std::min(room.x / units.x, room.y / units.y)));
  }

  FIELDS(units)
};

REGISTER(FitPreview);

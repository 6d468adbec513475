#include <algorithm>

#include "engine/scene/SceneObject.h"
#include "engine/ui/UiRect.h"

// Makes its object as large as fits into the element above it, or so large that it fills that.
class FitPreview : public Component {
 public:
  Vec2 units{6.4f, 4.4f};  // what it takes, in its own units
  bool fills = false;

  void Enable() override { LateFrame(); }
  void LateFrame() override {
    const Vec2 room = UiRect::Of(*Object()->Parent()).Size();
    const auto [less, more] = std::minmax({room.x / units.x, room.y / units.y});
    Object()->SetLocalScale(std::max(0.1f, fills ? more : less));
  }

  FIELDS(units, fills)
};

REGISTER(FitPreview);

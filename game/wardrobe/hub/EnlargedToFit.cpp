#include <algorithm>

#include "engine/scene/SceneObject.h"
#include "engine/ui/UiRect.h"

// Draws an element that fills the one above it as large as it can be there, while `units` of it are seen at
// once. For lack of height it gets only a little smaller than it was laid out.
class EnlargedToFit : public Component {
 public:
  Vec2 units{1080, 580};

  void Enable() override { Frame(); }
  void Frame() override {
    const Vec2 room = UiRect::Of(*Object()->Parent()).Size();
    const float scale = std::min(room.x / units.x, std::max(0.9f, room.y / units.y));
    Object()->SetLocalScale(scale);
    UiRect::Of(*Object()).SetSizeDelta(room / scale - room);
  }

  FIELDS(units)
};

REGISTER(EnlargedToFit);

#include <algorithm>
#include <array>

#include "engine/ui/Layout.h"

// A column that stands in two where there is room for them side by side: each child goes to the foot of the
// shorter one.
class WideColumns : public ColumnLayout {
 public:
  void Arrange(int axis) override {
    const std::vector<UiRect*> children = Children();
    float width = 0;
    for (const UiRect* child : children) width = std::max(width, child->Size().x);
    const Vec2 room = UiRect::Of(*Object()).Size();
    if (2 * width + spacing > room.x) return ColumnLayout::Arrange(axis);

    std::array<std::vector<UiRect*>, 2> columns;
    std::array<float, 2> heights{-spacing, -spacing};
    for (UiRect* child : children) {
      const int side = heights[1] < heights[0];
      columns[side].push_back(child);
      heights[side] += spacing + child->Size().y;
    }
    for (const int side : {0, 1}) {
      const float middle = room.x / 2 + (side ? 0.5f : -0.5f) * (width + spacing);
      float top = (room.y - heights[side]) / 2;
      for (UiRect* child : columns[side]) {
        const Vec2 size = child->Size();
        if (axis == kHorizontal) Place(*child, axis, middle - size.x / 2, size.x);
        if (axis == kVertical) Place(*child, axis, top, size.y);
        top += size.y + spacing;
      }
    }
  }
};

REGISTER(WideColumns);

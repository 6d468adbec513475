/*
 * Sizes and places elements along one axis at a time, from the top of the tree down. An element
 * first takes its content's size if its FitContent asks for that, then its layout places the
 * children, then these do the same for their own. Wishes travel the other way: LayoutSizeOf asks a
 * layout to Measure, and a line that fits or stretches its children asks LayoutSizeOf for each of
 * them. Layouts keep no results, so Arrange measures afresh.
 */
#include "engine/ui/Layout.h"

#include "engine/assets/PackClasses.h"
#include "engine/ui/Graphic.h"

REGISTER_FOR_PACKS(LayoutElement);
REGISTER_FOR_PACKS(FitContent);
REGISTER(LayoutGroup);
REGISTER_FOR_PACKS(RowLayout);
REGISTER_FOR_PACKS(ColumnLayout);
REGISTER_FOR_PACKS(GridLayout);

namespace {

float& On(int axis, Vec2& v) { return axis == kHorizontal ? v.x : v.y; }
float On(int axis, const Vec2& v) { return axis == kHorizontal ? v.x : v.y; }

void SetSize(UiRect& rect, int axis, float size) {
  Vec2 whole = rect.Size();
  // Differences from rounding do not count as a change.
  if (std::abs(On(axis, whole) - size) < 0.001f) return;
  On(axis, whole) = size;
  rect.SetSize(whole);
}

bool FitsContent(const UiRect& rect, int axis) {
  return rect.fit && (axis == kHorizontal ? rect.fit->width : rect.fit->height);
}

// Call it only after FitsContent, since it reads rect.fit unchecked. With fill, the parent's size
// is already settled, as parents come first.
float FittingSize(UiRect& rect, int axis) {
  const float content = LayoutSizeOf(rect, axis).preferred;
  const SceneObject* parent = rect.fit->fill ? rect.Object()->Parent() : nullptr;
  return parent && parent->Rect() ? std::max(content, On(axis, parent->Rect()->Size())) : content;
}

void LayOutTree(SceneObject& object, int axis) {
  // Leaves out the whole branch below an inactive object.
  if (!object.IsActiveSelf()) return;
  if (UiRect* rect = object.Rect()) {
    rect->Refresh();
    if (FitsContent(*rect, axis)) SetSize(*rect, axis, FittingSize(*rect, axis));
    if (rect->layout) rect->layout->Arrange(axis);
  }
  for (SceneObject* child : object.Children()) LayOutTree(*child, axis);
}

}  // namespace

void LayOutTree(SceneObject& top) {
  LayOutTree(top, kHorizontal);
  LayOutTree(top, kVertical);
}

// Graphic, layout and LayoutElement speak in this order. A layout can raise the graphic's
// preferred size but not lower it; the element replaces what it names, so 50 there beats a text
// that wants 80. A value of 0 counts as said.
LayoutSize LayoutSizeOf(UiRect& rect, int axis) {
  LayoutSize size;
  if (rect.graphic)
    size.preferred = axis == kHorizontal ? rect.graphic->PreferredWidth() : rect.graphic->PreferredHeight();
  if (rect.layout) {
    const LayoutSize content = rect.layout->Measure(axis);
    size = {content.min, std::max(size.preferred, content.preferred), content.flexible};
  }
  if (const LayoutElement* element = rect.element) {
    const auto say = [](float& value, float said) {
      if (said >= 0) value = said;
    };
    say(size.min, axis == kHorizontal ? element->minWidth : element->minHeight);
    say(size.preferred, axis == kHorizontal ? element->preferredWidth : element->preferredHeight);
    say(size.flexible, axis == kHorizontal ? element->flexibleWidth : element->flexibleHeight);
  }
  // Keeps min at or below preferred, which the clamp and the shrinking in LineLayout::Arrange rely
  // on.
  size.preferred = std::max(size.preferred, size.min);
  return size;
}

// ---- LayoutGroup -------------------------------------------------------------------------------------

std::vector<UiRect*> LayoutGroup::Children() const {
  std::vector<UiRect*> children;
  for (const SceneObject* child : Object()->Children()) {
    UiRect* rect = child->Rect();
    if (rect && child->IsActiveSelf() && !(rect->element && rect->element->ignore)) children.push_back(rect);
  }
  return children;
}

// Ties the child to the left or upper edge, then counts to its pivot. With a margin of 10, offset
// 20, size 100 and pivot 0.5, x becomes 80; downwards y becomes -80, as y points up. The other
// axis keeps its values.
void LayoutGroup::Place(UiRect& child, int axis, float offset, float size) const {
  Vec2 min = child.AnchorMin(), max = child.AnchorMax(), position = child.AnchoredPosition();
  const float pivot = On(axis, child.Pivot());
  On(axis, min) = On(axis, max) = axis == kHorizontal ? 0 : 1;
  child.SetAnchors(min, max);
  SetSize(child, axis, size);
  On(axis, position) =
      axis == kHorizontal ? left + offset + size * pivot : -top - offset - size * (1 - pivot);
  child.SetAnchoredPosition(position);
}

// ---- Rows and columns --------------------------------------------------------------------------------

LayoutSize LineLayout::SizeOf(UiRect& child, int axis) const {
  if (Fits(axis) || Stretches(axis)) {
    LayoutSize size = LayoutSizeOf(child, axis);
    // Without a share of its own a stretched child counts as 1, so plain children split the rest
    // evenly.
    if (Stretches(axis)) size.flexible = std::max(size.flexible, 1.f);
    return size;
  }
  // The child's FitContent runs only after this layout has placed it, so its present size may be
  // out of date.
  const float own = FitsContent(child, axis) ? LayoutSizeOf(child, axis).preferred : On(axis, child.Size());
  // Equal min and preferred and no share: such a child neither shrinks nor grows.
  return {own, own, 0};
}

LayoutSize LineLayout::Measure(int axis) {
  LayoutSize sum;
  const std::vector<UiRect*> children = Children();
  for (UiRect* child : children) {
    const LayoutSize size = SizeOf(*child, axis);
    if (axis == along_) {
      sum = {sum.min + size.min, sum.preferred + size.preferred, sum.flexible + size.flexible};
    } else {
      sum = {std::max(sum.min, size.min), std::max(sum.preferred, size.preferred),
             std::max(sum.flexible, size.flexible)};
    }
  }
  float between = Margins(axis);
  // Three children of 50 with spacing 10 and margins of 5 on both sides ask for 180. Without
  // children the unsigned count minus one would wrap round.
  if (axis == along_ && !children.empty()) between += spacing * (children.size() - 1);
  return {sum.min + between, sum.preferred + between, sum.flexible};
}

void LineLayout::Arrange(int axis) {
  const Vec2 share = ShareOf(alignment);
  // Offsets count from the upper edge, so the vertical share is turned round.
  const float align = axis == kHorizontal ? share.x : 1 - share.y;
  const float space = On(axis, UiRect::Of(*Object()).Size()) - Margins(axis);
  const std::vector<UiRect*> children = Children();
  if (axis != along_) {
    for (UiRect* child : children) {
      const LayoutSize wish = SizeOf(*child, axis);
      // Across the line each child is sized alone: a flexible one takes all the space, a fitting
      // one what there is between its min and preferred.
      const float size = wish.flexible > 0 ? space
                         : Fits(axis)      ? std::clamp(space, wish.min, wish.preferred)
                                           : wish.preferred;
      Place(*child, axis, (space - size) * align, size);
    }
    return;
  }

  const LayoutSize all = Measure(axis);
  // The measured size has the margins in it, so they are added back to the space.
  const float rest = space + Margins(axis) - all.preferred;
  // How far each child has to give in when there is too little space.
  const float give =
      rest < 0 && all.preferred > all.min ? std::min(1.f, -rest / (all.preferred - all.min)) : 0;
  const bool fills = rest > 0 && all.flexible > 0;
  // Alignment matters only when space is left and no child takes it.
  float offset = rest > 0 && !fills ? rest * align : 0;
  for (UiRect* child : children) {
    const LayoutSize wish = SizeOf(*child, axis);
    // All give in by the same part of their slack. Two that prefer 100 and bear 50 and 80, with 35
    // too little, have give 0.5 and become 75 and 90. Below the minimum they run over the end.
    float size = Lerp(wish.preferred, wish.min, give);
    if (fills) size += rest * wish.flexible / all.flexible;
    Place(*child, axis, offset, size);
    offset += size + spacing;
  }
}

// ---- Grids -------------------------------------------------------------------------------------------

int GridLayout::Columns(int count) const {
  const auto shared = [count](int among) { return std::max(1, (count + among - 1) / among); };
  if (rows > 0) return shared(rows);
  if (columns > 0) return columns;
  const float space = UiRect::Of(*Object()).Size().x - Margins(kHorizontal);
  // The last cell needs no spacing behind it, so one is added to the space: 320 with cells of 100
  // and spacing 10 holds 3. The small extra guards against rounding.
  const int most = std::max(1, int((space + spacing.x + 0.001f) / (cellSize.x + spacing.x)));
  // First the rows needed, then the fewest columns that fill so many rows. Six children with room
  // for five make two rows of three, not five and one.
  return shared(shared(most));
}

LayoutSize GridLayout::Measure(int axis) {
  const int count = int(Children().size()), across = Columns(count);
  // A row that is not full makes the grid narrower; rows are rounded up.
  const int cells = axis == kHorizontal ? std::min(count, across) : (count + across - 1) / across;
  const float size = Margins(axis) + cells * On(axis, cellSize) + std::max(0, cells - 1) * On(axis, spacing);
  return {size, size, 0};
}

void GridLayout::Arrange(int axis) {
  const std::vector<UiRect*> children = Children();
  const int across = Columns(int(children.size()));
  const Vec2 share = ShareOf(alignment);
  const float rest = On(axis, UiRect::Of(*Object()).Size()) - Measure(axis).preferred;
  const float start = rest * (axis == kHorizontal ? share.x : 1 - share.y);
  for (size_t i = 0; i < children.size(); ++i) {
    // With 3 columns, child 4 stands in column 1 of row 1, both counted from 0.
    const int cell = axis == kHorizontal ? int(i) % across : int(i) / across;
    Place(*children[i], axis, start + cell * (On(axis, cellSize) + On(axis, spacing)), On(axis, cellSize));
  }
}

#pragma once
// Elements that place their children, and what children say about their size. All is brought up to date at
// each frame's end, and by Canvas::UpdateAll.
//
//   { "name": "List", "ColumnLayout": { "spacing": 20, "fitHeight": true }, "FitContent": { "height": true } }
//
// is a column as high as its rows, which are as high as their texts.

#include "engine/scene/SceneObject.h"
#include "engine/ui/Align.h"
#include "engine/ui/UiRect.h"

// Along one axis.
struct LayoutSize {
  float min = 0;
  float preferred = 0;
  float flexible = 0;  // share of the space that is left over, against the other children's
};

constexpr int kHorizontal = 0, kVertical = 1;

// Says more about an element's size than its graphic does. What is below 0 says nothing.
class LayoutElement : public Component {
 public:
  bool ignore = false;  // stands where it stands, whatever its parent is
  float minWidth = -1, minHeight = -1;
  float preferredWidth = -1, preferredHeight = -1;
  float flexibleWidth = -1, flexibleHeight = -1;

  void Enable() override { UiRect::Of(*Object()).element = this; }
  void Disable() override { UiRect::Leave(UiRect::Of(*Object()).element, this); }

  FIELDS(ignore, minWidth, minHeight, preferredWidth, preferredHeight, flexibleWidth, flexibleHeight)
};

// Gives its element the size that the content asks for: a text's, an image's or a layout's.
class FitContent : public Component {
 public:
  bool width = false, height = false;
  bool fill = false;  // at least as large as its parent, where few things are to stand in the middle

  void Enable() override { UiRect::Of(*Object()).fit = this; }
  void Disable() override { UiRect::Leave(UiRect::Of(*Object()).fit, this); }

  FIELDS(width, height, fill)
};

class LayoutGroup : public Component {
 public:
  float left = 0, right = 0, top = 0, bottom = 0;  // margins within the element
  Align alignment = Align::UpperLeft;

  virtual LayoutSize Measure(int axis) = 0;
  virtual void Arrange(int axis) = 0;

  void Enable() override { UiRect::Of(*Object()).layout = this; }
  void Disable() override { UiRect::Leave(UiRect::Of(*Object()).layout, this); }

  FIELDS(left, right, top, bottom, alignment)

 protected:
  // Those that take part.
  std::vector<UiRect*> Children() const;
  float Margins(int axis) const { return axis == kHorizontal ? left + right : top + bottom; }
  // From the left or the upper edge of the element.
  void Place(UiRect& child, int axis, float offset, float size) const;
};

// Children side by side, in their order.
class LineLayout : public LayoutGroup {
 public:
  float spacing = 0;
  // Children get the size that they prefer, or the smallest that they bear; otherwise they keep their own.
  bool fitWidth = false, fitHeight = false;
  // Children share all of the space.
  bool stretchWidth = false, stretchHeight = false;

  LayoutSize Measure(int axis) override;
  void Arrange(int axis) override;

  FIELDS_OF(LayoutGroup, spacing, fitWidth, fitHeight, stretchWidth, stretchHeight)

 protected:
  explicit LineLayout(int along) : along_(along) {}

 private:
  bool Fits(int axis) const { return axis == kHorizontal ? fitWidth : fitHeight; }
  bool Stretches(int axis) const { return axis == kHorizontal ? stretchWidth : stretchHeight; }
  LayoutSize SizeOf(UiRect& child, int axis) const;

  const int along_;
};

class RowLayout : public LineLayout {
 public:
  RowLayout() : LineLayout(kHorizontal) {}
};

class ColumnLayout : public LineLayout {
 public:
  ColumnLayout() : LineLayout(kVertical) {}
};

// Children of one size in rows, from the upper left on.
class GridLayout : public LayoutGroup {
 public:
  Vec2 cellSize{100, 100};
  Vec2 spacing;
  int columns = 0;  // 0: as many as there is room for, in rows of like length
  int rows = 0;     // above 0: as many columns as that takes

  LayoutSize Measure(int axis) override;
  void Arrange(int axis) override;

  FIELDS_OF(LayoutGroup, cellSize, spacing, columns, rows)

 private:
  int Columns(int count) const;
};

// What an element asks for.
LayoutSize LayoutSizeOf(UiRect& rect, int axis);
// Lays out a tree from its top: first all widths, then the heights that depend on them.
void LayOutTree(SceneObject& top);

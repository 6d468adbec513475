/*
 * Works out an element's size and local position from its anchors and its parent's rectangle. The
 * setters write place_ and call Refresh, which runs Fit when place_ differs from fitted_, the
 * state last applied. Fit passes a change on to the children, while LocalPositionSet goes the
 * other way, from a moved object back to the anchored position.
 */
#include "engine/ui/UiRect.h"

#include <algorithm>
#include <cmath>
#include <cstring>

#include "engine/assets/PackClasses.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Canvas.h"

REGISTER_FOR_PACKS(UiRect);

namespace {

// Content can write any number. No size is endless, or what comes of two such, which is no number at all.
Vec2 Bounded(Vec2 v) {
  const auto bound = [](float number) {
    constexpr float kFarthest = 1e7f;
    return std::isnan(number) ? 0 : std::clamp(number, -kFarthest, kFarthest);
  };
  return {bound(v.x), bound(v.y)};
}

// Also where both are no numbers: else what was fitted would have to be fitted again without end.
template <class T>
bool IsSame(const T& a, const T& b) {
  // Compares bytes, as a NaN is unequal even to itself under ==.
  return std::memcmp(&a, &b, sizeof(T)) == 0;
}

}  // namespace

UiRect& UiRect::Of(SceneObject& object) { return object.rect_ ? *object.rect_ : *object.Add<UiRect>(); }

void UiRect::Attach() { Object()->rect_ = this; }
void UiRect::Detach() { Object()->rect_ = nullptr; }

// ---- Place -------------------------------------------------------------------------------------------

void UiRect::SetAnchors(Vec2 min, Vec2 max) {
  place_.anchorMin = min;
  place_.anchorMax = max;
  Refresh();
}

void UiRect::SetPivot(Vec2 pivot) {
  place_.pivot = pivot;
  Refresh();
}

void UiRect::SetAnchoredPosition(Vec2 position) {
  place_.anchoredPosition = position;
  Refresh();
}

void UiRect::SetSizeDelta(Vec2 sizeDelta) {
  place_.sizeDelta = sizeDelta;
  Refresh();
}

void UiRect::SetEdges(Vec2 leftBottom, Vec2 rightTop) {
  // The inverse of Left() to Top(). Margins of 20 at both sides give a sizeDelta of -40; with the
  // pivot at 0.5 the anchored position is 20 - 40 * 0.5 = 0.
  place_.sizeDelta = -rightTop - leftBottom;
  place_.anchoredPosition = leftBottom + place_.sizeDelta * place_.pivot;
  Refresh();
}

void UiRect::Fill() {
  place_.anchorMin = {0, 0};
  place_.anchorMax = {1, 1};
  place_.anchoredPosition = place_.sizeDelta = {};
  Refresh();
}

void UiRect::SetSize(Vec2 size) {
  const Vec2 space = Above() ? Above()->Size() : Vec2{};
  // Takes off what the anchors already span: in a parent 400 wide with anchors at 0 and 1, a size
  // of 300 needs a sizeDelta of -100.
  SetSizeDelta(size - space * (place_.anchorMax - place_.anchorMin));
}

// ---- Size --------------------------------------------------------------------------------------------

Vec2 UiRect::Size() const {
  // Fields may have been written without a setter, so a stale size is brought up to date on
  // reading.
  if (!IsSame(place_, fitted_)) Fit();
  return size_;
}

Rect UiRect::Local() const {
  const Vec2 size = Size();
  return {-place_.pivot.x * size.x, -place_.pivot.y * size.y, size.x, size.y};
}

Rect UiRect::WorldRect() const { return Object()->ToWorld().Bounds(Local()); }

Rect UiRect::ScreenRect() const {
  const Canvas* canvas = Canvas::Of(*Object());
  return canvas ? canvas->ToScreen(WorldRect()) : WorldRect();
}

// ---- Fitting -----------------------------------------------------------------------------------------

const UiRect* UiRect::Above() const { return Object()->Parent() ? Object()->Parent()->Rect() : nullptr; }

Vec2 UiRect::AnchorPoint() const {
  const UiRect* above = Above();
  if (!above) return {};
  const Vec2 share = place_.anchorMin + (place_.anchorMax - place_.anchorMin) * place_.pivot;
  // Counted from the parent's pivot, where its object stands: anchors at 1 in a parent 400 wide
  // with its pivot at 0.5 give (1 - 0.5) * 400 = 200.
  return (share - above->place_.pivot) * above->Size();
}

void UiRect::Fit() const {
  const UiRect* above = Above();
  const Vec2 space = above ? above->Size() * (place_.anchorMax - place_.anchorMin) : Vec2{};
  const Vec2 size = Bounded(space + place_.sizeDelta);
  // Has to be found out before size_ and fitted_ are overwritten. The children's places depend on
  // this size and pivot, not on where the rectangle stands, so a mere move needs no new fit below.
  const bool childrenMove = size != size_ || !IsSame(place_.pivot, fitted_.pivot);
  size_ = size;
  fitted_ = place_;

  SceneObject& object = *Object();
  const Vec2 position = Bounded(AnchorPoint() + place_.anchoredPosition);
  if (position != Vec2(object.localPosition_)) {
    object.localPosition_ = {position, object.localPosition_.z};
    object.MarkMoved();
  }
  if (!childrenMove) return;
  for (SceneObject* child : object.Children())
    if (child->rect_) child->rect_->Fit();
}

void UiRect::FitTree(SceneObject& tree) {
  if (tree.rect_) tree.rect_->Fit();
  for (SceneObject* child : tree.Children()) FitTree(*child);
}

void UiRect::LocalPositionSet() {
  place_.anchoredPosition = Vec2(Object()->LocalPosition()) - AnchorPoint();
  // Marks only the position as applied. Other fields that were written in the meantime still
  // differ from fitted_ and get their fit.
  fitted_.anchoredPosition = place_.anchoredPosition;
}

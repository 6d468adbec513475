#pragma once
// The rectangle of an interface element, placed in that of its parent. y points up.
//
// Anchors are points of the parent's rectangle, as shares from its lower left; each edge keeps its distance
// to its anchor. With both anchors in one point the element has a fixed size, `sizeDelta`; with them apart it
// stretches, and `sizeDelta` is what it is larger than the space between them. `anchoredPosition` leads from
// the anchors to the element's own pivot, which is also where its object stands.
//
//   "UiRect": { "anchorMin": [0, 1], "anchorMax": [1, 1], "pivot": [0.5, 1], "sizeDelta": [-40, 120] }
//
// is a bar along the upper edge, 120 high, with margins of 20 at both sides. Moving the object moves the
// rectangle, and the other way round; children follow at once.

#include "engine/core/Math.h"
#include "engine/scene/Component.h"

class CanvasGroup;
class Control;
class FitContent;
class Graphic;
class LayoutElement;
class LayoutGroup;
class Mask;
class RectMask;
class Shadow;

class UiRect : public Component {
 public:
  // Adds one where it is missing.
  static UiRect& Of(SceneObject& object);

  Vec2 AnchorMin() const { return place_.anchorMin; }
  Vec2 AnchorMax() const { return place_.anchorMax; }
  Vec2 Pivot() const { return place_.pivot; }
  Vec2 AnchoredPosition() const { return place_.anchoredPosition; }
  Vec2 SizeDelta() const { return place_.sizeDelta; }
  void SetAnchors(Vec2 min, Vec2 max);
  void SetPivot(Vec2 pivot);
  void SetAnchoredPosition(Vec2 position);
  void SetSizeDelta(Vec2 sizeDelta);

  // How far each edge stands within its anchor.
  float Left() const { return place_.anchoredPosition.x - place_.sizeDelta.x * place_.pivot.x; }
  float Bottom() const { return place_.anchoredPosition.y - place_.sizeDelta.y * place_.pivot.y; }
  float Right() const { return -(Left() + place_.sizeDelta.x); }
  float Top() const { return -(Bottom() + place_.sizeDelta.y); }
  void SetLeft(float left) { SetEdges({left, Bottom()}, {Right(), Top()}); }
  void SetBottom(float bottom) { SetEdges({Left(), bottom}, {Right(), Top()}); }
  void SetRight(float right) { SetEdges({Left(), Bottom()}, {right, Top()}); }
  void SetTop(float top) { SetEdges({Left(), Bottom()}, {Right(), top}); }
  // Covers the whole parent.
  void Fill();

  Vec2 Size() const;
  // Whatever its anchors are.
  void SetSize(Vec2 size);
  // In its own units, around its pivot.
  Rect Local() const;
  // Upright around it, in the world. On an overlay canvas that is in pixels of the screen.
  Rect WorldRect() const;
  Rect ScreenRect() const;

  // ---- For the interface itself ----
  // What else is on this element, while it is active. Each notes itself here.
  Graphic* graphic = nullptr;
  Shadow* shadow = nullptr;
  Control* control = nullptr;
  CanvasGroup* group = nullptr;
  Mask* mask = nullptr;
  RectMask* rectMask = nullptr;
  LayoutGroup* layout = nullptr;
  LayoutElement* element = nullptr;
  FitContent* fit = nullptr;

  // Takes such a note back, unless another component has taken the place.
  template <class T>
  static void Leave(T*& place, const T* component) {
    if (place == component) place = nullptr;
  }

  // Puts all rectangles of a tree in their places, after it got its parent.
  static void FitTree(SceneObject& tree);
  // The object was moved.
  void LocalPositionSet();
  // Takes up what an animation wrote into the fields.
  void Refresh() {
    if (place_ != fitted_) Fit();
  }

  void Attach() override;
  void Detach() override;
  void Wake() override { Fit(); }

  FIELDS(place_.anchorMin, place_.anchorMax, place_.pivot, place_.anchoredPosition, place_.sizeDelta)

 private:
  struct Place {
    Vec2 anchorMin{0.5f, 0.5f}, anchorMax{0.5f, 0.5f}, pivot{0.5f, 0.5f};
    Vec2 anchoredPosition, sizeDelta{100, 100};
    bool operator==(const Place&) const = default;
  };

  void SetEdges(Vec2 leftBottom, Vec2 rightTop);
  const UiRect* Above() const;
  // In units of the parent object.
  Vec2 AnchorPoint() const;
  void Fit() const;

  Place place_;
  // The place and size that the object and its children were last brought in line with.
  mutable Place fitted_{.sizeDelta = {-1, -1}};
  mutable Vec2 size_;
};

#pragma once

#include "engine/core/Math.h"
#include "engine/scene/Component.h"

// Where its rectangle goes while something else needs the usual place. Of several, the first in use counts.
class OtherPlace : public Component {
 public:
  Vec2 anchorMin, anchorMax, pivot{0.5f, 0.5f}, anchoredPosition, sizeDelta;

  void Use(bool used);
  // For what replaces this object, but has a size of its own.
  void CopyTo(SceneObject& object) const;

  FIELDS(anchorMin, anchorMax, pivot, anchoredPosition, sizeDelta)

 private:
  void Swap();

  bool isUsed_ = false;
  bool isShown_ = false;  // the rectangle is here, and the usual place in the fields
};

// While the row of arrows lies at the foot of the screen.
class LowRowPlace : public OtherPlace {};

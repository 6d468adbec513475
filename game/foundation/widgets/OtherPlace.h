#pragma once

#include "engine/core/Math.h"
#include "engine/scene/Component.h"

// Where its rectangle goes while something else needs the usual place.
class OtherPlace : public Component {
 public:
  Vec2 anchorMin, anchorMax, pivot{0.5f, 0.5f}, anchoredPosition, sizeDelta;

  void Use(bool used);

  FIELDS(anchorMin, anchorMax, pivot, anchoredPosition, sizeDelta)

 private:
  bool isUsed_ = false;
};

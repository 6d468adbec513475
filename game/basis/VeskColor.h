#pragma once

#include "engine/assets/Asset.h"
#include "engine/core/Math.h"

// A tint, and the seconds in which a character takes it on.
class VeskColor : public Asset {
 public:
  float r = 1, g = 1, b = 1, a = 1;
  float time = 0;

  Color Tint() const { return {r, g, b, a}; }

  FIELDS(r, g, b, a, time)
};

#pragma once
// Several values in the one text that a stage action can be given: "0.03:0.01:0.5", or "1,2,3:4,5,6".

#include <optional>
#include <string_view>
#include <vector>

#include "engine/core/Math.h"
#include "engine/core/Tween.h"

// The first `count` numbers; none if one of them is missing or no number.
std::optional<std::vector<float>> ReadNumbers(std::string_view text, size_t count);

// Two points, or two sets of angles.
struct Bounds {
  Vec3 low, high;
  Vec3 Pick() const;  // anything between
};
std::optional<Bounds> ReadBounds(std::string_view text);

// "zoom:seconds:ease". What is missing or no number stays as it is here.
struct ZoomArguments {
  float zoom = 1;
  float seconds = 0;
  Ease ease = Ease::Linear;

  explicit ZoomArguments(std::string_view text, size_t secondsAt = 1);
};

/*
 * Takes apart the texts that stage actions are given. ReadNumbers and ReadBounds return nothing if
 * a needed value is missing or unreadable, while ZoomArguments keeps its defaults, so its callers
 * always have something to use.
 */
#include "game/stage/actions/ActionArguments.h"

#include "engine/core/Numbers.h"
#include "engine/core/Random.h"
#include "engine/core/Split.h"

namespace {

std::optional<std::vector<float>> ReadNumbers(const std::vector<std::string>& parts, size_t count) {
  // Parts beyond `count` are ignored, even if they are no numbers.
  if (parts.size() < count) return {};
  std::vector<float> numbers;
  for (size_t i = 0; i < count; ++i) {
    const std::optional<float> number = ParseFloat(parts[i]);
    if (!number) return {};
    numbers.push_back(*number);
  }
  return numbers;
}

}  // namespace

std::optional<std::vector<float>> ReadNumbers(std::string_view text, size_t count) {
  return ReadNumbers(Split(text, ":"), count);
}

Vec3 Bounds::Pick() const {
  return {Random::Float(low.x, high.x), Random::Float(low.y, high.y), Random::Float(low.z, high.z)};
}

std::optional<Bounds> ReadBounds(std::string_view text) {
  const auto parts = Split(text, ":");
  if (parts.size() < 2) return {};
  // "1,2,3:4,5,6" gives the points (1, 2, 3) and (4, 5, 6); each needs three numbers.
  const auto low = ReadNumbers(Split(parts[0], ","), 3), high = ReadNumbers(Split(parts[1], ","), 3);
  if (!low || !high) return {};
  const auto point = [](const std::vector<float>& numbers) {
    return Vec3(numbers[0], numbers[1], numbers[2]);
  };
  return Bounds{point(*low), point(*high)};
}

ZoomArguments::ZoomArguments(std::string_view text, size_t secondsAt) {
  const auto parts = Split(text, ":");
  const auto part = [&](size_t i) { return i < parts.size() ? parts[i] : ""; };
  // With `secondsAt` 2, "0.1::0.5" gives zoom 0.1 and 0.5 seconds; the part between them is not
  // read.
  zoom = ParseFloat(part(0)).value_or(zoom);
  seconds = ParseFloat(part(secondsAt)).value_or(seconds);
  ease = EaseFrom(part(secondsAt + 1));
}

/*
 * Turns a drag into a place for the sight, that place into a lean of the barrel, and tests the
 * sight against a note, keeping nothing between calls.
 */
#include "game/modes/shooting/Aim.h"

#include <algorithm>
#include <cmath>

#include "game/basis/GameConfig.h"

float Aim::AfterDrag(float start, float pixels, float screenWidth, Range range) {
  return std::clamp(start + 2 * pixels / screenWidth * range.Width(), range.least, range.most);
}

float Aim::Lean(float x, Range range) {
  constexpr float kWholeTurn = 86;
  // In a range from -3 to 3, x = 3 gives -43 degrees. The clamp matters where the range is not
  // centred on 0.
  return std::clamp(-x * kWholeTurn / range.Width(), -kWholeTurn / 2, kWholeTurn / 2);
}

bool Aim::IsOn(Vec2 sight, Vec2 note, float length, float boxSpeed) {
  constexpr float kHalfLane = 0.79f;
  const float half = GameConfig::DEFAULT_BOX_SIZE / 2;
  const float margin = std::clamp(0.3f * boxSpeed / GameConfig::DEFAULT_BOX_SPEED, 0.f, 1.f);
  const auto isWithin = [&](float beside, float reach) {
    return std::abs(sight.x - note.x) <= kHalfLane + beside && sight.y >= note.y - reach &&
           sight.y <= note.y + std::max(length, reach);
  };
  // Either box will do: the lane with half a box up and down, or one widened by the margin, which
  // is 0.3 at default speed and at most 1.
  return isWithin(0, half) || isWithin(margin, margin);
}

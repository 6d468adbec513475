/*
 * Moves the target by the joystick each frame, held between two corners, and stops game time while
 * the player is away.
 */
#include "game/modes/boat/PlayerMoveController.h"

#include <algorithm>
#include <cmath>

#include "engine/core/Time.h"
#include "engine/scene/SceneObject.h"
#include "game/ads/AppOpenAdsManager.h"
#include "game/modes/boat/Joystick.h"

REGISTER(PlayerMoveController);

// Brings the larger axis to full length, so how far the knob is pulled doesn't matter: (0.3, 0.6)
// with length 10 gives (5, 10).
Vec2 JoystickStep(Vec2 joystick, float length) {
  const float larger = std::max(std::abs(joystick.x), std::abs(joystick.y));
  return larger > 0 ? joystick / larger * length : Vec2{};
}

void PlayerMoveController::Frame() {
  Time::scale = AppOpenAdsManager::Instance()->IsPlayerAway() ? 0 : 1;  // or night would fall meanwhile
  if (!canMove || !inputControl || !target) return;
  const Vec2 step = JoystickStep(inputControl->value, moveSpeed * 60 * Time::delta);
  if (step == Vec2{}) return;
  const Vec3 from = target->Position();
  const Vec3 low = boundaryTransform1->Position(), high = boundaryTransform2->Position();
  const auto within = [](float value, float low, float high) { return std::max(low, std::min(value, high)); };
  target->SetPosition(
      {within(from.x + step.x, low.x, high.x), within(from.y + step.y, low.y, high.y), from.z});
}

// Frame no longer runs from here on, so a scale left at 0 would stay.
void PlayerMoveController::Disable() { Time::scale = 1; }

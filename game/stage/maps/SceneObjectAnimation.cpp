/*
 * Reads a turn from text and runs it as a repeating relative tween that sets off a trigger. Both
 * actions go through ReadTurn and Rotate, and text that can't be read leaves the object and its
 * tweens as they are.
 */
#include "game/stage/maps/SceneObjectAnimation.h"

#include <optional>

#include "engine/assets/PackClasses.h"
#include "engine/core/Numbers.h"
#include "engine/core/Split.h"
#include "engine/core/Tween.h"
#include "engine/scene/SceneObject.h"
#include "game/stage/triggers/LogicTrigger.h"

REGISTER_FOR_PACKS(SceneObjectAnimation);

namespace {

struct Turn {
  Vec3 angles;
  float seconds;
  int times;
};

// All or nothing: "0,0,90:2:3" gives the angles 0, 0, 90 in 2 seconds, 3 times.
std::optional<Turn> ReadTurn(const std::string& text) {
  const auto parts = Split(text, ":");
  if (parts.size() != 3) return {};
  const auto angles = Split(parts[0], ",");
  if (angles.size() != 3) return {};
  const auto x = ParseFloat(angles[0]), y = ParseFloat(angles[1]), z = ParseFloat(angles[2]);
  const auto seconds = ParseFloat(parts[1]);
  const auto times = ParseInt(parts[2]);
  if (!x || !y || !z || !seconds || !times) return {};
  return Turn{{*x, *y, *z}, *seconds, *times};
}

void Rotate(SceneObject* object, Vec3 way, const Turn& turn, Ref<LogicTrigger> trigger) {
  // Ends the object's earlier tweens, so that two turns don't add up.
  Tweens::Kill(object->Self());
  Tweens::RotateBy(object, way, turn.seconds).Repeat(turn.times).OnTurn([trigger] {
    if (trigger) trigger->Trigger();
  });
}

}  // namespace

void SceneObjectAnimation::RotateObject(const std::string& text) {
  const auto turn = ReadTurn(text);
  if (!turn) return;
  const Vec3 now = Object()->LocalAngles();
  // The tween is relative, so the present angles come off: from 30 to 90 it turns by 60.
  Rotate(Object(), turn->angles - Vec3(now.x, now.y, Object()->Rotation()), *turn, trigger_);
}

void SceneObjectAnimation::RotateObjectByValue(const std::string& text) {
  if (const auto turn = ReadTurn(text)) Rotate(Object(), turn->angles, *turn, trigger_);
}

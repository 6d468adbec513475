/*
 * Holds the other elements back until no child has been active for 0.7 seconds. As long as one is,
 * each frame puts off the end of that wait.
 */
#include "game/foundation/widgets/NewsPlace.h"

#include <algorithm>

#include "engine/core/Time.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/CanvasGroup.h"

REGISTER(NewsPlace);

void NewsPlace::Expect() {
  constexpr float kPause = 0.7f;  // for fingers that tap once more
  freeFrom_ = Time::now + kPause;
}

void NewsPlace::Frame() {
  if (std::ranges::any_of(Object()->Children(), &SceneObject::IsActiveSelf)) Expect();
  const bool isFree = Time::now >= freeFrom_;
  for (const Ref<CanvasGroup>& other : others) {
    // They vanish at once but take a quarter of a second to fade in, at 4 a second.
    other->alpha = isFree ? std::min(1.f, other->alpha + 4 * Time::delta) : 0;
    other->blocksInput = isFree;
  }
}

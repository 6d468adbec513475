/*
 * Holds the game's clocks with their values before the first frame.
 */
#include "engine/core/Time.h"

namespace Time {

float delta = 0, realDelta = 1 / 60.f, smoothDelta = 1 / 60.f;
double now = 0, real = 0, sinceSceneLoad = 0;
float scale = 1;
float fixedDelta = 0.02f;
int frame = 0;

}  // namespace Time

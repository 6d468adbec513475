/*
 * Runs an action after a delay; the singleton carries the routine, and an empty action is passed
 * over.
 */
#include "game/basis/CoroutineFunction.h"

REGISTER(CoroutineFunction);

void CoroutineFunction::PlayAfterTime(float seconds, std::function<void()> action) {
  Instance()->StartRoutine(CoroutineUtil::WaitThenInvoke(seconds, std::move(action)));
}

Routine<> CoroutineUtil::WaitThenInvoke(float seconds, std::function<void()> action) {
  co_await Seconds(seconds);
  if (action) action();
}

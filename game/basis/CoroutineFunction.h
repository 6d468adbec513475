#pragma once

#include <functional>

#include "game/basis/Singleton.h"

// Hosts the routines that go on when the screen that began them is gone:
//
//   CoroutineFunction::Instance()->StartRoutine(…);
class CoroutineFunction : public SingletonBehaviour<CoroutineFunction> {
 public:
  static void PlayAfterTime(float seconds, std::function<void()> action);
};

namespace CoroutineUtil {

Routine<> WaitThenInvoke(float seconds, std::function<void()> action);

}  // namespace CoroutineUtil

#pragma once

#include <cstdint>

#include "engine/core/DateTime.h"

// The time that daily bonuses, limits and events go by: the device's, moved on in debug mode.
class GameClock {
 public:
  static DateTime GetNow();
  static int64_t GetNowUnixMilliseconds();
  static void SetDebugTime(DateTime target);
  static void ResetDebugTime();
};

#pragma once

#include <cstdint>
#include <string>

#include "engine/core/DateTime.h"

// The time that daily bonuses, limits and events go by: the device's, moved on in debug mode.
class GameClock {
 public:
  static DateTime GetNow();
  // Does something run now that has these dates? An empty or unreadable one leaves its side open.
  static bool IsBetween(const std::string& startTime, const std::string& endTime);
  static int64_t GetNowUnixMilliseconds();
  static void SetDebugTime(DateTime target);
  static void ResetDebugTime();
};

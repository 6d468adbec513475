#pragma once
// Spans of time as the player reads them.

#include <string>

namespace TimeUtil {

// For clocks: "05", "01:05", "1:02:05". Minutes of 0 are left out: 3605 s is "1:05".
std::string FormatSeconds(int seconds);
// "1h 2m 5sec"
std::string FormatDuration(int seconds);

}  // namespace TimeUtil

#pragma once

#include <optional>
#include <string>

#include "engine/core/DateTime.h"

// Did the clock once stand ahead? What was stored then is long past.
bool IsFromClockAhead(DateTime stored, DateTime now);

// When something was stored, to the minute.
std::string ToStoredDate(DateTime time);
// Hours since then; none for a text that is no such date.
std::optional<double> HoursSince(const std::string& storedDate, DateTime now);

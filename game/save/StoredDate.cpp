#include "game/save/StoredDate.h"

#include <algorithm>
#include <limits>

constexpr const char* kPattern = "MM/dd/yyyy HH:mm";

// A journey into another time zone puts it back as well, but not by more than a day.
bool IsFromClockAhead(DateTime stored, DateTime now) { return stored - now > Duration::Hours(26); }

std::string ToStoredDate(DateTime time) { return time.Text(kPattern); }

std::optional<double> HoursSince(const std::string& storedDate, DateTime now) {
  const auto then = DateTime::Parse(storedDate, kPattern);
  if (!then) return {};
  if (IsFromClockAhead(*then, now)) return std::numeric_limits<double>::infinity();
  return std::max(0., (now - *then).InHours());
}

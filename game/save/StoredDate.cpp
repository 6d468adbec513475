#include "game/save/StoredDate.h"

constexpr const char* kPattern = "MM/dd/yyyy HH:mm";

std::string ToStoredDate(DateTime time) { return time.Text(kPattern); }

std::optional<double> HoursSince(const std::string& storedDate, DateTime now) {
  const auto then = DateTime::Parse(storedDate, kPattern);
  if (!then) return {};
  return (now - *then).InHours();
}

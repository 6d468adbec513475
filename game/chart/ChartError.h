#pragma once
// How the readers of charts give up, inside of them: their callers get the message.

#include <stdexcept>
#include <string>

// More than any song has; what goes beyond would only keep the game busy.
inline constexpr size_t kMostChartBytes = 8 << 20;
inline constexpr size_t kMostNotes = 20'000;

struct ChartError : std::runtime_error {
  using std::runtime_error::runtime_error;
};

inline std::string At(const std::string& list, size_t index) {
  return list + "[" + std::to_string(index) + "]";
}

inline void Expect(bool isGood, const std::string& place, const char* wanted) {
  if (!isGood) throw ChartError(place + " is no " + wanted);
}

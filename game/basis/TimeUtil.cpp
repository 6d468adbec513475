/*
 * Splits a number of seconds into days, hours, minutes and seconds and writes them in two styles,
 * one for clocks and one with units. Both leave out larger units that are 0 but keep the seconds,
 * so the text is never empty.
 */
#include "game/basis/TimeUtil.h"

namespace {

struct Span {
  // 93784 s is 1 day, 2 hours, 3 minutes and 4 seconds: 93784 / 3600 is 26, and 26 % 24 leaves 2.
  explicit Span(int total)
      : days(total / 86400), hours(total / 3600 % 24), minutes(total / 60 % 60), seconds(total % 60) {}
  int days, hours, minutes, seconds;
};

std::string TwoDigits(int number) { return (number < 10 ? "0" : "") + std::to_string(number); }

}  // namespace

// Days and hours get no leading zero, minutes and seconds do: 93784 s is "1:2:03:04", and 0 s is
// "00".
std::string TimeUtil::FormatSeconds(int seconds) {
  const Span span(seconds);
  std::string text;
  if (span.days > 0) text += std::to_string(span.days) + ":";
  if (span.hours > 0) text += std::to_string(span.hours) + ":";
  if (span.minutes > 0) text += TwoDigits(span.minutes) + ":";
  return text + TwoDigits(span.seconds);
}

std::string TimeUtil::FormatDuration(int seconds) {
  const Span span(seconds);
  std::string text;
  if (span.days > 0) text += std::to_string(span.days) + "d ";
  if (span.hours > 0) text += std::to_string(span.hours) + "h ";
  if (span.minutes > 0) text += std::to_string(span.minutes) + "m ";
  return text + std::to_string(span.seconds) + "sec";
}

/*
 * Counts time in ticks from the start of year 1 and leaves the calendar to std::chrono, whose days
 * count from 1970. Patterns are taken apart run by run, for writing as for reading, and what was
 * read ends in Of, which refuses impossible dates. The current time comes from the device until
 * `own` is set, by SetNow or by the first headless question; from then on it follows the game's
 * real time, until a reset clears it.
 */
#include "engine/core/DateTime.h"

#include <algorithm>
#include <chrono>
#include <ctime>

#include "engine/app/Engine.h"
#include "engine/core/Stage.h"
#include "engine/core/Time.h"

namespace {

using std::chrono::sys_days;
using std::chrono::year_month_day;

constexpr sys_days kFirstDay = std::chrono::year{1} / 1 / 1;
// The first day lies before 1970 and so has a negative count; the minus makes it 719162 days.
constexpr int64_t kDaysTo1970 = -kFirstDay.time_since_epoch().count();
constexpr int64_t kStartOf1970 = kDaysTo1970 * Duration::kDay;
// The last tick of year 9999, one before year 10000 begins.
constexpr int64_t kEnd =
    (sys_days(std::chrono::year{10000} / 1 / 1) - kFirstDay).count() * Duration::kDay - 1;

year_month_day Calendar(DateTime time) { return kFirstDay + std::chrono::days(time.ticks / Duration::kDay); }

// What Now gave at the game time 0, when the clock isn't the device's own.
struct OwnClock {
  bool isSet = false;
  DateTime start;
} own;

OnReset reset([] { own = {}; });

// The next pattern element is a run of one letter.
std::string_view TakeElement(std::string_view& pattern) {
  // The pattern must not be empty, as its first letter is read. A run that reaches the end gives
  // npos, which min turns into the length.
  const size_t end = std::min(pattern.find_first_not_of(pattern[0]), pattern.size());
  const std::string_view element = pattern.substr(0, end);
  pattern.remove_prefix(end);
  return element;
}

std::string Digits(int value, size_t width) {
  std::string text = std::to_string(value);
  // A longer number isn't cut: 2024 stays "2024" at width 2.
  return text.size() < width ? std::string(width - text.size(), '0') + text : text;
}

// Two digits for "MM", one or two for "M", four for "yyyy".
std::optional<int> TakeNumber(std::string_view& text, size_t width) {
  // "M" takes "6" from "6/1" and "12" from "12/1", while "yyyy" needs exactly four digits. On
  // failure the text stays as it was.
  const size_t most = std::max<size_t>(width, 2);
  size_t length = 0;
  int value = 0;
  for (; length < most && length < text.size() && text[length] >= '0' && text[length] <= '9'; ++length)
    value = value * 10 + (text[length] - '0');
  if (length < width) return {};
  text.remove_prefix(length);
  return value;
}

}  // namespace

std::optional<DateTime> DateTime::Of(int year, int month, int day, int hour, int minute, int second) {
  const year_month_day date{std::chrono::year(year), std::chrono::month(month), std::chrono::day(day)};
  auto within = [](int value, int end) { return value >= 0 && value < end; };
  if (!date.ok() || year < 1 || year > 9999 || !within(hour, 24) || !within(minute, 60) ||
      !within(second, 60))
    return {};
  // The seconds of a day are at most 86399 and fit an int; the product with kSecond is 64 bits
  // wide.
  return DateTime{(sys_days(date) - kFirstDay).count() * Duration::kDay +
                  (hour * 3600 + minute * 60 + second) * Duration::kSecond};
}

DateTime DateTime::UtcNow() {
  if (!own.isSet && Engine::IsHeadless()) own = {true, *Of(2024, 6, 1, 12)};
  if (own.isSet) return own.start + Duration::Seconds(Time::real);
  timespec now;
  clock_gettime(CLOCK_REALTIME, &now);
  // A tick is 100 ns, hence the division.
  return {kStartOf1970 + now.tv_sec * Duration::kSecond + now.tv_nsec / 100};
}

DateTime DateTime::Now() {
  const DateTime utc = UtcNow();
  // A clock of its own has no time zone, so local time and UTC are the same.
  if (own.isSet) return utc;
  const time_t seconds = (utc.ticks - kStartOf1970) / Duration::kSecond;
  tm local;
  localtime_r(&seconds, &local);
  // The offset is looked up by whole seconds but added to the full time, which keeps its fraction.
  return utc + Duration{local.tm_gmtoff * Duration::kSecond};
}

// UtcNow adds the real time again, so it is taken off here. Noon set at 90 seconds is stored as
// 11:58:30.
void DateTime::SetNow(DateTime now) { own = {true, now - Duration::Seconds(Time::real)}; }

int DateTime::Year() const { return int(Calendar(*this).year()); }
int DateTime::Month() const { return int(unsigned(Calendar(*this).month())); }
int DateTime::Day() const { return int(unsigned(Calendar(*this).day())); }
// Day 0 was a Monday, so one is added to make Sunday 0: day 6 gives 7 % 7 = 0.
int DateTime::DayOfWeek() const { return int((ticks / Duration::kDay + 1) % 7); }

std::string DateTime::Text(std::string_view pattern) const {
  std::string text;
  while (!pattern.empty()) {
    const std::string_view element = TakeElement(pattern);
    switch (element[0]) {
      case 'y': text += Digits(Year(), element.size()); break;
      case 'M': text += Digits(Month(), element.size()); break;
      case 'd': text += Digits(Day(), element.size()); break;
      case 'H': text += Digits(Hour(), element.size()); break;
      // Hours 0 and 12 both give 12, and 13 gives 24 % 12 + 1 = 1.
      case 'h': text += Digits((Hour() + 11) % 12 + 1, element.size()); break;
      case 'm': text += Digits(Minute(), element.size()); break;
      case 's': text += Digits(Second(), element.size()); break;
      case 't': text += Hour() < 12 ? "AM" : "PM"; break;
      default: text += element;
    }
  }
  return text;
}

std::optional<DateTime> DateTime::Parse(std::string_view text, std::string_view pattern) {
  // What the pattern doesn't name keeps these values, so a date alone means its midnight.
  int year = 1, month = 1, day = 1, hour = 0, minute = 0, second = 0;
  bool isPm = false, hasHalves = false;
  while (!pattern.empty()) {
    const std::string_view element = TakeElement(pattern);
    if (element[0] == 't') {
      hasHalves = true;
      isPm = text.starts_with("PM") || text.starts_with("pm");
      if (!isPm && !text.starts_with("AM") && !text.starts_with("am")) return {};
      text.remove_prefix(2);
      continue;
    }
    int* part = element[0] == 'y'   ? &year
                : element[0] == 'M' ? &month
                : element[0] == 'd' ? &day
                : element[0] == 'H' ? &hour
                : element[0] == 'h' ? &hour
                : element[0] == 'm' ? &minute
                : element[0] == 's' ? &second
                                    : nullptr;
    if (!part) {
      if (!text.starts_with(element)) return {};
      text.remove_prefix(element.size());
    } else if (const auto number = TakeNumber(text, element.size())) {
      *part = *number;
    } else {
      return {};
    }
  }
  // Text left over is a failure. That lets the other Parse try its patterns in turn: "6/1/2024
  // 13:00" fails "M/d/yyyy" because " 13:00" remains, and fits once " H:m" is added.
  if (!text.empty()) return {};
  if (hasHalves) {
    if (hour < 1 || hour > 12) return {};
    // Done after the loop, when both hour and half are known: 12 AM becomes 0, 12 PM stays 12, 1
    // PM becomes 13.
    hour = hour % 12 + (isPm ? 12 : 0);
  }
  return Of(year, month, day, hour, minute, second);
}

std::optional<DateTime> DateTime::Parse(std::string_view text) {
  while (text.starts_with(' ')) text.remove_prefix(1);
  while (text.ends_with(' ')) text.remove_suffix(1);
  // With slashes and the year last, the month comes first: "6/1/2024" is 1 June.
  for (const char* date : {"M/d/yyyy", "yyyy-M-d", "yyyy/M/d"})
    for (const char* time :
         {"", " H:m:s", " H:m", "TH:m:s", "TH:m:sZ", " h:m:stt", " h:mtt", " h:m:s tt", " h:m tt"})
      if (const auto parsed = Parse(text, std::string(date) + time)) return parsed;
  return {};
}

int64_t DateTime::UnixMilliseconds() const { return (ticks - kStartOf1970) / (Duration::kSecond / 1000); }

DateTime DateTime::FromUnixMilliseconds(int64_t milliseconds) {
  constexpr int64_t kTicks = Duration::kSecond / 1000;
  // Limited while still in milliseconds, so the multiplication below can't overflow.
  const int64_t within = std::clamp(milliseconds, -kStartOf1970 / kTicks, (kEnd - kStartOf1970) / kTicks);
  return {kStartOf1970 + within * kTicks};
}

DateTime DateTime::operator+(Duration duration) const {
  // Compared by subtraction, because adding a huge duration first could overflow.
  if (duration.ticks > kEnd - ticks) return {kEnd};
  return {std::max<int64_t>(duration.ticks < -ticks ? 0 : ticks + duration.ticks, 0)};
}

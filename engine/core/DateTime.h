#pragma once
// Dates and times of day, from the first moment of year 1 on, in steps of 100 ns.

#include <compare>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

struct Duration {
  int64_t ticks = 0;

  static constexpr int64_t kSecond = 10'000'000, kHour = 3600 * kSecond, kDay = 24 * kHour;
  static constexpr Duration Seconds(double n) { return {int64_t(n * kSecond)}; }
  static constexpr Duration Hours(double n) { return {int64_t(n * kHour)}; }
  static constexpr Duration Days(double n) { return {int64_t(n * kDay)}; }

  constexpr double InSeconds() const { return double(ticks) / kSecond; }
  constexpr double InHours() const { return double(ticks) / kHour; }
  constexpr double InDays() const { return double(ticks) / kDay; }
  constexpr auto operator<=>(const Duration&) const = default;
};

struct DateTime {
  int64_t ticks = 0;

  // Parts out of range (month 13, 30 February) give none.
  static std::optional<DateTime> Of(int year, int month, int day, int hour = 0, int minute = 0,
                                    int second = 0);

  // The device's clock, in its time zone or in UTC. Headless, the clock starts at noon of 1 June 2024, in
  // UTC, and goes on with the game's real time.
  static DateTime Now();
  static DateTime UtcNow();
  // From now on the device's clock shows this, and goes on.
  static void SetNow(DateTime now);

  int Year() const;
  int Month() const;
  int Day() const;
  int Hour() const { return int(ticks / Duration::kHour % 24); }
  int Minute() const { return int(ticks / (Duration::kHour / 60) % 60); }
  int Second() const { return int(ticks / Duration::kSecond % 60); }
  int DayOfWeek() const;                                              // 0 is Sunday
  DateTime Date() const { return {ticks - ticks % Duration::kDay}; }  // its midnight

  // In patterns, yyyy is the year, MM the month, dd the day, HH the hour, hh the one of 12, mm the minute, ss
  // the second and tt AM or PM; M, d, H, h, m and s have no leading zero. The rest stands for itself.
  std::string Text(std::string_view pattern) const;
  std::string Text() const { return Text("MM/dd/yyyy HH:mm:ss"); }
  std::string ShortDate() const { return Text("MM/dd/yyyy"); }
  static std::optional<DateTime> Parse(std::string_view text, std::string_view pattern);
  // Any usual form: "6/1/2024", "2024-06-01 13:00", "06/01/2024 01:00:30PM".
  static std::optional<DateTime> Parse(std::string_view text);

  // Counted from the start of 1970 on the same clock.
  int64_t UnixMilliseconds() const;
  static DateTime FromUnixMilliseconds(int64_t milliseconds);

  // Sums stay between the first moment of year 1 and the last of year 9999.
  DateTime operator+(Duration duration) const;
  DateTime operator-(Duration duration) const { return *this + Duration{-duration.ticks}; }
  constexpr Duration operator-(DateTime other) const { return {ticks - other.ticks}; }
  constexpr auto operator<=>(const DateTime&) const = default;
};

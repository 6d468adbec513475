#pragma once
// Numbers as the game counts, stores and shows them, the same on every machine: "." before decimals, ","
// between thousands.

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

// Towards zero. What doesn't fit gives the nearest end of the range, and not-a-number 0.
int TruncToInt(double value);
int64_t TruncToLong(double value);
// Halves go to the even neighbour: 2.5 is 2, 3.5 is 4.
int RoundToInt(double value);
double RoundTo(double value, int decimals);
// 32-bit sum that starts over at the other end of the range.
constexpr int WrappedSum(int a, int b) { return int(uint32_t(a) + uint32_t(b)); }

// The shortest text that reads back as the same number: "1.5", "100", "1E+20".
std::string ToText(float value);
std::string ToText(double value);
// "True" or "False".
std::string ToText(bool value);

// Shown numbers. Halves are rounded up, as people do, on the digits that ToText gives.
std::string WithDecimals(float value, int decimals);  // 1.5 as "1.50"
std::string WithDecimals(double value, int decimals);
std::string UpToDecimals(float value, int decimals);  // 1.50 as "1.5", 2.00 as "2"
std::string UpToDecimals(double value, int decimals);
std::string WithThousands(int64_t value);  // "1,234,567"

// None if the text is no such number, or out of range. Blanks around it are no matter; ParseFloat and
// ParseDouble also take thousands signs and an exponent: " -1,250.5e2 ".
std::optional<int> ParseInt(std::string_view text);
std::optional<int64_t> ParseLong(std::string_view text);
std::optional<float> ParseFloat(std::string_view text);
std::optional<double> ParseDouble(std::string_view text);

/*
 * Turns numbers into text and back with to_chars and from_chars, which know no locale, and brings
 * floating-point values into integer range. Shown numbers pass through Decimal, which starts from
 * the shortest digits that read back as the same value and then rounds and splits them as text, so
 * no binary error creeps in later. The parsers trim first and accept a text only as a whole.
 * Templates keep float apart from double, as 0.1f widened to double would show many more digits.
 */
#include "engine/core/Numbers.h"

#include <charconv>
#include <cmath>
#include <limits>

#include "engine/core/Trim.h"

namespace {

template <class Int>
Int Truncate(double value) {
  // For int this is 2^31. The largest int64_t has no exact double, but the power of two just past
  // it has, so both comparisons are exact and the cast is reached only by values that fit.
  constexpr double kEnd = -double(std::numeric_limits<Int>::min());  // one past the largest
  if (std::isnan(value)) return 0;
  if (value >= kEnd) return std::numeric_limits<Int>::max();
  if (value <= -kEnd) return std::numeric_limits<Int>::min();
  return Int(value);
}

// A number as 0.DIGITS × 10^point.
struct Decimal {
  bool negative = false;
  std::string digits;
  int point = 0;

  // to_chars writes 1234.5 as 1.2345e+03, which gives digits 12345 and point 3 + 1 = 4, because
  // 0.DIGITS has its point one place further left.
  template <class Float>
  explicit Decimal(Float value) {
    char text[40];
    const char* end = std::to_chars(text, text + sizeof text, value, std::chars_format::scientific).ptr;
    const char* at = text;
    if (*at == '-') negative = true, ++at;
    for (; at < end && *at != 'e'; ++at)
      if (*at != '.') digits += *at;
    ++at;
    // from_chars takes a minus sign but no plus.
    if (*at == '+') ++at;
    std::from_chars(at, end, point);
    ++point;
  }

  // Keeps point + decimals digits and looks at the first one dropped. 1.25 to 1 decimal keeps two
  // digits of 125, sees the 5 and gets 13, so 1.3. With 9.96 the carry runs through: 99 becomes
  // 00, a 1 goes in front and point grows to 2, so 10.0.
  void Round(int decimals) {
    const int keep = point + decimals;
    if (keep >= int(digits.size())) return;
    const bool up = keep >= 0 && digits[keep] >= '5';
    digits.resize(std::max(keep, 0));
    if (!up) return;
    int i = keep - 1;
    for (; i >= 0 && digits[i] == '9'; --i) digits[i] = '0';
    if (i >= 0) {
      ++digits[i];
    } else {
      digits.insert(0, 1, '1');
      ++point;
    }
  }

  std::string Whole() const {
    if (point <= 0) return "0";
    std::string whole = digits.substr(0, point);
    whole.resize(point, '0');
    return whole;
  }

  std::string Fraction() const {
    if (point >= int(digits.size())) return "";
    return point < 0 ? std::string(-point, '0') + digits : digits.substr(point);
  }

  bool IsZero() const { return digits.find_first_not_of('0') == std::string::npos; }
};

template <class Float>
std::string Shortest(Float value) {
  if (std::isnan(value)) return "NaN";
  if (std::isinf(value)) return value < 0 ? "-Infinity" : "Infinity";
  if (value == 0) return "0";
  const Decimal decimal(value);
  std::string text = decimal.negative ? "-" : "";
  // Plain notation runs from 0.0001 (point -3) to just below 1E+15 (point 16).
  if (decimal.point > -4 && decimal.point <= 15) {
    text += decimal.Whole();
    const std::string fraction = decimal.Fraction();
    return fraction.empty() ? text : text + "." + fraction;
  }
  text += decimal.digits[0];
  if (decimal.digits.size() > 1) text += "." + decimal.digits.substr(1);
  const int exponent = decimal.point - 1;
  const std::string size = std::to_string(std::abs(exponent));
  return text + (exponent < 0 ? "E-" : "E+") + (size.size() < 2 ? "0" : "") + size;
}

template <class Float>
std::string Rounded(Float value, int decimals, bool keepZeros) {
  if (!std::isfinite(value)) return Shortest(value);
  Decimal decimal(value);
  decimal.Round(decimals);
  std::string fraction = decimal.Fraction();
  // Pads a short fraction, and cuts one that is too long: 0.004 to 1 decimal has no digits left,
  // but Fraction still gives 00.
  fraction.resize(decimals, '0');
  if (!keepZeros) fraction.erase(fraction.find_last_not_of('0') + 1);
  // What rounds to nothing loses its minus: -0.04 to 1 decimal is 0.0.
  return (decimal.negative && !decimal.IsZero() ? "-" : "") + decimal.Whole() +
         (fraction.empty() ? "" : "." + fraction);
}

template <class Int>
std::optional<Int> ParseWhole(std::string_view text) {
  text = Trim(text);
  // from_chars refuses a plus, so it is dropped here, except in "+-5", which must stay invalid.
  if (text.starts_with('+') && !text.starts_with("+-")) text.remove_prefix(1);
  Int value;
  const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
  if (error != std::errc() || end != text.data() + text.size()) return {};
  return value;
}

template <class Float>
std::optional<Float> ParseReal(std::string_view text) {
  text = Trim(text);
  if (text.starts_with('+') && !text.starts_with("+-")) text.remove_prefix(1);
  std::string plain;
  const size_t whole = std::min(text.find_first_of(".eE"), text.size());
  for (size_t i = 0; i < text.size(); ++i) {
    // Commas count only before the first point or exponent. Elsewhere they stay in and make the
    // parse fail.
    const bool isThousandsSign = text[i] == ',' && i > 0 && i < whole;
    if (!isThousandsSign) plain += text[i];
  }
  Float value;
  const auto [end, error] = std::from_chars(plain.data(), plain.data() + plain.size(), value);
  // from_chars also reads "inf" and "nan", which are turned down here.
  if (error != std::errc() || end != plain.data() + plain.size() || !std::isfinite(value)) return {};
  return value;
}

}  // namespace

int TruncToInt(double value) { return Truncate<int>(value); }
int64_t TruncToLong(double value) { return Truncate<int64_t>(value); }
int RoundToInt(double value) { return TruncToInt(std::nearbyint(value)); }

double RoundTo(double value, int decimals) {
  const double scale = std::pow(10.0, decimals);
  return std::nearbyint(value * scale) / scale;
}

std::string ToText(float value) { return Shortest(value); }
std::string ToText(double value) { return Shortest(value); }
std::string ToText(bool value) { return value ? "True" : "False"; }

std::string WithDecimals(float value, int decimals) { return Rounded(value, decimals, true); }
std::string WithDecimals(double value, int decimals) { return Rounded(value, decimals, true); }
std::string UpToDecimals(float value, int decimals) { return Rounded(value, decimals, false); }
std::string UpToDecimals(double value, int decimals) { return Rounded(value, decimals, false); }

std::string WithThousands(int64_t value) {
  std::string text = std::to_string(value);
  // Keeps a comma from following the minus: -123456 gets one at 4 and stops at 1.
  const int first = value < 0 ? 1 : 0;
  for (int i = int(text.size()) - 3; i > first; i -= 3) text.insert(i, 1, ',');
  return text;
}

std::optional<int> ParseInt(std::string_view text) { return ParseWhole<int>(text); }
std::optional<int64_t> ParseLong(std::string_view text) { return ParseWhole<int64_t>(text); }
std::optional<float> ParseFloat(std::string_view text) { return ParseReal<float>(text); }
std::optional<double> ParseDouble(std::string_view text) { return ParseReal<double>(text); }

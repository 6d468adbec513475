/*
 * Reads, writes and adds decimal numbers without binary rounding. Since the whole part is rounded
 * down, the rest is never negative: -12.5 is held as -13 and 0.5. Comparing the two fields in turn
 * therefore orders the numbers rightly, and each operation must bring the rest back below one.
 */
#include "engine/core/Decimal.h"

#include <algorithm>
#include <limits>

#include "engine/core/Numbers.h"
#include "engine/core/Trim.h"

namespace {

using Wide = __int128;

constexpr Wide PowerOfTen(int exponent) { return exponent == 0 ? 1 : 10 * PowerOfTen(exponent - 1); }
// Two rests together stay below 2 * 10^28, far within 128 bits.
constexpr Wide kOne = PowerOfTen(28);

Wide ReadDigits(std::string_view digits) {
  Wide value = 0;
  for (const char digit : digits) value = value * 10 + (digit - '0');
  return value;
}

// At least so many digits.
std::string WriteDigits(Wide value, size_t least) {
  std::string digits;
  // Digits come lowest first and are turned round below. `least` keeps zeros in front, without
  // which 0.05 would be written as 0.5.
  for (; value > 0 || digits.size() < least; value /= 10) digits += char('0' + int(value % 10));
  std::ranges::reverse(digits);
  return digits;
}

std::string_view TakeDigits(std::string_view& text) {
  const std::string_view digits = text.substr(0, text.find_first_not_of("0123456789"));
  text.remove_prefix(digits.size());
  return digits;
}

}  // namespace

std::optional<Decimal> Decimal::Parse(std::string_view text) {
  text = Trim(text);
  const bool isNegative = text.starts_with('-');
  if (isNegative || text.starts_with('+')) text.remove_prefix(1);

  std::string digits(TakeDigits(text));
  int64_t point = int64_t(digits.size());
  if (text.starts_with('.')) {
    text.remove_prefix(1);
    digits += TakeDigits(text);
  }
  if (digits.empty()) return {};
  if (text.starts_with('e') || text.starts_with('E')) {
    const std::optional<int> exponent = ParseInt(text.substr(1));
    if (!exponent) return {};
    // `point` counts the digits before the point: "12.5e-3" has digits "125" and 2 - 3 = -1, which
    // means 0.0125.
    point += *exponent;
  } else if (!text.empty()) {
    return {};
  }

  const size_t zeros = std::min(digits.find_first_not_of('0'), digits.size());
  digits.erase(0, zeros);
  // Without leading zeros, `point` shows the size. "0.05" goes from "005" and 1 to "5" and -1.
  point -= int64_t(zeros);
  // This and the next check also bound the padding, which a huge exponent would otherwise stretch
  // without end.
  if (digits.empty() || point < -kDigits) return Decimal();
  if (point > kDigits) return {};
  digits.insert(0, size_t(std::max<int64_t>(-point, 0)), '0');
  const size_t whole = size_t(std::max<int64_t>(point, 0));
  // Pads the rest with zeros or cuts it, to exactly 28 digits.
  digits.resize(whole + kDigits, '0');
  Decimal value;
  value.whole_ = ReadDigits(std::string_view(digits).substr(0, whole));
  value.rest_ = ReadDigits(std::string_view(digits).substr(whole));
  return isNegative ? -value : value;
}

std::optional<int> Decimal::ToInt() const {
  // Rounds toward zero: -12.5 holds -13, and one more gives -12.
  const Wide whole = whole_ + (whole_ < 0 && rest_ > 0);
  using Limits = std::numeric_limits<int>;
  if (whole < Limits::min() || whole > Limits::max()) return {};
  return int(whole);
}

double Decimal::ToDouble() const { return double(whole_) + double(rest_) / double(kOne); }

std::string Decimal::ToText() const {
  if (whole_ < 0) return "-" + (-*this).ToText();
  std::string text = WriteDigits(whole_, 1) + "." + WriteDigits(rest_, kDigits);
  // Stops at the point at the latest, so the zeros of "100" survive.
  text.erase(text.find_last_not_of('0') + 1);
  if (text.ends_with('.')) text.pop_back();
  return text;
}

Decimal Decimal::operator-() const {
  Decimal value;
  // 12.5 becomes -12 - 1 = -13, with 1 - 0.5 left as the rest.
  value.whole_ = -whole_ - (rest_ > 0);
  value.rest_ = rest_ > 0 ? kOne - rest_ : 0;
  return value;
}

Decimal Decimal::operator+(const Decimal& other) const {
  Decimal sum;
  sum.rest_ = rest_ + other.rest_;
  // Both rests are below one, so a single carry is enough.
  const bool carries = sum.rest_ >= kOne;
  if (carries) sum.rest_ -= kOne;
  sum.whole_ = whole_ + other.whole_ + carries;
  return sum;
}

#pragma once
// A number that is exactly what was written, as 0.1 can't be in binary: times in charts that are read, moved
// and written again. It has up to 28 digits on either side of the point.

#include <compare>
#include <optional>
#include <string>
#include <string_view>

class Decimal {
 public:
  Decimal() = default;
  Decimal(int whole) : whole_(whole) {}
  // "-12.50" or "1.25e3", blanks around it allowed. None when it is no number or too large; digits beyond the
  // 28th behind the point are dropped.
  static std::optional<Decimal> Parse(std::string_view text);

  // Without what stands behind the point; none outside the range of int.
  std::optional<int> ToInt() const;
  double ToDouble() const;
  std::string ToText() const;  // as short as possible: "12.5"

  Decimal operator-() const;
  Decimal operator+(const Decimal& other) const;
  Decimal operator-(const Decimal& other) const { return *this + -other; }
  auto operator<=>(const Decimal&) const = default;

 private:
  using Wide = __int128;
  static constexpr int kDigits = 28;

  // The value is their sum: the largest whole number that isn't above it, and the rest in steps of 10^-28.
  Wide whole_ = 0, rest_ = 0;
};

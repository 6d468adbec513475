/*
 * Checks that decimal numbers survive reading, writing and arithmetic without the rounding of
 * binary fractions. Texts are parsed into Decimal, and results are compared as text, as int or
 * with another Decimal.
 */
#include "engine/core/Decimal.h"

#include <gtest/gtest.h>

namespace {

// For valid texts: value() throws if Parse returns nothing.
Decimal Read(const char* text) { return Decimal::Parse(text).value(); }

TEST(DecimalTest, KeepsEveryDigit) {
  const struct {
    const char *written, *text;
    // Empty where the whole part doesn't fit an int. The fraction is cut towards zero first, so
    // -2147483648.9 still fits while 2147483648 doesn't.
    std::optional<int> whole;
  } cases[] = {{"1000.7", "1000.7", 1000},
               {" -250.90 ", "-250.9", -250},
               {"-0.1", "-0.1", 0},
               {"1.25e3", "1250", 1250},
               {"12E-3", "0.012", 0},
               {"+.5", "0.5", 0},
               {"000123456789012345678901234.5678901", "123456789012345678901234.5678901", {}},
               {"-2147483648.9", "-2147483648.9", -2147483647 - 1},
               {"2147483648", "2147483648", {}},
               {"1e-99999", "0", 0},
               {"0e99999", "0", 0}};
  for (const auto& c : cases) {
    EXPECT_EQ(Read(c.written).ToText(), c.text);
    EXPECT_EQ(Read(c.written).ToInt(), c.whole) << c.written;
  }
  // Too large a number is refused, whereas too small a one, as 1e-99999 above, becomes 0.
  for (const char* wrong : {"", "-", ".", "1,5", "1e", "1 2", "0x1", "1e29", "nan"})
    EXPECT_FALSE(Decimal::Parse(wrong)) << wrong;
}

TEST(DecimalTest, AddsAndComparesExactly) {
  // With doubles this sum would differ from 0.3.
  EXPECT_EQ(Read("0.1") + Read("0.2"), Read("0.3"));
  EXPECT_EQ(Read("-0.75") + Read("0.5"), Read("-0.25"));
  EXPECT_EQ(Read("2") - Read("2.5"), Read("-0.5"));
  EXPECT_EQ(Read("1.5") - Read("1.5"), 0);
  EXPECT_LT(Read("-1.5"), Read("-1.4"));
  EXPECT_GT(Read("0.0000000000000000000000000001"), 0);
  EXPECT_DOUBLE_EQ(Read("-12.25").ToDouble(), -12.25);
}

}  // namespace

/*
 * Checks conversions between numbers, colours, letters and text. Parsers return an optional, which
 * is empty for text they refuse, and conversions to whole numbers give the nearest limit instead
 * of overflowing. The cases sit mostly at the edges: ties, limits, broken encodings and nearly
 * valid texts.
 */
#include "engine/core/Numbers.h"

#include <gtest/gtest.h>

#include <cmath>
#include <limits>

#include "engine/core/ColorText.h"
#include "engine/core/Unicode.h"

TEST(Numbers, WholePartsSaturate) {
  EXPECT_EQ(TruncToInt(-2.9), -2);
  EXPECT_EQ(TruncToInt(3e9), INT32_MAX);
  EXPECT_EQ(TruncToInt(-INFINITY), INT32_MIN);
  EXPECT_EQ(TruncToInt(NAN), 0);
  EXPECT_EQ(TruncToLong(9.3e18), INT64_MAX);
  // Wraps round on purpose; a plain int sum would be undefined here.
  EXPECT_EQ(WrappedSum(INT32_MAX, 1), INT32_MIN);
}

TEST(Numbers, HalvesGoToTheEvenNeighbour) {
  EXPECT_EQ(RoundToInt(2.5), 2);
  EXPECT_EQ(RoundToInt(3.5), 4);
  EXPECT_EQ(RoundToInt(-2.5), -2);
  // 0.125 and 0.375 are exact in binary, so these are true ties: 0.12 and 0.38 end in even digits.
  EXPECT_EQ(RoundTo(0.125, 2), 0.12);
  EXPECT_EQ(RoundTo(0.375, 2), 0.38);
}

TEST(Numbers, ShortestTextReadsBackTheSame) {
  const struct {
    float value;
    const char* text;
  } cases[] = {{1.5f, "1.5"},          {100, "100"},         {68.75f, "68.75"}, {-1, "-1"},
               {1.1f, "1.1"},          {0.001f, "0.001"},    {1e20f, "1E+20"},  {1.5e-7f, "1.5E-07"},
               {16777216, "16777216"}, {0.1f + 0.2f, "0.3"}, {0, "0"}};
  for (const auto& [value, text] : cases) {
    EXPECT_EQ(ToText(value), text);
    EXPECT_EQ(ParseFloat(ToText(value)), value);
  }
  // A double needs 17 digits here to read back the same, while the float sum above is the float
  // nearest to 0.3.
  EXPECT_EQ(ToText(0.1 + 0.2), "0.30000000000000004");
}

TEST(Numbers, ShownNumbers) {
  EXPECT_EQ(WithDecimals(1.005f, 2), "1.01");  // although the float lies below it
  EXPECT_EQ(WithDecimals(2.f, 2), "2.00");
  // What rounds to zero loses its minus sign.
  EXPECT_EQ(WithDecimals(-0.001f, 2), "0.00");
  // Rounding up carries into a new digit.
  EXPECT_EQ(WithDecimals(99.96f, 1), "100.0");
  EXPECT_EQ(WithDecimals(0.996, 2), "1.00");
  EXPECT_EQ(WithDecimals(0.04, 1), "0.0");
  EXPECT_EQ(UpToDecimals(1.5f, 1), "1.5");
  // 2.04 rounds to 2.0, and the trailing zero is dropped along with the point.
  EXPECT_EQ(UpToDecimals(2.04f, 1), "2");
  EXPECT_EQ(WithThousands(0), "0");
  EXPECT_EQ(WithThousands(-123456), "-123,456");
  EXPECT_EQ(WithThousands(1234567), "1,234,567");
}

TEST(Numbers, ParsesWhatPeopleAndFilesWrite) {
  // Commas between thousands are skipped: 1250.5 times 100. ParseInt refuses them, as "1,000"
  // below shows.
  EXPECT_EQ(ParseFloat(" -1,250.5e2 "), -125050.f);
  EXPECT_EQ(ParseFloat("+.5"), 0.5f);
  EXPECT_EQ(ParseFloat("5."), 5.f);
  EXPECT_EQ(ParseInt("\t+12\n"), 12);
  for (const char* text : {"", " ", "1e99", "nan", "inf", "1.2.3", "12px", "0x10", "+-1", "-"})
    EXPECT_FALSE(ParseFloat(text)) << text;
  for (const char* text : {"2147483648", "1.0", "1,000", "", "--1"}) EXPECT_FALSE(ParseInt(text)) << text;
}

TEST(ColorText, ParsesHexAndNames) {
  EXPECT_EQ(ParseColor("#F00"), (Color{1, 0, 0, 1}));
  // In the short form each digit is doubled, so an alpha of 8 means 88.
  EXPECT_EQ(ParseColor("#0f08")->a, ParseColor("#00FF0088")->a);
  EXPECT_EQ(ParseColor("Yellow"), (Color{1, 1, 0, 1}));
  // The alpha is written if the colour isn't opaque.
  EXPECT_EQ(ToText(*ParseColor("#f54900")), "#F54900");
  EXPECT_EQ(ToText(*ParseColor("#f5490080")), "#F5490080");
  // "#-12345" has the right length, but a sign is no hex digit.
  for (const char* text : {"", "#", "#12", "#GG0000", "#1234567", "F00", "#-12345"})
    EXPECT_FALSE(ParseColor(text)) << text;
}

TEST(Unicode, CountsAndRecasesLettersOfAllLanguages) {
  EXPECT_EQ(ToLower("ÀÉÇ ŠŸ ĐƯỜNG ПРИВЁТ 漢字"), "àéç šÿ đường привёт 漢字");
  // ß has no single capital in common use and stays. × and ÷ lie as far apart as a letter and its
  // capital, yet must not be swapped.
  EXPECT_EQ(ToUpper("àéç šÿ đường привёт ß×÷"), "ÀÉÇ ŠŸ ĐƯỜNG ПРИВЁТ ß×÷");
  // The emoji takes two UTF-16 units, the other two characters one each.
  EXPECT_EQ(ToUtf16("a😀漢").size(), 4u);
  EXPECT_EQ(ToUtf8(ToUtf16("a😀漢")), "a😀漢");
  // The stray byte and the cut-off sequence of two bytes become one replacement character each.
  EXPECT_EQ(ToCodePoints("a\xff\xe6\xbc"), U"a\uFFFD\uFFFD");
  // The cut leaves half of the emoji's pair, which can't be written as UTF-8.
  EXPECT_EQ(ToUtf8(ToUtf16("a😀").substr(0, 2)), "a\uFFFD");
}

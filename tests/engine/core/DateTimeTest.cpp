/*
 * Checks how dates are written, parsed, added up and read from the clock. Most cases compare with
 * a date built from its parts by DateTime::Of, which gives an optional. The clock tests need the
 * engine fixture, because there time moves by steps.
 */
#include "engine/core/DateTime.h"

#include "tests/engine/EngineTest.h"

TEST(DateTime, TextsInTheFormsThatAreStored) {
  // Single digits tell MM from M, and five past midnight tells HH (00) from hh (12).
  const DateTime time = *DateTime::Of(2021, 3, 7, 0, 5, 9);
  const struct {
    const char *pattern, *text;
  } cases[] = {{"MM/dd/yyyy HH:mm", "03/07/2021 00:05"},
               {"MM/dd/yyyy hh:mm:sstt", "03/07/2021 12:05:09AM"},
               {"dd/MM/yyyy HH:mm:ss", "07/03/2021 00:05:09"},
               {"M/d/yyyy h:m", "3/7/2021 12:5"}};
  for (const auto& [pattern, text] : cases) EXPECT_EQ(time.Text(pattern), text);
  EXPECT_EQ(DateTime::Parse("03/07/2021 12:05:09AM", "MM/dd/yyyy hh:mm:sstt"), time);
  // 7 March 2021 was a Sunday, which counts as 0.
  EXPECT_EQ(time.DayOfWeek(), 0);
  EXPECT_EQ(DateTime::Parse(DateTime().Text("MM/dd/yyyy HH:mm"), "MM/dd/yyyy HH:mm"), DateTime());
  EXPECT_EQ(DateTime().ShortDate(), "01/01/0001");
}

TEST(DateTime, ParsesFreeFormsAndRefusesTheRest) {
  const DateTime date = *DateTime::Of(2024, 2, 29);
  for (const char* text :
       {"2/29/2024", " 02/29/2024 ", "2024-02-29", "2024/2/29 00:00", "02/29/2024 12:00:00 AM"})
    EXPECT_EQ(DateTime::Parse(text), date) << text;
  EXPECT_EQ(DateTime::Parse("2024-02-29T13:30:00Z"), date + Duration::Hours(13.5));
  // The month comes first, so 13/1 is refused; 2023 has no 29 February, and hours end at 23.
  for (const char* text : {"", "2/29/2023", "13/1/2024", "2024", "2/29/2024 24:00", "1/1/0000", "yesterday"})
    EXPECT_FALSE(DateTime::Parse(text)) << text;
  // With a pattern the digits must match too: MM doesn't take a single 3.
  EXPECT_FALSE(DateTime::Parse("3/7/2021 00:05", "MM/dd/yyyy HH:mm"));
}

TEST(DateTime, SumsStayWithinTheCalendar) {
  // A default DateTime is the earliest one, and sums stop there and in year 9999 instead of
  // wrapping.
  EXPECT_EQ(DateTime() - Duration::Days(1), DateTime());
  EXPECT_EQ((*DateTime::Of(9999, 12, 31) + Duration::Days(400)).Year(), 9999);
  // The span holds 29 February 2024, hence 366.
  EXPECT_EQ((*DateTime::Of(2024, 3, 1) - DateTime::Of(2023, 3, 1).value()).InDays(), 366);
  EXPECT_EQ(DateTime::Of(1970, 1, 1, 0, 0, 1)->UnixMilliseconds(), 1000);
  EXPECT_EQ(DateTime::FromUnixMilliseconds(1000), DateTime::Of(1970, 1, 1, 0, 0, 1));
  EXPECT_EQ(DateTime::FromUnixMilliseconds(INT64_MIN), DateTime());
}

class ClockTest : public EngineTest {};

TEST_F(ClockTest, HeadlessClockRepeatsAndCanBeSet) {
  const DateTime start = DateTime::Now();
  Step(2, 0.5f);
  EXPECT_EQ(DateTime::Now() - start, Duration::Seconds(1));
  DateTime::SetNow(*DateTime::Of(2030, 1, 1));
  Step(1, 0.5f);
  // Half a second has passed since SetNow, but the text shows whole seconds.
  EXPECT_EQ(DateTime::UtcNow().Text(), "01/01/2030 00:00:00");
}

/*
 * Fixes what Format makes of numbers, flags and enum values, and which texts count as numbers or
 * dates. Dates are also printed and turned into file times and back, to show that nothing is lost
 * on the way.
 */
#include "engine/base/text.h"

#include <gtest/gtest.h>

#include "engine/base/date_time.h"
#include "engine/base/enumeration.h"

ENUM(Season, int, Spring = 1, Summer, Autumn = 10, Winter)

TEST(Text, FormatsAsTheGamesTextsExpect) {
  // A half is rounded up, as 0.25 to 0.3, and what rounds to zero loses its minus. A null text
  // prints as nothing.
  struct Case {
    std::string got, expected;
  } cases[] = {
      {Format("{0} of {1:00}, {{{2}}}", "A", 7, Season::Winter), "A of 07, {Winter}"},
      {Format("{0:f1} {0:f2} {1:f1}", 0.25f, -0.04), "0.3 0.25 0.0"},
      {Format("{0:N0} {1:N1} {2:n2}", 1234567, 1234.55, -1000), "1,234,567 1,234.6 -1,000.00"},
      {Format("{0:D4} {1:000} {2:0.0} {3:.0} {4:P1}", 42, -5, 2.25, 0.5, 0.123), "0042 -005 2.3 .5 12.3 %"},
      {Format("{0} {1} {2} {3}", 0.1f, 1e21, 3.0f, true), "0.1 1e+21 3 True"},
      {Format("{0}", static_cast<const char*>(nullptr)), ""},
  };
  for (const Case& c : cases) EXPECT_EQ(c.got, c.expected);
  EXPECT_THROW(Format("{1}", 1), std::invalid_argument);
  EXPECT_THROW(Format("{0", 1), std::invalid_argument);
}

TEST(Text, ParsesWholeNumbersOnly) {
  std::int64_t whole;
  float real;
  EXPECT_TRUE(ParseInt(" -42 ", whole) && whole == -42);
  EXPECT_TRUE(ParseInt("1,234", whole, true) && whole == 1234);
  EXPECT_FALSE(ParseInt("1,234", whole));
  // One more than the largest 64-bit value is refused, not wrapped round.
  EXPECT_FALSE(ParseInt("9223372036854775808", whole));
  EXPECT_TRUE(ParseFloat("+1.5e2", real) && real == 150);
  for (const char* bad : {"", "x", "1x", "--1", "nan", "inf"}) EXPECT_FALSE(ParseFloat(bad, real)) << bad;
}

TEST(DateTime, KeepsStoredDatesAsTheyWere) {
  // Seven decimals are steps of 100 ns, tried at both ends of the range.
  for (const char* text :
       {"0001-01-01T00:00:00.0000000", "2024-02-29T23:59:59.1234567", "9999-12-31T23:59:59.9999999"}) {
    DateTime date;
    ASSERT_TRUE(ParseText(text, date)) << text;
    EXPECT_EQ(PrintText(date), text);
  }
  DateTime date;
  EXPECT_TRUE(ParseText("2026-03-01 09:00:00", date));
  EXPECT_EQ(date, DateTime(2026, 3, 1, 9));
  // A Sunday, the day counted as 0.
  EXPECT_EQ(date.DayOfWeek(), 0);
  EXPECT_EQ(date.ToString(), "03/01/2026 09:00:00");
  EXPECT_EQ(DateTime::FromFileTime(date.ToFileTime()), date);
  EXPECT_FALSE(ParseText("2026-02-29", date));
  // Adding to the largest date stays there instead of overflowing.
  EXPECT_EQ(DateTime::Largest().AddDays(1), DateTime::Largest());
}

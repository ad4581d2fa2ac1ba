/*
 * Checks that a value made with Coined is parsed, named and listed like the declared values of its
 * enum, and that its number stays fixed.
 */
#include "engine/base/coined.h"

#include <gtest/gtest.h>

ENUM(TestWeather, int, Sun = 1, Snow = 2)
constexpr TestWeather rain = Coined<TestWeather, "Rain">();
ENUM(TestFood, int, Cake = 1)
constexpr TestFood rainCake = Coined<TestFood, "Rain">();

TEST(Coined, IsKnownByItsNameLikeTheOthers) {
  TestWeather parsed;
  ASSERT_TRUE(ParseEnum("Rain", parsed));
  EXPECT_EQ(parsed, rain);
  EXPECT_EQ(NameOf(rain), "Rain");
  EXPECT_EQ(AllOf<TestWeather>(), (std::vector{TestWeather::Sun, TestWeather::Snow, rain}));
  // Both enums coin "Rain", yet each lists its own: Cake and rainCake make two.
  EXPECT_EQ(AllOf<TestFood>().size(), 2u);
}

TEST(Coined, KeepsTheNumberThatSavedGamesHold) { EXPECT_EQ(int(rain), 1238368755); }

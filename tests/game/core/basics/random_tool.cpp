/*
 * Tests small helpers for chance, sorting, numbers and running processes, each on its own. Where
 * chance is involved, the checks hold for many draws or use a fixed seed.
 */
#include "game/core/basics/random_tool.h"

#include <gtest/gtest.h>

#include <cmath>
#include <limits>
#include <set>

#include "game/core/basics/list_sort_handle.h"
#include "game/core/basics/number_tool.h"
#include "game/core/waiting/process_marker.h"

namespace {

TEST(NonRepeatRandom, DealsAllAndNeverOneTwiceInARow) {
  for (const int count : {2, 3, 7}) {
    NonRepeatRandom random(count);
    std::set<int> firstRound;
    // Not an id that is dealt here, so the first draw has nothing to collide with.
    int before = -1;
    for (int i = 0; i < 200; ++i) {
      const int id = random.RandomId();
      EXPECT_NE(id, before);
      // The first count draws must deal each id once, so the set ends up with count members.
      if (i < count) firstRound.insert(id);
      before = id;
    }
    EXPECT_EQ(static_cast<int>(firstRound.size()), count);
  }
  EXPECT_EQ(NonRepeatRandom(0).RandomId(), -1);
  // With a single id, the rule against repeating can't hold, and 0 is given.
  EXPECT_EQ(NonRepeatRandom(1).RandomId(), 0);
}

TEST(RandomTool, PicksByWeight) {
  // The seed makes the counts the same on each run.
  GameRandom().Seed(7);
  int counts[3] = {};
  for (int i = 0; i < 4000; ++i) ++counts[RandomTool::GetRandomByWeight(std::vector{1, 0, 3})];
  EXPECT_EQ(counts[1], 0);
  // The weights add up to 4, of which the last has 3: 4000 * 3 / 4 = 3000. The weight of 0 must
  // not be drawn at all.
  EXPECT_NEAR(counts[2], 3000, 150);
  const std::vector<float> uneven(1000, 0.1f);  // their sum is rounded at every step
  // Because of the rounding a draw may end slightly beyond the last weight; it must still give an
  // index and not the -1 of an empty list.
  for (int i = 0; i < 4000; ++i) EXPECT_GE(RandomTool::GetRandomByWeight(uneven), 0);
  EXPECT_EQ(RandomTool::GetRandomByWeight(std::vector<int>()), -1);
  EXPECT_EQ(RandomTool::GetRandomByWeight(std::vector<float>()), -1);
}

TEST(ListSortHandle, ComparesKeyByKeyAndKeepsTheOrderOfEqualOnes) {
  const std::vector<std::string> words{"wool", "silk", "red", "blue", "tan"};
  EXPECT_EQ(ListSortHandle::SortByLevel(words, [](const std::string& word) { return word.size(); }),
            (std::vector<std::string>{"red", "tan", "wool", "silk", "blue"}));
  const auto byTwoKeys = [](const std::string& word) {
    // The minus puts long words first. The size is cast before that, as it is unsigned and would
    // wrap round to a huge number. Words of equal length go by their first letter.
    return std::array<long, 2>{-long(word.size()), word[0]};
  };
  EXPECT_EQ(ListSortHandle::SortByLevel(words, byTwoKeys),
            (std::vector<std::string>{"blue", "silk", "wool", "red", "tan"}));
}

TEST(NumberTool, Rounds) {
  EXPECT_EQ(IntUtil::GetSaleInt(0.7f), 30);
  // 100 - 87.5 = 12.5 becomes 12, while the 87.5 of the next line becomes 88: halves go to the
  // even number.
  EXPECT_EQ(IntUtil::GetSaleInt(0.875f), 12);
  EXPECT_EQ(IntUtil::GetSaleInt(0.125f), 88);
  EXPECT_EQ(MathUtil::WrapAngle(540), 180);
  // Both ends of the range are kept with their sign: 540 - 360 = 180, and -540 + 360 = -180.
  EXPECT_EQ(MathUtil::WrapAngle(-540), -180);
  EXPECT_EQ(MathUtil::WrapAngle(190), -170);
  // At this size, taking away 360 no longer changes a float, so a loop of subtractions would not
  // end.
  EXPECT_LE(std::abs(MathUtil::WrapAngle(1e30f)), 180);
  EXPECT_TRUE(std::isinf(MathUtil::WrapAngle(std::numeric_limits<float>::infinity())));
}

TEST(NumberTool, CountsNoFurtherThanTheHighestNumber) {
  // One step below the limit: the first call reaches it, and the second must leave it there, as
  // going over would be undefined for an int.
  int count = std::numeric_limits<int>::max() - 1;
  for (int i = 0; i < 2; ++i) IntUtil::CountUp(count);
  EXPECT_EQ(count, std::numeric_limits<int>::max());
}

TEST(OrderlyProcessMarker, EndingOneEndsThoseBeforeIt) {
  OrderlyProcessMarker marker;
  for (int i = 0; i < 3; ++i) EXPECT_EQ(marker.MarkProcessStart(), i);
  // Ending 1 ends 0 with it, so ending 0 afterwards gives false, while 2, started later, runs on.
  EXPECT_TRUE(marker.MarkProcessEnd(1));
  EXPECT_FALSE(marker.IsInProcess(0));
  EXPECT_FALSE(marker.MarkProcessEnd(0));
  EXPECT_TRUE(marker.IsInProcess(2));
}

}  // namespace

/*
 * Checks that RunInBatches hands out each index once, does nothing for a count of zero and passes
 * an exception thrown in a batch on to its caller.
 */
#include "engine/base/background.h"

#include <gtest/gtest.h>

#include <numeric>

TEST(Background, RunsEveryPlaceOnceInBatches) {
  std::vector<int> places(10007);
  RunInBatches(places.size(), 16, [&](std::size_t first, std::size_t end) {
    // Adding instead of assigning shows a second visit: place 5 would then hold 10.
    for (std::size_t i = first; i < end; ++i) places[i] += int(i);
  });
  std::vector<int> expected(places.size());
  std::iota(expected.begin(), expected.end(), 0);
  EXPECT_EQ(places, expected);
  RunInBatches(0, 16, [](std::size_t, std::size_t) { FAIL(); });
  EXPECT_THROW(RunInBatches(100, 1,
                            [](std::size_t first, std::size_t) {
                              if (first == 40) throw std::runtime_error("broken");
                            }),
               std::runtime_error);
}

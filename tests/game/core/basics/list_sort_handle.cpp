/*
 * Sorts rows by two keys, the first before the second, and checks that equal rows keep their
 * order: {0, 5, 1} stays before {0, 5, 4}.
 */
#include "game/core/basics/list_sort_handle.h"

#include <gtest/gtest.h>

#include <array>

TEST(ListSortHandle, OrdersByRowsOfKeysAndKeepsEqualsInPlace) {
  using Item = std::array<int, 3>;  // two keys and a name
  const std::vector<Item> items = {{0, 5, 1}, {-1, 9, 2}, {0, 1, 3}, {0, 5, 4}};
  int calls = 0;
  const std::vector<Item> sorted = ListSortHandle::SortByLevel(items, [&](const Item& item) {
    ++calls;
    return std::array{item[0], item[1]};
  });
  EXPECT_EQ(sorted, (std::vector<Item>{{-1, 9, 2}, {0, 1, 3}, {0, 5, 1}, {0, 5, 4}}));
  // The keys are taken once for each item, not at each comparison.
  EXPECT_EQ(calls, 4);
}

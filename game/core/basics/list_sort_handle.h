// Orders lists by keys: whole numbers, or rows of them that are compared one after another, ascending. Equal
// elements keep their order. For a descending order, or to put those with a flag first, negate the key:
//
//   ListSortHandle::SortByLevel(items, [](const Item& item) { return std::array{-item.isNew, item.price}; })
#pragma once
#include <algorithm>
#include <utility>
#include <vector>

struct ListSortHandle {
  template <class T, class ToLevel>
  static std::vector<T> SortByLevel(const std::vector<T>& list, ToLevel toLevel) {
    std::vector<std::pair<decltype(toLevel(list[0])), std::size_t>> order;
    order.reserve(list.size());
    for (std::size_t i = 0; i < list.size(); ++i) order.emplace_back(toLevel(list[i]), i);
    std::sort(order.begin(), order.end());
    std::vector<T> sorted;
    sorted.reserve(list.size());
    for (const auto& [level, index] : order) sorted.push_back(list[index]);
    return sorted;
  }
};

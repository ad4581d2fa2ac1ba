// Cuts a list into rows, to lay things out side by side.
#pragma once
#include <algorithm>
#include <vector>

struct GroupTools {
  template <class T>
  static std::vector<std::vector<T>> TurnToGroupList(const std::vector<T>& dataSource, std::size_t rowSize) {
    std::vector<std::vector<T>> rows;
    for (std::size_t i = 0; i < dataSource.size(); i += rowSize) {
      const auto begin = dataSource.begin() + i;
      rows.emplace_back(begin, begin + std::min(rowSize, dataSource.size() - i));
    }
    return rows;
  }
};

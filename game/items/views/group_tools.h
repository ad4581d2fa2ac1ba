// Lays out things in rows.
#pragma once
#include <algorithm>
#include <vector>

struct GroupTools {
  // Rows of `rowSize`, at least 1; the last one holds what is left.
  template <class T>
  static std::vector<std::vector<T>> TurnToGroupList(const std::vector<T>& things, std::size_t rowSize) {
    std::vector<std::vector<T>> rows;
    for (std::size_t first = 0; first < things.size(); first += rowSize)
      rows.emplace_back(things.begin() + first, things.begin() + std::min(first + rowSize, things.size()));
    return rows;
  }
};

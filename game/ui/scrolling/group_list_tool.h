// Rows for lists that show several things side by side.
#pragma once
#include <algorithm>
#include <vector>

namespace GroupListTool {

// Rows of `rowSize`, in order; the last one holds what is left.
template <class T>
std::vector<std::vector<T>> GetGroupList(const std::vector<T>& dataSource, int rowSize) {
  std::vector<std::vector<T>> rows;
  const auto size = static_cast<std::ptrdiff_t>(std::max(rowSize, 1));
  for (auto at = dataSource.begin(); at != dataSource.end();) {
    const auto end = at + std::min(size, dataSource.end() - at);
    rows.emplace_back(at, end);
    at = end;
  }
  return rows;
}

}  // namespace GroupListTool

// Random picks, all drawn from the game's generator.
#pragma once
#include <vector>

#include "engine/base/random.h"

// Deals out 0 to count-1 in a random order, again and again, and never the same number twice in a row.
class NonRepeatRandom {
 public:
  explicit NonRepeatRandom(int count);
  int RandomId();  // -1 when there is nothing to deal
  int Count() const { return static_cast<int>(ids_.size()); }
  void Reset();

 private:
  std::vector<int> ids_;
  int first_ = 0, last_ = 0;  // the places in ids_ that the next draw may take
  bool isBackward_ = false;   // every other round fills up from the other end
};

namespace RandomTool {
// The index picked, each with the probability of its weight; -1 when there is nothing to pick.
int GetRandomByWeight(const std::vector<float>& weights);
int GetRandomByWeight(const std::vector<int>& weights);
}  // namespace RandomTool

namespace ListUtil {
template <class T>
T GetRandomItem(const std::vector<T>& list) {
  return list.empty() ? T() : list[GameRandom().Range(0, static_cast<int>(list.size()))];
}
template <class T>
std::vector<T> RandomSortList(const std::vector<T>& list) {
  std::vector<T> mixed;
  for (const T& item : list)
    mixed.insert(mixed.begin() + GameRandom().Range(0, static_cast<int>(mixed.size()) + 1), item);
  return mixed;
}
}  // namespace ListUtil

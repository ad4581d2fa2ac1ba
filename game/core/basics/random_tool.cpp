/*
 * Draws numbers from GameRandom. The dealer swaps each dealt number out of the range that is still
 * open, so no draw has to be repeated; the weighted picks keep nothing between calls.
 */
#include "game/core/basics/random_tool.h"

#include <numeric>

NonRepeatRandom::NonRepeatRandom(int count) : ids_(count > 0 ? count : 0), last_(Count()) {
  std::iota(ids_.begin(), ids_.end(), 0);
}

int NonRepeatRandom::RandomId() {
  if (Count() < 2) return Count() - 1;
  const int place = GameRandom().Range(first_, last_);
  const int id = ids_[place];
  if (!isBackward_) {
    // Dealt numbers gather at the back. The round's last one comes from place 0, and the next
    // round starts at place 1 to leave it out: of 3 numbers, the first round deals 3, each later
    // one 2.
    if (--last_ >= 1) {
      std::swap(ids_[place], ids_[last_]);
    } else {
      isBackward_ = true;
      first_ = 1;
      last_ = Count();
    }
  } else if (first_ < Count() - 1) {
    std::swap(ids_[place], ids_[first_++]);
  } else {
    isBackward_ = false;
    first_ = 0;
    last_ = Count() - 1;
  }
  return id;
}

void NonRepeatRandom::Reset() {
  isBackward_ = false;
  first_ = 0;
  last_ = Count();
}

int RandomTool::GetRandomByWeight(const std::vector<float>& weights) {
  float rest = GameRandom().Range(0.0f, std::accumulate(weights.begin(), weights.end(), 0.0f));
  int picked = -1;
  for (int i = 0; i < static_cast<int>(weights.size()); ++i) {
    rest -= weights[i];
    if (rest <= 0) return i;
    if (weights[i] > 0) picked = i;  // rounding may leave a rest behind the last weight
  }
  return picked;
}

int RandomTool::GetRandomByWeight(const std::vector<int>& weights) {
  int rest = GameRandom().Range(0, std::accumulate(weights.begin(), weights.end(), 0));
  for (int i = 0; i < static_cast<int>(weights.size()); ++i) {
    rest -= weights[i];
    // Weights {1, 3} draw 0 to 3: 0 picks index 0, the rest index 1.
    if (rest < 0) return i;
  }
  return -1;
}

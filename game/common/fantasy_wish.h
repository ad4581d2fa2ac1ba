// FantasyWish: a contest wishes for fairy tales. For as long as one lives, they are sold also while their sale is closed.
#pragma once
#include <algorithm>
#include <vector>

#include "game/common/mission/requirement.h"

class FantasyWish {
 public:
  explicit FantasyWish(const std::vector<RequirementConfig>& wishes)
      : isOne_(std::ranges::any_of(wishes, [](const RequirementConfig& wish) {
          return wish.tag == DressTag2::Fantasy || wish.tag2 == DressTag2::Fantasy;
        })) {
    count_ += isOne_;
  }
  FantasyWish(const FantasyWish&) = delete;
  ~FantasyWish() { count_ -= isOne_; }
  static bool IsOpen() { return count_ > 0; }

 private:
  bool isOne_;
  static inline int count_ = 0;
};

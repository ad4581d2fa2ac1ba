// An offer to multiply rewards by watching a video.
#pragma once
#include <set>
#include <string>

#include "engine/base/record.h"

struct RvMultiplyConfig {
  bool offer = false;
  float coefficient = 0;
  RECORD(offer, coefficient)
  int Of(int count) const;  // what was multiplied, rounded up; it stays so when the offer ends
};

struct RvMultiplyUIInfo {  // as the button shows it
  std::string badgeText, labelText, eventVariant;
};

struct RvMultiplyInfo {
  RvMultiplyConfig config;
  RvMultiplyUIInfo uiInfo;
  std::set<std::string> rewardPropIds;  // of the rewards on the screen that are multiplied
};

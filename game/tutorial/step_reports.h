// StepReports: analytics learn, once for each, which steps of the tutorial a player reaches. What the steps are called says
// the table FTUEEventConfig.
//
//   constexpr StepReport told{"Tutorial step Shop"};
//   told(2);
#pragma once
#include <string_view>

#include "game/common/guides.h"

struct StepReport {
  std::string_view tutorial;
  void operator()(int step) const;
  void FirstOf(std::initializer_list<int> steps,
               int step) const;  // one of them; none of the others is told any more
};

// The steps that belong to no guide, since she reaches them with and without one.
struct StepReports {
  static void Follow(EFtueTriggerType moment);
  static void OnLevelClaimed(int level);
};

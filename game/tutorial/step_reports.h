// StepReports: the steps of the tutorial that belong to no guide, since she reaches them with and without one.
#pragma once
#include "game/common/analytics/step_report.h"
#include "game/common/guides.h"

struct StepReports {
  static void Follow(EFtueTriggerType moment);
  static void OnLevelClaimed(int level);
};

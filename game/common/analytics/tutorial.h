// AnalyticsTutorial: tells analytics how far she is in a tutorial:
//
//   AnalyticsTutorial::SendStep("Tutorial step Shop", 5);
//
// Which steps there are, and what they are called, says the table FTUEEventConfig.
#pragma once
#include <functional>
#include <string>

#include "game/core/analytics/game_analytics.h"

struct AnalyticsTutorial {
  // `OnSendAction` may add parameters or change them.
  static void SendStep(const std::string& tutorialName, int stepId,
                       const std::function<void(GameAnalytics::Parameters&)>& OnSendAction = {});
  static void Forget();  // for tests: the table is read anew
};

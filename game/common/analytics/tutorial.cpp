/*
 * Looks up a step by tutorial name and step id and logs it as "tutorial_step", with the names and
 * types that its row gives. The table is loaded by the first SendStep and stays in the
 * StaticDataService instance. Forget() empties it, which makes the next SendStep load it again.
 */
#include "game/common/analytics/tutorial.h"

#include <algorithm>

#include "engine/base/log.h"
#include "engine/base/type_info.h"
#include "game/core/tables/static_data.h"

struct FTUEEventItemConfig {
  int stepId = 0;
  std::string tutorialName, stepName, stepType, tutorialType;
  RECORD(stepId, tutorialName, stepName, stepType, tutorialType)
};
REGISTER_TYPE(FTUEEventItemConfig)

struct FTUEEventConfigData {  // read when it is first needed: most players are past all tutorials
  std::vector<FTUEEventItemConfig> FTUEEventConfig;
  RECORD(FTUEEventConfig)
};
REGISTER_TYPE(FTUEEventConfigData)

void AnalyticsTutorial::SendStep(const std::string& tutorialName, int stepId,
                                 const std::function<void(GameAnalytics::Parameters&)>& OnSendAction) {
  auto& service = StaticDataService<FTUEEventConfigData>::Instance();
  // Having no rows is the sign that the table has not been read yet.
  if (service.GameData.FTUEEventConfig.empty()) service.Init();
  const auto& steps = service.GameData.FTUEEventConfig;
  // Both must match, so two tutorials may use the same step id; of duplicate rows the first
  // counts.
  const auto step = std::ranges::find_if(steps, [&](const FTUEEventItemConfig& row) {
    return row.tutorialName == tutorialName && row.stepId == stepId;
  });
  // An unknown step leaves an error in the log and sends no event; OnSendAction isn't called
  // either.
  if (step == steps.end())
    return LogError("AnalyticsTutorial::SendStep - not find {0} - {1}", tutorialName, stepId);
  GameAnalytics::Parameters parameters{{"tutorial_name", tutorialName},
                                       {"step_type", step->stepType},
                                       {"tutorial_type", step->tutorialType},
                                       {"tutorial_step_id", stepId},
                                       {"tutorial_step_name", step->stepName}};
  // Comes after the table's values are in place, so that the caller can replace them.
  if (OnSendAction) OnSendAction(parameters);
  GameAnalytics::LogEvent("tutorial_step", std::move(parameters));
}

void AnalyticsTutorial::Forget() { StaticDataService<FTUEEventConfigData>::Instance().GameData = {}; }

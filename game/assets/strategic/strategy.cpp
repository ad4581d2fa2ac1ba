/*
 * Finds strategies in the settings by id and builds the triggers that name them. Each builder
 * joins one fixed strategy id with what the demand is about, and leaves subject or value empty
 * where it has none. An id must equal the settings' row exactly, or GetStrategy() gives null.
 */
#include "game/assets/strategic/strategy.h"

#include <algorithm>

#include "engine/base/text.h"
#include "engine/base/type_info.h"

REGISTER_TYPE(Strategy)
REGISTER_TYPE(StrategicAssetSystemSettings)

const Strategy* StrategicAssetSystemSettings::GetStrategy(std::string_view strategyId) const {
  // The first row wins if an id occurs twice. The pointer leads into the vector, so it holds only
  // until strategies changes.
  const auto found = std::ranges::find(strategies, strategyId, &Strategy::id);
  return found == strategies.end() ? nullptr : &*found;
}

std::string StrategyTrigger::ToString() const {
  return Format("[{0}]: {{{1}, {2}}}", strategyId, subject, value);
}

namespace StrategicLogicUtil {

StrategyTrigger GetBuiltInTrigger() { return {STRATEGY_ID_BUILT_IN, "", ""}; }
StrategyTrigger GetPrimaryTrigger() { return {STRATEGY_ID_PRIMARY, "", ""}; }
StrategyTrigger GetOnDemandByPlayerTrigger(const std::string& interactionId, bool explicitly) {
  return {explicitly ? STRATEGY_ID_ON_DEMAND_BY_PLAYER_EXPLICIT : STRATEGY_ID_ON_DEMAND_BY_PLAYER_INDICATIVE,
          interactionId, ""};
}
StrategyTrigger GetLiveEventDrivenTrigger(const std::string& eventId) {
  return {STRATEGY_ID_LIVE_EVENT_DRIVEN, eventId, ""};
}
StrategyTrigger GetBaseOnGameLogicTrigger(const std::string& timingId, const std::string& timingValue) {
  return {STRATEGY_ID_BASE_ON_GAME_LOGIC, timingId, timingValue};
}
StrategyTrigger GetInBackgroundTrigger(const std::string& timingId, const std::string& timingValue) {
  return {STRATEGY_ID_IN_BACKGROUND, timingId, timingValue};
}

}  // namespace StrategicLogicUtil

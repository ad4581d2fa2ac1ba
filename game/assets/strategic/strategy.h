// Strategies: how urgent a kind of demand for assets is, and whether the player sees its progress. The rows
// stand in the game's settings, under the ids that the triggers name.
#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/enumeration.h"
#include "game/core/tables/settings.h"

ENUM(AssetLocation, int, BuiltIn = 0, Remote = 1)
ENUM(AssetNecessity, int, Necessary = 0, Extra = 1)
ENUM(DownloadStartMode, int, None = 0, OnStart = 1, ByRequest = 2)
ENUM(DownloadVisibility, int, None = 0, Implicit = 1, Indicative = 2, Explicit = 3)

struct Strategy {
  std::string id;
  AssetLocation location = AssetLocation::BuiltIn;
  AssetNecessity necessity = AssetNecessity::Necessary;
  DownloadStartMode startMode = DownloadStartMode::None;
  DownloadVisibility visibility = DownloadVisibility::None;
  int priority = 0;
  RECORD(id, location, necessity, startMode, visibility, priority)
};

struct StrategicAssetSystemSettings : GameSettingsModule<StrategicAssetSystemSettings> {
  std::vector<Strategy> strategies;
  RECORD_OF(SettingsModule, strategies)

  const Strategy* GetStrategy(std::string_view strategyId) const;  // null when there is none
};

// What makes a group of assets due: a strategy, and the moment, event or action that it is about. Two are the
// same trigger when all of that is equal.
struct StrategyTrigger {
  std::string strategyId;
  std::string subject, value;  // "level_up", "4"

  bool operator==(const StrategyTrigger&) const = default;
  std::string ToString() const;
};

namespace StrategicLogicUtil {

inline constexpr const char* STRATEGY_ID_BUILT_IN = "Built-in";
inline constexpr const char* STRATEGY_ID_PRIMARY = "Primary";
inline constexpr const char* STRATEGY_ID_BASE_ON_GAME_LOGIC = "Based on Game Logic";
inline constexpr const char* STRATEGY_ID_LIVE_EVENT_DRIVEN = "Live Event Driven";
inline constexpr const char* STRATEGY_ID_ON_DEMAND_BY_PLAYER_EXPLICIT = "On Demand by Player";
inline constexpr const char* STRATEGY_ID_ON_DEMAND_BY_PLAYER_INDICATIVE = "On Demand by Player (Indicative)";
inline constexpr const char* STRATEGY_ID_IN_BACKGROUND = "In Background";

StrategyTrigger GetBuiltInTrigger();
StrategyTrigger GetPrimaryTrigger();
StrategyTrigger GetOnDemandByPlayerTrigger(const std::string& interactionId, bool explicitly);
StrategyTrigger GetLiveEventDrivenTrigger(const std::string& eventId);
StrategyTrigger GetBaseOnGameLogicTrigger(const std::string& timingId, const std::string& timingValue);
StrategyTrigger GetInBackgroundTrigger(const std::string& timingId, const std::string& timingValue);

}  // namespace StrategicLogicUtil

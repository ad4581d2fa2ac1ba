/*
 * Watches two growing figures, the level reached and the dollars earned, and logs an event for
 * each configured milestone that a new value passes. InitModule subscribes to level-ups and to two
 * sources of revenue. Both handlers let SendPassed compare the saved figure with the new one, and
 * save the new one afterwards.
 */
#include "game/common/analytics/sdk_events.h"

#include "engine/base/type_info.h"
#include "game/common/rewarded_video/rv_strategy_module.h"
#include "game/core/analytics/game_analytics.h"
#include "game/core/basics/global_event.h"
#include "game/core/saving/storage_manager.h"
#include "game/core/start/game_entry.h"
#include "game/services/store_prices.h"

REGISTER_TYPE(MilestoneSetting)
REGISTER_TYPE(SdkEventSettings)
REGISTER_TYPE(SdkEventSaveData)
GAME_MODULE(SdkEventModule)

static const SdkEventSaveData& Record() {
  return *GameEntry::GetModule<StorageManager>().StorageData().sdkEventSaveData;
}
static SdkEventSaveData& Edit() { return *GameEntry::GetModule<StorageManager>().Edit().sdkEventSaveData; }

void SdkEventModule::InitModule() {
  GlobalEvent::AddEvent("ActivityLevelUp", this,
                        [this](const Arguments& level) { OnLevelReached(level.Get<int>(0)); });
  GameEntry::GetModule<RvStrategyModule>().OnRvRevenuePaidEvent.Add(
      this, [this](const RewardedAdsRevenueInfo& info) { OnRevenue(info.revenue); });
  StorePrices::OnRevenuePaid().Add<&SdkEventModule::OnRevenue>(this);
}

static void SendPassed(std::vector<MilestoneSetting> SdkEventSettings::* list, double before, double now) {
  const SdkEventSettings* settings = SdkEventSettings::SettingsInstance();
  if (!settings) return;
  // The lower bound is excluded and the upper one included: going from level 3 to 5 sends the
  // milestones at 4 and 5, but not the one at 3 again.
  for (const MilestoneSetting& milestone : settings->*list)
    if (milestone.from > before && milestone.from <= now && !milestone.eventName.empty())
      GameAnalytics::LogEvent(EventTargets::Both, milestone.eventName, {}, milestone.eventToken);
}

void SdkEventModule::OnLevelReached(int level) {
  // A level that is repeated or lower sends nothing and leaves the saved one as it is.
  if (level <= Record().sentLevel) return;
  SendPassed(&SdkEventSettings::levels, Record().sentLevel, level);
  Edit().sentLevel = level;
}

void SdkEventModule::OnRevenue(double dollars) {
  if (dollars <= 0) return;
  // With 4.50 saved, a payment of 0.75 makes 5.25 and passes a milestone at 5.
  const double total = Record().sentRevenue + dollars;
  SendPassed(&SdkEventSettings::arpus, Record().sentRevenue, total);
  Edit().sentRevenue = total;
}

#include "game/events/zodiac/zodiac_module.h"

#include <algorithm>

#include "engine/base/text.h"
#include "engine/base/type_info.h"
#include "game/common/rewards/event_reward_settlement_pop.h"
#include "game/core/basics/game_global_util.h"
#include "game/events/currency_event_doors.h"
#include "game/events/zodiac/zodiac_main_popup.h"
#include "game/items/catalogue/prop_id.h"
#include "game/items/inventory/game_prop_manager.h"

REGISTER_TYPE(ZodiacItemSaveData)
REGISTER_TYPE(ZodiacSaveData)
GAME_MODULE(ZodiacModule, ZodiacModule)

static constexpr std::string_view moonPacks = "Zodiac_CoinGroup_B";
static constexpr CurrencyEventForm form = {.type = GameEventType::Zodiac,
                                           .feature = FeatureID::Zodiac,
                                           .toggle = ToggleFeature::Zodiac,
                                           .name = "Zodiac",
                                           .currency = PropID::ZodiacCoin_A,
                                           .packs = "Zodiac_CoinGroup_A",
                                           .exchangeRate = "Zodiac_Exchange_Rate",
                                           .title = "txt_Zodiac_Title_Big",
                                           .currencyTitle = "txt_Zodiac_EventRv_Title",
                                           .bannerText = "txt_Zodiac_Notification_Des",
                                           .banner = AcNotificationType::Zodiac,
                                           .reports = {.name = "zodiac",
                                                       .button = "zodiac_icon",
                                                       .shopButton = "zodiac_pack_icon",
                                                       .shop = "zodiac_packoffer",
                                                       .exchange = "zodiac_conversion"}};

static const bool hasDoors =
    CurrencyEventDoors<ZodiacModule>::Register(form, ExtraSource::Zodiac, DressShop::Zodiac) &&
    EventCurrencies::Register({.id = PropID::ZodiacCoin_B,
                               .isOpen =
                                   [] {
                                     const ZodiacModule& zodiac = GameEntry::ZodiacModule();
                                     return zodiac.IsShopActive() &&
                                            zodiac.Currency() == PropID::ZodiacCoin_B;
                                   },
                               .reportName = form.reports.name,
                               .packs = moonPacks,
                               .moreTitle = form.currencyTitle});

ZodiacModule::ZodiacModule() : SavedCurrencyEvent(form) {}

void ZodiacModule::OpenEventLayer() {
  if (CurEvent()) ZodiacMainPopup::Open(CurEvent()).Forget();
}

std::string_view ZodiacModule::Currency() const { return Sign() ? Sign()->Coin() : form.currency; }
std::string_view ZodiacModule::Packs() const { return Sign() && !Sign()->IsSun() ? moonPacks : form.packs; }

std::string ZodiacModule::PathOf(std::string_view panel) const {
  const bool hasTwo = panel == "MainPopup" || panel == "MapButton" || panel == "ShopButton";
  const std::string_view slot = !hasTwo ? "" : Sign() && !Sign()->IsSun() ? "_B" : "_A";
  return Format("ui/Zodiac/Zodiac_{0}{1}", panel, slot);
}

bool ZodiacModule::IsSound(const CurrencyEventConfig& row) const {
  return ZodiacTables::IsSound(ZodiacTables::GetRewardList(row.id));
}

std::unique_ptr<CurrencyEvent> ZodiacModule::MakeEvent(std::string key, const CurrencyEventConfig& row) {
  return std::make_unique<ZodiacEvent>(*this, std::move(key), static_cast<const ZodiacEventConfig&>(row));
}

int ZodiacModule::NextIndex() const {
  for (const ScheduledRun& run : EventSchedule::Runs(NameOf(form.type)))
    if (IsOpenNow(run)) return run.config->ActivityIndex;
  return 0;
}

// Signs that she has never seen have no collection in her wardrobe.
std::vector<EventCollection> ZodiacModule::GetCollectionList() const {
  std::vector<EventCollection> collections = SavedCurrencyEvent::GetCollectionList();
  std::erase_if(collections, [](const EventCollection& collection) {
    for (const auto& [key, run] : Read().Dict)
      if (const ZodiacEventConfig* sign = ZodiacTables::Find(run.configIndex))
        if (sign->id == collection.eventId) return false;
    return true;
  });
  return collections;
}

void ZodiacModule::OnCurrencyChanged(int) {
  const int level = CurEvent()->GetLevel(CurEvent()->CurrencyCount());
  if (level > CurEvent()->Data().curLevel) Edit().Dict[CurEvent()->key].curLevel = level;
}

// What has lit a star is used.
int ZodiacModule::LeftOf(const CurrencyRun& run) const {
  int used = 0;
  if (const ZodiacEventConfig* sign = ZodiacTables::Find(run.configIndex))
    for (const ZodiacRewardConfig* star : ZodiacTables::GetRewardList(sign->id))
      if (star->index == static_cast<const ZodiacItemSaveData&>(run).curLevel) used = star->expAmount;
  return std::max(0, SavedCurrencyEvent::LeftOf(run) - used);
}

RewardList ZodiacModule::GetEndRewards() {
  std::vector<RewardConfig> forgotten;
  for (const auto& [key, run] : Read().Dict) {
    if (run.endCollected || GameGlobalUtil::Now() <= EndOf(run)) continue;
    Edit().Dict[key].endCollected = true;
    const ZodiacEventConfig* sign = ZodiacTables::Find(run.configIndex);
    if (!sign) continue;
    for (const ZodiacRewardConfig* star : ZodiacTables::GetRewardList(sign->id))
      if (star->index <= run.curLevel && !run.IsClaimed(*star)) forgotten.push_back(star->reward);
  }
  if (forgotten.empty()) return {};
  RewardList rewards = GameEntry::RewardModule().GenerateRewards(PropSource::Store, MergeReward(forgotten));
  GameEntry::RewardModule().DoReward(rewards);
  return rewards;
}

static Task<PopupShowResult> ShowForgotten() {
  RewardList rewards = GameEntry::ZodiacModule().GetEndRewards();
  if (rewards.empty()) co_return PopupShowResult::NotShow;
  co_await EventRewardSettlementPop2::Open(GameEntry::ZodiacModule().PathOf("EndPopup"),
                                           {.rewards = std::move(rewards), .eventExtra = "Zodiac"});
  co_return PopupShowResult::Ended;
}
HOME_POPUP("Zodiac_End", ShowForgotten)

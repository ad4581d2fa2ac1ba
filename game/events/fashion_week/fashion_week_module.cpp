/*
 * Ties the fashion week to the shared currency event code: a constant form describes it, and the
 * overrides turn its table rows into events, reward tracks and lists of unclaimed rewards. A
 * successful pass purchase is written both to the current run and to a list of collections; the
 * first decides which premium rewards wait, the second what GetCollectionList marks as never sold.
 * WaitingOf also answers HasWaitingRewards, on which the evening reminder depends.
 */
#include "game/events/fashion_week/fashion_week_module.h"

#include <algorithm>

#include "engine/base/type_info.h"
#include "game/common/map_buttons.h"
#include "game/common/reminders.h"
#include "game/events/currency_event_doors.h"
#include "game/items/catalogue/prop_id.h"
#include "game/shop/shop_module.h"

REGISTER_TYPE(FashionWeekItemSaveData)
REGISTER_TYPE(FashionWeekSaveData)
GAME_MODULE(FashionWeekModule)

static constexpr CurrencyEventForm form = {.type = GameEventType::FashionWeek,
                                           .feature = FeatureID::FashionWeek,
                                           .toggle = ToggleFeature::FashionWeek,
                                           .name = "FashionWeek",
                                           .board = "ui/FashionWeek_InfoPop",
                                           .currency = PropID::FWButton,
                                           .packs = "FWButton",
                                           .exchangeRate = "FashionWeek_exchange_rate",
                                           .currencyTitle = "txt_FWButton",
                                           .bannerText = "txt_FashionWeek_Notification_Des",
                                           .bannerButton = "txt_General_ButtonContent_001",
                                           .banner = AcNotificationType::FashionWeek,
                                           .shopButtonName = "FashionWeekOffer",
                                           .sale = StoreSaleType::FashionWeek,
                                           .reports = {.name = "fashion_week",
                                                       .video = "fw",
                                                       .preview = "fashion_week_preview",
                                                       .progress = "fashion_week_progress",
                                                       .button = "fashion_week_event",
                                                       .shopButton = "fashion_week_pack",
                                                       .shop = "fashion_week_pack_popup",
                                                       .exchange = "fashion_week_conversion",
                                                       .isExchangeNamed = true,
                                                       .isTicketNamed = true,
                                                       .tellsVisits = true}};

// The flag exists for its initializer, which makes Register run during static initialization,
// before any module is asked for.
static const bool hasDoors = CurrencyEventDoors<FashionWeekModule>::Register(form);

FashionWeekModule::FashionWeekModule() : SavedCurrencyEvent(form) {}

void FashionWeekModule::InitModule() { FashionWeekTables::NamePictures(); }

void FashionWeekModule::LaterInit() {
  SavedCurrencyEvent::LaterInit();
  // The shop may not have the pass; then nothing is subscribed and the rest of the module works
  // without it.
  if (ShopItem* pass = Pass())
    pass->OnPurchaseResultAction.Add(this, [this](const ShopPurchaseResult& result) {
      if (result.success) OnPassBought();
    });
}

// ---- the pass

ShopItem* FashionWeekModule::Pass() const {
  return GameEntry::GetModule<ShopModule>().GetShopItemById("FWButtonPack_Active");
}

// In the same call as its payment: whenever the game ends, she has both or neither.
void FashionWeekModule::OnPassBought() {
  // Without a current event there is no run to credit, and a run that already has the pass is left
  // alone, so BuyIAPFinish doesn't fire for it again.
  if (!CurEvent() || CurEvent()->HasPass()) return;
  FashionWeekSaveData& data = Edit();
  data.Dict[CurEvent()->key].buyedIap = true;
  // buyedIap belongs to this one run, while BuyIaps remembers the collection. The search keeps
  // each collection in the list once, even if two runs share it.
  if (const std::string& collection = CurEvent()->Row().CollectionId;
      std::ranges::find(data.BuyIaps, collection) == data.BuyIaps.end())
    data.BuyIaps.push_back(collection);
  // The refresh and BuyIAPFinish come after both saved fields are set, so whoever listens already
  // finds the pass in the data.
  MapButtons::Refresh(std::string(form.name)).Forget();  // more presents may wait now
  BuyIAPFinish();
}

// What only the pass brings is sold later to who had it.
std::vector<EventCollection> FashionWeekModule::GetCollectionList() const {
  std::vector<EventCollection> collections = SavedCurrencyEvent::GetCollectionList();
  for (EventCollection& collection : collections) {
    // A collection whose pass was bought stays as the base class made it. For the others the
    // premium reward of each level goes into neverSold: with the pass bought for A but not for B,
    // only B's list grows, by one id for each of its levels.
    if (std::ranges::find(Read().BuyIaps, collection.collectionId) != Read().BuyIaps.end()) continue;
    for (const FashionWeekRewardConfig* level : FashionWeekTables::GetRewardConfigs(collection.eventId))
      collection.neverSold.push_back(level->PremiumReward.rewardId);
  }
  return collections;
}

// ---- its runs

bool FashionWeekModule::IsSound(const CurrencyEventConfig& row) const {
  return FashionWeekTables::IsSound(FashionWeekTables::GetRewardConfigs(row.id));
}

// The cast is unchecked, so the row has to be a FashionWeekConfig, and the event takes over the
// key.
std::unique_ptr<CurrencyEvent> FashionWeekModule::MakeEvent(std::string key, const CurrencyEventConfig& row) {
  return std::make_unique<FashionWeekEvent>(*this, std::move(key),
                                            static_cast<const FashionWeekConfig&>(row));
}

// The track gets one threshold for each level, in the order of the table: levels that need 5, 10
// and 20 buttons give 5, 10, 20.
RewardTrack FashionWeekModule::TrackOf(const CurrencyEventConfig& row) const {
  std::vector<int> needs;
  for (const FashionWeekRewardConfig* level : FashionWeekTables::GetRewardConfigs(row.id))
    needs.push_back(level->ButtonAmount);
  return RewardTrack(std::move(needs));
}

// Collects what was reached but not claimed, level by level, free before premium. With curLevel 3,
// the pass bought, and the free rewards of levels 1 and 2 taken, the result is premium 1, premium
// 2, free 3, premium 3.
std::vector<RewardConfig> FashionWeekModule::WaitingOf(const CurrencyEventConfig& row,
                                                       const TrackRun& saved) const {
  // Unchecked as well: the saved run must be this event's own save type.
  const auto& run = static_cast<const FashionWeekItemSaveData&>(saved);
  std::vector<RewardConfig> waiting;
  for (const FashionWeekRewardConfig* level : FashionWeekTables::GetRewardConfigs(row.id)) {
    // Stopping instead of skipping relies on levels that come in rising Index; a reached level
    // placed after an unreached one would be left out.
    if (level->Index > run.curLevel) break;
    if (!run.IsRewarded(*level, true)) waiting.push_back(level->FreeReward);
    // A premium reward waits only if the pass was bought for this very run.
    if (run.buyedIap && !run.IsRewarded(*level, false)) waiting.push_back(level->PremiumReward);
  }
  return waiting;
}

bool FashionWeekModule::HasWaitingRewards() const {
  // Runs that are already settled, or whose row is no longer found in the table, count as having
  // nothing. The first run with a waiting reward ends the search.
  for (const auto& [key, run] : Read().Dict)
    if (const CurrencyEventConfig* row = run.endCollected ? nullptr : FindRow(run.configIndex);
        row && !WaitingOf(*row, run).empty())
      return true;
  return false;
}

static Task<PopupShowResult> ShowForgotten() {
  return GameEntry::GetModule<FashionWeekModule>().ShowEndRewards("txt_FashionWeek_Info_001",
                                                                  "txt_FashionWeek_Info_004");
}
HOME_POPUP("FashionWeek_End", ShowForgotten)

// In the evenings, as long as presents wait for her.
static void RemindOfPresents(ReminderList& list) {
  // The question is asked when the reminder list is built, and the evenings then cover the seven
  // days from list.now.
  if (GameEntry::GetModule<FashionWeekModule>().HasWaitingRewards())
    list.AddEvenings("txt_Notification_001", list.now, list.now.AddDays(7), true);
}
static const bool reminds = Registry<Reminder>::Add({"FashionWeek", &RemindOfPresents});

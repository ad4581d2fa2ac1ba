/*
 * Runs the offers on records in the player's save: two packs of gems, a row of clothes packs and a
 * trail of steps. Begin asks for her group while an offer has no record yet and then saves the
 * start; End adds the shop item's duration to that, and IsRunning compares it with the present.
 * LaterInit attaches OnBought to the shop items, and what OnBought writes to the records decides
 * what the other methods answer next. Collections and IsSelling are worked out from the same
 * records.
 */
#include "game/events/vip/exclusive_vip_module.h"

#include <algorithm>

#include "engine/base/type_info.h"
#include "game/common/dress_shops.h"
#include "game/common/wardrobe/event_collection.h"
#include "game/core/analytics/analytics_key.h"
#include "game/core/basics/game_global_util.h"
#include "game/core/saving/saved_moments.h"
#include "game/core/saving/storage_manager.h"
#include "game/core/start/game_entry.h"
#include "game/core/tables/general_data.h"
#include "game/items/inventory/game_prop_manager.h"
#include "game/shop/shop_module.h"

REGISTER_TYPE(ExclusivePopData)
REGISTER_TYPE(DressPopData)
REGISTER_TYPE(ChainOfferPopData)
REGISTER_TYPE(ExclusiveReturnUserData)
REGISTER_TYPE(ExclusiveVipSaveData)
GAME_MODULE(ExclusiveVipModule)

static constexpr std::string_view clothes = "ExclusiveVipDress", trail = "ExclusiveProgressOffer_001";

// The last argument is a pointer to a member: it names the field of the save that belongs to this
// pack, so the same methods serve both packs through Read().*saved.
const ExclusivePack ExclusivePack::hatBox{"ExclusiveVipPackPop_001", S41ExclusiveSegment::High_ValueLost,
                                          &ExclusiveVipSaveData::exclusivePopData};
const ExclusivePack ExclusivePack::hatful{"ExclusiveVipOfferPop_001", S41ExclusiveSegment::NPU_Level32,
                                          &ExclusiveVipSaveData::exclusiveOfferPopData};

static const bool areJudged = Registry<MomentJudge>::Add({[](StorageData& document, SavedMoments& moments) {
  ExclusiveVipSaveData& offers = *document.exclusiveVipSaveData;
  const auto judge = [&](auto& offer) {
    if (offer) moments.Began(offer->openTime);
  };
  judge(offers.exclusivePopData);
  judge(offers.exclusiveOfferPopData);
  judge(offers.dressPopData);
  judge(offers.chainOfferPopData);
  // The offers above save when they began, but the parcel saves a time ahead: Remind sets it to
  // the present plus these same days. So it goes to Ends, with that span.
  if (offers.returnUserData)
    moments.Ends(offers.returnUserData->rewardClaimTime,
                 TimeSpan::FromDays(GeneralDataMgr::GetInt("Exclusive_Notification_Day")));
}});

const ExclusiveVipSaveData& ExclusiveVipSaveData::Read() {
  return *GameEntry::GetModule<StorageManager>().StorageData().exclusiveVipSaveData;
}
ExclusiveVipSaveData& ExclusiveVipSaveData::Edit() {
  return *GameEntry::GetModule<StorageManager>().Edit().exclusiveVipSaveData;
}

static const ExclusiveVipSaveData& Read() { return ExclusiveVipSaveData::Read(); }
static ExclusiveVipSaveData& Edit() { return ExclusiveVipSaveData::Edit(); }
static std::int64_t Now() { return GameGlobalUtil::Now().ticks; }
static bool IsIn(S41ExclusiveSegment segment) { return S41_Segment::SegmentResult() == segment; }
// A start of 0 means that the offer hasn't begun, and then there is no end to work out. Otherwise
// the duration counts in seconds: begun at 12:00 with 3600, it ends at 13:00.
static DateTime EndOf(std::int64_t start, const ShopItem* item) {
  return item && start > 0 ? DateTime(start).AddSeconds(item->Config().duration) : DateTime();
}

// ---- packs of gems

ShopItem* ExclusivePack::Item() const { return GameEntry::GetModule<ShopModule>().GetShopItemById(shopId); }

DateTime ExclusivePack::End() const {
  const auto& offer = Read().*saved;
  return offer ? EndOf(offer->openTime, Item()) : DateTime();
}

bool ExclusivePack::IsRunning() const {
  const auto& offer = Read().*saved;
  return offer && !offer->isPurchased && GameGlobalUtil::Now() < End();
}

bool ExclusivePack::Begin() const {
  // The group matters only while there is no record; a saved offer goes on in any group. The item
  // is checked first, so that no time starts for a pack that the shop doesn't have.
  if (!Item() || (!(Read().*saved) && !IsIn(segment))) return false;
  if (!(Read().*saved)) Edit().*saved = ExclusivePopData{.openTime = Now()};
  return IsRunning();
}

// ---- packs of clothes

static const std::vector<Ref<ShopItem>>& ClothesPacks() {
  // Static, because a reference to it is returned when the shop has no packs under this id.
  static const std::vector<Ref<ShopItem>> none;
  const auto* packs = GameEntry::GetModule<ShopModule>().GetShopItemByPackId(clothes);
  return packs ? *packs : none;
}

int ExclusiveClothes::Index() { return Read().dressPopData ? Read().dressPopData->dressGroupIndex : 0; }

ShopItem* ExclusiveClothes::Current() {
  if (!Read().dressPopData) return nullptr;
  const auto& packs = ClothesPacks();
  // The index goes one past the last pack when that one is done: with three packs, index 3 gives
  // null.
  return Index() < int(packs.size()) ? packs[std::size_t(Index())].Get() : nullptr;
}

DateTime ExclusiveClothes::End() {
  return Current() ? EndOf(Read().dressPopData->openTime, Current()) : DateTime();
}

static bool Holds(const std::vector<std::string>& ids, const std::string& id) {
  return std::ranges::find(ids, id) != ids.end();
}

static void GoToNextClothes() {
  // The record must exist. Both callers make sure of it through Current(), which is null without
  // one. The lists of bought and run-out packs are kept, since SkipBought still needs the former.
  DressPopData& saved = *Edit().dressPopData;
  ++saved.dressGroupIndex;
  saved.openTime = 0;  // it begins when she sees it
  saved.hasShownBefore = false;
}

void ExclusiveClothes::SkipBought() {
  while (Current() && Holds(Read().dressPopData->purchasedGroups, Current()->PackID())) GoToNextClothes();
}

void ExclusiveClothes::SkipOver() {
  SkipBought();
  // A pack that hasn't begun can't be over; without the check for 0 it could be passed over before
  // she has seen it. SkipBought ran first, so a bought pack isn't noted as run out.
  if (!Current() || Read().dressPopData->openTime == 0 || GameGlobalUtil::Now() < End()) return;
  Edit().dressPopData->overTimeGroups.push_back(Current()->PackID());
  GoToNextClothes();
  SkipBought();
}

bool ExclusiveClothes::IsRunning() {
  // OnBought notes a purchase but doesn't move the index, so a bought pack stays Current() until
  // the next SkipBought and has to be ruled out here.
  return Current() && !Holds(Read().dressPopData->purchasedGroups, Current()->PackID()) &&
         GameGlobalUtil::Now() < End();
}

static void ShowCollectionsOf(const ShopItem& item) {
  for (const std::string& collection : DressShops::CollectionsOf(item.Rewards()))
    GameEntry::GetModule<GamePropManager>().AddItem(collection, 1);
}

bool ExclusiveClothes::Begin() {
  if (!Read().dressPopData && !IsIn(S41ExclusiveSegment::High_ValueLost)) return false;
  if (!Read().dressPopData) Edit().dressPopData.emplace();
  SkipBought();
  if (!Current()) return false;
  // Taken once for each pack, as GoToNextClothes sets openTime back to 0. Later calls neither
  // restart the time nor add the collections again.
  if (Read().dressPopData->openTime == 0) {
    Edit().dressPopData->openTime = Now();
    ShowCollectionsOf(*Current());
  }
  return IsRunning();
}

// ---- the trail

static std::vector<Ref<ShopItem>> TrailSteps() { return OfferTrail::StepsOf(trail); }

// What analytics hear of a step.
static ShopVisit VisitOf(const ShopItem& step, const ShopVisit& trail) {
  const std::string &pack = step.PackID(), button = pack + "_buy";
  return {
      .shop = pack,
      .source = trail.source == "auto" ? "auto" : "requireClick",
      .button = button,
      .reason = step.PurchaseType() == EPurchaseType::Free  ? "vip_chain_offer_free"
                : step.PurchaseType() == EPurchaseType::IAP ? "Store Purchase"
                                                            : "",
      .kind = "collect",
      .video = {.place = AnalyticsKey::SceneLocation(),
                .origin = "vip_chain_offer",
                .type = "rv_vip_chain_offer",
                .timeLimited = "yes",
                .button = button,
                .reason = "vip_chain_offer_rv",
                .ticket = {.buttonId = button, .reasonExtra = "vip_chain_offer_ticket", .shopName = pack}}};
}

OfferTrail ExclusiveTrail::Trail() {
  // taken is a function that reads the save at each call, so a trail that is held while she takes
  // steps sees the new count; steps and end stay as they were when it was built.
  OfferTrail result{.steps = TrailSteps(), .taken = [] {
                      return Read().chainOfferPopData ? Read().chainOfferPopData->chainOfferGroupIndex : 0;
                    }};
  result.visit = &VisitOf;
  // The whole trail has one end, from the duration of its first step.
  if (Read().chainOfferPopData && !result.steps.empty())
    result.end = EndOf(Read().chainOfferPopData->openTime, result.steps.front().Get());
  return result;
}

bool ExclusiveTrail::IsRunning() {
  if (!Read().chainOfferPopData) return false;
  const OfferTrail current = Trail();
  return !current.IsComplete() && GameGlobalUtil::Now() < current.end;
}

bool ExclusiveTrail::Begin() {
  if (TrailSteps().empty()) return false;
  if (!Read().chainOfferPopData) {
    if (!IsIn(S41ExclusiveSegment::Low_ValueLost)) return false;
    Edit().chainOfferPopData = ChainOfferPopData{.openTime = Now()};
    for (const Ref<ShopItem>& step : TrailSteps()) ShowCollectionsOf(*step);
  }
  return IsRunning();
}

// ---- what she buys

void ExclusiveVipModule::LaterInit() {
  // A pack may have run out while the game was closed.
  ExclusiveClothes::SkipOver();
  for (ShopItem* pack : {ExclusivePack::hatBox.Item(), ExclusivePack::hatful.Item()})
    if (pack) pack->OnPurchaseResultAction.Add<&ExclusiveVipModule::OnBought>(this);
  // All packs are listened to, not just the present one, since the next takes its place during
  // play.
  for (const Ref<ShopItem>& pack : ClothesPacks())
    pack->OnPurchaseResultAction.Add<&ExclusiveVipModule::OnBought>(this);
  for (const Ref<ShopItem>& step : TrailSteps())
    step->OnPurchaseResultAction.Add<&ExclusiveVipModule::OnBought>(this);
}

void ExclusiveVipModule::OnBought(const ShopPurchaseResult& result) {
  if (!result.success) return;
  const ShopItem& item = *result.shopItem;
  for (const ExclusivePack* pack : {&ExclusivePack::hatBox, &ExclusivePack::hatful})
    if (item.PackID() == pack->shopId && Read().*pack->saved) (Edit().*pack->saved)->isPurchased = true;
  // Only the id is noted. The index moves later, in SkipBought, and ShowClothes relies on that to
  // see whether she has bought.
  if (item.Config().groupId == clothes && Read().dressPopData)
    Edit().dressPopData->purchasedGroups.push_back(item.PackID());
  if (item.Config().groupId != trail || !Read().chainOfferPopData) return;
  const OfferTrail current = ExclusiveTrail::Trail();
  // Only the step whose turn it is counts: with 2 taken, the item must be steps[2]. IsComplete
  // comes first, because the count is then used as an index.
  if (current.IsComplete() || current.steps[std::size_t(current.taken())] != result.shopItem) return;
  ++Edit().chainOfferPopData->chainOfferGroupIndex;
  OfferTrail::Remember(item);
}

// ---- clothes

// What was on offer stays to be seen, as hers or as something that has passed, whatever group she is in now.
std::vector<EventCollection> ExclusiveVipModule::Collections() {
  std::vector<EventCollection> all;
  const auto add = [&](const ShopItem& item, std::int64_t start, DateTime end, bool isEnd) {
    for (const std::string& id : DressShops::CollectionsOf(item.Rewards()))
      if (std::ranges::find(all, id, &EventCollection::collectionId) == all.end())
        all.push_back({.collectionId = id,
                       .titleKey = "txt_ExclusiveVip_Collection",
                       .startTime = DateTime(start),
                       .endTime = end,
                       .saleTime = end,
                       .isEnd = isEnd});
  };
  // The present pack goes first, with its real times. add passes over a collection that is listed
  // already, so the loop below, which marks its packs as ended, can't replace this entry.
  if (const ShopItem* current = ExclusiveClothes::Current())
    add(*current, Read().dressPopData->openTime, ExclusiveClothes::End(), !ExclusiveClothes::IsRunning());
  if (Read().dressPopData)
    for (const Ref<ShopItem>& pack : ClothesPacks()) add(*pack, 0, DateTime(), true);
  if (Read().chainOfferPopData)
    for (const Ref<ShopItem>& step : TrailSteps())
      add(*step, Read().chainOfferPopData->openTime, ExclusiveTrail::Trail().end,
          !ExclusiveTrail::IsRunning());
  return all;
}

static const bool areListed = Registry<CollectionSource>::Add({&ExclusiveVipModule::Collections, true});

bool ExclusiveClothes::IsSelling(std::string_view dressId) {
  const ShopItem* pack = Current();
  return pack && pack->HasPiece(dressId) && IsRunning();
}

bool ExclusiveVipModule::IsSelling(std::string_view dressId) {
  if (ExclusiveClothes::IsSelling(dressId)) return true;
  // While the trail runs, the pieces of all its steps count, not just those of the next one.
  return ExclusiveTrail::IsRunning() && std::ranges::any_of(TrailSteps(), [&](const Ref<ShopItem>& step) {
           return step->HasPiece(dressId);
         });
}

// ---- who comes back

void ExclusiveVipModule::OnApplicationPause(bool isPaused) {
  const auto& gift = Read().returnUserData;
  // Checked when she returns to the game. Once the flag is saved, IsDue no longer looks at the
  // clock, and Remind no longer moves the date.
  if (!isPaused && gift && !gift->claimed && !gift->needClaimReward && Now() >= gift->rewardClaimTime)
    Edit().returnUserData->needClaimReward = true;
}

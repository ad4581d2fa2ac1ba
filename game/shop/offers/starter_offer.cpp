/*
 * Hands out the starter packs one by one and keeps their state in the saved list. An entry is made
 * by CreateEvent() without a start, gets its start from SetStart(), and is ended by a purchase or,
 * at the next LaterInit(), because its days are over. The current pack is found anew from that
 * list at each question, so no second copy of the state has to be kept in step. Read() serves for
 * looking and Edit() for changing the same saved data.
 */
#include "game/shop/offers/starter_offer.h"

#include <algorithm>

#include "engine/base/type_info.h"
#include "game/common/dress_shops.h"
#include "game/common/level/stylist_xp_control.h"
#include "game/core/basics/game_global_util.h"
#include "game/core/basics/global_event.h"
#include "game/core/saving/saved_moments.h"
#include "game/core/saving/storage_fixes.h"
#include "game/core/saving/storage_manager.h"
#include "game/core/start/game_entry.h"
#include "game/items/inventory/game_prop_manager.h"
#include "game/shop/shop_module.h"

REGISTER_TYPE(StarterOfferItemSaveData)
REGISTER_TYPE(StarterOfferSaveData)
GAME_MODULE(StarterOfferModule)

static constexpr int firstLevel = 3, lastPack = 3;

static const StarterOfferSaveData& Read() {
  return *GameEntry::GetModule<StorageManager>().StorageData().starterOfferData;
}
static StarterOfferSaveData& Edit() {
  return *GameEntry::GetModule<StorageManager>().Edit().starterOfferData;
}

static const ShopModule::Items& Packs() {
  // Gives the returned reference something lasting to point to when the shop has no such group.
  static const ShopModule::Items none;
  const ShopModule::Items* packs =
      GameEntry::GetModule<ShopModule>().GetShopItemByPackId(StarterOfferModule::packs);
  return packs ? *packs : none;
}

static const bool areJudged = Registry<MomentJudge>::Add({[](StorageData& document, SavedMoments& moments) {
  for (StarterOfferItemSaveData& pack : document.starterOfferData->list) moments.Began(pack.startTime);
}});

static DateTime EndOf(const StarterOfferItemSaveData& pack) {
  const ShopItem* item = GameEntry::GetModule<ShopModule>().GetShopItemById(pack.packId);
  // For a pack that the shop no longer has, the end equals the start.
  return DateTime(pack.startTime).AddDays(item ? item->Config().duration : 0);
}

static bool IsRunning(const StarterOfferItemSaveData& pack) {
  if (pack.isEnd || !GameEntry::GetModule<ShopModule>().GetShopItemById(pack.packId)) return false;
  const DateTime now = GameGlobalUtil::Now();
  // A pack she hasn't seen yet runs without limit. Once started, with a duration of 3 it runs from
  // its start until just before the same time three days later; a clock set to before the start
  // also stops it.
  return !pack.isStart || (now.ticks >= pack.startTime && now < EndOf(pack));
}

static const StarterOfferItemSaveData* CurrentPack() {
  const auto& list = Read().list;
  // Searched from the back, so the newest running entry wins.
  const auto found = std::find_if(list.rbegin(), list.rend(), IsRunning);
  return found == list.rend() ? nullptr : &*found;
}

void StarterOfferModule::LaterInit() {
  // Must come before CreateEvent(), which adds nothing as long as one entry isn't marked as ended.
  EndWhatIsOver();
  CreateEvent();
  // The first pack needs a level, so a player who was too low at the start gets another chance
  // with each level.
  GlobalEvent::AddEvent("ActivityLevelUp", this, [this](const Arguments&) { CreateEvent(); });
  for (const Ref<ShopItem>& pack : Packs()) {
    pack->OnPurchaseResultAction.Add(this, [this](const ShopPurchaseResult& result) {
      if (result.success) OnBought(result.shopItem->PackID());
    });
    for (const Ref<GameReward>& reward : pack->Rewards())
      if (IsDressAsset(reward->GetCategory())) byDress_[reward->ID()] = pack.Get();
  }
}

bool StarterOfferModule::IsSelling(std::string_view dressId) const {
  ShopItem* const* pack = byDress_.Find(dressId);
  // The index holds the pieces of all starter packs, so the pack found must also be the current
  // one.
  return pack && *pack == Current();
}

void StarterOfferModule::EndWhatIsOver() {
  for (std::size_t i = 0; i < Read().list.size(); ++i) {
    const StarterOfferItemSaveData& pack = Read().list[i];
    // The saved data is opened for editing only when an entry really changes.
    if (!pack.isEnd && !IsRunning(pack)) Edit().list[i].isEnd = true;
  }
}

void StarterOfferModule::CreateEvent() {
  const StarterOfferSaveData& saved = Read();
  // One that ran out while she plays makes room for the next at the next start.
  if (std::ranges::any_of(saved.list, [](const auto& pack) { return !pack.isEnd; })) return;
  if (saved.isPurchased || saved.ignoreNextPack || saved.lastIndex >= lastPack ||
      GameEntry::GetModule<StylistXpControl>().Level() < firstLevel)
    return;
  const ShopItem* next = nullptr;
  for (const Ref<ShopItem>& pack : Packs()) {
    const int index = pack->Config().index;
    // Finds the smallest index above the last one, whatever the order in the shop: after 1, packs
    // 3 and 2 lead to 2. Gaps in the numbers do no harm.
    if (index > saved.lastIndex && (!next || index < next->Config().index)) next = pack.Get();
  }
  // Index 1 is open to those who have paid as well; the further ones are not.
  if (!next || (next->Config().index > 1 && GameEntry::GetModule<ShopModule>().IsPaidUser())) return;
  StarterOfferSaveData& edit = Edit();
  edit.lastIndex = next->Config().index;
  ++edit.playedCount;
  // The entry begins with isStart false and startTime 0, so its days don't count until SetStart().
  edit.list.push_back({.packId = next->PackID(), .targetIndex = edit.lastIndex});
  for (const std::string& collection : DressShops::CollectionsOf(next->Rewards()))
    GameEntry::GetModule<GamePropManager>().AddItem(collection, 1);
}

ShopItem* StarterOfferModule::Current() const {
  const StarterOfferItemSaveData* pack = CurrentPack();
  return pack ? GameEntry::GetModule<ShopModule>().GetShopItemById(pack->packId) : nullptr;
}

bool StarterOfferModule::HasStarted() const { return CurrentPack() && CurrentPack()->isStart; }

DateTime StarterOfferModule::EndTime() const { return CurrentPack() ? EndOf(*CurrentPack()) : DateTime(); }

void StarterOfferModule::SetStart() {
  const StarterOfferItemSaveData* current = CurrentPack();
  // Showing the pack again must not renew its days, so only the first call sets the time.
  if (!current || current->isStart) return;
  // CurrentPack() points into the list given by Read(). The distance from its beginning is the
  // index, which is then used to reach the same entry through Edit().
  StarterOfferItemSaveData& pack = Edit().list[current - Read().list.data()];
  pack.isStart = true;
  pack.startTime = GameGlobalUtil::Now().ticks;
}

void StarterOfferModule::OnBought(const std::string& packId) {
  StarterOfferSaveData& saved = Edit();
  // This flag keeps CreateEvent() from adding further packs; isEnd below takes the bought one off
  // the offer at once.
  saved.isPurchased = true;
  for (StarterOfferItemSaveData& pack : saved.list)
    if (pack.packId == packId) pack.isEnd = true;
}

// The packs of an older game: who had one of them gets none of the new ones.
STORAGE_FIX(FixSprint19_StarterOffer, [](StorageData& document) {
  StarterOfferSaveData& saved = *document.starterOfferData;
  // The entry in question is the one whose place equals lastIndex. Without it, or without its row
  // in the tables, nothing is changed.
  const auto last = std::ranges::find(saved.list, saved.lastIndex, &StarterOfferItemSaveData::targetIndex);
  const ShopItemConfig* row =
      last == saved.list.end() ? nullptr : ShopTables::Get().shopItemConfigs.Find(last->packId);
  if (!row) return false;
  const bool isOver =
      last->isEnd || DateTime(last->startTime).AddDays(row->duration) <= GameGlobalUtil::Now();
  // An earlier true is kept. A pack whose days still run leaves the flag as it was.
  saved.ignoreNextPack |= isOver;
  return isOver;
})

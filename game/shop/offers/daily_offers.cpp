/*
 * Picks which clothes packs are on offer and finds the pack that holds a given piece. Init() fills
 * the list of active cards and the index by piece from the tables, and the other methods choose
 * from these. GetShopItems() does the choosing by time and also starts the timers of what it
 * returns; LeastSeenFirst() and NextUnseen() build on it, so they start them, too. How often a
 * card was shown is saved, while the set of those already seen lives only as long as this object.
 */
#include "game/shop/offers/daily_offers.h"

#include <algorithm>

#include "game/core/basics/game_global_util.h"
#include "game/core/saving/new_ftue_save_data.h"
#include "game/core/start/game_entry.h"
#include "game/items/catalogue/prop_item_config_dress.h"
#include "game/items/inventory/game_prop_manager.h"
#include "game/shop/shop_module.h"
#include "game/shop/shop_save_data.h"

// Any of the three shop ids of a row will do. If several rows match, the last one wins; if none
// does, the result is null.
const DailyOffersConfig* DailyOffers::FindByShopId(std::string_view shopId) {
  const DailyOffersConfig* found = nullptr;
  for (const auto& [id, row] : ShopTables::Get().dailyOffersConfig)
    if (row.shopId == shopId || row.shopId_1 == shopId || row.shopId_2 == shopId) found = &row;
  return found;
}

DateTime DailyOffers::FirstStart(const DailyOffersConfig& offer) {
  // Order 5 gives a start 95 days ago and order 20 one 80 days ago, so the lower order has waited
  // longer and gets its turn earlier.
  return GameGlobalUtil::Now().AddDays(offer.order - 100);
}

void DailyOffers::Init() {
  for (const auto& [id, row] : ShopTables::Get().dailyOffersConfig) {
    auto* card =
        dynamic_cast<ShopItemBigCard*>(GameEntry::GetModule<ShopModule>().GetShopItemById(row.GetShopId()));
    if (!card) continue;
    if (row.active) cards_.push_back(card);
    // Inactive rows are indexed as well, though they aren't in cards_. Whoever looks a piece up
    // must therefore check `active`, as IsSelling() does. If two packs hold the same piece, the
    // later row replaces the earlier.
    for (const Ref<GameReward>& reward : card->Rewards())
      if (IsDressAsset(reward->GetCategory())) byDress_[reward->ID()] = card;
  }
  // Highest order first; equal ones keep the order of the table.
  std::ranges::stable_sort(cards_, std::greater(), [](const auto& card) { return card->Offer().order; });
}

DailyOffers::Cards DailyOffers::GetShopItems(int limit, bool withLocked) const {
  Cards rest;
  for (const Ref<ShopItemBigCard>& card : cards_)
    if (!card->IsPurchased() && (withLocked || !card->IsLocked())) rest.push_back(card);
  // With a limit of 3, two running cards and four waiting ones, both running ones stay and the
  // waiting one with the earliest start takes the third place. If all fit, they keep the order of
  // cards_.
  if (std::ssize(rest) > limit) {
    // The running ones stay in front, in their order. The others have waited since they began.
    const auto isRunning = [](const Ref<ShopItemBigCard>& card) { return !card->IsExpired(); };
    const auto waiting = std::ranges::stable_partition(rest, isRunning);
    std::ranges::stable_sort(waiting, {}, [](const auto& card) { return card->StartDate().ticks; });
    rest.resize(limit);
  }
  for (const Ref<ShopItemBigCard>& card : rest) card->StartTimerIfNeed();
  return rest;
}

DailyOffers::Cards DailyOffers::LeastSeenFirst() const {
  // The three are chosen first and sorted afterwards, so a low count doesn't bring in another
  // card. Counts of 2, 0 and 1 come out as 0, 1, 2; a card without a record counts as 0.
  Cards cards = GetShopItems(3);
  std::ranges::stable_sort(cards, {}, [](const Ref<ShopItemBigCard>& card) {
    const ShopItemSaveData* saved = ShopSaveData::Read().Find(card->PackID());
    return saved ? saved->_shown : 0;
  });
  return cards;
}

void DailyOffers::CountShown(const ShopItemBigCard& card) {
  seen_.insert(card.PackID());
  ++ShopSaveData::Edit().Record(card.PackID())._shown;
}

Ref<ShopItemBigCard> DailyOffers::NextUnseen() const {
  for (const Ref<ShopItemBigCard>& card : LeastSeenFirst())
    if (!seen_.contains(card->PackID())) return card;
  return nullptr;
}

ShopItemBigCard* DailyOffers::FindByDress(std::string_view dressId) const {
  const Ref<ShopItemBigCard>* card = byDress_.Find(dressId);
  return card ? card->Get() : nullptr;
}

static bool IsLeft(const ShopItemBigCard& card) { return !card.IsLocked() && !card.IsPurchased(); }

Ref<ShopItemBigCard> DailyOffers::FindByCollection(std::string_view id) const {
  const auto isOfIt = [id](const Ref<GameReward>& reward) {
    const PropItemConfig_Dress* piece =
        GameEntry::GetModule<GamePropManager>().GetDressConfigById(reward->ID());
    return piece && piece->collectionId == id;
  };
  // Size is the number of all rewards, not just of those in the collection. On a tie the card that
  // comes first in cards_ stays.
  Ref<ShopItemBigCard> largest;
  for (const Ref<ShopItemBigCard>& card : cards_)
    if (IsLeft(*card) && std::ranges::any_of(card->Rewards(), isOfIt) &&
        (!largest || card->Rewards().size() > largest->Rewards().size()))
      largest = card;
  return largest;
}

// Whether its window runs or not: her tap is reason enough to show it.
bool DailyOffers::IsSelling(std::string_view dressId) const {
  const ShopItemBigCard* card = FindByDress(dressId);
  return card && card->Offer().active && IsLeft(*card) &&
         GameEntry::GetModule<GamePropManager>().GetItemCount(dressId) == 0 &&
         NewFTUESaveData::IsOpen(EFtueStageType::Home_ShopIconDisplay);
}

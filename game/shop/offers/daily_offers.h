// DailyOffers: packs of clothes that take turns, up to three at a time.
#pragma once
#include <set>
#include <vector>

#include "engine/base/dict.h"
#include "engine/base/task.h"
#include "game/shop/items/shop_item_big_card.h"

class DailyOffers {
 public:
  using Cards = std::vector<Ref<ShopItemBigCard>>;

  static const DailyOffersConfig* FindByShopId(std::string_view shopId);
  static DateTime FirstStart(const DailyOffersConfig& offer);  // long ago, so that they come in their order

  void Init();  // once the shop has its items

  // Those that she could still buy and that run now, then those whose turn it is: they begin. Without locked ones
  // unless somebody wants to show what comes.
  Cards GetShopItems(int limit, bool withLocked = false) const;

  // As they are shown to her: what she has seen least comes first, whatever the day.
  Cards LeastSeenFirst() const;
  void CountShown(const ShopItemBigCard& card);  // its popup opens
  Ref<ShopItemBigCard> NextUnseen() const;       // since the start of the game; null when she has seen all

  // ---- the pieces in them
  ShopItemBigCard* FindByDress(std::string_view dressId) const;
  bool IsSelling(std::string_view dressId) const;
  Ref<ShopItemBigCard> FindByCollection(std::string_view id) const;  // the largest with pieces of it, or null
  // Out of its window it counts as running for as long as she looks at it.
  static Task<> ShowWhenever(Ref<ShopItemBigCard> offer, std::string source, std::string name = {});

  // ---- repairs of what older games saved
  static void RepairTurns();  // before the shop makes its items: they begin anew, in their order
  void RepairClothes();       // what she has bought and lacks is given again

 private:
  std::set<std::string> seen_;
  Cards cards_;  // in the order in which they are shown
  Dict<std::string, Ref<ShopItemBigCard>> byDress_;
};

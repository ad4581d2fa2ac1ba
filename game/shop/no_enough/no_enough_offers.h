// What the shop offers to who lacks something: for each missing thing the smallest pack that is enough.
#pragma once
#include <optional>
#include <vector>

#include "game/items/inventory/price.h"
#include "game/shop/items/shop_item.h"

struct NoEnoughOffer {
  Ref<ShopItem> item;
  int count = 1;  // how often it is bought
};

struct NoEnoughPopTask {  // a page of the popup: offers that are paid together
  std::vector<NoEnoughOffer> offers;
  std::vector<Price> besides;  // what she pays in the same currency next, so that she is asked for it once
  std::string button;          // that led there, as analytics call it

  EPurchaseType PurchaseType() const { return offers.front().item->PurchaseType(); }
  bool IsPaidInCurrency() const;
  Price TotalPrice() const;  // of a page that is paid in gems or coins
};

struct NoEnoughOffers {
  static std::vector<Price> Missing(const std::vector<Price>& costs);  // one for each thing
  // The store's packs come first, since they may bring the gems for the rest. None if something isn't on sale.
  static std::optional<std::vector<NoEnoughPopTask>> PagesFor(const std::vector<Price>& missing);
  // The first page on the way to paying all of it.
  static std::optional<NoEnoughPopTask> NextPage(const std::vector<Price>& costs);
};

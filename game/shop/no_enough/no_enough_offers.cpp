/*
 * Turns a list of costs into the page that the shop should offer next. Missing compares the costs
 * with the inventory, OfferFor picks a pack for each lack, and Add gathers the picks into pages by
 * the way they are paid. PagesFor sorts these pages, and NextPage takes the first. Nothing is
 * bought or stored here, so the answer has to be asked for again after each purchase.
 */
#include "game/shop/no_enough/no_enough_offers.h"

#include <algorithm>

#include "game/core/start/game_entry.h"
#include "game/items/inventory/game_prop_manager.h"
#include "game/shop/shop_module.h"

static bool IsCurrency(EPurchaseType type) {
  return type == EPurchaseType::HardCurrency || type == EPurchaseType::SoftCurrency;
}

bool NoEnoughPopTask::IsPaidInCurrency() const { return IsCurrency(PurchaseType()); }

// Whatever isn't HardCurrency is summed as coins, so ask IsPaidInCurrency first.
Price NoEnoughPopTask::TotalPrice() const {
  const bool isGems = PurchaseType() == EPurchaseType::HardCurrency;
  Price price{std::string(isGems ? PropID::HardCurrency : PropID::SoftCurrency)};
  for (const NoEnoughOffer& offer : offers)
    price.count += offer.count * offer.item->Config().price.purchaseCount;
  return price;
}

std::vector<Price> NoEnoughOffers::Missing(const std::vector<Price>& costs) {
  Dict<std::string, int> sums;
  // Costs are summed before they are compared: 30 and 40 gems against 50 owned lack 20, though
  // each alone could be paid.
  for (const Price& cost : costs) sums[cost.currency] += cost.count;
  std::vector<Price> missing;
  for (const auto& [id, count] : sums)
    if (const int lack = count - GameEntry::GetModule<GamePropManager>().GetItemCount(id); lack > 0)
      missing.push_back({id, lack});
  return missing;
}

// How many of a thing a pack holds.
static int CountIn(const ShopItem& item, std::string_view id) {
  for (const Ref<GameReward>& reward : item.Rewards())
    if (reward->ID() == id) return reward->Count();
  return 0;
}

static std::vector<ShopItem*> PacksWith(std::string_view id) {
  const ShopModule& shop = GameEntry::GetModule<ShopModule>();
  std::vector<ShopItem*> packs;
  const auto add = [&](ShopItem* item) {
    if (item && CountIn(*item, id) > 0) packs.push_back(item);
  };
  if (id == PropID::HardCurrency) {
    if (const ShopModule::Items* gems = shop.GetShopItemByPackId("Gems"))
      for (const Ref<ShopItem>& item : *gems) add(item.Get());
    // LargestGemPack is read-only here, so the item is looked up again by its id.
    if (const ShopItem* largest = shop.LargestGemPack()) add(shop.GetShopItemById(largest->PackID()));
  } else {
    for (const auto& [packId, row] : ShopTables::Get().shopItemConfigs)
      if (row.useNoEnough &&
          (IsCurrency(row.price.purchaseType) || row.price.purchaseType == EPurchaseType::IAP))
        add(shop.GetShopItemById(packId));
  }
  // OfferFor relies on this order: the first pack that is enough is the smallest, and the last one
  // is the largest.
  std::ranges::stable_sort(packs, {}, [id](const ShopItem* item) { return CountIn(*item, id); });
  return packs;
}

static std::optional<NoEnoughOffer> OfferFor(const Price& need) {
  const std::vector<ShopItem*> packs = PacksWith(need.currency);
  if (packs.empty()) return std::nullopt;
  for (ShopItem* pack : packs)
    if (CountIn(*pack, need.currency) >= need.count) return NoEnoughOffer{pack};
  ShopItem* largest = packs.back();
  if (!IsCurrency(largest->PurchaseType())) return NoEnoughOffer{largest};  // the store sells one at a time
  const int each = CountIn(*largest, need.currency);
  // Rounds up: 250 needed from packs of 100 gives (250 + 99) / 100 = 3. The divisor is above zero,
  // since PacksWith keeps only packs that hold the thing.
  return NoEnoughOffer{largest, (need.count + each - 1) / each};
}

// What is paid in the same currency shares a page. One pack may answer two needs.
static void Add(std::vector<NoEnoughPopTask>& pages, const NoEnoughOffer& offer) {
  const auto page = std::ranges::find_if(pages, [&](const NoEnoughPopTask& other) {
    return other.IsPaidInCurrency() && other.PurchaseType() == offer.item->PurchaseType();
  });
  // An offer that isn't paid in gems or coins matches no page, so it opens its own.
  if (page == pages.end()) return pages.push_back({{offer}});
  const auto same = std::ranges::find(page->offers, offer.item, &NoEnoughOffer::item);
  if (same == page->offers.end())
    page->offers.push_back(offer);
  else
    same->count = std::max(same->count, offer.count);
}

std::optional<std::vector<NoEnoughPopTask>> NoEnoughOffers::PagesFor(const std::vector<Price>& missing) {
  std::vector<NoEnoughPopTask> pages;
  for (const Price& need : missing) {
    const std::optional<NoEnoughOffer> offer = OfferFor(need);
    if (!offer) return std::nullopt;
    Add(pages, *offer);
  }
  // The values of EPurchaseType give the order: IAP is 1, HardCurrency 2, SoftCurrency 3.
  std::ranges::stable_sort(pages, {}, &NoEnoughPopTask::PurchaseType);
  return pages;
}

std::optional<NoEnoughPopTask> NoEnoughOffers::NextPage(const std::vector<Price>& costs) {
  std::optional<std::vector<NoEnoughPopTask>> pages = PagesFor(Missing(costs));
  if (!pages) return std::nullopt;
  // Who lacks coins anyway gets those for the packs that cost coins with them.
  const auto inCoins = std::ranges::find(*pages, EPurchaseType::SoftCurrency, &NoEnoughPopTask::PurchaseType);
  // Lacking 100 coins and a booster whose pack costs 50 coins, she is offered coins for 150 at
  // once. A coin page that is already first has nothing before it to enlarge.
  if (inCoins != pages->end() && inCoins != pages->begin()) {
    std::vector<Price> all = costs;
    all.push_back(inCoins->TotalPrice());
    pages = PagesFor(Missing(all));
  }
  // Something must be missing, or there is no first page; NoEnough::Cover checks that beforehand.
  NoEnoughPopTask page = pages->front();
  // The popup adds these to its own price when it has to fetch more of the currency.
  if (page.IsPaidInCurrency())
    std::ranges::copy_if(
        costs, std::back_inserter(page.besides),
        [price = page.TotalPrice()](const Price& cost) { return cost.currency == price.currency; });
  return page;
}

/*
 * Works out what the missing pieces of one or several collections cost in gems, sets that against
 * their shop prices, and carries out the purchase. Cost, UsualCost and Pieces each ask MissingOf
 * anew, so a sale holds only ids and flags, and its figures follow whatever she has come to own
 * since. Buy is the one method that changes anything: it pays, gives, takes the collections off
 * the offers and reports, in that order.
 */
#include "game/events/collection_unlock/collection_sale.h"

#include <algorithm>
#include <cmath>

#include "engine/base/text.h"
#include "game/common/analytics/transaction.h"
#include "game/core/start/game_entry.h"
#include "game/events/collection_unlock/collection_unlock.h"
#include "game/items/catalogue/prop_id.h"
#include "game/items/catalogue/prop_item_config_dress.h"
#include "game/shop/shop_module.h"

// The shop's first pack of coins says what a gem is worth.
static int GemsFor(int coins) {
  const ShopModule::Items* packs = GameEntry::GetModule<ShopModule>().GetShopItemByPackId("Coins");
  // Without a pack to measure by, coins count as nothing and UsualCost comes out lower.
  if (!packs || packs->empty()) return 0;
  const ShopItem& pack = *packs->front();
  // Rounded up: if the pack gives 1000 coins for 30 gems, 2510 coins are 75.3 and count as 76.
  return int(std::ceil(float(coins) * float(pack.Config().price.purchaseCount) /
                       float(pack.Rewards().front()->BasicCount())));
}

Price CollectionSale::Cost() const {
  Price price{.currency = std::string(PropID::HardCurrency)};
  // A Price holds a single currency, so only parts in gems are added up.
  for (const std::string& id : collections)
    for (const PropItemConfig_Dress* piece : CollectionUnlockPopModule::MissingOf(id))
      if (const auto part =
              PriceOf(isTogether ? piece->collectionUnlockMultiPrice : piece->collectionUnlockSinglePrice);
          part && part->currency == price.currency)
        price.count += part->count;
  return price;
}

int CollectionSale::UsualCost() const {
  int gems = 0;
  for (const std::string& id : collections) {
    int coins = 0;
    for (const PropItemConfig_Dress* piece : CollectionUnlockPopModule::MissingOf(id)) {
      const auto price = PriceOf(piece->lockId);
      if (price) (price->currency == PropID::SoftCurrency ? coins : gems) += price->count;
    }
    // Rounded for each collection by itself, so the usual cost of several is the sum of what their
    // own windows show.
    gems += GemsFor(coins);
  }
  return gems;
}

RewardList CollectionSale::Pieces() const {
  std::vector<RewardConfig> pieces;
  for (const std::string& id : collections)
    for (const PropItemConfig_Dress* piece : CollectionUnlockPopModule::MissingOf(id))
      pieces.push_back({piece->id, 1});
  return GameEntry::GetModule<RewardModule>().GenerateRewards(PropSource::Store, pieces);
}

RewardList CollectionSale::Buy() const {
  // Pieces and cost are both taken before anything changes: once the pieces are hers, MissingOf no
  // longer lists them.
  RewardList pieces = Pieces();
  const Price cost = Cost();
  // The empty list is tested first, so that Pay isn't even called when there is nothing to give.
  if (pieces.empty() || !Pay({cost})) return {};
  GameEntry::GetModule<RewardModule>().DoReward(pieces);
  for (const std::string& id : collections) GameEntry::GetModule<CollectionUnlockPopModule>().Remove(id);
  Report(pieces, cost);
  return pieces;
}

void CollectionSale::Report(const RewardList& pieces, const Price& cost) const {
  // Three together give "_3", one bought from among others "_1", a window by itself nothing. Only
  // the reason for a rest uses it.
  const std::string together = isTogether      ? Format("_{0}", collections.size())
                               : isAmongOthers ? std::string("_1")
                                               : std::string();
  // The order of the cases matters: having tried the pieces on outweighs how they were bought.
  AnalyticsTransaction({.button = isTried      ? "try it"
                                  : !isRest    ? "claim"
                                  : isTogether ? "buy all"
                                               : "buy",
                        .location = isRest ? "main scene" : "collection_offer",
                        .shop = isRest ? "popup offer" : "",
                        .reason = isRest       ? "followup_collection_purchase" + together
                                  : isTogether ? "collection_purchase_multi"
                                               : "collection_purchase"})
      .Add(pieces)
      .AddPrice(cost)
      .Tell();
}

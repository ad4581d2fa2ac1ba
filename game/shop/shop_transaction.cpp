/*
 * Turns a purchase into an analytics transaction: DeedOf names it, then the price goes in as a
 * loss and the goods as a gain, and Tell sends it off. DeedOf works by overwriting, from general
 * names to those of the way of paying, the starter pack, the sign and at last the visit, so the
 * order of its steps decides which name wins.
 */
#include "game/shop/shop_transaction.h"

#include "engine/base/log.h"
#include "game/common/rewarded_video/rv_strategy_module.h"
#include "game/items/catalogue/prop_id.h"
#include "game/services/store_prices.h"
#include "game/shop/items/shop_item.h"

static const char* const moreOfIt = "need_more";  // the popup after a video

static bool IsWelcome(const ShopItem& item) { return item.Config().groupId == "StarterOfferPack"; }

static Deed DeedOf(const ShopItem& item, const ShopPurchaseResult& result) {
  const ShopVisit& visit = result.visit;
  const std::string& shop = visit.shop;
  // With PackID p1 and the shop "banner_home" this gives "banner_p1_buy", or "banner_try it" after
  // she has tried it on.
  Deed deed{.button = (shop.contains("banner_") ? "banner_" : "") +
                      (visit.isTried ? "try it" : item.PackID() + "_buy"),
            .shop = shop};
  const ShopItemConfig& config = item.Config();
  const bool isGift = config.groupId == "Gifts";
  switch (item.PurchaseType()) {
    case EPurchaseType::Free:
      deed.button = isGift ? "FreeGift_Claim" : item.PackID() + "_Claim";
      deed.reason = isGift ? "FreeGift" : "FreeOffer";
      break;
    case EPurchaseType::IAP:
      deed.id = result.transactionId;
      deed.kind = "Store Purchase";
      deed.reason = "IAP_purchase";
      break;
    case EPurchaseType::HardCurrency:
      deed.reason = "gems_purchase";
      break;
    case EPurchaseType::SoftCurrency:
      break;
    case EPurchaseType::RV: {
      // For a video, a filled transactionId means that it was skipped. The deed is returned at
      // once, so none of the later names replace the video's own.
      const bool isSkipped = !result.transactionId.empty();
      deed.button = RvStrategyUtil::GetEventParamValue(visit.video.button, isSkipped);
      deed.reason = RvStrategyUtil::GetEventParamValue(visit.video.reason, isSkipped);
      return deed;
    }
  }
  if (IsWelcome(item)) {  // they all count as one offer, and then as a cheaper one
    // Index 0 and 1 give "starter_pack_offer", 2 and above "starter_pack_offer_discount".
    const std::string cheaper = config.index < 2 ? "" : "_discount";
    deed.reason = "starter_pack_offer" + cheaper;
    if (!visit.isTried) deed.button = "starter_pack_offer_buy" + cheaper;
  }
  if (config.IsNamedBySign()) {
    if (!visit.sign.empty()) deed.button = visit.sign;
    deed.reason = config.groupId == "FWButton" ? "fw_purchase" : "gems_store_sale";
  }
  if (shop == moreOfIt) deed.reason = moreOfIt;
  // What the visit brings along comes last and so beats the names above. Only the button is spared
  // after a try-on, where the one found so far stays.
  if (!visit.button.empty() && !visit.isTried) deed.button = visit.button;
  if (!visit.reason.empty()) deed.reason = visit.reason;
  if (!visit.kind.empty()) deed.kind = visit.kind;
  return deed;
}

void SendShopTransaction(const ShopItem& item, const ShopPurchaseResult& result) {
  // The overload that takes a Deed tells such a purchase; telling it here as well would count it
  // twice.
  if (result.visit.isToldApart) return;
  AnalyticsTransaction transaction(DeedOf(item, result));
  const std::string& shop = result.visit.shop;
  const int price = item.Config().price.purchaseCount;
  // Only the two currencies have an amount to take away, so 80 gems go in as -80. A store price is
  // told as a pack with its product, and gifts and videos show nothing but what they gave.
  if (item.PurchaseType() == EPurchaseType::IAP) {
    transaction.AddStorePack(IsWelcome(item) ? item.PackID() : shop, item.IapId(), result.visit.source);
    StorePrices::ReportPaid(item.IapId());
  } else if (item.PurchaseType() == EPurchaseType::HardCurrency) {
    transaction.Add(PropID::HardCurrency, -price, shop == moreOfIt ? moreOfIt : item.PackID() + "_bought");
  } else if (item.PurchaseType() == EPurchaseType::SoftCurrency) {
    transaction.Add(PropID::SoftCurrency, -price);
  }
  transaction.Add(item.FinalRewards()).Tell();
}

// The price is left out, since it belongs to the purchase itself and would otherwise be counted
// again. The deed is made in the same way, so both parts carry the same names.
void SendWithPurchase(const ShopPurchaseResult& result, const RewardList& goods) {
  Guarded("SendWithPurchase",
          [&] { AnalyticsTransaction(DeedOf(*result.shopItem, result)).Add(goods).Tell(); });
}

void SendShopTransaction(const ShopPurchaseResult& result, const RewardList& goods, const std::string& shopId,
                         Deed deed) {
  const std::string& product = result.shopItem->IapId();
  // The id and kind are set over whatever the caller's deed holds; its button and reason stay as
  // given.
  deed.id = result.transactionId;
  deed.kind = "Store Purchase";
  Guarded("SendShopTransaction", [&] {
    AnalyticsTransaction(std::move(deed))
        .AddStorePack(shopId, product, result.visit.source)
        .Add(goods)
        .Tell();
    StorePrices::ReportPaid(product);
  });
}

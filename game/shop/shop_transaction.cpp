#include "game/shop/shop_transaction.h"

#include <algorithm>

#include "game/common/analytics/shop_context.h"
#include "game/common/analytics/transaction.h"
#include "game/common/rewarded_video/rv_strategy_module.h"
#include "game/items/catalogue/prop_id.h"
#include "game/services/store_prices.h"
#include "game/shop/items/shop_item.h"

static std::string Take(std::string& once, const std::string& otherwise) {
  const std::string value = std::exchange(once, {});
  return value.empty() ? otherwise : value;
}

static const char* const moreOfIt = "need_more";  // the popup after a video

static void DescribePayment(AnalyticsTransaction& transaction, const ShopItem& item,
                            const ShopPurchaseResult& result) {
  const int price = item.Config().price.purchaseCount;
  switch (item.PurchaseType()) {
    case EPurchaseType::Free: {
      const bool isGift = item.Config().groupId == "Gifts";
      transaction.buttonId = isGift ? "FreeGift_Claim" : item.PackID() + "_Claim";
      transaction.reasonExtra = isGift ? "FreeGift" : "FreeOffer";
      break;
    }
    case EPurchaseType::IAP:
      if (!result.transactionId.empty()) transaction.transactionId = result.transactionId;
      transaction.AddStorePack(item.IapId(), ShopContext::buttonSource);
      transaction.reason = "Store Purchase";
      transaction.reasonExtra = "IAP_purchase";
      StorePrices::ReportPaid(item.IapId());
      break;
    case EPurchaseType::HardCurrency:
      transaction.Add(PropID::HardCurrency, -price,
                      ShopContext::shopName == moreOfIt ? moreOfIt : item.PackID() + "_bought");
      transaction.reasonExtra = "gems_purchase";
      break;
    case EPurchaseType::SoftCurrency:
      transaction.Add(PropID::SoftCurrency, -price);
      break;
    case EPurchaseType::RV: {
      const bool isSkipped = !result.transactionId.empty();
      transaction.buttonId =
          RvStrategyUtil::GetEventParamValue(Take(ShopContext::videoButtonId, "FreeGift_rv"), isSkipped);
      transaction.reasonExtra =
          RvStrategyUtil::GetEventParamValue(Take(ShopContext::videoReason, "rvFreeGift"), isSkipped);
      break;
    }
  }
}

void SendShopTransaction(const ShopItem& item, const ShopPurchaseResult& result) {
  if (ShopContext::isMixed) return;
  AnalyticsTransaction transaction;
  transaction.shopId = transaction.shopName = ShopContext::shopName;
  const bool isFromBanner = transaction.shopName.contains("banner_");
  const bool isTried =
      std::ranges::find(ShopContext::triedPacks, item.PackID()) != ShopContext::triedPacks.end();
  transaction.buttonId = (isFromBanner ? "banner_" : "") + (isTried ? "try it" : item.PackID() + "_buy");
  DescribePayment(transaction, item, result);
  const bool isSale = item.Config().activityId == "StoreSale", isEvent = item.Config().groupId == "FWButton";
  if (isSale || isEvent) {
    transaction.buttonId = Take(ShopContext::buttonId, transaction.buttonId);
    transaction.reasonExtra = isEvent ? "fw_purchase" : "gems_store_sale";
  }
  if (transaction.shopName == moreOfIt) transaction.reasonExtra = moreOfIt;
  transaction.Add(item.FinalRewards());
  transaction.LogEvent();
}

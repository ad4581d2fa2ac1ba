/*
 * Implements the ways of paying behind Purchase::Make: free, one of two currencies, a store price,
 * or a rewarded video. A caller makes a purchase from a price, may ask for its text and whether it
 * can be paid, and then calls DoPurchase. The outcome goes back through Report to the caller's
 * answer, which is where the goods are given. Failures are reported as well, as a result whose
 * success is false.
 */
#include "game/shop/items/purchase.h"

#include "engine/base/random.h"
#include "game/common/guides.h"
#include "game/core/saving/storage_manager.h"
#include "game/core/start/game_entry.h"
#include "game/core/tables/multilingual_module.h"
#include "game/core/tables/number_text.h"
#include "game/items/catalogue/prop_id.h"
#include "game/items/inventory/price.h"
#include "game/services/store_prices.h"
#include "game/shop/shop_save_data.h"
#include "game/ui/panels/normal_tips.h"

namespace {

class FreePurchase : public Purchase {
 public:
  FreePurchase(const ShopPrice& price, Answer answer) : Purchase(price, std::move(answer)) {}
  std::string GetPrice() const override {
    return GameMultilingualModule::GetLocalizationText("txt_Shop_Free");
  }
  void DoPurchase() override { Report({.success = true}); }
};

// Keeps a view of the currency's name, not a copy, so the text passed in must outlive the
// purchase; Make passes PropID constants.
class CurrencyPurchase : public Purchase {
 public:
  CurrencyPurchase(std::string_view currency, const ShopPrice& price, Answer answer)
      : Purchase(price, std::move(answer)), currency_(currency) {}

  std::string GetPrice() const override { return NumberText(price_.purchaseCount); }
  bool CanPurchase() const override { return Cost().CanPay(); }
  // Pay decides the outcome: if it fails, the answer carries success = false. Cost() is built anew
  // from the price on each call, so a changed count is charged as well as shown.
  void DoPurchase() override { Report({.success = Pay({Cost()})}); }

 private:
  Price Cost() const { return {std::string(currency_), price_.purchaseCount}; }
  std::string_view currency_;
};

// No payment is connected: the tap on the price is the confirmation.
class IAPPurchase : public Purchase {
 public:
  IAPPurchase(const ShopPrice& price, Answer answer) : Purchase(price, std::move(answer)) {}
  std::string GetPrice() const override { return StorePrices::Text(price_.iapId); }
  void DoPurchase() override {
    // Checked before anything is counted, so a refused purchase leaves no trace in the shop's save
    // data.
    if (!GameEntry::GetModule<StorageManager>()
             .CanSave()) {  // she would pay for what the next start has forgotten
      NormalTipsControl::Instance().EnqueueMessage(GameTipInfoData::FromTextKey("txt_Saving_Failed"));
      return Report({});
    }
    if (price_.iapId == "None" || StorePurchase::IsDeclined) {
      NormalTipsControl::Instance().EnqueueMessage(GameTipInfoData::FromTextKey("txt_Shop_NotPaid"));
      return Report({});
    }
    // Counted before Report, because the answer gives the goods within that call; what is done
    // here is already in place by then.
    ShopSaveData::Edit().CountStorePurchase(price_.iapId);
    Guides::KeepProgress();
    Report({.success = true, .transactionId = NewUniqueId()});
  }
};

// A video, or a ticket in its place. Only the shop's gift is sold this way.
class RVPurchase : public Purchase {
 public:
  RVPurchase(const ShopPrice& price, Answer answer) : Purchase(price, std::move(answer)) {}
  std::string GetPrice() const override { return "RV"; }
  bool CanPurchase() const override { return GameEntry::GetModule<RvStrategyModule>().RvIsReady(); }
  void DoPurchase() override {
    // Asked again at the tap, since a video that was ready when the button was drawn may be gone
    // by now.
    if (!CanPurchase()) return Report({});
    // The video may end after this purchase is gone. So the offer is copied, analytics are sent in
    // either case, and Report is called only if `self` still holds.
    const auto tell = [this, offer = video, self = Ref<RVPurchase>(this)](const RvWatchResult& result) {
      RvStrategyAnalytics::SendRvWatchedEvent(result.watchStatus, offer.Report());
      if (self) Report({.success = result.IsPaid(), .transactionId = result.transactionId});
    };
    GameEntry::GetModule<RvStrategyModule>().ShowRv(video.place, tell, video.ticket);
  }
};

}  // namespace

Ref<Purchase> Purchase::Make(const ShopPrice& price, Answer answer) {
  switch (price.purchaseType) {
    case EPurchaseType::Free:
      return MakeRef<FreePurchase>(price, std::move(answer));
    case EPurchaseType::IAP:
      return MakeRef<IAPPurchase>(price, std::move(answer));
    case EPurchaseType::HardCurrency:
      return MakeRef<CurrencyPurchase>(PropID::HardCurrency, price, std::move(answer));
    case EPurchaseType::SoftCurrency:
      return MakeRef<CurrencyPurchase>(PropID::SoftCurrency, price, std::move(answer));
    case EPurchaseType::RV:
      return MakeRef<RVPurchase>(price, std::move(answer));
    default:
      // An empty Ref; ShopItem::CanBuy tests for it before the purchase is used.
      return {};
  }
}

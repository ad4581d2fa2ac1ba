// ShopItem: something that the shop sells, made from a row of its table:
//
//   ShopItem* dresses = GameEntry::GetModule<ShopModule>().GetShopItemById("boosterPack_Dress");
//   dresses->OnPurchaseResultAction.Add(this, [this](const ShopPurchaseResult& result) { ... });
//   dresses->Buy({.shop = popupName, .source = "auto"});
//
// When its listeners hear of a purchase, the goods are the player's.
#pragma once
#include "engine/base/event.h"
#include "game/items/rewards/reward_module.h"
#include "game/shop/items/purchase.h"
#include "game/shop/items/shop_tables.h"

class ShopItem : public Object {
 public:
  ShopItem(const ShopItemConfig& config, int unlockLevel);

  const ShopItemConfig& Config() const { return config_; }
  const std::string& PackID() const { return config_.id; }
  const std::string& IapId() const { return config_.price.iapId; }
  EPurchaseType PurchaseType() const { return config_.price.purchaseType; }
  std::string GetIcon() const;
  std::string GetPriceDisplay() const { return purchase_ ? purchase_->GetPrice() : ""; }

  const RewardList& Rewards() const { return rewards_; }
  RewardList RewardsForHer() const;               // gems bring no tickets before she knows what these are
  bool HasPiece(std::string_view dressId) const;  // to wear
  const RewardList& FinalRewards() const { return finalRewards_; }  // that the last purchase gave

  virtual bool IsLocked() const;  // the stylist's level is too low
  virtual bool CanBuy() const;    // apart from having the money
  bool CanPay() const { return purchase_ && purchase_->CanPurchase(); }
  void Buy(ShopVisit visit = {});  // always answers with a result
  void TellPrice() const;          // she is about to pay it

  Event<const ShopPurchaseResult&> OnPurchaseResultAction;

 protected:
  virtual bool Grant();  // false: nothing was given
  void Give(RewardList rewards);
  int unlockLevel_;

 private:
  void Finish(ShopPurchaseResult result);
  const ShopItemConfig& config_;
  Ref<Purchase> purchase_;
  ShopVisit visit_;  // of the last purchase
  RewardList rewards_, finalRewards_;
};

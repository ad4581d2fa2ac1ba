/*
 * Ties a shop item's price to its contents: Buy starts the purchase, and the purchase answers
 * through Finish. Finish grants the rewards if the payment succeeded, records the transaction and
 * then tells the listeners. The visit given to Buy is kept in the item meanwhile, because the
 * purchase itself doesn't know of it.
 */
#include "game/shop/items/shop_item.h"

#include "engine/base/log.h"
#include "game/common/analytics/intention.h"
#include "game/common/level/stylist_xp_control.h"
#include "game/common/rewarded_video/skip_tickets.h"
#include "game/core/start/game_entry.h"
#include "game/items/rewards/reward_group_config.h"
#include "game/services/store_prices.h"
#include "game/shop/shop_transaction.h"

static const std::vector<RewardConfig>& ContentsOf(const ShopItemConfig& config) {
  // The function returns a reference, so the empty list has to outlive the call.
  static const std::vector<RewardConfig> nothing;
  if (config.rewardGroupId.empty()) return nothing;  // whoever sells it gives something himself
  const RewardGroupConfig* group = RewardConfigControl::GetRewardItem(config.rewardGroupId);
  return group ? group->rewards : nothing;
}

// The answer captures `this` and leads back into Finish, so the item must stay where it is while
// its purchase can still answer.
ShopItem::ShopItem(const ShopItemConfig& config, int unlockLevel)
    : unlockLevel_(unlockLevel),
      config_(config),
      purchase_(
          Purchase::Make(config.price, [this](ShopPurchaseResult result) { Finish(std::move(result)); })),
      rewards_(GameEntry::GetModule<RewardModule>().GenerateRewards(PropSource::Store, ContentsOf(config))),
      finalRewards_(rewards_) {}

std::string ShopItem::GetIcon() const {
  if (!config_.icon.empty()) return config_.icon;
  return rewards_.empty() ? "" : rewards_.front()->IconName();
}

RewardList ShopItem::RewardsForHer() const {
  RewardList rewards = rewards_;
  // Filters a copy, so rewards_ keeps the full contents. In the group "Gems", gems with a skip-ads
  // reward become just the gems until tickets are unlocked.
  if (config_.groupId == "Gems" && !SkipTickets::IsUnlocked())
    std::erase_if(rewards, [](const Ref<GameReward>& reward) {
      return reward->GetCategory() == PropCategory::SkipAds;
    });
  return rewards;
}

bool ShopItem::HasPiece(std::string_view dressId) const {
  return std::ranges::any_of(rewards_, [dressId](const Ref<GameReward>& reward) {
    return reward->ID() == dressId && IsDressAsset(reward->GetCategory());
  });
}

bool ShopItem::IsLocked() const { return GameEntry::GetModule<StylistXpControl>().Level() < unlockLevel_; }

// An item that names a reward group but has no rewards can't be bought, or she would pay for
// nothing. One without a group may be.
bool ShopItem::CanBuy() const { return purchase_ && (config_.rewardGroupId.empty() || !rewards_.empty()); }

// Other ways of paying, such as Free and RV, report nothing here.
void ShopItem::TellPrice() const {
  if (PurchaseType() == EPurchaseType::IAP)
    AnalyticsDressUp::UpdateStorePrice(StorePrices::CurrencySign(), StorePrices::Amount(IapId()));
  else if (PurchaseType() == EPurchaseType::HardCurrency)
    AnalyticsDressUp::UpdateTransactionIntention(GameLockType::HardCurrency, config_.price.purchaseCount);
  else if (PurchaseType() == EPurchaseType::SoftCurrency)
    AnalyticsDressUp::UpdateTransactionIntention(GameLockType::SoftCurrency, config_.price.purchaseCount);
}

void ShopItem::Buy(ShopVisit visit) {
  TellPrice();
  visit_ = std::move(visit);
  // Ends in Finish as well, so listeners hear of a purchase that couldn't start.
  if (!CanBuy()) return Finish({});
  purchase_->video = visit_.video;
  purchase_->DoPurchase();
}

void ShopItem::Finish(ShopPurchaseResult result) {
  result.shopItem = this;
  result.visit = visit_;
  // The && keeps Grant from running when the payment failed.
  result.success = result.success && Grant();
  if (result.success) Guarded("SendShopTransaction", [&] { SendShopTransaction(*this, result); });
  // Called after failures too; listeners have to look at result.success.
  OnPurchaseResultAction(result);
}

bool ShopItem::Grant() {
  Give(RewardsForHer());
  return true;
}

void ShopItem::Give(RewardList rewards) {
  // Set before the rewards are given, so that finalRewards_ names what she really got, not the
  // full contents.
  finalRewards_ = std::move(rewards);
  GameEntry::GetModule<RewardModule>().DoReward(finalRewards_);
}

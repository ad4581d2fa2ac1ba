/*
 * Compares a pack of an event with what the player owns, so that CanBuy can refuse one without a
 * new dress.
 */
#include "game/shop/items/shop_item_special_card.h"

#include <algorithm>

#include "game/core/basics/global_event.h"
#include "game/core/start/game_entry.h"
#include "game/items/catalogue/prop_item_config.h"
#include "game/items/inventory/game_prop_manager.h"
#include "game/shop/shop_events.h"

static bool IsDress(const Ref<GameReward>& reward) { return IsDressAsset(reward->GetCategory()); }

RewardList ShopItemSpecialCard::GetRealRewards() const {
  // A copy, so the pack's own list stays whole.
  RewardList left = Rewards();
  std::erase_if(left, [](const Ref<GameReward>& reward) {
    return IsDress(reward) && GameEntry::GetModule<GamePropManager>().GetItemCount(reward->ID()) > 0;
  });
  return left;
}

// Also true for a pack that holds no dress at all, as none_of finds none.
bool ShopItemSpecialCard::IsAllItemReward() const { return std::ranges::none_of(GetRealRewards(), &IsDress); }

bool ShopItemSpecialCard::Grant() {
  ShopItemOnce::Grant();
  GlobalEvent::DispatchEvent(EShopEventType::GTLPurchased);
  return true;
}

#include "game/shop/items/shop_item_special_card.h"

#include <algorithm>

#include "game/core/basics/global_event.h"
#include "game/core/start/game_entry.h"
#include "game/items/catalogue/prop_item_config.h"
#include "game/items/inventory/game_prop_manager.h"
#include "game/shop/shop_events.h"
#include "game/shop/shop_save_data.h"

static bool IsDress(const Ref<GameReward>& reward) { return IsDressAsset(reward->GetCategory()); }

bool ShopItemSpecialCard::IsPurchased() const {
  const ShopItemSaveData* saved = ShopSaveData::Read().Find(PackID());
  return saved && saved->_purchased;
}

RewardList ShopItemSpecialCard::GetRealRewards() const {
  RewardList left = Rewards();
  std::erase_if(left, [](const Ref<GameReward>& reward) {
    return IsDress(reward) && GameEntry::PropManager().GetItemCount(reward->ID()) > 0;
  });
  return left;
}

bool ShopItemSpecialCard::IsAllItemReward() const { return std::ranges::none_of(GetRealRewards(), &IsDress); }

bool ShopItemSpecialCard::Grant() {
  ShopSaveData::Edit().Record(PackID())._purchased = true;
  ShopItem::Grant();
  GlobalEvent::DispatchEvent(EShopEventType::GTLPurchased);
  return true;
}

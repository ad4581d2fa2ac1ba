// Her phone speaks of the day's present only once the free gift has come again.
#include "game/common/reminders.h"
#include "game/core/start/game_entry.h"
#include "game/shop/items/shop_item_gift_card.h"
#include "game/shop/shop_module.h"

static void DelayDaily(ReminderList& list) {
  const auto* gift = dynamic_cast<const ShopItemGiftCard*>(
      GameEntry::GetModule<ShopModule>().GetShopItemById("freeGift_001"));
  if (gift && !gift->IsLocked()) list.dailyFrom = std::max(list.dailyFrom, gift->NextTime());
}
[[maybe_unused]] static const bool isRegistered = Registry<Reminder>::Add({"FreeGift", DelayDaily});

// ShopModule: everything that the shop sells. Items are found by their id, or by the group in which they stand.
#pragma once
#include "game/core/start/framework_module.h"
#include "game/shop/items/shop_item_gift_card.h"
#include "game/shop/offers/daily_offers.h"

class ShopModule : public FrameworkModule {
 public:
  using Items = std::vector<Ref<ShopItem>>;

  void InitModule() override;
  void LaterInit() override;

  ShopItem* GetShopItemById(std::string_view id) const;  // null when there is none
  // "Gems" are those of the sale that runs now. Null without such a group.
  const Items* GetShopItemByPackId(std::string_view groupId) const;
  const ShopItem* LargestGemPack() const;       // for who needs more than any other holds
  int PercentMore(const ShopItem& gems) const;  // than the same pack holds every day

  std::string requestedSection;  // where the shop opens the next time; empty: at its top
  struct SaleSign {
    std::string button, source;  // in analytics
  } followedSign;                // which sign of a sale leads there

  ShopItemGiftCard* FreeGiftCard() const { return freeGift_.Get(); }
  class DailyOffers& DailyOffers() { return dailyOffers_; }

  bool IsPaidUser() const;  // a store price, once at least

 private:
  void UnlockWithGuide();
  void AddItem(const ShopItemConfig& row);
  Ref<ShopItem> Make(const ShopItemConfig& row);
  void FillUpSales();

  Dict<std::string, Ref<ShopItem>> items_;
  Dict<std::string, Items> groups_;  // "Coins", "Gems_Default"
  Ref<ShopItemGiftCard> freeGift_;
  class DailyOffers dailyOffers_;
};

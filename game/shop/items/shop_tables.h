// The tables of the shop: what it sells, in which sections, what the free gift may hold, and the daily offers.
#pragma once
#include <vector>

#include "game/core/tables/static_data.h"
#include "game/items/rewards/reward_config.h"
#include "game/shop/items/shop_price.h"

ENUM(EShopCardType, int, None = 0, BigCard = 1, SmallCard = 2, GiftCard = 3, SpecialCard = 4,
     ProgressShop = 5, RvCard = 6)

struct ShopExtraBadge {
  bool showRibbon = false, showBadge = false;
  std::string extraBadge;  // the key of the ribbon's text
  float discount = 0;      // 0.3 is 30 % off
  RECORD(showRibbon, showBadge, extraBadge, discount)

  std::string RibbonText() const;
  std::string DiscountText() const;  // "30%"
};

struct ShopItemConfig : GameStaticData {
  std::string groupId;
  int index = 0;           // within its group
  std::string activityId;  // the sale in which it takes its group's place
  EShopCardType _cardType = EShopCardType::None;
  std::string icon;  // else that of the first reward
  std::string rewardGroupId;
  ShopPrice price;
  ShopExtraBadge extraBadge;
  int duration = 0;  // seconds, or days for starter packs
  std::string title, bgRes;
  bool useNoEnough = false;  // is offered to who lacks what it holds
  bool isOnce = false;       // each player can buy it once
  RECORD_OF(GameStaticData, groupId, index, activityId, _cardType, icon, rewardGroupId, price, extraBadge,
            duration, title, bgRes, useNoEnough, isOnce)

  std::string GroupKey() const;  // "Gems_Default"
  bool IsNamedBySign() const;    // its purchase has the button of the sign that led to it
};

struct ShopGroupConfig : GameStaticData {  // a section of the shop
  std::string title;
  std::string shopPackId;          // where its shortcut leads
  bool displayNavigation = false;  // it has a shortcut
  int order = 0;                   // of the shortcut
  int unlockLevel = 0;             // of the stylist
  RECORD_OF(GameStaticData, title, shopPackId, displayNavigation, order, unlockLevel)
};

struct ShopGiftGachaConfig : GameStaticData {  // what the free gift may be
  RewardConfig rewardConfig;
  float weight = 0;
  int unlockLevel = 0;
  RECORD_OF(GameStaticData, rewardConfig, weight, unlockLevel)
};

struct DailyOffersConfig : GameStaticData {
  int order = 0;  // higher ones come first
  bool active = false;
  std::string popup;                       // its panel: "DailyOfferPopup_7"
  int expiration = 0;                      // seconds that it lasts
  std::string shopId, shopId_1, shopId_2;  // the same pack at up to three prices
  RECORD_OF(GameStaticData, order, active, popup, expiration, shopId, shopId_1, shopId_2)

  const std::string& GetShopId() const { return shopId_2.empty() ? shopId : shopId_2; }
};

struct ShopTables {
  Dict<std::string, ShopItemConfig> shopItemConfigs;
  Dict<std::string, ShopGroupConfig> shopGroupConfigs;
  Dict<std::string, ShopGiftGachaConfig> shopGiftGachaConfigs;
  Dict<std::string, DailyOffersConfig> dailyOffersConfig;
  RECORD(shopItemConfigs, shopGroupConfigs, shopGiftGachaConfigs, dailyOffersConfig)

  static const ShopTables& Get() { return StaticDataService<ShopTables>::Instance().GameData; }
};

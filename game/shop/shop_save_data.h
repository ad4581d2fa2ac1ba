// What the shop remembers of the player.
#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "game/core/saving/offer_timer.h"

struct ShopItemSaveData {  // of an item with a time, or that can be bought only once
  std::string _id;
  JsonDateTime _startDate;
  bool _purchased = false;
  int _shown = 0;  // how often its popup has come
  SAVED_RECORD(_id, _startDate, _purchased, _shown)
};

struct HistoryItem {
  std::string id;  // a product of the store
  int count = 0;
  SAVED_RECORD(id, count)
};
struct IAPPurchaseHistoryData {
  std::vector<HistoryItem> list;
  SAVED_RECORD(list)
};

struct GemConditionalHistory {  // of the popup that offers missing gems
  int gemsCount = 0;
  bool isPurchased = false, isFirstPurchased = false;
  SAVED_RECORD(gemsCount, isPurchased, isFirstPurchased)
};

struct ShopSaveData {
  std::vector<ShopItemSaveData> _items;
  bool mainShopUnlocked = false;
  bool hasAnyPaid = false;                // a store price, once at least
  bool dailyOfferMapButtonFlied = false;  // the offers' button has come to its place at home
  IAPPurchaseHistoryData iapHistoryData;
  GemConditionalHistory gemConditionalHistory;
  SAVED_RECORD(_items, mainShopUnlocked, hasAnyPaid, dailyOfferMapButtonFlied, iapHistoryData,
               gemConditionalHistory)

  static const ShopSaveData& Read();
  static ShopSaveData& Edit();  // for one change, as StorageManager::Edit

  const ShopItemSaveData* Find(std::string_view id) const;
  ShopItemSaveData& Record(std::string_view id);  // makes it when there is none
  void CountStorePurchase(std::string_view product);
};

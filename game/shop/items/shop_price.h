// ShopPrice: how something of the shop is paid for, and with how much.
#pragma once
#include <string>

#include "engine/base/enumeration.h"
#include "engine/base/record.h"

// IAP: a price of the phone's store. RV: by watching a video.
ENUM(EPurchaseType, int, Free = 0, IAP = 1, HardCurrency = 2, SoftCurrency = 3, RV = 4)

struct ShopPrice {
  EPurchaseType purchaseType = EPurchaseType::Free;
  std::string iapId;  // the store's product; "None" can't be bought
  int iapRevenue = 0;
  std::string markingName;  // what a pack is called inside a list of packs
  int purchaseCount = 0;    // of gems or coins
  RECORD(purchaseType, iapId, iapRevenue, markingName, purchaseCount)
};

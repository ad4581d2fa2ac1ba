// Tells analytics what a purchase in the shop cost and gave. Call it once both have changed hands.
#pragma once
#include "game/common/analytics/transaction.h"

class ShopItem;
struct ShopPurchaseResult;

void SendShopTransaction(const ShopItem& item, const ShopPurchaseResult& result);
// What somebody else gives to whoever buys it: a part of the same purchase.
void SendWithPurchase(const ShopPurchaseResult& result, const RewardList& goods);
// The same for a pack with a store price that is told apart, with all that it has brought.
void SendShopTransaction(const ShopPurchaseResult& result, const RewardList& goods, const std::string& shopId,
                         Deed deed);

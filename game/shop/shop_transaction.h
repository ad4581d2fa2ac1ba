// Tells analytics what a purchase in the shop cost and gave. Call it once both have changed hands.
#pragma once

class ShopItem;
struct ShopPurchaseResult;

void SendShopTransaction(const ShopItem& item, const ShopPurchaseResult& result);

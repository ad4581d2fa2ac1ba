// What analytics learn about visits to shops and offers. Purchases are told as transactions.
#pragma once
#include <string>

struct AnalyticsShop {
  static void SendShopEnter(const std::string& shopName, const std::string& shopSource,
                            const std::string& shopId = {});
};

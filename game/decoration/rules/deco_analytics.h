// What the studios tell about how she plays with them.
#pragma once
#include <string>

class DecoItem;
class DecoPlacement;
class DecoStudio;
struct Price;

struct DecoAnalytics {
  static void SendUnlock(const DecoStudio& studio);
  static void SendUnlock(const DecoPlacement& placement);
  static void SendUse(const DecoItem& item, const DecoPlacement& placement,
                      const char* how);                               // "buy", "replace", "use"
  static void SendRoomChange(const DecoStudio& studio);               // it is her home now
  static void SendWay(const DecoStudio* from, const DecoStudio* to);  // null: from the home
  static void SendPurchase(const DecoItem& item, const Price& price);
  static void SendIncome(const std::string& currency, int count, const char* button);
};

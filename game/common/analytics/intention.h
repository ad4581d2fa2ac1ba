// AnalyticsDressUp: what the player was about to buy or upgrade. If she doesn't, analytics learn at which price she left.
//
//   AnalyticsDressUp::StartTransactionIntention(dress.id, AnalyticsDressUp::TRANSACTION_PURPOSE_BUY);
//   AnalyticsDressUp::UpdateTransactionIntention({{"HardCurrency", 30}});        // each price that she is shown
//   AnalyticsDressUp::CommitTransactionIntention(AnalyticsDressUp::TRANSACTION_RESULT_CANCEL);
#pragma once
#include <string>
#include <vector>

#include "game/items/inventory/price.h"

class AnalyticsDressUp {
 public:
  static constexpr const char *TRANSACTION_PURPOSE_BUY = "purchase", *TRANSACTION_PURPOSE_UPGRADE = "upgrade";
  static constexpr const char *TRANSACTION_RESULT_SUCCESS = "success", *TRANSACTION_RESULT_CANCEL = "cancel",
                              *TRANSACTION_RESULT_TIMEOUT = "timeout";

  struct Cost {
    std::string id;  // of a prop: "HardCurrency", "Booster_Dress"
    double count = 0;
  };

  // There is one at a time; a new one drops the one before. It belongs to the mission that is under way.
  static void StartTransactionIntention(const std::string& itemId, const std::string& purpose);
  static void UpdateTransactionIntention(GameLockType lockType, double value);
  static void UpdateTransactionIntention(const std::vector<Cost>& costs);  // one price, made of all of them
  // As the phone's store shows it: "€" and 4.99. Without a currency it is "iap".
  static void UpdateStorePrice(const std::string& currency, double value);
  static void CommitTransactionIntention(const std::string& result);
  static void ClearTransactionIntention();
};

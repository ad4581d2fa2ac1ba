/*
 * Passes levels and revenue to SdkEventModule and compares the names of the events that each call
 * sends. The module remembers what it has told, so the calls within a test build on each other and
 * their order matters.
 */
#include "game/common/analytics/sdk_events.h"

#include "game/core/saving/storage_manager.h"
#include "game/services/store_prices.h"
#include "tests/game/common/analytics/events_told.h"
#include "tests/game/whole_game.h"

class SdkEventsTest : public WholeGame {
 protected:
  std::string After(std::function<void(SdkEventModule&)> what) {
    told.all.clear();
    what(GameEntry::GetModule<SdkEventModule>());
    return told.Names();
  }
  EventsTold told;
};

TEST_F(SdkEventsTest, EachMilestoneIsToldOnce) {
  EXPECT_EQ(After([](auto& module) { module.OnLevelReached(7); }), "reached_level_5");
  EXPECT_EQ(After([](auto& module) { module.OnLevelReached(4); }), "");
  // 25 passes 10 and 20 in one call; 5 was told for level 7 and isn't repeated.
  EXPECT_EQ(After([](auto& module) { module.OnLevelReached(25); }), "reached_level_10 reached_level_20");
  EXPECT_EQ(After([](auto& module) { module.OnRevenue(0.8); }), "");
  // 0.8 + 0.3 = 1.1, so the revenue is summed over calls and not judged one by one.
  EXPECT_EQ(After([](auto& module) { module.OnRevenue(0.3); }), "revenue_1");
  EXPECT_EQ(After([](auto& module) { module.OnRevenue(-5); }), "");
  EXPECT_EQ(After([](auto& module) { module.OnRevenue(30); }), "revenue_5 revenue_20");
}

TEST_F(SdkEventsTest, PurchasesCountInDollars) {
  StorePrices::ReportPaid("gems_001");
  const double total = GameEntry::GetModule<StorageManager>().StorageData().sdkEventSaveData->sentRevenue;
  EXPECT_GT(total, 0.5);
  EXPECT_LT(total, 10);
}

/*
 * Writes small tables, starts the game on them and checks what the loaded data then says: which
 * missions an experiment group gets, and what a level gives. The tables have to be written before
 * Start.
 */
#include "game/missions/client_mission_config.h"

#include "game/common/level/stylist_xp_config.h"
#include "game/services/experiments/s43_ab_test.h"
#include "tests/game/items/items_test.h"

TEST_F(ItemsTest, AnExperimentHasItsOwnMissionsWhereTheyShip) {
  WriteTable("clientMissionConfig", R"({"0001": {"id": "0001"}})");
  WriteTable("clientMissionRewardConfig", R"({"0001": {"id": "0001"}})");
  WriteTable("clientMissionConfig_S43_G", R"({"G1": {"id": "G1"}})");
  const auto& tables = StaticDataService<ClientMissionConfigJson>::Instance().GameData;
  Start();
  EXPECT_TRUE(tables.clientMissionConfig.Find("0001"));
  ABTestValue::Result_S43 = ABTestGroup::G;
  Start();
  // The group is static and would reach into later tests, so it is put back as soon as Start has
  // used it.
  ABTestValue::Result_S43 = ABTestGroup::None;
  EXPECT_TRUE(tables.clientMissionConfig.Find("G1"));
  // The group's table replaces the common one and isn't merged with it.
  EXPECT_EQ(tables.clientMissionConfig.size(), 1u);
  EXPECT_TRUE(tables.clientMissionRewardConfig.Find("0001")) << "there is no other";
}

TEST_F(ItemsTest, ALevelThatBroughtAClientBringsCoins) {
  WriteTable("stylistXpConfig", R"({
    "2": {"id": "2", "level": 2, "cumulativeXp": 10, "rewardConfig": {"rewardId": "SE_Client", "count": 1}}})");
  Start();
  ASSERT_TRUE(StylistLevels::RewardOf(2));
  EXPECT_EQ(StylistLevels::RewardOf(2)->rewardId, "SoftCurrency");
  EXPECT_EQ(StylistLevels::RewardOf(2)->count, 100);
}

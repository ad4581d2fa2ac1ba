/*
 * Runs the manager that fetches assets ahead of play against a source that answers from memory.
 * Each test sets the player's level, the levels and events on offer and the groups that fail, lets
 * the manager run, and compares the order in which groups were asked for. The word "all" at the
 * end shows that the manager also announced that it was done.
 */
#include "game/downloads/ahead/asset_group_manager.h"

#include "tests/game/downloads/download_test.h"

namespace {

class AssetGroupManagerTest : public DownloadTest {
 protected:
  void Make(std::vector<int> levels, EventAssetConfigurations events = {},
            std::vector<ActivityScheduleConfig> schedule = {}) {
    manager = MakeRef<AssetGroupManager>(Source(), Levels(levels), std::move(events), std::move(schedule));
    manager->onAllDownloaded.Add(&owner, [this] { order += "all"; });
  }
  Ref<AssetGroupManager> manager;
};

TEST_F(AssetGroupManagerTest, GoesByLevelsAndPutsNearEventsBetweenHighOnes) {
  EventAssetConfigurations events;
  events.eventInfos = {{.eventId = "Maze", .entryInfos = {{1, {"m1"}}, {2, {"m2"}}, {3, {"m3"}}}}};
  playerLevel = 2;
  // Level 3 is left out for a player at 2. The running event's entry goes between the high levels
  // 18 and 19, and its other entries wait until the levels are through.
  Make({3, 4, 5, 18, 19}, events, {Run("over", "Maze", 1, "2026-02-01"), Run("now", "Maze", 2, "2026-02-27")});
  EXPECT_TRUE(RunUntilDone(manager->PrepareAssetsAsync()));
  EXPECT_EQ(order, "4 5 18 Maze_2 19 Maze_1 Maze_3 all");
}

TEST_F(AssetGroupManagerTest, HigherLevelsComeFirstOnceSheIsFar) {
  playerLevel = 20;
  Make({4, 19, 20, 21});
  EXPECT_TRUE(RunUntilDone(manager->PrepareAssetsAsync()));
  EXPECT_EQ(order, "20 21 all");
  order.clear();
  device.clear();
  // The two levels may be given in either order; the range is fetched upwards.
  EXPECT_TRUE(RunUntilDone(manager->DownloadLevelToLevel(19, 2)));
  EXPECT_EQ(order, "4 19 ");
}

TEST_F(AssetGroupManagerTest, AnEventThatFailsIsLeftOutOfThisRun) {
  EventAssetConfigurations events;
  events.eventInfos = {{.eventId = "Maze", .entryInfos = {{1, {"m1"}}, {2, {"m2"}}}}};
  broken["highLevelEvent_Maze_1"] = "the server sends rubbish";
  Make({}, events);
  EXPECT_TRUE(RunUntilDone(manager->PrepareAssetsAsync()));
  // The failed entry is asked for once, and the run still ends as done.
  EXPECT_EQ(order, "Maze_1 Maze_2 all");
}

TEST_F(AssetGroupManagerTest, GoesOnWhenTheNetworkIsBack) {
  broken["highLevel_5"] = "ConnectionError : No Internet Connection";
  Make({5, 6});
  isConnected = false;
  EXPECT_TRUE(RunUntilDone(manager->PrepareAssetsAsync()));
  // Without a connection the run ends after its first failure: 6 isn't tried and nothing is
  // announced.
  EXPECT_EQ(order, "5 ");
  isConnected = true;
  manager->OnNetworkStatusChanged(NetworkStatus::Disconnected, NetworkStatus::Connected);
  EXPECT_EQ(order, "5 5 ");
  manager->OnNetworkStatusChanged(NetworkStatus::Disconnected, NetworkStatus::Connected);  // one run at a time
  broken.clear();
  // The waiting run needs about half a minute of frames before it asks for 5 again.
  for (int i = 0; i < 31 * 60; ++i) RunFrame(1.0 / 60);
  EXPECT_EQ(order, "5 5 5 6 all");
}

}  // namespace

/*
 * Runs the downloader that walks through level and event groups, and checks the order of its
 * requests against a source that answers from memory. Each test builds a downloader, launches it
 * and steps frames until the task ends or a limit is reached. Between the steps it may pause the
 * downloader, cut the connection or listen to the analytics. The device's contents and the order
 * asked for stay in the fixture, so a second downloader in the same test finds what the first one
 * fetched.
 */
#include "tests/game/downloads/download_test.h"

namespace {

class GroupDownloaderTest : public DownloadTest {
 protected:
  void Make(std::vector<int> levels, EventAssetConfigurations events = {},
            std::vector<ActivityScheduleConfig> schedule = {}, int eventStartLevel = 21) {
    downloader = MakeRef<GroupDownloader>(Source(), Levels(levels),
                                          EventAssetOrganizer(std::move(events), std::move(schedule)),
                                          eventStartLevel);
  }
  Ref<GroupDownloader> downloader;
};

TEST_F(GroupDownloaderTest, HerOwnLevelsComeFirstAndEventsOnceTheyAreNear) {
  EventAssetConfigurations events;
  events.eventInfos = {{.eventId = "Maze", .entryInfos = {{1, {"m1"}}, {2, {"m2"}}, {3, {"m3"}}}},
                       {.eventId = "Wheel", .generalAssetIds = {"w"}}};
  Make({3, 4, 5, 6, 7, 8, 9}, events,
       {Run("later", "Wheel", 1, "2026-04-01"), Run("now", "Maze", 2, "2026-02-27"),
        Run("over", "Maze", 1, "2026-02-01")},
       8);
  EXPECT_TRUE(RunUntilDone(downloader->LaunchAsync()));
  // She is at 5, so her own level and the next come first, then the one below, then those above; 3
  // is too far behind. Events begin once level 8 is through: the running entry, then the coming
  // one, and the remaining entries after level 9.
  EXPECT_EQ(order, "5 6 4 7 8 Maze_2 Wheel_1 9 Maze_3 Maze_1 ");
}

// None of our levels reaches the one at which events open.
TEST_F(GroupDownloaderTest, APassEndsAlsoWhenNoLevelOpensTheEvents) {
  EventAssetConfigurations events;
  events.eventInfos = {{.eventId = "Maze", .entryInfos = {{1, {"m1"}}}}};
  broken["highLevel_7"] = "the server sends rubbish";
  // Level 4 is on the device already and isn't asked for.
  device = {"asset4"};
  Make({4, 5, 6, 7}, events, {Run("now", "Maze", 1, "2026-02-27")});
  EXPECT_TRUE(RunUntilDone(downloader->LaunchAsync()));
  // Level 7 fails without a retry and no level comes near 21, yet the event still gets its turn at
  // the end.
  EXPECT_EQ(order, "5 6 7 Maze_1 ");
  // With neither levels nor events the launch must end as well.
  Make({});
  EXPECT_TRUE(RunUntilDone(downloader->LaunchAsync()));
}

TEST_F(GroupDownloaderTest, APauseLetsNothingNewBegin) {
  Make({4, 5, 6});
  // The first level that arrives pauses the downloader from within its own callback.
  downloader->onLevelDownloaded.Add(&owner, [this](int) { downloader->isPaused = true; });
  const Task<> launch = downloader->LaunchAsync();
  EXPECT_FALSE(RunUntilDone(launch, 100));
  const std::string before = order;
  // The listener goes before the pause is lifted, or the next level would pause it again.
  downloader->onLevelDownloaded.RemoveAll(&owner);
  downloader->isPaused = false;
  EXPECT_TRUE(RunUntilDone(launch));
  // Groups may already be under way when the pause begins, so only the fact that some were held
  // back is checked, not how many.
  EXPECT_LT(before.size(), order.size());
  EXPECT_EQ(order, "5 6 4 ");
}

TEST_F(GroupDownloaderTest, ALostConnectionIsWaitedFor) {
  broken["highLevel_5"] = "ConnectionError : No Internet Connection";
  isConnected = false;
  Make({4, 5});
  const Task<> launch = downloader->LaunchAsync();
  EXPECT_FALSE(RunUntilDone(launch, 50));
  // While the connection is gone the failed group isn't asked for again.
  EXPECT_EQ(order, "5 ");
  isConnected = true;
  EXPECT_TRUE(RunUntilDone(launch));
  // Level 5 stays broken after the connection returns. It is tried twice more, then left for level
  // 4.
  EXPECT_EQ(order, "5 5 5 4 ");
}

TEST_F(GroupDownloaderTest, TheFirstRunOfAnEventComesWithItsLevel) {
  std::string told;
  GameAnalytics::OnEvent().Add(&owner, [&](const std::string& name, const AnalyticsParameters& parameters) {
    told += name + ":";
    for (const auto& [key, value] : parameters) told += value.Text() + ",";
    told += " ";
  });
  EventAssetConfigurations events;
  events.eventInfos = {{.eventId = "Wheel",
                        .circular = true,
                        .unlockLevel = 5,
                        .firstEntryIndex = 1,
                        .entryInfos = {{1, {"w1"}}, {2, {"w2"}}}}};
  EventSchedule::NextRun = [](const std::string&) { return 1; };
  Make({5}, events, {Run("now", "Wheel", 9, "2026-03-01")}, 5);
  EXPECT_TRUE(RunUntilDone(downloader->LaunchAsync()));
  // The event's first entry has no request of its own: it travels with level 5, where the event
  // unlocks. Analytics still tell it as a separate download, started and ended between those of
  // the level.
  EXPECT_EQ(order, "5 Wheel_2 ");
  EXPECT_EQ(
      told,
      "bg_download_start: level_download_start:5, liveops_download_start:Wheel,1, level_download_end:5,1, "
      "liveops_download_end:Wheel,1,1, liveops_download_start:Wheel,2, liveops_download_end:Wheel,2,1, ");
  told.clear();
  Make({4, 5});  // the next run of the game: only higher levels would be told
  EXPECT_TRUE(RunUntilDone(downloader->LaunchAsync()));
  EXPECT_EQ(told, "");
}

}  // namespace

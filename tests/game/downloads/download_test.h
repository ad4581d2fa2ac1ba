// Downloads that end at once, and tell in which order they were asked for.
#pragma once
#include <map>
#include <set>

#include "engine/loop/frame.h"
#include "game/core/analytics/game_analytics.h"
#include "game/downloads/ahead/group_downloader.h"
#include "tests/game/core/core_test.h"

// Fixture for the downloaders: its source answers from the fields below, so a test changes the
// level, the connection or the failures simply by setting them, even during a run.
class DownloadTest : public CoreTest {
 protected:
  DownloadTest() {
    // Frames and the schedule hook outlive a single test, so both are cleared before and after
    // each one.
    EndAllFrames();
    EventSchedule::NextRun = nullptr;  // of a game before this test
  }
  ~DownloadTest() override {
    EndAllFrames();
    GameAnalytics::OnEvent().RemoveAll(&owner);
    EventSchedule::NextRun = nullptr;
  }

  DownloadSource Source() {
    return {.playerLevel = [this] { return playerLevel; },
            .isOnDevice =
                [this](const std::vector<std::string>& ids) {
                  return std::ranges::all_of(ids, [this](const std::string& id) { return device.contains(id); });
                },
            .prepare =
                [this](std::string group, std::vector<std::string> ids) {
                  // Written before the outcome is known, so failed attempts and repeats show up
                  // too. The kind of group is cut off at the first underscore:
                  // highLevelEvent_Maze_1 becomes Maze_1.
                  order += group.substr(group.find('_') + 1) + " ";
                  const std::string error = broken.contains(group) ? broken[group] : "";
                  // Only a success puts the assets on the device, so a failed group still counts
                  // as lacking.
                  if (error.empty()) device.insert(ids.begin(), ids.end());
                  return Answer(error);
                },
            .isConnected = [this] { return isConnected; }};
  }
  static LevelAssetConfigurations Levels(const std::vector<int>& levels) {
    LevelAssetConfigurations list;
    // Each level has a single asset, named after it, such as asset4.
    for (const int level : levels) list.levelInfos.push_back({level, {"asset" + std::to_string(level)}});
    return list;
  }
  // The text is taken by value so that the coroutine keeps its own copy.
  static Task<AsyncResult<>> Answer(std::string error) {
    co_return error.empty() ? AsyncResult<>().DoSucceed() : AsyncResult<>().DoFail(6, error);
  }
  // Bounded by a number of frames, so that a task that never ends fails the test and doesn't hang
  // it.
  static bool RunUntilDone(const Task<>& task, int frames = 500) {
    for (int i = 0; i < frames && !task.IsDone(); ++i) RunFrame(1.0 / 60);
    return task.IsDone();
  }
  static ActivityScheduleConfig Run(const std::string& id, const std::string& event, int index,
                                    const std::string& start, int days = 7) {
    ActivityScheduleConfig run;
    run.id = id;
    run.eventType = event;
    run.ActivityIndex = index;
    run.Duration = days;
    run.StartDate = start;
    return run;
  }

  int playerLevel = 5;
  bool isConnected = true;
  std::set<std::string> device;
  std::map<std::string, std::string> broken;  // why a group fails
  std::string order;
  Object owner;
};

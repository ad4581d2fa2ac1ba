// The calendar and the tasks that ship can be played as they stand.
#include <set>

#include "game/common/event_schedule.h"
#include "game/events/event_mission.h"
#include "game/events/fashion_week/fashion_week_config.h"
#include "game/events/get_the_look/get_the_look.h"
#include "game/events/repeat_schedule.h"
#include "tests/content/tables.h"
#include "tests/game/core/core_test.h"
#include "tests/source_folder.h"

namespace {

// Holds the shipped tables against each other, so that a slip in the content fails here and not in
// play. The constructor points the read-only folder at the built content before LoadAll, which
// reads from it. Failures name table and row through PlaceOf.
struct ShippedEvents : CoreTest {
  ShippedEvents() {
    GameFolders().readOnly = SourceFile("/build/content");
    StaticTableHolders::LoadAll();
  }
};

TEST_F(ShippedEvents, NeverRunTwiceAtOnce) {
  // A set, so that each kind is looked at once in the second pass, however many rows it has.
  std::set<std::string> kinds;
  for (const auto& [id, row] :
       StaticDataService<ActivityScheduleConfigJson>::Instance().GameData.activityScheduleConfig) {
    GameEventType type;
    EXPECT_TRUE(ParseEnum(row.eventType, type))
        << PlaceOf("activityScheduleConfig", id) << "there is no event " << row.eventType;
    DateTime start;
    // An empty start date is allowed; just a filled one has to parse.
    EXPECT_TRUE(row.StartDate.empty() || ParseText(row.StartDate, start))
        << PlaceOf("activityScheduleConfig", id) << row.StartDate << " is no date";
    kinds.insert(row.eventType);
  }
  for (const std::string& kind : kinds) {
    const std::vector<ScheduledRun>& runs = EventSchedule::Runs(kind);
    // Comparing neighbours is enough, as the order carries along the chain. A run may begin at the
    // very moment the last one ends, but an equal ActivityIndex fails. A kind with a single run
    // passes.
    for (std::size_t i = 1; i < runs.size(); ++i) {
      const std::string place = PlaceOf("activityScheduleConfig", runs[i].config->id);
      EXPECT_LT(runs[i - 1].config->ActivityIndex, runs[i].config->ActivityIndex)
          << place << "a number comes twice";
      EXPECT_LE(runs[i - 1].End(), runs[i].start) << place << "it begins before the last one has ended";
    }
  }
}

TEST_F(ShippedEvents, HaveTasksThatCanBeDone) {
  for (const auto& [id, row] :
       StaticDataService<EventMissionConfigJson>::Instance().GameData.eventMissionConfig) {
    const std::string place = PlaceOf("eventMissionConfig", id);
    EXPECT_NE(row.misType, EEventMisType::None) << place << "there is no such task";
    EXPECT_GT(row.requireAmount, 0) << place << "it asks for nothing";
    EXPECT_TRUE(Has("multilingualConfig", row.des)) << place << row.des << " is no text";
    // A reward may be a dress, a prop or a reward group, so one of the three tables has to know
    // it.
    EXPECT_TRUE(Has("propConfigDress", row.reward.rewardId) || Has("propConfig", row.reward.rewardId) ||
                Has("propConfigRewardGroup", row.reward.rewardId))
        << place << "nothing is called " << row.reward.rewardId;
  }
}

// A look is whole when all its tasks are done, and each brings something new.
TEST_F(ShippedEvents, GiveEachPieceOfALookForOneTask) {
  for (const auto& [id, look] : StaticDataService<GTLEventConfigJson>::Instance().GameData.getTheLookConfig) {
    // The sets must be equal, which fails both for a piece that no task gives and for a reward
    // from outside the collection. Sets hide doubles, though: rewards A, A, B would equal pieces
    // A, B. That is why each insert has to report a new entry.
    std::set<std::string> given, pieces;
    for (const EventMissionConfig* task : EventMission::RowsOf(id))
      EXPECT_TRUE(given.insert(task->reward.rewardId).second) << PlaceOf("eventMissionConfig", task->id);
    for (const auto& [piece, row] : ReadTable("propConfigDress"))
      if (row.Text("collectionId") == look.collectionId) pieces.insert(piece);
    EXPECT_EQ(given, pieces) << PlaceOf("getTheLookConfig", id);
  }
}

// Twelve buttons close a coat, and all clothes of its collection are among what they bring.
TEST_F(ShippedEvents, CloseEachCoatWithTwelveButtonsAndItsWholeCollection) {
  for (const auto& [id, week] :
       StaticDataService<FashionWeekConfigJson>::Instance().GameData.fashionWeekConfig) {
    const FashionWeekLevels levels = FashionWeekTables::GetRewardConfigs(id);
    EXPECT_TRUE(FashionWeekTables::IsSound(levels))
        << PlaceOf("fashionWeekConfig", id) << "it needs twelve levels, each dearer than the last";
    // Free and premium rewards count alike, so a piece may come by either way. Here the levels may
    // bring more than the collection, so only the direction from piece to reward is checked,
    // unlike for the looks.
    std::set<std::string> given;
    for (const FashionWeekRewardConfig* level : levels)
      given.insert({level->FreeReward.rewardId, level->PremiumReward.rewardId});
    for (const auto& [piece, row] : ReadTable("propConfigDress"))
      if (row.Text("collectionId") == week.CollectionId)
        EXPECT_TRUE(given.contains(piece)) << PlaceOf("fashionWeekConfig", id) << piece << " is missing";
  }
}

}  // namespace

// The tasks of timed events: what each counts, and that its reward comes exactly once.
#include <set>

#include "game/core/basics/global_event.h"
#include "game/core/saving/storage_manager.h"
#include "game/events/event_mission.h"
#include "game/events/event_mission_kinds.h"
#include "game/items/inventory/game_prop_manager.h"
#include "game/missions/mission_manager.h"
#include "tests/game/whole_game.h"

namespace {

// Makes single tasks from handwritten rows, sends them deeds through GlobalEvent and looks at
// their progress, state and pay. RunningEvent is the event they belong to: it began a day ago and
// lasts three, and its phase is a plain field, so a test can turn it back to Teaser. The fixture
// owns the event and one row with its save. A task is released before that row or save is filled
// anew for the next.
struct RunningEvent : IEvent {
  EventState phase = EventState::Active;
  std::string eventId() const override { return "Run"; }
  GameEventType eventType() const override { return GameEventType::Birthstone; }
  DateTime startTime() const override { return DateTime::Now().AddDays(-1); }
  int durationDay() const override { return 3; }
  EventState state() const override { return phase; }
};

struct Tasks : WholeGame {
  RunningEvent run;
  EventMissionConfig row;
  EventMissionData saved;

  // Each call overwrites the shared row and save, so a task that must live on needs its own, as in
  // the test of the last one. The reward of 50 coins is what the tests of payment count on. The
  // result is null if Create turns the row down.
  Ref<EventMission> Make(EEventMisType type, int amount, Condition first = {}, Condition second = {}) {
    row = {};
    row.id = "task";
    row.misType = type;
    row.requireAmount = amount;
    row.condition1 = std::move(first);
    row.Condition2 = std::move(second);
    row.reward = {"SoftCurrency", 50};
    saved = {};
    return EventMission::Create(row, saved, &run, FeatureID::None);
  }
};

template <class... Values>
std::function<void()> Deed(EEventMisType type, Values... values) {
  // The values are copied into the function, so it can be kept in a table and run more than once.
  // Ids are given as std::string because a bare literal would be deduced as const char*.
  return [=] { GlobalEvent::DispatchEvent(type, values...); };
}

TEST_F(Tasks, CountTheirDeeds) {
  using enum EEventMisType;
  using When = ConditionType;
  using Look = std::vector<std::string>;
  // Coin tasks are tried through the bag itself, without a deed sent by hand; a negative count
  // spends. The lambda keeps the view, not the text, so the id has to be a constant that outlives
  // it.
  const auto give = [](std::string_view id, int count) {
    return [=] { GameEntry::GetModule<GamePropManager>().AddItem(id, count); };
  };
  // A case holds the task, the deed and the progress expected after doing it once. Many come in
  // pairs that mark a border: a task for 2 stars counts a mission with 3 but not one with 1, and
  // upgrade level 3 is met by 3 but not by 2. CollectStars adds up the stars, so the deed that
  // counts 1 for CompleteStarMission counts 3 there.
  const struct {
    EEventMisType type;
    Condition first, second;
    std::function<void()> deed;
    int count;
  } cases[] = {{CompleteAnyClientMission, {}, {}, Deed(CompleteClientMission, std::string("Client_01")), 1},
               {CompleteAnyClientMission, {}, {}, Deed(CompleteAnyClientMission), 1},
               {CompleteClientMission,
                {When::ClientId, "Client_01"},
                {},
                Deed(CompleteClientMission, std::string("Client_01")),
                1},
               {CompleteClientMission,
                {When::ClientId, "Client_01"},
                {},
                Deed(CompleteClientMission, std::string("Client_02")),
                0},
               {CompleteStarMission, {When::Star, "2"}, {}, Deed(CompleteStarMission, 1), 0},
               {CompleteStarMission, {When::Star, "2"}, {}, Deed(CompleteStarMission, 3), 1},
               {CollectStars, {}, {}, Deed(CompleteStarMission, 3), 3},
               {EEventMisType::LevelUp, {}, {}, Deed(EEventMisType::LevelUp), 1},
               {UpgradeAnyItem, {}, {}, Deed(UpgradeItem, std::string("Dress_SeaPearl"), 2), 1},
               {UpgradeItemLevel,
                {When::UpgradeLevel, "3"},
                {},
                Deed(UpgradeItem, std::string("Dress_SeaPearl"), 2),
                0},
               {UpgradeItemLevel,
                {When::UpgradeLevel, "3"},
                {},
                Deed(UpgradeItem, std::string("Dress_SeaPearl"), 3),
                1},
               {UpgradeItem,
                {When::ItemCategory, "Dress"},
                {When::UpgradeLevel, "3"},
                Deed(UpgradeItem, std::string("Dress_SeaPearl"), 3),
                1},
               {UpgradeItem,
                {When::ItemCategory, "Shoes"},
                {When::UpgradeLevel, "3"},
                Deed(UpgradeItem, std::string("Dress_SeaPearl"), 3),
                0},
               // A look counts once, however many of its pieces fit.
               {UseItem,
                {When::ItemCategory, "Dress"},
                {},
                Deed(UseItem, Look{"Dress_SeaPearl", "Dress_HedgeMaze"}),
                1},
               {UseItem, {When::ItemCategory, "Shoes"}, {}, Deed(UseItem, Look{"Dress_SeaPearl"}), 0},
               {EarnCoins, {}, {}, give(PropID::SoftCurrency, 7), 7},
               {EarnCoins, {}, {}, give(PropID::HardCurrency, 7), 0},
               {SpendCoins, {}, {}, give(PropID::SoftCurrency, -5), 5},
               {SpendCoins, {}, {}, give(PropID::SoftCurrency, 5), 0}};
  for (const auto& one : cases) {
    // The amount of 100 lies far above the highest count, 7, so no case finishes its task.
    const Ref<EventMission> task = Make(one.type, 100, one.first, one.second);
    ASSERT_TRUE(task) << NameOf(one.type);
    one.deed();
    EXPECT_EQ(task->progress(), one.count) << NameOf(one.type);
    // The very same deed must add nothing while the event is only announced. All cases share this
    // event, so the phase is set back before the next one.
    run.phase = EventState::Teaser;
    one.deed();
    EXPECT_EQ(task->progress(), one.count) << NameOf(one.type) << " counts before its event begins";
    run.phase = EventState::Active;
    task->Release();
  }
}

TEST_F(Tasks, WithoutWhatTheyNeedAreLeftOut) {
  using enum EEventMisType;
  // A star task needs its number of stars, the number has to be readable, and a category has to
  // exist. Otherwise there is no task at all, rather than one that can't be done.
  EXPECT_FALSE(Make(CompleteStarMission, 1));
  EXPECT_FALSE(Make(CompleteStarMission, 1, {ConditionType::Star, "many"}));
  EXPECT_FALSE(Make(UseItem, 1, {ConditionType::ItemCategory, "Spoon"}));
  EXPECT_FALSE(Make(LeaderboardOOTD, 1));
}

TEST_F(Tasks, BringTheirRewardOnce) {
  const auto coins = [] { return GameEntry::GetModule<GamePropManager>().SoftCurrencyCount(); };
  const int before = coins();
  Ref<EventMission> task = Make(EEventMisType::LevelUp, 1);
  // Claiming too early is refused and must not use up the reward, since the claim after the deed
  // still pays.
  EXPECT_FALSE(task->Claim());
  GlobalEvent::DispatchEvent(EEventMisType::LevelUp);
  EXPECT_EQ(task->state(), EEventMisState::UnclaimedAni);
  EXPECT_TRUE(task->Claim());
  EXPECT_FALSE(task->Claim());
  // Release pays a finished task that wasn't claimed. This one was, so the sum stays at 50; the
  // second task isn't, and its release brings the other 50.
  task->Release();
  EXPECT_EQ(coins(), before + 50);

  task = Make(EEventMisType::LevelUp, 1);  // one that she forgets to collect
  GlobalEvent::DispatchEvent(EEventMisType::LevelUp);
  task->Release();
  EXPECT_EQ(coins(), before + 100);
}

TEST_F(Tasks, TheLastOneWaitsForAllOthers) {
  const Ref<EventMission> first = Make(EEventMisType::LevelUp, 1);
  // A copy with a save of its own, because calling Make again would overwrite what the first task
  // was made from.
  EventMissionConfig lastRow = row;
  lastRow.misType = EEventMisType::CompleteAllMissions;
  EventMissionData lastSaved;
  const Ref<EventMission> last = EventMission::Create(lastRow, lastSaved, &run, FeatureID::None);
  last->SetAllPrevious({first});
  EXPECT_EQ(last->state(), EEventMisState::Locked);
  GlobalEvent::DispatchEvent(EEventMisType::LevelUp);
  // The first task is done but not yet claimed, so being done is enough to unlock the last one.
  EXPECT_EQ(last->state(), EEventMisState::UnclaimedAni);
}

// No mission can be played again then.
TEST_F(Tasks, CanBeDoneByAPlayerWithAllStars) {
  MissionManager& missions = GameEntry::GetModule<MissionManager>();
  const Ref<EventMission> early = Make(EEventMisType::CollectStars, 10);
  GlobalEvent::DispatchEvent(EEventMisType::CompleteOOTDMission);
  EXPECT_EQ(early->progress(), 0) << "there are clients enough";
  early->Release();
  // The guard ends the loop if some mission never goes away; the check on the stars then fails,
  // instead of the test hanging.
  for (int guard = 0; guard < 2000 && missions.WhatIsLeft().missions > 0; ++guard) {
    ClientMission& next = *missions.Missions().front();
    missions.Accept(next);
    // Each mission is finished with the score for its most stars, so that none is left to be won
    // by playing it again.
    missions.Finish(next, next.Config().ScoreOf(next.Config().MostStars()));
  }
  ASSERT_EQ(missions.WhatIsLeft().stars, 0);
  using enum EEventMisType;
  const std::set<EEventMisType> byMissions{CompleteClientMission, CompleteAnyClientMission,
                                           CompleteStarMission, CollectStars, EEventMisType::LevelUp};
  int tried = 0;
  for (const auto& [id, config] :
       StaticDataService<EventMissionConfigJson>::Instance().GameData.eventMissionConfig) {
    // Only tasks that live on client missions need another way; the rest are left to their own
    // deeds.
    if (!byMissions.contains(config.misType)) continue;
    ++tried;
    saved = {};
    const Ref<EventMission> task = EventMission::Create(config, saved, &run, FeatureID::None);
    ASSERT_TRUE(task) << id;
    // With all stars won, one of these deeds must count as one step for each such task, whatever
    // its conditions: a task that asks for 5 is done after 5.
    for (int i = 0; i < config.requireAmount; ++i) GlobalEvent::DispatchEvent(CompleteOOTDMission);
    EXPECT_EQ(task->state(), EEventMisState::UnclaimedAni) << id;
    EXPECT_FALSE(task->des().empty());
    task->Release();
  }
  // Without this the test would pass even if the filter had skipped every row.
  EXPECT_GT(tried, 10);
}

TEST_F(Tasks, OfAnotherModeLeadThere) {
  for (const EEventMisType type :
       {EEventMisType::CompleteOOTDMission, EEventMisType::CompleteContest, EEventMisType::PlayTopStylist,
        EEventMisType::PlayWIW, EEventMisType::ClaimFirstWeekReward}) {
    // The lookup may find nothing, so it is checked before go, and an entry without go fails as
    // well.
    const EventTaskWay* way = Registry<EventTaskWay>::Find(type, &EventTaskWay::type);
    EXPECT_TRUE(way && way->go) << NameOf(type);
  }
}

}  // namespace

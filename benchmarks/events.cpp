// What timed events cost: each return home looks at all of them, and the player turns to their page.
#include <benchmark/benchmark.h>

#include "benchmarks/whole_game.h"
#include "game/common/activities.h"
#include "game/common/event_runs.h"
#include "game/common/event_schedule.h"
#include "game/core/basics/game_global_util.h"
#include "game/core/basics/global_event.h"
#include "game/events/event_card.h"
#include "game/events/event_mission.h"
#include "game/events/game_event_manager.h"
#include "game/missions/list/activity_main_view.h"

namespace {

// Begins a day before it is made and lasts five days, so it is in its second day throughout a
// benchmark. begun is set once, with the object, so startTime gives the same answer at each call
// though the clock goes on.
struct RunningEvent : IEvent {
  int number = 0;
  std::string eventId() const override { return "Bench_" + std::to_string(number); }
  GameEventType eventType() const override { return GameEventType::FashionMerge; }
  DateTime startTime() const override { return begun; }
  int durationDay() const override { return 5; }
  std::string name() const override { return "Regatta"; }
  std::string GetIconPath() const override { return "pictures/tide_card"; }
  std::string GetGuestPath() const override { return "pictures/tide_half"; }
  std::vector<std::string> GetPieces() const override { return {"Dress_SeaPearl", "Dress_HedgeMaze"}; }
  const DateTime begun = DateTime::Now().AddDays(-1);
};

bool areOn = false;  // the other benchmarks see none of them

// Each number makes a class of its own, and so a control with its own event. That lets one
// template stand for twenty different timed events.
template <int number>
struct Control : IEventControl {
  std::unique_ptr<RunningEvent> event;
  // Controls 0 to 11 show an event and 12 to 19 answer null, though these do the same work in
  // CheckGenerateEvent. Before the first check with areOn set, event is still empty and even the
  // first twelve answer null.
  IEvent* BaseEvent() const override { return areOn && number < 12 ? event.get() : nullptr; }
  bool CheckGenerateEvent() override {
    if (!areOn) return false;
    if (!event) event = std::make_unique<RunningEvent>();
    event->number = number;
    // The run that is found isn't used for the event: it is looked up for its cost alone, once per
    // control, so one pass over all events goes through the calendar up to twenty times.
    benchmark::DoNotOptimize(EventRuns("FashionMerge", {}).Current([](const ScheduledRun& run) {
      return GameEntry::GetModule<GameEventManager>().MayBegin(run);
    }));
    return false;
  }
  // Instance takes no argument, so a plain pointer to it can stand in the registry. The control is
  // made at the first call and lives until the program ends.
  static IEventControl& Instance() {
    static Control control;
    return control;
  }
};

template <int... numbers>
bool RegisterAll(std::integer_sequence<int, numbers...>) {
  // The fold stops at the first Add that returns false, and then the card isn't registered either.
  return (Registry<TimedEvent>::Add({GameEventType::FashionMerge, &Control<numbers>::Instance}) && ...) &&
         Registry<EventCard>::Add({.type = GameEventType::FashionMerge, .open = [](IEvent&) {}});
}
// Runs before main, for every benchmark of the program. That is why the controls need areOn to
// stay out of the others' way.
const bool areRegistered = RegisterAll(std::make_integer_sequence<int, 20>());

struct Events {
  // The order matters: the game starts first, then the calendar is filled, and areOn is set last,
  // so that the check at the end makes the events before any timing begins.
  Events() {
    StartWholeGame();
    auto& calendar =
        StaticDataService<ActivityScheduleConfigJson>::Instance().GameData.activityScheduleConfig;
    for (int i = 0; i < 400; ++i) {
      ActivityScheduleConfig& row = calendar["bench" + std::to_string(i)];
      row.eventType = "FashionMerge";
      row.ActivityIndex = i + 2;
      row.Duration = 3;
      // One run a week from 1 January 2020: row 1 starts on 8 January and row 399 on 25 August
      // 2027. With three days each, no two of these rows overlap.
      row.StartDate = PrintText(DateTime(2020, 1, 1).AddDays(7 * i));
    }
    areOn = true;
    GameEntry::GetModule<GameEventManager>().CheckGenerateEvent();
  }
  ~Events() {
    // Hides the events before the last frames are ended, so that nothing asks for them afterwards.
    areOn = false;
    EndAllFrames();
  }
};

void CheckAllEvents(benchmark::State& state) {
  const Events events;
  for (auto _ : state) GameEntry::GetModule<GameEventManager>().CheckGenerateEvent();
}
BENCHMARK(CheckAllEvents)->Unit(benchmark::kMicrosecond);  // under 100 µs

void OpenEventsPage(benchmark::State& state) {
  const Events events;
  Activities::Open(ActivityType::Mission);
  RunFrames(60);
  // The panel is dereferenced unchecked, so the activities must be open by now.
  ActivityMainView& panel = *GameEntry::GetModule<UIManager>().GetUIByType<ActivityMainView>();
  for (auto _ : state) {
    panel.Turn(ActivityType::Events, false);
    RunFrames(1);  // the cards come with it
    state.PauseTiming();
    // Turning back is left out of the time, and each round again begins on the missions.
    panel.Turn(ActivityType::Mission, false);
    RunFrames(2);
    state.ResumeTiming();
  }
}
BENCHMARK(OpenEventsPage)->Unit(benchmark::kMillisecond);  // under 1.5 ms

// All of the game behind it included.
void StayOnEventsPage(benchmark::State& state) {
  const Events events;
  Activities::Open(ActivityType::Events);
  RunFrames(60);
  for (auto _ : state) RunFrames(1);
}
BENCHMARK(StayOnEventsPage)->Unit(benchmark::kMillisecond);

void SubmitLookWithManyTasks(benchmark::State& state) {
  const Events events;
  EventMissionConfig row;
  row.id = "bench";
  row.misType = EEventMisType::UseItem;
  // 1,073,741,824, far more than the loop can hand in, so that no task is completed and all forty
  // go on counting.
  row.requireAmount = 1 << 30;
  row.condition1 = {ConditionType::ItemCategory, "Shoes"};
  row.reward = {"SoftCurrency", 1};
  RunningEvent run;
  // Has its full size before the first task is made from an element, and isn't grown later, so no
  // element moves.
  std::vector<EventMissionData> saved(40);
  std::vector<Ref<EventMission>> tasks;
  for (EventMissionData& data : saved)
    tasks.push_back(EventMission::Create(row, data, &run, FeatureID::None));
  const std::vector<std::string> look{"Dress_SeaPearl", "Bag_DripBucket", "Earrings_PearlDrops"};
  for (auto _ : state) GlobalEvent::DispatchEvent(EEventMisType::UseItem, look);
  // The tasks are released while saved and run, which they were made from, still exist.
  for (const Ref<EventMission>& task : tasks) task->Release();
}
BENCHMARK(SubmitLookWithManyTasks)->Unit(benchmark::kMicrosecond);  // under 20 µs

}  // namespace

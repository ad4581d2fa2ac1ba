// When a timed event is announced, runs, sells what is left, and is over.
#include "game/events/repeat_schedule.h"
#include "game/events/timed_event.h"
#include "tests/game/whole_game.h"

namespace {

struct ThreeDays : IEvent {
  bool hasSale = false;
  std::string eventId() const override { return "ThreeDays"; }
  GameEventType eventType() const override { return GameEventType::Maze; }
  DateTime startTime() const override { return DateTime(2027, 1, 20, 8); }
  int durationDay() const override { return 3; }
  bool HasSaleOfEnd() const override { return hasSale; }
};

class Events : public CoreTest {};

TEST_F(Events, PassThroughTheirPhasesWithTheClock) {
  using enum EventState;
  const struct {
    DateTime at;
    EventState plain, withSale;
    bool isShown;
  } moments[] = {{DateTime(2027, 1, 19, 7, 59, 59), None, None, false},
                 {DateTime(2027, 1, 19, 8), Teaser, Teaser, false},
                 {DateTime(2027, 1, 20, 8), Teaser, Teaser, true},  // the moment of the start is both
                 {DateTime(2027, 1, 20, 8, 0, 1), Active, Active, true},
                 {DateTime(2027, 1, 23, 8), Active, Active, false},
                 {DateTime(2027, 1, 23, 8, 0, 1), Finish, EndOfSale, false},
                 {DateTime(2027, 1, 24, 8, 0, 1), Finish, Finish, false},
                 {DateTime(2027, 1, 21), Active, Active, true}};  // the clock was set back
  ThreeDays event;
  for (const auto& moment : moments) {
    now = moment.at;
    event.hasSale = false;
    EXPECT_EQ(event.state(), moment.plain) << now.ToString();
    EXPECT_EQ(event.IsShow(), moment.isShown) << now.ToString();
    event.hasSale = true;
    EXPECT_EQ(event.state(), moment.withSale) << now.ToString();
  }
}

TEST_F(WholeGame, EventsOfCertainHoursAreOpenOnlyInTheirWindowAndOnce) {
  auto& rows = StaticDataService<RepeatScheduleConfigJson>::Instance().GameData.activityRepeatSchedule;
  const auto before = std::exchange(rows, {});
  RepeatScheduleConfig row;
  row.startDate = "2027-01-05 20:00";  // a Tuesday
  row.startDateDay = WeekEnum::Tuesday;
  row.eventDuration = 600;  // until the next morning
  row.eventType = GameEventType::TopStylist;
  rows["tuesday"] = row;
  row.eventType = GameEventType::FashionContestFast;
  rows["quick"] = row;
  const DateTime opens(2027, 1, 12, 20), never;
  const struct {
    DateTime at, lastEnd;
    bool isOpen, isQuickOpen;
  } cases[] = {{opens.AddSeconds(-1), never, false, false},
               {opens, never, true, true},
               {opens.AddSeconds(35999), never, true, true},
               {opens.AddSeconds(36000), never, false, false},
               {opens.AddDays(1), never, false, false},
               {opens.AddDays(-14), never, false, false},                       // before the first one
               {opens.AddSeconds(3600), opens.AddSeconds(1800), false, true}};  // it has had its turn
  for (const auto& moment : cases) {
    now = moment.at;
    EXPECT_EQ(RepeatSchedule::TryGetOpenInfo(GameEventType::TopStylist, moment.lastEnd).has_value(),
              moment.isOpen)
        << now.ToString();
    EXPECT_EQ(RepeatSchedule::TryGetOpenInfoForContestFast(moment.lastEnd).has_value(), moment.isQuickOpen)
        << now.ToString();
  }
  rows = before;
}

}  // namespace

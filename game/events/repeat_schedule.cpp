/*
 * Works out from the table of repeating events when a mode is open now and when it opens next.
 * WindowOf turns a row and a date into a window, and OpenWindows collects those that hold at this
 * moment; the public methods differ in how they weigh them against the end of the last run. A
 * window includes its start but not its end. Rows are taken in the order of the table, and the
 * first one also gives the default duration.
 */
#include "game/events/repeat_schedule.h"

#include <algorithm>

#include "engine/base/log.h"
#include "engine/base/type_info.h"
#include "game/events/event_mission.h"

REGISTER_TYPE(RepeatScheduleConfig)
TABLE_HOLDER(RepeatScheduleConfigJson)

bool RepeatSchedule::HasTaskIn(GameEventType mode, const IEvent& event) {
  const EEventMisType type = mode == GameEventType::Zurizada     ? EEventMisType::PlayWIW
                             : mode == GameEventType::TopStylist ? EEventMisType::PlayTopStylist
                                                                 : EEventMisType::None;
  return std::ranges::any_of(event.GetEventMissions(), [type](const Ref<EventMission>& task) {
    return task->Config().misType == type;
  });
}

static std::vector<const RepeatScheduleConfig*> RowsOf(GameEventType mode) {
  std::vector<const RepeatScheduleConfig*> rows;
  for (const auto& [id, row] :
       StaticDataService<RepeatScheduleConfigJson>::Instance().GameData.activityRepeatSchedule)
    if (row.eventType == mode) rows.push_back(&row);
  return rows;
}

// An empty text is allowed and leaves the date as the caller set it, which in WindowOf means no
// limit on that side.
static bool Read(const std::string& text, DateTime& date) {
  if (text.empty() || ParseText(text, date)) return true;
  LogError("{0} is no date: the window stays closed", text);
  return false;
}

// The window that opens on this date, if there is one.
static std::optional<EventWindow> WindowOf(const RepeatScheduleConfig& row, DateTime date, bool isEveryDay) {
  DateTime first, end = DateTime::Largest();
  if (!Read(row.startDate, first) || !Read(row.endDate, end)) return std::nullopt;
  // The window takes its day from the date asked for and its time of day from startDate: with a
  // startDate at 10:00 it opens at 10:00. endDate limits when a window may start, not how long it
  // lasts. If it may open every day, weekday and limits are skipped, but an unreadable date still
  // closes it.
  const EventWindow window{date.Date() + (first - first.Date()), row.eventDuration};
  if (!isEveryDay && (row.startDateDay != GameGlobalUtil::GetWeekDay(window.start) || window.start < first ||
                      window.start >= end))
    return std::nullopt;
  return window;
}

// Those that hold now, the latest first: one may hold until long after midnight.
static std::vector<EventWindow> OpenWindows(const RepeatScheduleConfig& row, bool isEveryDay) {
  std::vector<EventWindow> open;
  const DateTime now = GameGlobalUtil::Now();
  // Goes back day by day while a window from that day could still last. On Wednesday at 01:00 with
  // 180 minutes, Tuesday is tried too, since a window from 23:00 holds until 02:00; Monday's
  // latest end has passed, and the loop stops.
  for (DateTime date = now.Date(); date.AddDays(1) + TimeSpan::FromMinutes(row.eventDuration) > now;
       date = date.AddDays(-1))
    if (const auto window = WindowOf(row, date, isEveryDay);
        window && window->start <= now && now < window->End())
      open.push_back(*window);
  return open;
}

std::optional<EventWindow> RepeatSchedule::TryGetOpenInfo(GameEventType mode, DateTime lastEndTime) {
  const auto rows = RowsOf(mode);
  if (!rows.empty() && std::ranges::any_of(Registry<RepeatWish>::All(),
                                           [mode](const RepeatWish& wish) { return wish.isFor(mode); })) {
    // A wish opens the first row on any day of the week, without regard to lastEndTime.
    const std::vector<EventWindow> open = OpenWindows(*rows.front(), true);
    return open.empty() ? std::nullopt : std::optional(open.front());
  }
  for (const RepeatScheduleConfig* row : rows)
    for (const EventWindow& window : OpenWindows(*row, false))
      if (lastEndTime <= window.start) return window;
  return std::nullopt;
}

DateTime RepeatSchedule::NextOpening(GameEventType mode, DateTime lastEndTime) {
  constexpr int week = 7;
  const DateTime now = GameGlobalUtil::Now();
  DateTime next = DateTime::Largest();
  for (const RepeatScheduleConfig* row : RowsOf(mode))
    for (int day = 0; day <= week; ++day)
      if (const auto window = WindowOf(*row, now.Date().AddDays(day), false);
          window && window->start > std::max(now, lastEndTime.AddSeconds(-1)))
        next = std::min(next, window->start);
  return next;
}

std::optional<EventWindow> RepeatSchedule::NextAfter(int count, GameEventType mode,
                                                     std::int64_t lastEndTime) {
  std::optional<EventWindow> next;
  // The first run needs no window and starts at once with the default duration. The second may use
  // any window that is open, even one that began before the first run ended; from then on
  // lastEndTime counts.
  if (count < 1)
    next = {GameGlobalUtil::Now(), GetDefaultDuration(mode)};
  else
    next = TryGetOpenInfo(mode, count == 1 ? DateTime() : DateTime(lastEndTime));
  // A mode without rows has a default duration of 0, which is turned into no window here.
  return next && next->minutes > 0 ? next : std::nullopt;
}

std::optional<EventWindow> RepeatSchedule::TryGetOpenInfoForContestFast(DateTime lastEndTime) {
  for (const RepeatScheduleConfig* row : RowsOf(GameEventType::FashionContestFast))
    for (const EventWindow& window : OpenWindows(*row, false))
      if (lastEndTime < window.End()) return window;
  return std::nullopt;
}

TimeSpan RepeatSchedule::Longest(GameEventType mode) {
  int minutes = 0;
  for (const RepeatScheduleConfig* row : RowsOf(mode)) minutes = std::max(minutes, row->eventDuration);
  return TimeSpan::FromMinutes(minutes);
}

int RepeatSchedule::GetDefaultDuration(GameEventType mode) {
  const auto rows = RowsOf(mode);
  return rows.empty() ? 0 : rows.front()->eventDuration;
}

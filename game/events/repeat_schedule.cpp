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

static bool Read(const std::string& text, DateTime& date) {
  if (text.empty() || ParseText(text, date)) return true;
  LogError("{0} is no date: the window stays closed", text);
  return false;
}

// Today's window, if it holds now.
static std::optional<EventWindow> WindowToday(const RepeatScheduleConfig& row, bool isEveryDay) {
  const DateTime now = GameGlobalUtil::Now();
  DateTime first, end = DateTime::Largest();
  if (!Read(row.startDate, first) || !Read(row.endDate, end)) return std::nullopt;
  if (!isEveryDay && (row.startDateDay != GameGlobalUtil::GetWeekDay(now) || now < first || now >= end))
    return std::nullopt;
  const EventWindow window{now.Date() + (first - first.Date()), row.eventDuration};
  return window.start <= now && now < window.End() ? std::optional(window) : std::nullopt;
}

std::optional<EventWindow> RepeatSchedule::TryGetOpenInfo(GameEventType mode, DateTime lastEndTime) {
  const auto rows = RowsOf(mode);
  if (!rows.empty() && std::ranges::any_of(Registry<RepeatWish>::All(),
                                           [mode](const RepeatWish& wish) { return wish.isFor(mode); }))
    return WindowToday(*rows.front(), true);
  for (const RepeatScheduleConfig* row : rows)
    if (const auto window = WindowToday(*row, false); window && lastEndTime <= window->start) return window;
  return std::nullopt;
}

std::optional<EventWindow> RepeatSchedule::NextAfter(int count, GameEventType mode,
                                                     std::int64_t lastEndTime) {
  std::optional<EventWindow> next;
  if (count < 1)
    next = {GameGlobalUtil::Now(), GetDefaultDuration(mode)};
  else
    next = TryGetOpenInfo(mode, count == 1 ? DateTime() : DateTime(lastEndTime));
  return next && next->minutes > 0 ? next : std::nullopt;
}

std::optional<EventWindow> RepeatSchedule::TryGetOpenInfoForContestFast(DateTime lastEndTime) {
  for (const RepeatScheduleConfig* row : RowsOf(GameEventType::FashionContestFast))
    if (const auto window = WindowToday(*row, false); window && lastEndTime < window->End()) return window;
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

/*
 * Builds the calendar from its table at the first question and hands out references into it. Runs
 * keeps it until the runtime reset, so an event toggled later isn't noticed before then.
 * ReadCalendar groups the rows by event type and sorts each group by number.
 */
#include "game/common/event_schedule.h"

#include <algorithm>

#include "engine/base/log.h"
#include "engine/base/type_info.h"
#include "game/core/start/singleton.h"
#include "game/services/external/events_toggle.h"

REGISTER_TYPE(ActivityScheduleConfig)
TABLE_HOLDER(ActivityScheduleConfigJson)

using Calendar = Dict<std::string, std::vector<ScheduledRun>>;

static Calendar ReadCalendar() {
  Calendar calendar;
  for (const auto& [id, row] :
       StaticDataService<ActivityScheduleConfigJson>::Instance().GameData.activityScheduleConfig) {
    // Points to the table's row instead of copying it, so the table must stay in place while the
    // calendar lives.
    ScheduledRun run{&row, {}};
    if (!run.IsFirst() && !ParseText(row.StartDate, run.start))
      LogError("{0} is left out of the calendar: {1} is no date", id, row.StartDate);
    else if (EventsToggle::IsEventEnabled(id))
      calendar[row.eventType].push_back(run);
  }
  for (auto& [type, runs] : calendar)
    std::ranges::stable_sort(runs, {}, [](const ScheduledRun& run) { return run.config->ActivityIndex; });
  return calendar;
}

const std::vector<ScheduledRun>& EventSchedule::Runs(std::string_view eventType) {
  static std::optional<Calendar> calendar;
  if (!calendar) {
    RuntimeResetter::Register("EventSchedule", [] { calendar.reset(); });
    calendar = ReadCalendar();
  }
  // Static, because the result is a reference that must outlive the call.
  static const std::vector<ScheduledRun> none;
  const std::vector<ScheduledRun>* runs = calendar->Find(eventType);
  return runs ? *runs : none;
}

/*
 * Decides which run of a timed event is fetched next, by date or by turns, and remembers which are
 * done. Each event holds a set of entries, and both the events and their entries have a mark that
 * moves on as they are handed out. Choosing an entry doesn't complete it: the caller reports the
 * outcome through Finish, and until then NextPending can offer it again. An event is finished once
 * all its entries are.
 */
#include "game/downloads/ahead/event_assets.h"

#include "engine/base/date_time.h"
#include "game/assets/game/game_asset_util.h"
#include "game/core/basics/game_global_util.h"

// Rows with an unreadable date go to the end of the schedule.
static DateTime StartOf(const ActivityScheduleConfig& run) {
  DateTime start;
  return ParseText(run.StartDate, start) ? start : DateTime::Largest();
}

EventAssetOrganizer::EventAssetOrganizer(EventAssetConfigurations list,
                                         std::vector<ActivityScheduleConfig> schedule)
    : list_(std::move(list)), schedule_(std::move(schedule)) {
  std::erase_if(schedule_, [](const ActivityScheduleConfig& run) { return run.StartDate.empty(); });
  std::ranges::stable_sort(schedule_, {}, &StartOf);
  for (const EventAssetInfo& event : list_.eventInfos) {
    EventInfo info;
    info.id = event.eventId;
    info.isCircular = event.circular;
    info.firstIndex = event.firstEntryIndex;
    for (const EventEntryAssetInfo& entry : event.entryInfos) info.entries.Add({entry.index});
    // An event without entries gets one with the default index. An empty set would have nothing
    // pending, and NextPending below dereferences what it gets.
    if (event.entryInfos.empty()) info.entries.Add({GameAssetUtil::EVNET_ENTRY_DEFAULT_INDEX});
    events_.Add(std::move(info));
  }
}

// The first run of an event that goes round comes with its level: the schedule then asks for another.
const EventAssetOrganizer::Entry* EventAssetOrganizer::Of(EventInfo& event,
                                                          const ActivityScheduleConfig& run) {
  if (GameGlobalUtil::Now() >= StartOf(run).AddDays(run.Duration)) return nullptr;
  // Null when the list has no entry with the index of this row; the caller then passes the row
  // over.
  if (!event.isCircular) return event.entries.Find(run.ActivityIndex);
  const int index = EventSchedule::NextRun ? EventSchedule::NextRun(run.eventType) : 0;
  const Entry* entry = event.entries.Find(index);
  if (!entry || index != event.firstIndex) return entry;
  // The mark may first hand back the very entry that is to be avoided, so a second try is needed.
  // With entries 1, 2 and 3, first index 1 and the mark at the start, the tries give 1 and then 2.
  // If both give 1, nothing else is pending and the answer is null.
  for (int turn = 0; turn < 2; ++turn) {
    entry = event.entries.NextPending();
    if (!entry || entry->id != index) return entry;
  }
  return nullptr;
}

std::optional<EventEntry> EventAssetOrganizer::NextScheduled() {
  for (const ActivityScheduleConfig& run : schedule_) {
    EventInfo* event = events_.Find(run.eventType);
    if (!event || event->isFinished || passedRows_.contains(run.id)) continue;
    const Entry* entry = Of(*event, run);
    if (!entry || entry->isFinished) continue;
    // The row is used up when it is handed out, not when its download succeeds. Rows skipped above
    // are not noted and are looked at again next time.
    passedRows_.insert(run.id);
    return EventEntry{event->id, entry->id};
  }
  return std::nullopt;
}

std::optional<EventEntry> EventAssetOrganizer::NextPending() {
  // The mark moves to the next event at each call. If A and B have two entries each, the order is
  // A1, B1, A2, B2.
  EventInfo* event = events_.NextPending();
  if (!event) return std::nullopt;
  const Entry* entry = event->entries.NextPending();  // an event without any would be finished
  return EventEntry{event->id, entry->id};
}

std::vector<EventEntry> EventAssetOrganizer::ThatComeWith(int level) const {
  std::vector<EventEntry> entries;
  // An event whose first index is 0 comes with no level and is left out.
  for (const EventAssetInfo& event : list_.eventInfos)
    if (event.unlockLevel == level && event.firstEntryIndex > 0)
      entries.push_back({event.eventId, event.firstEntryIndex});
  return entries;
}

std::vector<std::string> EventAssetOrganizer::AssetIds(const EventEntry& entry) const {
  return list_.GetEventAssetIds(entry.eventId, entry.index);
}

bool EventAssetOrganizer::IsPending(const EventEntry& entry) {
  EventInfo* event = events_.Find(entry.eventId);
  const Entry* info = event ? event->entries.Find(entry.index) : nullptr;
  return info && !info->isFinished;
}

void EventAssetOrganizer::Finish(const EventEntry& entry, bool isSuccessful) {
  EventInfo* event = events_.Find(entry.eventId);
  if (!event) return;
  // A failed entry is finished as well, so it isn't offered again. The event follows when its last
  // entry is done, and counts as successful only if all of them were.
  event->entries.Finish(entry.index, isSuccessful);
  if (event->entries.IsFinished()) events_.Finish(event->id, event->entries.IsSuccessful());
}

/*
 * Keeps the dots of events, which are saved, and the queue of banners, which lives only in memory.
 * Dots stand in two places of the save data: a list of events that have begun, and lists of tasks
 * by event. Banners are sorted as they are added, and OnNotification tells the home panel, which
 * then takes them one by one from the front.
 */
#include "game/events/activity_manager.h"

#include <algorithm>
#include <climits>

#include "engine/base/type_info.h"
#include "game/common/activities.h"
#include "game/core/basics/global_event.h"
#include "game/core/saving/storage_manager.h"
#include "game/core/start/game_entry.h"
#include "game/core/start/game_state.h"
#include "game/events/event_card.h"
#include "game/missions/clients/client_manager.h"

REGISTER_TYPE(NotificationOrderConfig)
TABLE_HOLDER(NotificationOrderConfigJson)
GAME_MODULE(ActivityManager)

static const GameActivityData& Read() {
  return *GameEntry::GetModule<StorageManager>().StorageData().activityData;
}
static GameActivityData& Edit() { return *GameEntry::GetModule<StorageManager>().Edit().activityData; }

static bool Has(const std::vector<std::string>& ids, std::string_view id) {
  return std::ranges::find(ids, id) != ids.end();
}

static const bool hasDot =
    Registry<ActivityDot>::Add(
        {ActivityType::Events, [] { return GameEntry::GetModule<ActivityManager>().IsRedTip(""); }}) &&
    Registry<ActivityPresents>::Add({[] { return !Read().eventMisRedIds.empty(); }});

void ActivityManager::LaterInit() {
  GlobalEvent::AddEvent("ActivityLevelUp", this, [this](const Arguments&) { isLevelNew_ = true; });
  // The flag is reset only on the way home, since the exchange isn't reached in other states. A
  // level gained in a mission is thus remembered until home comes, and then the banners that wait
  // from before are dropped, once.
  GlobalEvent::AddEvent(GameStateEvent::CHANGE_STATE, this, [this](const Arguments& states) {
    // The first time home belongs to the new level.
    if (states.Get<GameStateType>(0) == GameStateType::Home && std::exchange(isLevelNew_, false))
      ClearNotificationData();
  });
}

bool ActivityManager::IsRedTip(std::string_view eventId) const {
  const GameActivityData& marks = Read();
  if (eventId.empty()) return !marks.eventRedIds.empty() || !marks.eventMisRedIds.empty();
  // Either mark is enough: the event has begun and wasn't looked at, or one of its tasks can be
  // collected.
  return Has(marks.eventRedIds, eventId) || marks.eventMisRedIds.Find(eventId);
}

void ActivityManager::AddRedTip(const IEvent& event) {
  const std::string id = event.eventId();
  // A second call for the same event adds nothing, so one erase in RemoveRedTip is enough.
  if (Registry<EventCard>::Find(event.eventType(), &EventCard::type) && !Has(Read().eventRedIds, id))
    Edit().eventRedIds.push_back(id);
}

void ActivityManager::AddEventMisRedTip(const IEvent& event, const std::string& subId) {
  if (!Registry<EventCard>::Find(event.eventType(), &EventCard::type)) return;
  // Null when the event has no list yet; the subscript below then creates it. A task that is
  // already noted isn't added twice.
  const std::vector<std::string>* known = Read().eventMisRedIds.Find(event.eventId());
  if (!known || !Has(*known, subId)) Edit().eventMisRedIds[event.eventId()].push_back(subId);
}

void ActivityManager::RemoveRedTip(std::string_view eventId) {
  // Leaves the save data untouched when there is no dot to remove.
  if (!IsRedTip(eventId)) return;
  GameActivityData& marks = Edit();
  std::erase(marks.eventRedIds, eventId);
  marks.eventMisRedIds.erase(eventId);
}

void ActivityManager::DropRedTipsOfOthers(const std::vector<Ref<IEvent>>& events) {
  const auto isGone = [&](const std::string& id) {
    return std::ranges::none_of(events, [&](const Ref<IEvent>& event) { return event->eventId() == id; });
  };
  // Collected first, because RemoveRedTip erases from the very containers that the loops walk
  // through. An event with both marks is listed twice, and the second removal finds nothing and
  // returns.
  std::vector<std::string> gone;
  for (const std::string& id : Read().eventRedIds)
    if (isGone(id)) gone.push_back(id);
  for (const auto& [id, tasks] : Read().eventMisRedIds)
    if (isGone(id)) gone.push_back(id);
  for (const std::string& id : gone) RemoveRedTip(id);
}

// A type without a row in the table comes after all others, as INT_MAX is the highest order there
// can be.
static int OrderOf(const NotificationData& data) {
  for (const auto& [id, row] :
       StaticDataService<NotificationOrderConfigJson>::Instance().GameData.notificationOrderConfigs)
    if (row.notificationType == data.type) return row.order;
  return INT_MAX;
}

void ActivityManager::AddNotificationData(NotificationData data) {
  waiting_.push_back(std::move(data));
  // Stable, so equal orders keep the sequence in which they came: A with 2, B with 1 and C with 2
  // show as B, A, C.
  std::ranges::stable_sort(waiting_, {}, &OrderOf);
  OnNotification();
}

void ActivityManager::ClearNotificationDataByType(AcNotificationType type) {
  std::erase_if(waiting_, [type](const NotificationData& data) { return data.type == type; });
}

void ActivityManager::ClearNotificationData() { waiting_.clear(); }

NotificationData ActivityManager::TakeNotification() {
  // Ask HasNotification first: an empty queue has no front.
  NotificationData next = std::move(waiting_.front());
  waiting_.erase(waiting_.begin());
  return next;
}

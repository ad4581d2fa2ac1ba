/*
 * Keeps the timed events that are registered in Registry<TimedEvent> moving. CheckGenerateEvent
 * lets each control begin or end its run, and if one has changed, refreshes the wardrobe and the
 * home and tells the listeners. FollowRuns then notes what is announced and when the last run
 * ends, and Update looks at these notes once a second, so that time passing between two checks is
 * noticed too. The lists, the lookups and the ways into the events' page read the controls
 * directly and keep no copy.
 */
#include "game/events/game_event_manager.h"

#include <algorithm>

#include "engine/base/log.h"
#include "engine/base/type_info.h"
#include "game/common/activities.h"
#include "game/common/event_schedule.h"
#include "game/common/home_decorations.h"
#include "game/common/level/stylist_xp_control.h"
#include "game/common/wardrobe/game_wardrobe_module.h"
#include "game/core/basics/game_global_util.h"
#include "game/core/basics/global_event.h"
#include "game/core/start/game_entry.h"
#include "game/core/start/game_state.h"
#include "game/core/start/unowned.h"
#include "game/core/tables/general_data.h"
#include "game/events/activity_manager.h"
#include "game/events/event_card.h"
#include "game/services/analytics/session_events.h"

GAME_MODULE(GameEventManager)

static const auto& Controls() { return Registry<TimedEvent>::All(); }

// Names the places' events for which no control is registered.
static Unowned::Names WithoutOwner() {
  Unowned::Names names = PlaceConfig::NamesIn(&PlaceConfig::events);
  std::erase_if(names, [](const std::string& name) {
    return std::ranges::any_of(Controls(),
                               [&](const TimedEvent& event) { return NameOf(event.type) == name; });
  });
  return names;
}
static const bool isAsked = Registry<Unowned>::Add({"timed events", &WithoutOwner});

// The number after the control's latest: 4 when LastIndex is 3. An event that nobody has
// registered gives 0.
static int NextRunOf(const std::string& eventType) {
  for (const TimedEvent& registered : Controls())
    if (NameOf(registered.type) == eventType) return registered.control().LastIndex() + 1;
  return 0;
}

static std::vector<EventCollection> Collections() {
  std::vector<EventCollection> all;
  for (const TimedEvent& registered : Controls())
    for (EventCollection& collection : registered.control().GetCollectionList())
      all.push_back(std::move(collection));
  return all;
}

static std::vector<std::string> RunningEvents() {
  std::vector<std::string> names;
  // The list also holds announced runs and those in their last sale, hence the question to IsShow.
  for (const Ref<IEvent>& event : GameEntry::GetModule<GameEventManager>().GetActiveEventList())
    if (event->IsShow()) names.push_back(event->GetEventName());
  return names;
}

static const bool isListed =
    Registry<CollectionSource>::Add({&Collections}) && Registry<SessionEvents>::Add({0, &RunningEvents});

void GameEventManager::LaterInit() {
  EventSchedule::NextRun = &NextRunOf;
  GlobalEvent::AddEvent(GameStateEvent::CHANGE_STATE, this, [this](const Arguments& states) {
    // Coming home is one of three causes for a check; a new level and a change in the wardrobe are
    // the others.
    if (states.Get<GameStateType>(0) == GameStateType::Home) CheckGenerateEvent();
  });
  GlobalEvent::AddEvent<&GameEventManager::CheckGenerateEvent>("ActivityLevelUp", this);
  GameEntry::GetModule<GameWardrobeModule>().OnEventUpdateAction.Add<&GameEventManager::CheckGenerateEvent>(
      this);
}

void GameEventManager::Shutdown() {
  GameEntry::GetModule<GameWardrobeModule>()
      .OnEventUpdateAction.Remove<&GameEventManager::CheckGenerateEvent>(this);
}

void GameEventManager::CheckGenerateEvent() {
  // What she wears there may come from an event: it stays until she is back.
  if (GameStateMgr::Instance().CurState == GameStateType::Dressup || std::exchange(isChecking_, true)) return;
  // Must come before FollowRuns, which empties announced_: a run that has begun since the last
  // look would lose its dot.
  NoticeBegun();
  bool isChanged = false;
  for (const TimedEvent& registered : Controls())
    Guarded(NameOf(registered.type), [&] { isChanged |= registered.control().CheckGenerateEvent(); });
  if (isChanged) {
    GameEntry::GetModule<GameWardrobeModule>().UpdateEvents();
    HomeDecorations::Update();
    OnEventUpdateAction();
  }
  // Released only after the listeners have been told, so none of them can start a second round.
  isChecking_ = false;
  isChecked_ = true;
  FollowRuns();
}

// Between two checks time goes on: what was announced begins, and what runs ends.
void GameEventManager::FollowRuns() {
  announced_.clear();
  // The empty date stands for "nothing runs", and Update then has no end to wait for.
  lastEnd_ = DateTime();
  for (const TimedEvent& registered : Controls()) {
    Guarded(NameOf(registered.type), [&] {
      IEvent* event = registered.control().BaseEvent();
      if (event && event->IsTeaser()) announced_.push_back(event);
      // An active control must have a BaseEvent, as its end is read here. The latest end wins.
      if (registered.control().IsActive()) lastEnd_ = std::max(lastEnd_, event->endTime());
    });
  }
}

void GameEventManager::NoticeBegun() {
  // Keeps what is still announced and forgets the rest. Only what has become Active gets a dot; an
  // announcement that was withdrawn leaves without one.
  std::erase_if(announced_, [](const Ref<IEvent>& event) {
    if (event && event->IsTeaser()) return false;
    if (event && event->state() == EventState::Active)
      GameEntry::GetModule<ActivityManager>().AddRedTip(*event);
    return true;
  });
}

void GameEventManager::Update(float, float realElapseSeconds) {
  // Counts in real seconds. It starts at 0, so the first frame already looks.
  untilLook_ -= realElapseSeconds;
  if (untilLook_ > 0) return;
  untilLook_ = 1;
  NoticeBegun();
  if (!isChecked_) return;  // its runs are still to come, and the dots of the last visit with them
  if (GameEntry::GetModule<ActivityManager>().IsRedTip(""))  // nothing leads to what is over
    GameEntry::GetModule<ActivityManager>().DropRedTipsOfOthers(GetActiveEventList());
  // With runs that end at 10:00 and 12:00, the listeners hear of it at the first look after 12:00.
  if (lastEnd_ == DateTime() || GameGlobalUtil::Now() <= lastEnd_) return;
  // Cleared before the call, so one end is told once; the next FollowRuns sets it anew.
  lastEnd_ = DateTime();
  OnEventUpdateAction();
}

static bool IsOnCard(const IEvent& event, bool isActive) {
  // An announced run or one in its last sale counts even if its control isn't active; a running
  // one needs both IsActive and IsShow.
  return event.IsTeaser() || event.state() == EventState::EndOfSale || (isActive && event.IsShow());
}

std::vector<Ref<IEvent>> GameEventManager::GetShowEventList() {
  // Checks first, so the page doesn't list runs from before. During a check this call does nothing
  // and the list is taken as it stands.
  CheckGenerateEvent();
  std::vector<Ref<IEvent>> events = GetActiveEventList();
  std::erase_if(events, [](const Ref<IEvent>& event) {
    return !Registry<EventCard>::Find(event->eventType(), &EventCard::type);
  });
  return events;
}

std::vector<Ref<IEvent>> GameEventManager::GetActiveEventList() const {
  std::vector<Ref<IEvent>> events;
  for (const TimedEvent& registered : Controls())
    Guarded(NameOf(registered.type), [&] {
      IEvent* event = registered.control().BaseEvent();
      if (event && IsOnCard(*event, registered.control().IsActive())) events.push_back(event);
    });
  return events;
}

// Searches only what is announced, running or on sale; the id of a run that is over gives null.
Ref<IEvent> GameEventManager::GetEventData(std::string_view eventId) const {
  for (const Ref<IEvent>& event : GetActiveEventList())
    if (event->eventId() == eventId) return event;
  return nullptr;
}

bool GameEventManager::IsEnoughLevelForActivity2Open() const {
  return GameEntry::GetModule<StylistXpControl>().Level() >= GeneralDataMgr::GetInt("Activity2_Open_Level");
}

DateTime GameEventManager::GetActivity1EndTime() const {
  // No run by the calendar starts at or after the largest date, so MayBegin refuses them all below
  // this level.
  if (!IsEnoughLevelForActivity2Open()) return DateTime::Largest();
  // Stays the empty date when no first run has an end yet, and then holds nothing back.
  DateTime end;
  for (const FirstRun& first : Registry<FirstRun>::All())
    end = std::max(end, first.handle().GetFirstActivityEndTime());
  return end;
}

bool GameEventManager::MayBegin(const ScheduledRun& run) const {
  const DateTime from = GetActivity1EndTime();
  // If the first runs end on the 10th, a run that started on the 8th is passed over even while it
  // lasts, and one that starts on the 12th may begin.
  return !run.IsFirst() && run.start >= from && GameGlobalUtil::Now() >= from;
}

// When all of them are over, the missions are left.
void GameEventManager::OpenPage() {
  Activities::Open(GetShowEventList().empty() ? ActivityType::Mission : ActivityType::Events);
}

void GameEventManager::OpenEventExpend(const std::string& eventId) {
  // Both fields must be set before OpenPage, because the page takes them when it shows.
  popupData.curEventId = eventId;
  popupData.cameFrom = GameStateMgr::Instance().CurState;
  OpenPage();
}

void GameEventManager::OpenEventList(const std::string& eventId) {
  popupData.gotoEventId = eventId;
  OpenPage();
}

/*
 * Derives the phase of an event from the dates its class supplies, and gives the defaults for what
 * its popups show.
 */
#include "game/events/timed_event.h"

#include "game/core/basics/game_global_util.h"
#include "game/events/event_mission.h"

// The very moment of its start still belongs to the announcement.
EventState IEvent::state() const {
  // The clock is read once, so all comparisons see the same moment. They run from the earliest
  // boundary to the latest, and each relies on those before it having failed.
  const DateTime now = GameGlobalUtil::Now(), start = startTime(), end = endTime();
  if (now < teaserTime()) return EventState::None;
  if (now <= start) return EventState::Teaser;
  if (now <= end) return EventState::Active;
  return HasSaleOfEnd() && now <= saleOfEndTime() ? EventState::EndOfSale : EventState::Finish;
}

bool IEvent::IsShow() const {
  const DateTime now = GameGlobalUtil::Now();
  // The edges differ from state(): at the exact start this is already true while state() says
  // Teaser, and at the exact end it is false while state() says Active.
  return startTime() <= now && now < endTime();
}

bool IEvent::IsTimeout() const { return GameGlobalUtil::Now() > endTime(); }

Ref<EventMission> IEvent::FindMission(std::string_view id) const {
  for (const Ref<EventMission>& task : GetEventMissions())
    if (task->Config().id == id) return task;
  return nullptr;
}

// A shop and a goodbye have words of their own.
EventScene IEvent::GetScene(EventMoment moment) const {
  if (moment == EventMoment::Sells || moment == EventMoment::Ends) return {};
  return {.title = name(), .info = GetStory()};
}

std::vector<RewardConfig> IEvent::GetPresents() const {
  std::vector<RewardConfig> presents;
  for (const std::string& piece : GetPieces()) presents.push_back({piece, 1});
  return presents;
}

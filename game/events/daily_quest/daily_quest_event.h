// DailyQuestEvent: what today's tasks belong to. It runs as long as she has tasks, and has no card among the events.
#pragma once
#include "game/core/start/game_entry.h"
#include "game/events/daily_quest/daily_quest.h"

class DailyQuestEvent : public IEvent {
 public:
  std::string eventId() const override {
    const DailyQuestConfig* today = GameEntry::GetModule<DailyQuestModule>().Today();
    return today ? today->id : "";
  }
  GameEventType eventType() const override { return GameEventType::DailyQuest; }
  DateTime startTime() const override { return GameEntry::GetModule<DailyQuestModule>().Record().startTime; }
  int durationDay() const override { return 3650; }
  EventState state() const override { return EventState::Active; }
  std::vector<Ref<EventMission>> GetEventMissions() const override {
    return GameEntry::GetModule<DailyQuestModule>().Tasks();
  }
};

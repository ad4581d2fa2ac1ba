// The kinds of tasks: what each counts, and where its button "Go" leads.
#pragma once
#include "game/events/event_mission.h"

Ref<EventMission> MakeEventMission(EEventMisType type);  // null: there are no such tasks

// A mode in which tasks can be done registers its way in. Until then such a task leads to the events' page.
//
//   static const bool isWay = Registry<EventTaskWay>::Add({.type = EEventMisType::CompleteContest, .feature = FeatureID::FashionContest,
//                                                      .name = "txt_Activity_Event_GTL01_UnlockInfor_002", .go = &OpenContests});
struct EventTaskWay {
  EEventMisType type;
  FeatureID feature = FeatureID::None;  // whose level locks the task
  std::string_view name;                // text key, for "Contests: from level 11"
  void (*go)() = nullptr;
  int (*value)() = nullptr;  // for tasks that mirror a number of the mode
};

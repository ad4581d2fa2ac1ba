// The debug panel's rows for the trunk.
#include "game/core/start/game_entry.h"
#include "game/debug/debug_layer.h"
#include "game/events/game_event_manager.h"
#include "game/events/trunk/trunk.h"

static void CompleteAll() {
  DebugLayer::Close();
  const EngagementEvent* trunk = GameEntry::EngagementOfferModule().CurEvent();
  for (const Ref<EventMission>& task : trunk ? trunk->GetEventMissions() : std::vector<Ref<EventMission>>()) {
    if (EngagementEvent::IsDone(*task)) continue;
    task->SetComplete();
    GameEntry::GameEventManager().OnEventProgressChangedAction(*task);
  }
}

START_UP_STEP("EngagementDebug.Add", [] {
  DebugLayer::Config()
      .GetTab(GameDebugTabs::Event)
      ->AddDefaultPrefabs("Trunk")
      ->AddButton("Complete all tasks", &CompleteAll);
})

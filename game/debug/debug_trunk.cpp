// The debug panel's rows for the trunk.
#include "engine/base/text.h"
#include "game/common/home_popups.h"
#include "game/common/map_buttons.h"
#include "game/core/start/game_entry.h"
#include "game/debug/debug_layer.h"
#include "game/events/game_event_manager.h"
#include "game/events/trunk/trunk.h"

// A task that is already done is passed over, so the progress event is not raised a second time
// for it. The task is marked first, because whoever hears the event should find it complete.
static void Complete(EventMission& task) {
  if (EngagementEvent::IsDone(task)) return;
  task.SetComplete();
  GameEntry::GetModule<GameEventManager>().OnEventProgressChangedAction(task);
}

// She hasn't found it, nor bought the trunk with it.
static void Reopen(const EngagementEvent& trunk, const EventMission& task) {
  EngagementItemSaveData& saved = trunk.Edit();
  EventMissionData& data = saved.eventMissionDict[task.Config().id];
  data.state = EEventMisState::Ready;
  data.progress = 0;
  data.isDonePlayed = saved.isPurchased = false;
  HomePopups::SetShown("Engagement_PurchaseEnable", false);
  MapButtons::Refresh("EngagementOffer").Forget();
}

// Without a current event the list is empty, so callers need no null check: CompleteAll loops over
// nothing and Switch stops at its bounds test.
static std::vector<Ref<EventMission>> Tasks() {
  const EngagementEvent* trunk = GameEntry::GetModule<EngagementOfferModule>().CurEvent();
  return trunk ? trunk->GetEventMissions() : std::vector<Ref<EventMission>>();
}

static void CompleteAll() {
  DebugLayer::Close();
  for (const Ref<EventMission>& task : Tasks()) Complete(*task);
}

static void Switch(std::size_t index) {
  DebugLayer::Close();
  const std::vector<Ref<EventMission>> tasks = Tasks();
  // The panel has six buttons however many tasks the event holds. With four tasks, "Task 5" passes
  // index 4 and nothing happens.
  if (index >= tasks.size()) return;
  // A task was found, so there is a current event and it can be dereferenced in the next line.
  if (EngagementEvent::IsDone(*tasks[index]))
    Reopen(*GameEntry::GetModule<EngagementOfferModule>().CurEvent(), *tasks[index]);
  else
    Complete(*tasks[index]);
}

START_UP_STEP("EngagementDebug.Add", [] {
  DebugLayerConfig& page = *DebugLayer::Config().GetTab(GameDebugTabs::Event);
  page.AddDefaultPrefabs("Trunk")->AddButton("Complete all tasks", &CompleteAll);
  DebugLayer2PrefabsData* const row = page.AddDefaultPrefabs("Trunk: a task is done, or open again");
  for (std::size_t i = 0; i < 6; ++i) row->AddButton(Format("Task {0}", i + 1), [i] { Switch(i); });
})

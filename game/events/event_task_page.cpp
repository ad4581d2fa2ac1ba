/*
 * Shows the current event's tasks as rows, sorted by what she can do with them. ShowTasks rebuilds
 * the whole list when an event is set, when the manager reports progress and after a claim, so a
 * row view may show another task each time.
 */
#include "game/events/event_task_page.h"

#include <algorithm>

#include "engine/base/type_info.h"
#include "engine/scene/template.h"
#include "game/common/analytics/transaction.h"
#include "game/core/start/game_entry.h"
#include "game/events/event_task_view.h"
#include "game/events/game_event_manager.h"
#include "game/items/rewards/multiply_reward_pop.h"

REGISTER_TYPE(EventTaskPage)

void EventTaskPage::OnCreated() {
  EventInfoPage::OnCreated();
  rows_ = {tasks->GetInChildren<EventTaskView>(true)};
  GameEntry::GetModule<GameEventManager>().OnEventProgressChangedAction.Add(
      this, [this](EventMission&) { ShowTasks(); });
}

void EventTaskPage::SetEvent(Ref<IEvent> event) {
  EventInfoPage::SetEvent(std::move(event));
  ShowTasks();
}

static int PlaceOf(const Ref<EventMission>& task) {
  switch (task->state()) {
    case EEventMisState::UnclaimedAni:
      return 0;
    case EEventMisState::Locked:
      return 2;
    case EEventMisState::Complete:
      return 3;
    default:
      return 1;
  }
}

void EventTaskPage::ShowTasks() {
  if (!CurrentEvent()) return;
  std::vector<Ref<EventMission>> list = CurrentEvent()->GetEventMissions();
  // Stable, so tasks of equal place keep the event's own order: places 1, 0, 3, 0 become 0, 0, 1,
  // 3.
  std::ranges::stable_sort(list, {}, &PlaceOf);
  while (rows_.size() < list.size()) rows_.push_back(Instantiate(rows_.front().Get(), tasks.Get()));
  // Rows are added but not removed; those beyond the list are hidden and serve again when it
  // grows.
  for (std::size_t i = 0; i < rows_.size(); ++i) {
    rows_[i]->Owner()->SetActive(i < list.size());
    if (i >= list.size()) continue;
    rows_[i]->onClaim = [this](EventTaskView& row) { Claim(row); };
    rows_[i]->Show(list[i]);
  }
}

// The piece flies out of its row.
void EventTaskPage::Claim(EventTaskView& row) {
  // Held before the claim, since the popup and the analytics below still need it.
  const Ref<GameReward> reward = &row.Task().Reward();
  if (!row.Task().Claim()) return;
  Tell({reward}, {.button = "claim", .reason = CurrentEvent()->eventId() + "_reward"});
  const Ref<SceneObject> from = row.rarity->Owner();
  // The source stays visible because its row remains in use: ShowTasks below gives it whichever
  // task now has that place.
  MultiplyRewardPop::Show({reward},
                          {.GetSourcePositionFunc = MultiplyRewardPop::From(from), .hidesSource = false})
      .Forget();
  ShowTasks();
}

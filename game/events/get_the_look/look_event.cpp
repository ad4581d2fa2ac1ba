// One run of "get the look".
#include <algorithm>

#include "game/core/basics/game_global_util.h"
#include "game/core/start/game_entry.h"
#include "game/core/tables/multilingual_module.h"
#include "game/events/activity_manager.h"
#include "game/events/game_event_manager.h"
#include "game/events/get_the_look/get_the_look.h"
#include "game/items/catalogue/wardrobe_collection_config.h"
#include "game/items/inventory/game_prop_manager.h"

static int Owned(std::string_view id) { return GameEntry::GetModule<GamePropManager>().GetItemCount(id); }

GTLEvent::GTLEvent(const GTLEventConfig& row, GTLEventBean& bean) : row_(row), bean_(bean) {
  tasks_ = EventMission::CreateAll(EventMission::RowsOf(row.id), bean.eventMission, this, FeatureID::GTL);
}

// Destroys the tasks still held here. After Release the list is empty and nothing is left to
// destroy.
GTLEvent::~GTLEvent() {
  for (const Ref<EventMission>& task : tasks_) task->Destroy();
}

DateTime GTLEvent::startTime() const {
  // A start before DATE_MIN_VALUE is raised to it, so callers never see an earlier date.
  return std::max(EventRuns::StartOf("GetTheLook", bean_), GameGlobalUtil::DATE_MIN_VALUE);
}

int GTLEvent::durationDay() const {
  const ScheduledRun* run = EventRuns::Find("GetTheLook", bean_.beDataIndex);
  // A run that is not in the schedule counts as 0 days long.
  return run ? run->config->Duration : 0;
}

EventState GTLEvent::state() const {
  // The base class decides by time, and two cases are changed here. A teaser with beDataIndex up
  // to 1 is active at once, and a last sale with everything done is finished.
  const EventState state = IEvent::state();
  if (state == EventState::Teaser && bean_.beDataIndex <= 1)
    return EventState::Active;  // it comes unannounced
  return state == EventState::EndOfSale && IsAllDone() ? EventState::Finish : state;
}

EventScene GTLEvent::GetScene(EventMoment moment) const {
  return {row_.place, moment == EventMoment::Ends ? row_.leaves : row_.opens, CollectionName(), {}};
}

std::string GTLEvent::CollectionName() const {
  const WardrobeCollectionConfig* collection =
      GameEntry::GetModule<GamePropManager>().GetCollectionConfigById(row_.collectionId);
  return collection ? collection->GetName() : std::string();
}

std::string GTLEvent::name() const {
  return GameMultilingualModule::GetLocalizationText("txt_Activity_Event_GTL01_GeneralContent_002");
}

std::string GTLEvent::GetStory() const {
  return GameMultilingualModule::GetLocalizationText(state() == EventState::EndOfSale
                                                         ? "txt_Activity_Event_GTL01_GeneralContent_008"
                                                         : "txt_Activity_Event_GTL01_GeneralContent_003");
}

std::vector<std::string> GTLEvent::GetPieces() const {
  std::vector<std::string> pieces;
  // The order is that of the tasks, and others rely on it: the page shows the first pieces in its
  // cells, while the box takes the last owned ones.
  for (const Ref<EventMission>& task : tasks_) pieces.push_back(task->Config().reward.rewardId);
  return pieces;
}

bool GTLEvent::HasPiece(std::string_view id) const {
  return std::ranges::any_of(
      tasks_, [id](const Ref<EventMission>& task) { return task->Config().reward.rewardId == id; });
}

std::vector<std::string> GTLEvent::MissingPieces() const {
  std::vector<std::string> pieces = GetPieces();
  // Ownership comes from the inventory, not from the tasks. A piece she got elsewhere is not
  // missing, even while its task is still open.
  std::erase_if(pieces, [](const std::string& id) { return Owned(id) > 0; });
  return pieces;
}

CommonUIState GTLEvent::uiState() const {
  const EventState phase = state();
  if (phase == EventState::None || phase == EventState::Teaser) return CommonUIState::None;
  // Owning every piece completes the look even with open tasks, and an event without tasks has
  // nothing missing, so it is complete too. Otherwise the first collected task turns Ready into
  // Active.
  if (phase == EventState::Finish || MissingPieces().empty()) return CommonUIState::Complete;
  return DoneTasks() > 0 ? CommonUIState::Active : CommonUIState::Ready;
}

int GTLEvent::DoneTasks() const {
  // A finished task whose reward still waits is UnclaimedAni and does not count yet: 2 complete
  // and 1 unclaimed give 2.
  return int(
      std::ranges::count(tasks_, EEventMisState::Complete, [](const auto& task) { return task->state(); }));
}

bool GTLEvent::HasUnclaimed() const {
  return std::ranges::any_of(tasks_,
                             [](const auto& task) { return task->state() == EEventMisState::UnclaimedAni; });
}

// Closes tasks whose piece she already has, so that she is not asked to work for it again. This
// includes tasks that wait to be claimed.
void GTLEvent::MarkOwned() {
  for (const Ref<EventMission>& task : tasks_)
    if (task->state() != EEventMisState::Complete && Owned(task->Config().reward.rewardId) > 0)
      task->SetComplete();
}

void GTLEvent::KeepForgotten() {
  for (const Ref<EventMission>& task : tasks_) {
    if (task->state() != EEventMisState::UnclaimedAni) continue;
    // Completed as it is put aside, so a second call skips this task and does not keep its reward
    // twice. Tasks that were never finished are left as they are.
    task->SetComplete();
    GetTheLookModule::KeepForgotten(&task->Reward());
  }
}

void GTLEvent::Release() {
  // tasks_ is emptied before the first task is released, so the destructor cannot Destroy a task
  // that was given up here.
  for (const Ref<EventMission>& task : std::exchange(tasks_, {})) task->Release();
}

void GTLEvent::FinishTaskForDebugging() {
  for (const Ref<EventMission>& task : tasks_) {
    // One task per call, the first that is Ready; with none, nothing happens.
    if (task->state() == EEventMisState::Ready) return task->FinishForDebugging();
  }
}

/*
 * Runs a short event whose times all count from the moment of its announcement. Announce() puts a
 * new event in place of the current one, and CheckGenerateEvent() removes it once it has finished.
 * The tasks are made with a pointer to their event and with its saved_, so both release them
 * before the event is destroyed.
 */
#include "game/events/sample/sample_event.h"

#include "game/core/basics/game_global_util.h"
#include "game/core/start/game_entry.h"
#include "game/core/tables/multilingual_module.h"
#include "game/events/event_card.h"
#include "game/events/game_event_manager.h"

GAME_MODULE(SampleEventModule)

static const bool isRegistered =
    Registry<TimedEvent>::Add(
        {SampleEvent::type, []() -> IEventControl& { return GameEntry::GetModule<SampleEventModule>(); }}) &&
    Registry<EventCard>::Add({.type = SampleEvent::type, .page = "parts/EventTaskPage"});

static constexpr int phase = 15;  // seconds

SampleEvent::SampleEvent(DateTime announced) : announced_(announced) {}
// After the announcement the teaser has seconds 0 to 15, the event itself 15 to 30, and the sale
// 30 to 45.
DateTime SampleEvent::startTime() const { return announced_.AddSeconds(phase); }
DateTime SampleEvent::endTime() const { return announced_.AddSeconds(2 * phase); }
DateTime SampleEvent::saleOfEndTime() const { return announced_.AddSeconds(3 * phase); }

std::string SampleEvent::name() const {
  return GameMultilingualModule::GetLocalizationText("txt_SampleEvent");
}
std::string SampleEvent::GetStory() const {
  return GameMultilingualModule::GetLocalizationText("txt_SampleEvent_Story");
}

std::vector<std::string> SampleEvent::GetPieces() const {
  std::vector<std::string> pieces;
  // Every reward id is taken for a piece, whatever kind of reward it is.
  for (const Ref<EventMission>& task : tasks_) pieces.push_back(task->Config().reward.rewardId);
  return pieces;
}

EventScene SampleEvent::GetScene(EventMoment moment) const {
  // The rest of the scene stays as the base class fills it; place and person are the same at every
  // moment.
  EventScene scene = IEvent::GetScene(moment);
  scene.place = "pictures/tide_shell";
  scene.person = "pictures/tide_opens";
  return scene;
}

std::vector<RewardConfig> SampleEvent::GetPresents() const {
  std::vector<RewardConfig> presents;
  for (const Ref<EventMission>& task : tasks_) presents.push_back(task->Config().reward);
  return presents;
}

void SampleEvent::MakeTasks() {
  tasks_ = EventMission::CreateAll(EventMission::RowsOf(eventId()), saved_, this, FeatureID::None);
}

void SampleEvent::ReleaseTasks() {
  // tasks_ is emptied before the first Release(), so a second call finds nothing to release.
  for (const Ref<EventMission>& task : std::exchange(tasks_, {})) task->Release();
}

void SampleEventModule::Announce() {
  if (event_) event_->ReleaseTasks();
  event_ = std::make_unique<SampleEvent>(GameGlobalUtil::Now());
  event_->MakeTasks();
  // The manager comes last, when the new event is in place and has its tasks.
  GameEntry::GetModule<GameEventManager>().CheckGenerateEvent();
}

bool SampleEventModule::CheckGenerateEvent() {
  // False both without an event and while it still runs; true means that one was removed.
  if (!event_ || event_->state() != EventState::Finish) return false;
  event_->ReleaseTasks();
  event_ = nullptr;
  return true;
}

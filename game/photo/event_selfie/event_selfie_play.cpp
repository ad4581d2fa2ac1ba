// The photo shoot of an event: somebody who is there calls her.
#include "game/core/start/game_entry.h"
#include "game/core/tables/multilingual_module.h"
#include "game/events/event_selfie_handle.h"
#include "game/missions/mission_play.h"
#include "game/photo/event_selfie/event_selfie_module.h"
#include "game/photo/photo_mission.h"
#include "game/photo/photo_words.h"
#include "game/sound/sound_manager.h"

// The mission may outlast its event while it is played; then only the collection's tag remains.
static std::string Words(const ClientMission& mission) {
  const IEventSelfieHandle* event = IEventSelfieHandle::Current();
  const std::string words = event ? GameMultilingualModule::GetLocalizationText(event->WatermarkText()) : "";
  return words + CollectionTag("@", mission.Lent());
}

static Task<> PlayEventSelfie(ClientMission& mission) {
  // The cast holds because this function is registered for MissionType::EventSelfie alone, which
  // the mission's own row carries. The exchange clears the flag as it reads it, so she is called
  // only the first time this object is played.
  const bool isNew = std::exchange(static_cast<EventSelfieMission&>(mission).isNew, false);
  GameEntry::GetModule<GameSoundManager>().PlayBGM("contest/bgm/contest");
  // Play gets the mission's address, so the mission must live through the shoot; CurrentMission
  // doesn't replace one that is being played.
  return PhotoMission::Play({.mission = &mission,
                             .isCalled = isNew,
                             .place = mission.Config().backgroundImage,
                             .words = Words(mission),
                             .result = "ui/EventSelfieResultView",
                             .choice = "ui/popup_event_selfie_picture_select",
                             .post = "ui/popup_event_selfie_picture_post"});
}
[[maybe_unused]] static const bool isRegistered =
    Registry<MissionPlay>::Add({MissionType::EventSelfie, PlayEventSelfie});

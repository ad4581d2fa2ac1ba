// The photo shoot of an event: somebody who is there writes to her.
#include "game/core/start/game_entry.h"
#include "game/core/tables/multilingual_module.h"
#include "game/events/event_selfie_handle.h"
#include "game/missions/mission_play.h"
#include "game/photo/event_selfie/event_selfie_module.h"
#include "game/photo/photo_mission.h"
#include "game/photo/photo_words.h"

static std::string Words(const ClientMission& mission) {
  const IEventSelfieHandle* event = IEventSelfieHandle::Current();
  const std::string words = event ? GameMultilingualModule::GetLocalizationText(event->WatermarkText()) : "";
  return words + CollectionTag("@", mission.Lent());
}

static Task<> PlayEventSelfie(ClientMission& mission) {
  std::vector<PhoneMessage> messages;
  for (const char* line : {"txt_eventSpecialSelfie_Message_001", "txt_eventSpecialSelfie_Message_002",
                           "txt_eventSpecialSelfie_Message_003"})
    messages.push_back(
        {.isHers = messages.size() % 2 == 1, .text = GameMultilingualModule::GetLocalizationText(line)});
  // Later she knows the way.
  const WalkIn first{
      .scene = "ootd/ootd_walkin", .view = "walkIn", .phone = "ui/SelfieDialogPlayer", .messages = messages};
  const bool isNew = std::exchange(static_cast<EventSelfieMission&>(mission).isNew, false);
  return PhotoMission::Play({.mission = &mission,
                             .way = isNew ? first : WalkIn(),
                             .place = mission.Config().backgroundImage,
                             .words = Words(mission)});
}
[[maybe_unused]] static const bool isRegistered =
    Registry<MissionPlay>::Add({MissionType::EventSelfie, PlayEventSelfie});

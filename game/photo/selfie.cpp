// The selfie: a client has told others who dressed her, and they want to see the player herself.
#include "game/common/dialogue/game_dialog_module.h"
#include "game/core/start/game_entry.h"
#include "game/core/tables/multilingual_module.h"
#include "game/missions/mission_play.h"
#include "game/photo/photo_mission.h"
#include "game/photo/photo_words.h"

// The phone shows the lines in the order GetDialogData gives them. Who speaks comes from the count
// already in the list, not from the line: at size 0 it isn't hers, at size 1 it is, at size 2 it
// isn't. A row added to the table in the middle swaps the speakers after it.
static std::vector<PhoneMessage> Messages(const ClientMission& mission) {
  std::vector<PhoneMessage> messages;
  for (const DialogConfigData* line :
       GameEntry::GetModule<GameDialogModule>().GetDialogData(mission.Config().preDressup))
    messages.push_back({.isHers = messages.size() % 2 == 1,
                        .text = GameMultilingualModule::GetDialogLocalizationText(line->text)});
  return messages;
}

// Play gets a pointer to the mission, so the mission has to outlive the returned task.
static Task<> PlaySelfie(ClientMission& mission) {
  return PhotoMission::Play({.mission = &mission,
                             .way = {.scene = "ootd/ootd_walkin",
                                     .view = "walkIn",
                                     .phone = "ui/SelfieDialogPlayer",
                                     .messages = Messages(mission)},
                             .words = RandomPhotoWords() + CollectionTag("#", mission.Lent())});
}
[[maybe_unused]] static const bool isRegistered =
    Registry<MissionPlay>::Add({MissionType::Selfie, PlaySelfie});

/*
 * Fills the top of the phone with the background, half-length picture, name and icon of the client
 * in PhotoMission::playing, once, on creation.
 */
#include "game/photo/phone_friend.h"

#include "engine/base/type_info.h"
#include "engine/ui/text.h"
#include "game/core/start/game_entry.h"
#include "game/core/tables/multilingual_module.h"
#include "game/photo/photo_mission.h"
#include "game/ui/widgets/loadable_image.h"
#include "game/ui/widgets/loadable_picture.h"

REGISTER_TYPE(PhoneFriend)

void PhoneFriend::OnCreated() {
  // Set only while PhotoMission::Play waits for its shoot; without it the fields stay as they are.
  const ClientMission* mission = PhotoMission::playing;
  if (!mission) return;
  if (mission->Config().missionType == MissionType::EventSelfie)
    place->Show(mission->Config().backgroundImage);
  caller->Show("pictures/" + mission->Client() + "_half");
  callerName->SetText(GameMultilingualModule::GetLocalizationText("txt_" + mission->ClientId()));
  callerSign->imagePath = "icons/" + mission->ClientId();
}

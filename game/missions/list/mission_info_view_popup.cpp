/*
 * Puts the card of one mission in a popup and turns her choice into a bool. Ask opens the popup,
 * fills the card and sleeps until an answer arrives; accepting answers true.
 */
#include "game/missions/list/mission_info_view_popup.h"

#include "engine/base/type_info.h"
#include "game/core/start/game_entry.h"
#include "game/missions/client_mission.h"
#include "game/missions/list/mission_info_view.h"
#include "game/ui/panels/ui_manager.h"

REGISTER_TYPE(MissionInfoViewPopup)

Task<bool> MissionInfoViewPopup::Ask(ClientMission& mission) {
  ClientMission* const shown = &mission;  // the missions keep it
  const Ref<MissionInfoViewPopup> popup =
      co_await GameEntry::GetModule<UIManager>().OpenUI<MissionInfoViewPopup>("ui/MissionInfoViewPopup");
  // If the popup does not open, that counts as a no.
  if (!popup) co_return false;
  popup->popupName = "missing_item_replay_" + shown->Config().id;
  popup->card->SetMission(*shown, true);
  // A card counts as hiding until it is shown, and would ignore its accept button.
  popup->card->Show();
  const bool isAccepted = co_await popup->answer_.Task();
  co_return isAccepted;
}

void MissionInfoViewPopup::OnCreated() {
  card->onClose = [this] { ClosePanel(); };
  card->onAccept = [this](ClientMission&) {
    popupResult = "replay";
    Answer(true);
  };
}

/*
 * Presents the waiting clients in one popup after another. PresentAll takes a client from
 * ClientManager, opens the popup with her id and waits until it is gone before it takes the next.
 * OnShow turns the id back into texts and a picture, and both buttons and the back button end in
 * Leave.
 */
#include "game/missions/clients/client_reward_popup.h"

#include "engine/base/task_wait.h"
#include "engine/base/type_info.h"
#include "engine/ui/text.h"
#include "game/common/guides.h"
#include "game/core/start/game_entry.h"
#include "game/core/tables/multilingual_module.h"
#include "game/missions/clients/client_manager.h"
#include "game/services/vibration_module.h"
#include "game/ui/panels/ui_manager.h"
#include "game/ui/widgets/loadable_picture.h"
#include "game/ui/widgets/qz_button.h"

REGISTER_TYPE(ClientRewardPopup)

Task<> ClientRewardPopup::PresentAll() {
  while (const ClientData* client = GameEntry::GetModule<ClientManager>().TakeNext()) {
    const Ref<UIPanel> popup = co_await GameEntry::GetModule<UIManager>().OpenUI(
        "ui/popup_reward_client", Arguments(client->config->id));
    FTUETrigger::Dispatch(EFtueTriggerType::ClientRewardPopupOpen);
    // A popup that is null ends the wait as well; otherwise one that failed to open would hold up
    // everyone behind it.
    co_await Until([popup] { return !popup || popup->IsDying(); });
    FTUETrigger::Dispatch(EFtueTriggerType::ClientRewardPopupClose);
  }
}

void ClientRewardPopup::OnCreated() {
  _claimButton->onClick.Add<&ClientRewardPopup::Leave>(this);
  closeButton->onClick.Add<&ClientRewardPopup::Leave>(this);
}

void ClientRewardPopup::OnShow(const Arguments& args) {
  UIPanel::OnShow(args);
  popupResult = "collect";
  const ClientData* client = GameEntry::GetModule<ClientManager>().GetClient(args.Get<std::string>(0));
  // For an unknown id the texts and picture stay as they are, but the popup can still be closed.
  if (!client) return;
  const std::string name = client->config->GetName();
  _rewardName->SetText(name);
  story->SetText(client->config->GetDescription());
  _rewardDesc->SetText(GameMultilingualModule::GetLocalizationText("txt_Client_Unlock", name));
  guest->Show("pictures/" + client->config->clientRes + "_greets");
}

void ClientRewardPopup::Leave() {
  // The order counts: a tap during the opening returns before exchange, so it doesn't use up the
  // one claim. After that the first tap finds false and goes on, and a second finds true and
  // stops.
  if (!isShowEnd() || std::exchange(hasClaimed_, true)) return;
  GameEntry::GetModule<VibrationModule>().GetVibrationService().PlayPreset(VibrationPresetType::Selection);
  ClosePanel();
}

bool ClientRewardPopup::OnBackButtonPress() {
  Leave();
  // True even when Leave ignored the press.
  return true;
}

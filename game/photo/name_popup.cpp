/*
 * Lets the player name herself and writes the name to her save data. Ask opens the panel, fills in
 * photo and place, then waits on answer_ until ConfirmName or the back button calls Answer. The
 * caller isn't told which of the two it was, and the guide trigger fires after either. While she
 * types, OnNameChanged decides whether the confirm button or its disabled twin is shown.
 */
#include "game/photo/name_popup.h"

#include "engine/base/type_info.h"
#include "engine/ui/image.h"
#include "engine/ui/input_field.h"
#include "game/common/guides.h"
#include "game/core/analytics/game_analytics.h"
#include "game/core/saving/player_save_data.h"
#include "game/core/saving/storage_manager.h"
#include "game/core/start/game_entry.h"
#include "game/ui/panels/ui_manager.h"
#include "game/ui/widgets/loadable_picture.h"
#include "game/ui/widgets/qz_button.h"

REGISTER_TYPE(SettingsNamePopup)

Task<> SettingsNamePopup::Ask(std::shared_ptr<const Texture> photo, std::string place) {
  const Ref<SettingsNamePopup> popup =
      co_await GameEntry::GetModule<UIManager>().OpenUI<SettingsNamePopup>("ui/popup_selfie_change_name");
  if (!popup) co_return;
  popup->head->texture = std::move(photo);
  if (!place.empty()) popup->place->Show(place);
  co_await popup->answer_.Task();
  FTUETrigger::Dispatch(EFtueTriggerType::Selfie_SetName);
}

void SettingsNamePopup::OnCreated() {
  buttonConfirm->onClick.Add<&SettingsNamePopup::ConfirmName>(this);
  buttonClose->onClick.Add(this, [this] { OnBackButtonPress(); });
  input->onChanged.Add<&SettingsNamePopup::OnNameChanged>(this);
  const PlayerSaveData& player = *GameEntry::GetModule<StorageManager>().StorageData().playerData;
  const std::string name = player.IsNamed() ? player.roleName : "";
  // Set without notice and then checked by hand, so that the buttons also match the text that is
  // there at the start, empty or not.
  input->SetValueWithoutNotice(name);
  OnNameChanged(name);
}

void SettingsNamePopup::OnNameChanged(const std::string& typed) {
  const std::string name = PlayerSaveData::Writable(typed);
  buttonConfirm->Owner()->SetActive(!name.empty());
  confirmDisable->SetActive(name.empty());
  // Written back only when Writable has altered something, so text that is already fine isn't set
  // again.
  if (name != typed) input->SetValue(name);
}

void SettingsNamePopup::ConfirmName() {
  // The button that leads here is hidden while the cleaned name is empty.
  GameEntry::GetModule<StorageManager>().Edit().playerData->roleName = input->Value();
  GameAnalytics::LogEvent("avatar_name_change",
                          {{"change_name", input->Value()}, {"location_source", "pop-up"}});
  Answer(true);
}

bool SettingsNamePopup::OnBackButtonPress() {
  Answer(false);
  return true;
}

/*
 * Switches between a view that displays the player's name and one that edits it. No copy of the
 * name is kept here: Name() reads it from the save data each time, and Confirm writes it there.
 * While she types, OnTyped filters the text and decides whether it can be confirmed.
 */
#include "game/settings/settings_name_view.h"

#include "engine/base/type_info.h"
#include "engine/ui/input_field.h"
#include "engine/ui/text.h"
#include "game/core/analytics/game_analytics.h"
#include "game/core/saving/player_save_data.h"
#include "game/core/saving/storage_manager.h"
#include "game/core/start/game_entry.h"
#include "game/ui/widgets/qz_button.h"

REGISTER_TYPE(SettingsNameView)

static const std::string& Name() {
  return GameEntry::GetModule<StorageManager>().StorageData().playerData->roleName;
}

void SettingsNameView::OnCreated() {
  textName->SetText(Name());
  buttonEditName->onClick.Add<&SettingsNameView::Edit>(this);
  buttonConfirm->onClick.Add<&SettingsNameView::Confirm>(this);
  inputField->onChanged.Add<&SettingsNameView::OnTyped>(this);
}

void SettingsNameView::Edit() {
  displayRoot->SetActive(false);
  editRoot->SetActive(true);
  inputField->SetValueWithoutNotice(Name());
  // The saved name may be empty, in which case she has to type something first.
  buttonConfirm->SetInteractable(!Name().empty());
}

void SettingsNameView::OnTyped(const std::string& typed) {
  const std::string name = PlayerSaveData::Writable(typed);
  buttonConfirm->SetInteractable(!name.empty());
  // Written back only if the filter changed something, so clean text is left alone.
  if (name != typed) inputField->SetValue(name);
}

void SettingsNameView::Confirm() {
  displayRoot->SetActive(true);
  editRoot->SetActive(false);
  // Has to come before the event and the label, which both read the new name through Name().
  GameEntry::GetModule<StorageManager>().Edit().playerData->roleName = inputField->Value();
  GameAnalytics::LogEvent("avatar_name_change", {{"change_name", Name()}, {"location_source", "settings"}});
  textName->SetText(Name());
}

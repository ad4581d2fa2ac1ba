/*
 * Shows a shortened user id and, on a tap, puts the full one on the clipboard and confirms that
 * with a tip.
 */
#include "game/settings/settings_user_id.h"

#include "engine/base/type_info.h"
#include "engine/device/window.h"
#include "engine/ui/text.h"
#include "game/core/saving/storage_manager.h"
#include "game/core/start/game_entry.h"
#include "game/core/tables/multilingual_module.h"
#include "game/ui/panels/game_tip_view.h"
#include "game/ui/widgets/qz_button.h"

REGISTER_TYPE(SettingsUserId)

static const std::string& Id() { return GameEntry::GetModule<StorageManager>().UserID(); }

void SettingsUserId::OnCreated() {
  // "abcdefghijkl" is shown as "abcdefghij.."; a shorter id appears whole, also followed by the
  // dots.
  textID->SetText(
      GameMultilingualModule::GetLocalizationText("txt_Settings_UserId", Id().substr(0, 10) + ".."));
  buttonCopy->onClick.Add<&SettingsUserId::Copy>(this);
}

void SettingsUserId::Copy() {
  Window::SetClipboardText(Id());
  // Created at the first copy and used again for later ones.
  if (!tip_) tip_ = GameTipView::Create(buttonCopy->Owner());
  tip_->SetText(GameMultilingualModule::GetLocalizationText("txt_Settings_Copied"));
  tip_->Show();
}

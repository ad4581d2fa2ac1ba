/*
 * Fills the settings panel when it is initialised: switches, buttons, portrait, and either the
 * title or the name view. The switches start from the values in SettingsUtil and pass changes back
 * to it. The buttons lead to the privacy and support modules and to the coupon dialog. No settings
 * are stored in the panel itself.
 */
#include "game/settings/settings_panel.h"

#include "engine/base/json.h"
#include "engine/base/type_info.h"
#include "engine/ui/image.h"
#include "game/characters/role/role_portrait.h"
#include "game/common/home.h"
#include "game/core/analytics/ui_interaction.h"
#include "game/core/saving/storage_manager.h"
#include "game/core/start/game_entry.h"
#include "game/services/external/external_manager.h"
#include "game/services/external/privacy_module.h"
#include "game/services/external/support_module.h"
#include "game/services/settings_util.h"
#include "game/services/vibration_module.h"
#include "game/settings/coupons/coupons.h"
#include "game/ui/widgets/qz_button.h"
#include "game/ui/widgets/settings_toggle.h"

REGISTER_TYPE(SettingsPanel)

// The photo missions ask her for a name, and say so in the missions' record.
static bool HasBeenAskedForName() {
  // Works on the raw JSON of the mission data. An empty record, a missing field or a text other
  // than "false" all count as not asked yet.
  const std::string json = GameEntry::GetModule<StorageManager>().StorageData().missionData.Json();
  if (json.empty()) return false;
  const JsonValue record = JsonValue::Parse(json);
  const JsonValue* isFirst = record.Find("firstSelfieMission");
  return isFirst && isFirst->text == "false";
}

void SettingsPanel::OnInit(const std::string& name) {
  UIPanel::OnInit(name);
  InitSwitches();
  InitButtons();
  ShowHead();
  const bool hasName = HasBeenAskedForName();
  changeNameGo->SetActive(hasName);
  // Exactly one of the two is visible, since both are set from the same flag in opposite ways.
  title->SetActive(!hasName);
}

void SettingsPanel::InitSwitches() {
  // The value is set without notice and before the listener is added, so opening the panel doesn't
  // run the change functions or make the phone vibrate.
  const auto init = [this](SettingsToggle& toggle, bool isOn, void (*change)(bool)) {
    toggle.SetOnWithoutNotice(isOn);
    toggle.onChanged.Add(this, change);
  };
  init(*musicToggle, SettingsUtil::IsMusicOn(), &SettingsUtil::SwitchMusicOn);
  init(*soundToggle, SettingsUtil::IsSoundOn(), &SettingsUtil::SwitchSoundOn);
  // The setting is switched first, so the sample vibration plays with vibration already on;
  // switching off plays none. The lambda must stay without captures to convert to the plain
  // function pointer that init takes.
  init(*vibrationToggle, SettingsUtil::IsVibrationOn(), [](bool isOn) {
    SettingsUtil::SwitchVibrationOn(isOn);
    if (isOn)
      GameEntry::GetModule<VibrationModule>().GetVibrationService().PlayPreset(
          VibrationPresetType::LightImpact);
  });
  init(*batterySaveToggle, SettingsUtil::IsBatterySaveModeOn(), &SettingsUtil::SwitchBatterySaveMode);
  init(*highQualityToggle, SettingsUtil::IsHighQualityOn(), &SettingsUtil::SwitchHighQualityLevel);
}

void SettingsPanel::InitButtons() {
  ExternalManager& outside = ExternalManager::Instance();
  // Either the one consent button is shown or the two separate pages, not both. The handlers are
  // added regardless, as hidden buttons can't be tapped.
  const bool isAskedForConsent = outside.privacy->ShouldShowPrivacySettings();
  privacySettingsButton->Owner()->SetActive(isAskedForConsent);
  privacyPolicyButton->Owner()->SetActive(!isAskedForConsent);
  termsOfUseButton->Owner()->SetActive(!isAskedForConsent);
  privacySettingsButton->onClick.Add(this, [&outside] { outside.privacy->ShowPrivacySettings(); });
  privacyPolicyButton->onClick.Add(this, [&outside] { outside.privacy->ShowPrivacyPolicy(); });
  termsOfUseButton->onClick.Add(this, [&outside] { outside.privacy->ShowTermsOfUse(); });
  contactUsButton->onClick.Add(this, [&outside] { outside.support->ContactUs(); });
  couponButtonLarge->onClick.Add(this, [this] {
    SendUIInteraction("icon", "add_coupon", "click", "settings");
    // The panel passes itself along so that EnterCode can close it after a good code and wait
    // until it has gone.
    Coupons::EnterCode(this).Forget();
  });
  closeButton->onClick.Add<&SettingsPanel::ClosePanel>(this);
  // The second half of a double tap on the gear must not close it again.
  maskButton->onClick.Add(this, [this] {
    if (isShowEnd()) ClosePanel();
  });
}

void SettingsPanel::ShowHead() {
  // Without a player in the home the head is left as it is, neither drawn nor activated.
  if (!Home::Player()) return;
  head->texture = DrawPortrait(*Home::Player(), {.middle = 1.445f, .half = 0.2f, .turn = 0});
  head->Owner()->SetActive(true);
}


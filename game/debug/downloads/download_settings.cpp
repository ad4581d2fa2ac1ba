/*
 * Shows the settings of the asset system in input fields, toggles and dropdowns, and writes each
 * change back at once. OnCreated pairs every control with its present value and a setter. The Bind
 * overloads fill the control first and then listen to it; on a change they call the setter and
 * tell GameAssetLogic, in that order, so that it finds the new value.
 */
#include "game/debug/downloads/download_settings.h"

#include "engine/base/type_info.h"
#include "engine/ui/button.h"
#include "engine/ui/dropdown.h"
#include "engine/ui/input_field.h"
#include "game/assets/game/game_asset_logic.h"

REGISTER_TYPE(SettingsUI)

static AssetSystemSettings& Settings() { return GameAssetLogic::Instance().SystemSettings(); }

// What is no number changes nothing.
static void Bind(InputField& field, int value, void (AssetSystemSettings::*set)(int)) {
  // Filled without notice, so that opening the panel does not count as a change.
  field.SetValueWithoutNotice(std::to_string(value));
  field.onChanged.Add(&field, [set](const std::string& text) {
    std::int64_t number = 0;
    // The comparison turns away numbers beyond the range of int: 3000000000 does not survive the
    // cast unchanged and is ignored.
    if (!ParseInt(Trim(text), number) || number != static_cast<int>(number)) return;
    (Settings().*set)(static_cast<int>(number));
    GameAssetLogic::Instance().OnSystemSettingChanged();
  });
}

static void Bind(Toggle& toggle, bool value, void (AssetSystemSettings::*set)(bool)) {
  toggle.SetOnWithoutNotice(value);
  toggle.onChanged.Add(&toggle, [set](bool isOn) {
    (Settings().*set)(isOn);
    GameAssetLogic::Instance().OnSystemSettingChanged();
  });
}

template <class Mode>
static void Bind(Dropdown& dropdown, Mode value, void (AssetSystemSettings::*set)(Mode)) {
  std::vector<std::string> names;
  for (const Mode mode : AllOf<Mode>()) names.push_back(NameOf(mode));
  dropdown.SetOptions(std::move(names));
  // The enum value serves as the index in the list, and the chosen index is cast back below. This
  // holds only while AllOf lists the modes in the order of their values, from 0 and without gaps.
  dropdown.SetChosenWithoutNotice(static_cast<int>(value));
  dropdown.onChanged.Add(&dropdown, [set](int mode) {
    (Settings().*set)(static_cast<Mode>(mode));
    GameAssetLogic::Instance().OnSystemSettingChanged();
  });
}

void SettingsUI::OnCreated() {
  UIPanel::OnCreated();
  const AssetSystemSettings& shown = Settings();
  Bind(*maxConcurrentField, shown.MaxTotalConcurrent(), &AssetSystemSettings::SetMaxTotalConcurrent);
  Bind(*minRequestField, shown.MinRequestConcurrent(), &AssetSystemSettings::SetMinRequestConcurrent);
  Bind(*bgDownloadToggle, shown.BgDownload(), &AssetSystemSettings::SetBgDownload);
  Bind(*prepareExtraToggle, shown.PrepareExtra(), &AssetSystemSettings::SetPrepareExtra);
  Bind(*loadExtraToggle, shown.LoadExtra(), &AssetSystemSettings::SetLoadExtra);
  Bind(*loadModeDropdown, shown.LoadMode(), &AssetSystemSettings::SetLoadMode);
  Bind(*prepareModeDropdown, shown.ProgressMode(), &AssetSystemSettings::SetProgressMode);
}

bool SettingsUI::OnBackButtonPress() {
  ClosePanel();
  return true;
}

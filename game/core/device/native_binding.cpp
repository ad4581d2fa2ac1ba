/*
 * Answers the game's requests to the system without a phone: codes and scale come from the
 * simulation settings, texts go to Preferences, and questions open an EngineAlertView. alert_
 * remembers the open question.
 */
#include "game/core/device/native_binding.h"

#include "engine/base/log.h"
#include "engine/base/type_info.h"
#include "engine/device/preferences.h"
#include "game/core/device/engine_alert_view.h"

REGISTER_TYPE(NativeSimulationSettings)

static NativeSimulationSettings Simulation() {
  const NativeSimulationSettings* settings = NativeSimulationSettings::SettingsInstance();
  return settings ? *settings : NativeSimulationSettings();
}

std::string NativeBinding::GetCountryCode() const { return Simulation().countryCode; }
std::string NativeBinding::GetLanguageCode() const { return Simulation().languageCode; }
float NativeBinding::GetScreenScaleFactor() const { return Simulation().screenScaleFactor; }
// Passed as an argument, so braces in the message aren't read as placeholders.
void NativeBinding::Log(const std::string& message) { LogError("{0}", message); }

void NativeBinding::OpenAppSettings(NativeSettingsType) {
  LogWarning("OpenAppSettings: only available on the devices.");
}

std::string NativeBinding::NativeGetString(const std::string& key, const std::string&) const {
  return Preferences::GetText(key);
}
void NativeBinding::NativeSetString(const std::string& key, const std::string& value, const std::string&) {
  Preferences::SetText(key, value);
  Preferences::Save();
}

void NativeBinding::ShowAlertView(const std::string& title, const std::string& message,
                                  const std::string& defaultButton, const std::string& otherButton,
                                  const std::string& thirdButton, std::function<void(int)> clickAction) {
  // One question at a time: a request made while one is open is dropped, and its action is not
  // called.
  if (alert_) return;
  std::vector<std::string> buttons{defaultButton};
  // Empty labels are left out and the indices close up: with only a default and a third button,
  // the third reports 1.
  for (const std::string& button : {otherButton, thirdButton})
    if (!button.empty()) buttons.push_back(button);
  alert_ = EngineAlertView::Open(title, message, buttons, [this, clickAction](int index) {
    // Cleared before the action runs, so the action can ask the next question.
    alert_ = nullptr;
    if (clickAction) clickAction(index);
  });
}

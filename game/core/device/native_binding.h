// NativeBinding: what the phone's own system does for the game. This is its form for a run without a phone:
// settings answer for the system, preferences keep its texts, and alerts are drawn by the game.
#pragma once
#include <functional>
#include <string>

#include "engine/base/enumeration.h"
#include "game/core/tables/settings.h"

ENUM(NativeSettingsType, int, Default = 0, Notification = 1)

struct NativeSimulationSettings : SimulationSettingsModule<NativeSimulationSettings> {
  std::string languageCode = "en";
  std::string countryCode = "US";
  float screenScaleFactor = 1;
  RECORD_OF(SettingsModule, languageCode, countryCode, screenScaleFactor)
};

class NativeBinding : public GeneralDefaultSingleton<NativeBinding> {
 public:
  std::string GetCountryCode() const;
  std::string GetLanguageCode() const;
  float GetScreenScaleFactor() const;
  void OpenAppSettings(NativeSettingsType settingsType);
  void Log(const std::string& message);

  // A store of its own on phones, where texts under one key may lie in several files.
  std::string NativeGetString(const std::string& key, const std::string& fileName) const;
  void NativeSetString(const std::string& key, const std::string& value, const std::string& fileName);

  // One to three buttons; an empty title makes none. The action gets the index among those that are shown.
  // While an alert is open, another one is dropped.
  void ShowAlertView(const std::string& title, const std::string& message, const std::string& defaultButton,
                     const std::string& otherButton, const std::string& thirdButton,
                     std::function<void(int index)> clickAction);

 private:
  Ref<Object> alert_;
};

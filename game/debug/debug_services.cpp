/*
 * Builds rows that change settings of coupons, updates, event switches and notifications. Flag and
 * Field read their key whenever the row asks and save each change at once, so that it outlasts the
 * run. AddServiceRows puts such rows on whatever page it is given. The switches take another way:
 * a button fetches a text, ImportSwitches offers it to EventsToggle, and the button itself shows
 * whether it was accepted. The notification rows only set static values and store nothing.
 */
#include "game/debug/debug_services.h"

#include "engine/base/text.h"
#include "engine/device/preferences.h"
#include "engine/device/window.h"
#include "game/common/home.h"
#include "game/core/start/app_version.h"
#include "game/core/start/game_entry.h"
#include "game/debug/debug_layer.h"
#include "game/debug/debug_layer_child_layer.h"
#include "game/notices/reminders/system_notification_module.h"
#include "game/services/external/events_toggle.h"
#include "game/services/updates/update_check.h"
#include "game/settings/coupons/coupons.h"

// Only a stored 1 reads as on. The lambdas keep the pointer `key`, not a copy of its text, so it
// has to outlive the row.
static Ref<DebugLayerToggleData> Flag(const char* label, const char* key) {
  return MakeRef<DebugLayerToggleData>(
      label, [key] { return Preferences::GetInt(key) == 1; },
      [key](bool isOn) {
        Preferences::SetInt(key, isOn);
        Preferences::Save();
      });
}

// Kept for the next start; `otherwise` shows while there is none.
static Ref<DebugLayerInputFieldData> Field(const char* label, const char* key, const std::string& otherwise) {
  return MakeRef<DebugLayerInputFieldData>(
      label, [key, otherwise] { return Preferences::GetText(key, otherwise); },
      [key](const std::string& text) {
        Preferences::SetText(key, text);
        Preferences::Save();
        return text;
      });
}

// A text that is refused changes only the label of the button, and the game can be played on.
static void ImportSwitches(DebugLayerButton& button, const std::string& json) {
  const bool isTaken = EventsToggle::SetDebugData(json);
  button.SetText(isTaken ? "Success: Restart" : "Error: format");
  if (isTaken) Home::LockTouch("EventsToggle");  // until the next start reads them
}

// Takes a function instead of a text, so that the clipboard is read at the click and not when the
// row is built.
static Ref<DebugLayerButtonData> SwitchesButton(const char* label, std::string (*json)()) {
  const auto data = MakeRef<DebugLayerButtonData>();
  data->name = label;
  data->OnButtonClickAction = [json](DebugLayerButton& button) { ImportSwitches(button, json()); };
  return data;
}

void AddServiceRows(DebugLayerConfig& page) {
  page.AddDefaultPrefabs("Coupons")->AddToggle(
      {Flag("Skip Do Reward", Coupons::SkipRewardKey), Flag("Skip Mark Consumed", Coupons::SkipConsumedKey)});
  page.AddInputField(Field("Debug User Id", Coupons::DebugUserIdKey, ""));
  // While nothing is stored, the row shows the real version. A typed one goes under its own key
  // and leaves appVersion as it is.
  page.AddInputField(Field("App Version:", UpdateCheck::DebugVersionKey, appVersion));
}

START_UP_STEP("GameServiceManager.AddDebug", [] {
  DebugLayerConfig& tab = *DebugLayer::Config().GetTab(GameDebugTabs::ABTest);
  tab.AddDefaultPrefabs("EventsToggle")
      ->AddButton(
          {SwitchesButton("Import from Clipboard", [] { return std::string(Trim(Window::ClipboardText())); }),
           SwitchesButton("Clear Debug", [] { return std::string(); })});
  AddServiceRows(tab);
})

START_UP_STEP("SystemNotificationModule.AddDebug", [] {
  DebugLayerConfig& tab = *DebugLayer::Config().GetTab(GameDebugTabs::Home);
  tab.AddDefaultPrefabs("TestNotification")
      ->AddToggle({MakeRef<DebugLayerToggleData>(
          "test notification", [] { return SystemNotificationModule::IsDebugNotification; },
          [](bool isOn) { SystemNotificationModule::IsDebugNotification = isOn; })});
  tab.AddInputField(MakeRef<DebugLayerInputFieldData>(
      "Notification", [] { return std::to_string(SystemNotificationModule::minutesBetweenTests); },
      [](const std::string& text) -> std::string {
        std::int64_t minutes;
        // The number is used only after ParseInt has succeeded, so it needs no value to start
        // with. On an error the former time span stays.
        if (!ParseInt(text, minutes)) return "error";
        SystemNotificationModule::minutesBetweenTests = static_cast<int>(minutes);
        return Format("Time Span {0} minutes", minutes);
      }));
})

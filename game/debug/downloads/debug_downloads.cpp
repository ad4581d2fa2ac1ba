// The debug panel's rows for downloads: what comes ahead of need, and how the game downloads at all.
#include "engine/base/text.h"
#include "game/core/start/game_entry.h"
#include "game/debug/debug_layer.h"
#include "game/downloads/ahead/group_download_manager.h"
#include "game/ui/panels/ui_manager.h"

static GroupDownloadManager& Downloads() { return GroupDownloadManager::Instance(); }

// What the fields last took, kept until a button reads it at the press. NumberField's actions hold
// references to the numbers, so these must outlive the panel's rows, as statics do.
static int fromLevel = 0, toLevel = 0, eventIndex = 0;
static std::string eventId;

// Answers what was typed, or that it is no number.
static Ref<DebugLayerInputFieldData> NumberField(const char* title, int& number) {
  return MakeRef<DebugLayerInputFieldData>(
      title, [&number] { return std::to_string(number); },
      [&number](const std::string& text) -> std::string {
        std::int64_t typed = 0;
        // Leaves the number untouched, so the download button goes on using the last valid entry.
        if (!ParseInt(Trim(text), typed)) return "value is invalid";
        number = static_cast<int>(typed);
        return " " + text + " - OK";
      });
}

// Used for two tabs. The toggle keeps no state of its own but asks the manager, so both tabs tell
// the same.
static void AddPause(DebugLayerConfig& page) {
  page.AddDefaultPrefabs("Asset Download ----------------------------------------")
      ->AddToggle({MakeRef<DebugLayerToggleData>(
          "Pause Download", [] { return Downloads().IsDownloadPaused(); },
          [](bool isOn) { Downloads().SetPaused(isOn); })});
}

static void AddManualDownloads(DebugLayerConfig& page) {
  page.AddInputField(MakeRef<DebugLayerInputFieldData>(
      "Single Level", [] { return ">=4"; },
      [](const std::string& text) -> std::string {
        std::int64_t level = 0;
        if (!ParseInt(Trim(text), level)) return "value is invalid";
        // One level is a range with equal ends: typing 7 asks for levels 7 to 7. This field starts
        // the download at once, while the two below only store their numbers for the button.
        Downloads().DownloadLevels(static_cast<int>(level), static_cast<int>(level));
        return Format(" {0} - Finish", level);
      }));
  page.AddInputField(NumberField("Level From:", fromLevel));
  page.AddInputField(NumberField("Level To:", toLevel));
  page.AddDefaultPrefabs("")->AddButton("Download Levels",
                                        [] { Downloads().DownloadLevels(fromLevel, toLevel); });
  page.AddInputField(MakeRef<DebugLayerInputFieldData>(
      "Event ID: ", [] { return eventId; },
      [](const std::string& text) {
        // The ID is stored even if the manager does not know it; the answer only tells which case
        // it is.
        eventId = Trim(text);
        return " " + eventId + (Downloads().KnowsEvent(eventId) ? " - OK" : " - Error ID!");
      }));
  page.AddInputField(NumberField("Event Index:", eventIndex));
  // Reads the ID and the index at the press, so both fields must have been confirmed before it.
  page.AddDefaultPrefabs("")->AddButton("Download the Event",
                                        [] { Downloads().DownloadEvent(eventId, eventIndex); });
}

START_UP_STEP("GroupDownloadManager.AddDebug", [] {
  DebugLayerConfig& home = *DebugLayer::Config().GetTab(GameDebugTabs::Home);
  AddPause(home);
  AddManualDownloads(home);
  home.AddDefaultPrefabs("=========================================")->AddButton("Download Settings", [] {
    // The panel is closed first so that it does not lie over the settings.
    DebugLayer::Close();
    GameEntry::GetModule<UIManager>().OpenUI("debug/SettingsUI").Forget();
  });
  AddPause(*DebugLayer::Config().GetTab(GameDebugTabs::ABTest));
})

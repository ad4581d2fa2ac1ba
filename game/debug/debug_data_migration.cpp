// The debug panel's row "Game Data": a player's saved state goes to the clipboard or into a mail, and comes back from it.
#include <cctype>
#include <limits>

#include "engine/device/browser.h"
#include "engine/device/device_facts.h"
#include "engine/device/preferences.h"
#include "engine/device/window.h"
#include "game/core/basics/game_global_util.h"
#include "game/core/saving/document_version.h"
#include "game/core/saving/storage_data.h"
#include "game/core/saving/storage_manager.h"
#include "game/core/start/game_entry.h"
#include "game/debug/debug_layer.h"
#include "game/debug/debug_layer_child_layer.h"
#include "game/services/external/addresses.h"

static std::string Copy() {
  GameEntry::GetModule<StorageManager>().Save();
  const std::string document = Preferences::GetText(StorageManager::DOCUMENT_KEY);
  Window::SetClipboardText(document);
  return document;
}

static std::string ForLink(std::string_view text) {
  std::string encoded;
  for (const unsigned char letter : text)
    encoded +=
        std::isalnum(letter) ? std::string(1, static_cast<char>(letter)) : Format("%{0:X2}", int(letter));
  return encoded;
}

static void Export(DebugLayerButton& button) {
  Copy();
  button.SetText("Success");
}

// Neither the link nor what is in it is logged: it is a player's state.
static void ExportToMail(DebugLayerButton& button) {
  const std::string document = Copy();
  const AddressSettings* settings = AddressSettings::SettingsInstance();
  if (!settings) return button.SetText("Error: no address");
  const std::string subject =
      Format("Tiska_GameData_{0}_{1}", DeviceFacts::Read().model, PrintText(GameGlobalUtil::Now()));
  Browser::Open("mailto:" + settings->supportMail + "?subject=" + ForLink(subject) +
                "&body=" + ForLink(document));
  button.SetText("Success");
}

static void ImportFromClipboard(DebugLayerButton& button) {
  const std::string text(Trim(Window::ClipboardText()));
  if (text.empty()) return button.SetText("Error: null");
  std::unique_ptr<StorageData> document = StorageData::FromJson(text);
  if (!document && text != "null") return button.SetText("Error: Exception");  // the log has the reason
  // Any record would pass for a new player, so a real one has to say when it was saved.
  if (!document || document->version < 1 || document->time < 1) return button.SetText("Error: format");
  // The next start would refuse one of a newer build.
  if (document->version > documentVersion) return button.SetText("Error: format");
  const double offset = (DateTime(document->time) - DateTime::Now()).TotalSeconds();
  if (std::abs(offset) > std::numeric_limits<int>::max()) return button.SetText("Error: format");
  Preferences::SetInt(GameGlobalUtil::SAVE_DATETIME, static_cast<int>(offset));
  StorageManager& storage = GameEntry::GetModule<StorageManager>();
  storage.Save();
  storage.SetString("Storage_Player_Prefs_before_import", Preferences::GetText(StorageManager::DOCUMENT_KEY));
  storage.ForceEnableSave();  // no copy of a broken flow may come back in its place
  storage.Replace(std::move(document));
  storage.Save();
  button.SetText("Success : Restart!");
  GameEntry::Quit();
}

static Ref<IDebugLayerButtonDataBase> Button(std::string label, void (*press)(DebugLayerButton&)) {
  const Ref<DebugLayerButtonData> button = MakeRef<DebugLayerButtonData>();
  button->name = std::move(label);
  button->OnButtonClickAction = press;
  return button;
}

START_UP_STEP("DebugDataMigration.AddDebugLayer", [] {
  DebugLayer::Config()
      .AddDefaultPrefabs("Game Data")
      ->AddButton({Button("Export to Clipboard", &Export), Button("Export to Mail", &ExportToMail),
                   Button("Import from Clipboard", &ImportFromClipboard)});
})

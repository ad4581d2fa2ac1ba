// The debug panel's rows for the festivals: begin anew, what is saved of them, and their coins.
#include "engine/base/log.h"
#include "engine/base/text.h"
#include "game/core/start/game_entry.h"
#include "game/debug/debug_layer.h"
#include "game/events/festival/festival_module.h"
#include "game/events/game_event_manager.h"
#include "game/items/inventory/game_prop_manager.h"

static GamePropManager& Props() { return GameEntry::GetModule<GamePropManager>(); }
static std::string Coin() { return std::string(GameEntry::GetModule<FestivalModule>().Currency()); }

// Coins go to zero and the festival's own data is reset before the events are checked, so the
// check sees the fresh state.
static void Reset() {
  Props().SetItem(Coin(), 0, 1);
  GameEntry::GetModule<FestivalModule>().ResetForDebugging(0);
  GameEntry::GetModule<GameEventManager>().CheckGenerateEvent();
}

static void LogState() {
  // The JSON is passed as an argument, not as the format, because its own braces would be taken
  // for placeholders.
  LogError("{0}", GameEntry::GetModule<StorageManager>().StorageData().festivalSaveData.Json());
}

// Serves both fields. With 50 coins, typing 20 into Set leaves 20 and answers with the count read
// back from the inventory; typing it into Add leaves 70 and answers "20". Text that is no number
// changes nothing.
static std::string Change(const std::string& typed, bool isSet) {
  std::int64_t count = 0;
  if (!ParseInt(Trim(typed), count)) return typed + " error";
  if (!isSet) {
    Props().AddItem(Coin(), int(count));
    return typed;
  }
  Props().SetItem(Coin(), int(count), 1);
  return Format(" {0} - Finish", Props().GetItemCount(Coin()));
}

START_UP_STEP("FestivalDebug.AddDebug", [] {
  DebugLayerConfig& tab = *DebugLayer::Config().GetTab(GameDebugTabs::Event);
  tab.AddDefaultPrefabs("Festival")->AddButtons({{"Reset Data", &Reset}, {"Log State", &LogState}});
  tab.AddInputField(MakeRef<DebugLayerInputFieldData>(
      "Festival Coin Set", [] { return std::to_string(Props().GetItemCount(Coin())); },
      [](const std::string& typed) { return Change(typed, true); }));
  // Starts at 0, so that confirming the field untouched adds nothing.
  tab.AddInputField(MakeRef<DebugLayerInputFieldData>(
      "Festival Coin Add", [] { return std::string("0"); },
      [](const std::string& typed) { return Change(typed, false); }));
})

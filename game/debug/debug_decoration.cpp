// The debug panel's page for the studios: keys, pieces, and a player who furnishes hers.
#include "game/debug/debug_decoration.h"

#include "engine/base/text.h"
#include "engine/device/preferences.h"
#include "game/common/menu_places.h"
#include "game/core/saving/storage_manager.h"
#include "game/core/start/game_entry.h"
#include "game/debug/debug_layer.h"
#include "game/decoration/room/home_studio.h"
#include "game/decoration/room_deco_module.h"
#include "game/home/game_main_manager.h"
#include "game/items/inventory/game_prop_manager.h"

// Shared by the switch and by MakeDecorator, so that the button leaves the switch on.
static constexpr const char* forceKey = "DebugKey_RoomDeco_ForceUnlock";

// A switch that lives in the preferences as 1 or 0; any other number reads as off. The key is
// captured by value because the toggle outlives this call.
static Ref<DebugLayerToggleData> Switch(const char* label, std::string key) {
  return MakeRef<DebugLayerToggleData>(
      label, [key] { return Preferences::GetInt(key) == 1; },
      [key](bool isOn) {
        Preferences::SetInt(key, isOn);
        Preferences::Save();
      });
}

// Takes away the keys and every owned piece, then replaces the studios' record with an empty one.
// The pieces lie in the inventory and not in that record, so both have to be emptied.
static void ResetAll() {
  GamePropManager& props = GameEntry::GetModule<GamePropManager>();
  props.SetItem(PropID::RoomDecoKey, 0, 1);
  for (const auto& [id, item] : GameEntry::GetModule<RoomDecoModule>().elements.Items())
    if (item.Owned() > 0) props.SetItem(id, 0, 1);
  RoomDecoSaveData::Edit() = {};
  GameEntry::Quit();  // places and pieces stand as they were until the next start
}

// Adds one of each piece, owned or not: a second press makes it two.
static void GiveAll() {
  for (const auto& [id, item] : GameEntry::GetModule<RoomDecoModule>().elements.Items())
    GameEntry::GetModule<GamePropManager>().AddItem(id, 1);
}

// Marks the guides as played before anything is opened or shown, so that none of them starts on
// the way. It doesn't reload the scene; a caller that needs a fresh one does that itself.
void PassStudioGuides() {
  RoomDecoModule& studios = GameEntry::GetModule<RoomDecoModule>();
  for (const char* guide : {DecoGuideName::Opening, DecoGuideName::Menu, DecoGuideName::FirstKeys,
                            DecoGuideName::FirstPiece, DecoGuideName::NewStudio, DecoGuideName::Home})
    RoomDecoSaveData::SetPlayed(guide);
  GameEntry::GetModule<GamePropManager>().SetItem(PropID::RoomDecoKey, 12, 1);
  // There has to be at least one studio. It is opened first and its places after it.
  DecoStudio& first = *studios.elements.Studios().front();
  first.Mark(DecoUnlockStatus::FullyUnlocked);
  for (DecoPlacement* place : first.placements) place->Mark(DecoUnlockStatus::FullyUnlocked);
  // Comes after the count is set, so that it covers the new 12 keys as well.
  studios.keys.MarkShown();
  MenuPlaces::OnChanged();
  // Only when a home studio is there now; on other screens the changed state is enough.
  if (HomeStudio* home = HomeStudio::Current()) home->ShowHome().Forget();
}

// All but her first plant: with that the studio is finished.
static void FillFirst() {
  DecoStudio& first = *GameEntry::GetModule<RoomDecoModule>().elements.Studios().front();
  for (DecoPlacement* place : first.placements) {
    // Emptied, not just passed over, so that a plant from an earlier filling goes too.
    if (place->row->id == "plant") {
      place->PutIn(nullptr, true);
      continue;
    }
    // Only the first category of each place is tried. The first piece that may stand here and
    // isn't used elsewhere goes in; from then on the place is full and the rest are skipped. If A
    // is in use and B may not stand here, C goes in and D is left.
    for (DecoItem* item : place->categories.front()->items) {
      if (place->Item() || !item->MayStandIn(first) || item->Used() > 0) continue;
      // She has to own the piece before it is put in.
      GameEntry::GetModule<GamePropManager>().AddItem(item->row->id, 1);
      place->PutIn(item, true);
    }
  }
}

// Everything is set before the main scene is reloaded, so that the scene is built from the
// finished state. The currency becomes exactly 2000, whatever she had.
static void MakeDecorator() {
  Preferences::SetInt(forceKey, 1);
  PassStudioGuides();
  GameEntry::GetModule<GamePropManager>().SetItem(PropID::SoftCurrency, 2000, 1);
  DebugLayer::Close();
  GameMainManager::Instance()->ReloadMainScene();
}

START_UP_STEP("DecoDebugUnit.AddDebugPanel", [] {
  DebugLayerConfig& page = *DebugLayer::Config().GetTab("RoomDeco");
  page.AddDefaultPrefabs("Feature")->AddToggle({Switch("Force Unlock", forceKey)});
  page.AddDefaultPrefabs("Signs")->AddToggle(
      {Switch("Show Element Id", "DebugKey_RoomDeco_ShowElementId"),
       Switch("Show Element Name", "DebugKey_RoomDeco_ShowElementName")});
  const auto data = page.AddDefaultPrefabs("Data");
  data->AddButton("Reset All Data", &ResetAll);
  data->AddButton("Reset Display Keys", [] { GameEntry::GetModule<RoomDecoModule>().keys.MarkShown(); });
  data->AddButton("Unlock All Items", &GiveAll);
  data->AddButton("Decorator", &MakeDecorator);
  data->AddButton("Fill First Studio", [] {
    FillFirst();
    GameMainManager::Instance()->ReloadMainScene();
  });
  page.AddInputField(MakeRef<DebugLayerInputFieldData>(
      "Keys Set",
      [] {
        return std::to_string(GameEntry::GetModule<GamePropManager>().GetItemCount(PropID::RoomDecoKey));
      },
      [](const std::string& typed) {
        // Text that isn't a number changes nothing. Either way the answer is the count read back
        // from the inventory, so the tester sees what really holds.
        std::int64_t keys = 0;
        if (ParseInt(typed, keys))
          GameEntry::GetModule<GamePropManager>().SetItem(PropID::RoomDecoKey, int(keys), 1);
        return std::to_string(GameEntry::GetModule<GamePropManager>().GetItemCount(PropID::RoomDecoKey));
      }));
})

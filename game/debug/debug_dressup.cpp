// The debug panel's rows for the dress-up: trying on a collection that nobody asked for, and the ids of pieces on their cells.
#include "game/characters/role/role_factory.h"
#include "game/common/dressup.h"
#include "game/common/home.h"
#include "game/common/pieces/piece_cell.h"
#include "game/common/stage/stage.h"
#include "game/core/start/game_entry.h"
#include "game/debug/debug_layer.h"
#include "game/items/catalogue/game_config_manager.h"
#include "game/items/catalogue/prop_item_config.h"

static Task<> TryOn(std::string collection) {
  const Ref<Role> client = co_await RoleFactory::Create("mila");
  if (!client || !Stage::Current()) co_return;  // nothing has changed yet
  Home::Leave();
  co_await Stage::Current()->Cover();
  Stage::Current()->Enter(Stage::Client, client);
  Stage::Current()->Show(Stage::Player, false);
  Stage::Current()->Show(Stage::Client, true);
  co_await client->WearOnly({});
  if (!client || !Stage::Current()) co_return;
  client->Play("standby", 0);
  Stage::Current()->Look("dressing", true);
  Stage::Current()->Uncover();
  co_await Dressup::Open({.title = GameEntry::ConfigManager().GetItemConfig(collection)->GetName(),
                          .role = client,
                          .collection = collection});
  if (!Stage::Current()) co_return;
  co_await Stage::Current()->Cover();
  RoleFactory::Delete(client);
  co_await Home::Enter(TriggerTiming::None);
}

START_UP_STEP("GameDebugDressup.AddConfig", [] {
  DebugLayerConfig& page = *DebugLayer::Config().GetTab(GameDebugTabs::Dress_Wardrobe);
  page.AddDefaultPrefabs("Dress-up")
      ->AddToggle({MakeRef<DebugLayerToggleData>(
          "show ids", [] { return PieceCell::showsIds; }, [](bool isOn) { PieceCell::showsIds = isOn; })});
  page.AddInputField(MakeRef<DebugLayerInputFieldData>(
      "Dress from collection", [] { return "collection_10"; },
      [](const std::string& collection) {
        if (!GameEntry::ConfigManager().GetItemConfig(collection)) return collection + " - not found";
        DebugLayer::Close();
        TryOn(collection).Forget();
        return collection;
      }));
})

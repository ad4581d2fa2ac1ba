// The debug panel's rows for the shop.
#include "game/core/start/game_entry.h"
#include "game/debug/debug_layer.h"
#include "game/shop/all_packs/group_z_popup.h"
#include "game/shop/items/purchase.h"

// IsDeclined is set directly and not stored, so this code doesn't carry it over to the next start.
// The popup's task isn't waited for by the click.
START_UP_STEP("Shop.AddDebugLayer", [] {
  auto* row = DebugLayer::Config().GetTab(GameDebugTabs::Home)->AddDefaultPrefabs("Shop");
  row->AddToggle({MakeRef<DebugLayerToggleData>(
      "PurchaserFailed", [] { return StorePurchase::IsDeclined; },
      [](bool isOn) { StorePurchase::IsDeclined = isOn; })});
  row->AddButton("Group Z", [] { GroupZPopup::Open().Forget(); });
})

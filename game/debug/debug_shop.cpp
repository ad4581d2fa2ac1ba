// The debug panel's rows for the shop.
#include "game/core/start/game_entry.h"
#include "game/debug/debug_layer.h"
#include "game/shop/items/purchase.h"

START_UP_STEP("StorePurchaseFailed.AddDebugLayer", [] {
  DebugLayer::Config()
      .GetTab(GameDebugTabs::Home)
      ->AddDefaultPrefabs("Shop")
      ->AddToggle({MakeRef<DebugLayerToggleData>(
          "PurchaserFailed", [] { return StorePurchase::IsDeclined; },
          [](bool isOn) { StorePurchase::IsDeclined = isOn; })});
})

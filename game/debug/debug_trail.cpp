// The debug panel's row for the trail of presents, on the tab "Home".
#include "game/common/map_buttons.h"
#include "game/core/start/game_entry.h"
#include "game/debug/debug_layer.h"
#include "game/events/trail/progress_shop_module.h"

START_UP_STEP("ProgressShopTest.AddDebugLayer", [] {
  DebugLayer::Config()
      .GetTab(GameDebugTabs::Home)
      ->AddDefaultPrefabs("ProgressShop")
      ->AddButton("CompleteAll", [] {
        GameEntry::GetModule<ProgressShopModule>().Finish();
        MapButtons::Refresh("ProgressShop").Forget();
      });
})

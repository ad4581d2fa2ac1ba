// The debug panel's rows for what completes a collection: the offers with any number of pieces.
#include "engine/base/text.h"
#include "game/core/start/game_entry.h"
#include "game/debug/debug_layer.h"
#include "game/debug/debug_switch.h"
#include "game/events/collection_unlock/collection_offers.h"
#include "game/events/collection_unlock/collection_unlock_panel.h"

START_UP_STEP("CollectionUnlockPopDebugLayer.AddDebug", [] {
  DebugLayer2PrefabsData& rows =
      *DebugLayer::Config().GetTab(GameDebugTabs::Home)->AddDefaultPrefabs("Collection Unlock Pop");
  rows.AddToggle({DebugSwitch("Show CollectionID", CollectionUnlockPanel::isShowId,
                              "CollectionUnlockPopDebugLayer_IsFeatureDebugEnabled")});
  // Builds two rows of seven buttons, "Single 1" to "Single 7" and then "Multi 1" to "Multi 7".
  for (const bool isSeveral : {false, true}) {
    std::vector<std::pair<std::string, std::function<void()>>> buttons;
    // Each button copies its own number and kind, since the loop's variables are gone by the time
    // it is pressed. The press closes the panel before it shows the offer.
    for (std::size_t pieces = 1; pieces <= 7; ++pieces)
      buttons.emplace_back(Format(isSeveral ? "Multi {0}" : "Single {0}", pieces), [=] {
        DebugLayer::Close();
        CollectionOffers::ShowForDebugging(pieces, isSeveral).Forget();
      });
    rows.AddButtons(std::move(buttons));
  }
})

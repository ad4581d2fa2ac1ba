// The debug panel's rows of the little shops beside her podium: after which of their runs she stands.
#include "engine/base/text.h"
#include "game/core/start/game_entry.h"
#include "game/debug/debug_layer.h"
#include "game/debug/debug_switch.h"
#include "game/events/collection_offers/birthstone_offer.h"
#include "game/events/collection_offers/dynamic_offer.h"
#include "game/events/collection_offers/fantasy_sale.h"
#include "game/events/collection_offers/hair_offer.h"
#include "game/events/game_event_manager.h"
#include "game/items/inventory/game_prop_manager.h"

static void AddOffer(DebugLayerConfig& tab, CollectionOffer& offer) {
  tab.AddInputField(MakeRef<DebugLayerInputFieldData>(
      std::string(offer.Form().name) + " last index", [&offer] { return std::to_string(offer.LastIndex()); },
      [&offer](const std::string& typed) {
        std::int64_t index = 0;
        if (!ParseInt(typed, index)) return typed + " error";
        offer.ResetForDebugging(int(index));
        GameEntry::GetModule<GameEventManager>().CheckGenerateEvent();
        MapButtons::Refresh(std::string(offer.Form().name)).Forget();
        return typed;
      }));
}

static std::string GiveItem(const std::string& id) {
  GamePropManager& props = GameEntry::GetModule<GamePropManager>();
  if (!props.GetItemConfig(id)) return id + " error";
  if (props.GetItemCount(id) < 1) props.SetItem(id, 1, 0);
  return "Finish Reward";
}

START_UP_STEP("CollectionOffers.AddDebug", [] {
  DebugLayerConfig& tab = *DebugLayer::Config().GetTab(GameDebugTabs::Event);
  AddOffer(tab, GameEntry::GetModule<BirthstoneOfferModule>());
  tab.AddDefaultPrefabs("Birthstone")
      ->AddToggle({DebugSwitch("Show Price", BirthstoneOfferModule::isPriceShown)});
  AddOffer(tab, GameEntry::GetModule<DynamicOfferModule>());
  AddOffer(tab, GameEntry::GetModule<HairOfferModule>());
  tab.AddInputField(
      MakeRef<DebugLayerInputFieldData>("Reward Item Id", [] { return std::string(); }, &GiveItem));
  AddOffer(tab, GameEntry::GetModule<FantasySaleModule>());
})

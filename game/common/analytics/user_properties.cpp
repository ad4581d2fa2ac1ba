// What analytics learn about the player with every event.
#include "engine/device/device_facts.h"
#include "game/common/level/stylist_xp_control.h"
#include "game/core/analytics/game_analytics.h"
#include "game/core/saving/storage_manager.h"
#include "game/core/start/game_entry.h"
#include "game/items/catalogue/prop_id.h"
#include "game/items/inventory/game_prop_save_data.h"
#include "game/items/inventory/wardrobe_save_data.h"

// Gives the figures as strings. Until a document is loaded they are those of a beginner: level 1
// and every balance 0.
GameAnalytics::Parameters GameAnalytics::UserProperties() {
  // Events may come before the document is loaded.
  const StorageManager* const storage = madeModule<StorageManager>;
  // Whether the module exists has to be asked before HasDocument(), and StorageData() is only
  // touched once both hold; everything below checks `document` alone.
  const StorageData* document = storage && storage->HasDocument() ? &storage->StorageData() : nullptr;
  const auto count = [document](std::string_view id) {
    return std::to_string(document ? document->propData->GetItemCount(id) : 0);
  };
  Parameters properties{
      {"user_level", std::to_string(document ? document->stylistXpData->_level : 1)},
      {"sc_balance", count(PropID::SoftCurrency)},
      {"hc_balance", count(PropID::HardCurrency)},
      {"sp_balance", std::to_string(document ? document->stylistXpData->_xp : 0)},
      {"su_balance", std::to_string(document ? document->wardrobe->wardrobeExp : 0)},
      {"ruby_balance", count(PropID::ContestCurrency)},
      {"energy_balance", count(PropID::Energy)},
      {"device_id", DeviceId()},
  };
  // This asks the storage and not the document, so the id can be told while the balances are still
  // the defaults. Without a user id the property is left out rather than sent empty.
  if (storage && !storage->UserID().empty()) properties["installation_id"] = storage->UserID();
  return properties;
}

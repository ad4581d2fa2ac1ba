/*
 * Completes a table row with picture names made from its id, and lists the pieces of its
 * collection by rarity.
 */
#include "game/events/currency_run.h"

#include <algorithm>

#include "engine/base/type_info.h"
#include "game/core/start/game_entry.h"
#include "game/items/catalogue/prop_item_config_dress.h"
#include "game/items/catalogue/wardrobe_collection_config.h"
#include "game/items/inventory/game_prop_manager.h"

REGISTER_TYPE(CurrencyEventConfig)
REGISTER_TYPE(ExchangeSaveData)
REGISTER_TYPE(CurrencyRun)

void CurrencyEventConfig::NamePictures() {
  // The pairs hold references, so the loop writes into the row itself. Names already given stay,
  // and a second call changes nothing.
  const std::pair<std::string&, const char*> pictures[] = {
      {place, ""},       {card, "_card"}, {guest, "_opens"}, {waits, "_waits"},
      {sells, "_sells"}, {ends, "_ends"}, {half, "_half"}};
  for (const auto& [picture, ending] : pictures)
    if (picture.empty()) picture = "pictures/" + id + ending;
}

std::vector<std::string> CurrencyEventConfig::Pieces() const {
  const WardrobeCollectionConfig* collection =
      GameEntry::GetModule<GamePropManager>().GetCollectionConfigById(CollectionId);
  if (!collection) return {};
  std::vector<std::string> pieces = collection->items;
  // Stable, so pieces of equal rarity keep the collection's order: rarities 2, 4, 2 become 4, then
  // both 2s as they stood. An id without a dress config sorts by the default rarity.
  std::ranges::stable_sort(pieces, std::greater(), [](const std::string& id) {
    const PropItemConfig_Dress* dress = GameEntry::GetModule<GamePropManager>().GetDressConfigById(id);
    return dress ? dress->rarity : DressRarity();
  });
  return pieces;
}

/*
 * Notes for each worn piece the round in which it was last used, and passes over ids that the
 * dress catalogue lacks or files under other categories.
 */
#include "game/events/resting_clothes.h"

#include "game/characters/role/role_look.h"
#include "game/items/catalogue/prop_item_config_dress.h"

bool ClothShouldMarkAsUsed(std::string_view id) {
  const PropItemConfig_Dress* dress = FindDress(id);
  return dress && (dress->category == PropCategory::Clothes || dress->category == PropCategory::Accessories);
}

void RestClothes(Dict<std::string, int>& resting, const std::vector<std::string>& worn, int round) {
  for (const std::string& id : worn)
    if (ClothShouldMarkAsUsed(id)) resting[id] = round;
}

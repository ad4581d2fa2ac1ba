/*
 * Keeps a list of catalogue ids in which no two exclude each other, and answers which of them
 * fills a category.
 */
#include "game/characters/role/role_look.h"

#include <algorithm>

#include "game/characters/config/dress_cover.h"
#include "game/core/start/game_entry.h"
#include "game/items/catalogue/game_config_manager.h"
#include "game/items/catalogue/prop_item_config_dress.h"

const PropItemConfig_Dress* FindDress(std::string_view id) {
  return GameEntry::GetModule<GameConfigManager>().GetItemConfig<PropItemConfig_Dress>(id);
}

bool CanBeWornTogether(std::string_view a, std::string_view b) {
  const PropItemConfig_Dress *first = FindDress(a), *second = FindDress(b);
  if (!first || !second) return true;
  return first->clothesType != second->clothesType && !AreInConflict(first->clothesType, second->clothesType);
}

bool RoleLook::Has(std::string_view id) const { return std::ranges::find(ids_, id) != ids_.end(); }

std::string RoleLook::Of(DressCategory category) const {
  // PutOn lets in only ids that FindDress knows, so the result is used here without a test.
  for (const std::string& id : ids_)
    if (FindDress(id)->clothesType == category) return id;
  return "";
}

std::vector<DressCategory> RoleLook::Categories() const {
  std::vector<DressCategory> categories;
  for (const std::string& id : ids_) categories.push_back(FindDress(id)->clothesType);
  return categories;
}

void RoleLook::PutOn(const std::string& id) {
  if (!FindDress(id)) return;
  // The same category counts as a conflict, so an id that is put on twice is first removed and
  // then added at the end, never doubled.
  std::erase_if(ids_, [&](const std::string& worn) { return !CanBeWornTogether(worn, id); });
  ids_.push_back(id);
}

void RoleLook::TakeOff(std::string_view id) { std::erase(ids_, id); }

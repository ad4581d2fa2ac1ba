/*
 * Moves ids from the new list to the seen list; an id that stands in either is refused by
 * AddNew().
 */
#include "game/items/inventory/wardrobe_save_data.h"

#include <algorithm>

#include "engine/base/type_info.h"

REGISTER_TYPE(WardrobeSaveData)

static bool Has(const std::vector<std::string>& ids, std::string_view id) {
  return std::ranges::find(ids, id) != ids.end();
}

bool WardrobeSaveData::ContainsNew(std::string_view id) const { return Has(newList, id); }

bool WardrobeSaveData::HasSeen(std::string_view id) const { return Has(oldList, id); }

bool WardrobeSaveData::AddNew(std::string_view id) {
  if (ContainsNew(id) || HasSeen(id)) return false;
  newList.emplace_back(id);
  return true;
}

bool WardrobeSaveData::RemoveNew(std::string_view id) {
  // Entered as seen even if it was never new, or a later AddNew() would still accept it.
  if (!HasSeen(id)) oldList.emplace_back(id);
  return std::erase(newList, id) > 0;
}

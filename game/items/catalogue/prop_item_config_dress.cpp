/*
 * Names a wearable and matches its tags against what is asked for.
 */
#include "game/items/catalogue/prop_item_config_dress.h"

#include <algorithm>

#include "engine/base/type_info.h"
#include "game/core/start/game_entry.h"
#include "game/items/inventory/game_prop_manager.h"

REGISTER_TYPE(PropItemConfig_Dress)
TABLE_HOLDER(PropConfigJsonDress)

std::string PropItemConfig_Dress::GetName() const {
  // An id that finds no collection falls through to the piece's own name.
  if (!collectionId.empty())
    if (const IPropItemConfig* collection =
            GameEntry::GetModule<GamePropManager>().GetItemConfig(collectionId))
      return collection->GetName();
  return PropItemConfig::GetName();
}

bool PropItemConfig_Dress::IsFitTags(DressTag2 tag, DressTag2 tag2) const {
  // Either theme may stand in tagB1 or tagB2; None twice fits every piece.
  return (tag == DressTag2::None || Contains(tag)) && (tag2 == DressTag2::None || Contains(tag2));
}

bool PropItemConfig_Dress::IsFitBonus(const std::vector<DressTag1>& bonusTag) const {
  // One shared tag is enough; an empty list fits nothing.
  return std::ranges::any_of(bonusTag, [this](DressTag1 tag) { return tag == tagA1 || tag == tagA2; });
}

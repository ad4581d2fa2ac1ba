/*
 * Collects the ids of hair style, hair colour, skin and eye colour from her look, leaving out
 * those that are empty.
 */
#include "game/photo/photo_model.h"

#include "game/items/catalogue/prop_item_config_dress.h"

std::vector<std::string> OwnNature(const Role& her) {
  using enum DressCategory;
  std::vector<std::string> ids;
  for (const DressCategory category : {HairStyle, HairColor, SkinColor, EyeColor})
    if (const std::string id = her.Look().Of(category); !id.empty()) ids.push_back(id);
  return ids;
}

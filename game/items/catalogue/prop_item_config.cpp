/*
 * Looks up the texts of a row by their keys at each call, so the row itself keeps only keys.
 */
#include "game/items/catalogue/prop_item_config.h"

#include "engine/base/type_info.h"
#include "game/core/tables/multilingual_module.h"

REGISTER_TYPE(PropItemConfig)

std::string PropItemConfig::GetName() const { return GameMultilingualModule::GetLocalizationText(name); }
std::string PropItemConfig::GetDescription() const {
  return GameMultilingualModule::GetLocalizationText(description);
}

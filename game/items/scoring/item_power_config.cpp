/*
 * Registers the tables of powers and picks a style's share out of a row.
 */
#include "game/items/scoring/item_power_config.h"

#include "engine/base/type_info.h"

REGISTER_TYPE(ItemPowerConfig)
TABLE_HOLDER(ItemPowerConfigJson)
REGISTER_TYPE(ItemPowerTagConfig)
TABLE_HOLDER(ItemPowerTagConfigJson)

float ItemPowerTagConfig::Coefficient(DressTag1 style) const {
  switch (style) {
    case DressTag1::Trendy:
      return trendy;
    case DressTag1::Simple:
      return simple;
    case DressTag1::Fresh:
      return fresh;
    case DressTag1::Cute:
      return cute;
    case DressTag1::Sexy:
      return sexy;
    // DressTag1::None, or a style without a column, has no share, so callers may multiply without
    // a check.
    default:
      return 0;
  }
}

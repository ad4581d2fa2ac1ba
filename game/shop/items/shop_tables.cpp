/*
 * Registers the types of the shop's tables and works out the few texts and keys that their rows
 * don't hold ready.
 */
#include "game/shop/items/shop_tables.h"

#include "engine/base/math.h"
#include "engine/base/type_info.h"
#include "game/core/tables/multilingual_module.h"

REGISTER_TYPE(ShopPrice)
REGISTER_TYPE(ShopExtraBadge)
REGISTER_TYPE(ShopItemConfig)
REGISTER_TYPE(ShopGroupConfig)
REGISTER_TYPE(ShopGiftGachaConfig)
REGISTER_TYPE(DailyOffersConfig)
TABLE_HOLDER(ShopTables)

std::string ShopExtraBadge::RibbonText() const {
  return GameMultilingualModule::GetLocalizationText(extraBadge);
}

// Rounding hides the float's error: 0.3 * 100 becomes 30.
std::string ShopExtraBadge::DiscountText() const { return Format("{0}%", RoundToInt(discount * 100)); }

bool ShopItemConfig::IsNamedBySign() const { return activityId == "StoreSale" || groupId == "FWButton"; }

std::string ShopItemConfig::GroupKey() const {
  // The group "Gems" with the activity "Default" gives "Gems_Default".
  return activityId.empty() ? groupId : groupId + "_" + activityId;
}

/*
 * Finds the table row for a piece's next star and carries out the upgrade against the inventory.
 * Next decides whether there is a star to gain, CanPay compares its price with what is owned, and
 * Buy relies on both before it changes anything.
 */
#include "game/wardrobe/star_up.h"

#include "engine/base/text.h"
#include "engine/base/type_info.h"
#include "game/core/start/game_entry.h"
#include "game/items/catalogue/prop_item_config_dress.h"
#include "game/items/catalogue/wardrobe_define.h"
#include "game/items/inventory/game_prop_manager.h"

REGISTER_TYPE(StarUpConfig)
TABLE_HOLDER(StarUpConfigJson)

const StarUpConfig* StarUp::Next(const PropBagData& piece) {
  if (!piece.IsGained() || !IsUpgradeEnable(piece.dress->clothesType)) return nullptr;
  const auto& rows = StaticDataService<StarUpConfigJson>::Instance().GameData.wardrobeStarUpConfig;
  // Rows are keyed by category and target star: a piece of "Clothes" with 2 stars looks for
  // "Clothes_3". Past the last row nothing is found, which marks the highest star.
  return rows.Find(Format("{0}_{1}", NameOf(piece.dress->GetCategory()), piece.Star() + 1));
}

std::string StarUp::BoosterOf(const PropBagData& piece) {
  return WardrobeDefine::GetBoosterID(piece.dress->clothesType);
}

bool StarUp::CanPay(const PropBagData& piece) {
  const StarUpConfig* next = Next(piece);
  const GamePropManager& props = GameEntry::PropManager();
  return next && props.SoftCurrencyCount() >= next->softCurrency &&
         props.GetItemCount(BoosterOf(piece)) >= next->booster;
}

bool StarUp::Buy(const PropBagData& piece) {
  if (!CanPay(piece)) return false;
  // CanPay has already ruled out a null row. It is fetched once, before SetItem raises the star,
  // as a later call would look for the star after it.
  const StarUpConfig& next = *Next(piece);
  GamePropManager& props = GameEntry::PropManager();
  props.AddItem(PropID::SoftCurrency, -next.softCurrency);
  props.AddItem(BoosterOf(piece), -next.booster);
  props.AddItem(PropID::WardrobePoint, next.points);
  props.SetItem(piece.ConfigId(), 1, next.star);
  return true;
}

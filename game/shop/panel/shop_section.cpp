/*
 * Fills a row of the shop from the tables. The name of the object is the key to both its items and
 * its config, so renaming the object changes what it sells.
 */
#include "game/shop/panel/shop_section.h"

#include "engine/base/type_info.h"
#include "engine/scene/template.h"
#include "engine/ui/text.h"
#include "game/common/shop.h"
#include "game/core/start/game_entry.h"
#include "game/core/tables/multilingual_module.h"
#include "game/items/inventory/game_prop_manager.h"
#include "game/shop/panel/shop_item_card.h"
#include "game/shop/shop_module.h"

REGISTER_TYPE(ShopSection)

void ShopSection::Fill() {
  const std::string& group = Owner()->name;
  const ShopModule::Items* items = GameEntry::GetModule<ShopModule>().GetShopItemByPackId(group);
  const ShopGroupConfig* config = ShopTables::Get().shopGroupConfigs.Find(group);
  // An empty known sets no condition; otherwise the row needs save data for that item.
  const bool isKnown = config && Shop::Exists(group) &&
                       (known.empty() || GameEntry::GetModule<GamePropManager>().GetItemSaveData(known));
  // Set in both directions and before the early return, so a row without items doesn't stay
  // visible.
  Owner()->SetActive(items && isKnown);
  if (!items || !isKnown) return;
  heading->SetText(GameMultilingualModule::GetLocalizationText(config->title));
  for (const Ref<ShopItem>& item : *items) Instantiate<ShopItemCard>(card, cards.Get())->Show(*item);
}

/*
 * Finds a currency's picture by going from category to bar type, to prop id, to catalogue entry,
 * to icon.
 */
#include "game/items/catalogue/prop_icon_asset.h"

#include "engine/draw/sprites.h"
#include "game/core/start/game_entry.h"
#include "game/items/catalogue/currency_bar_type.h"
#include "game/items/catalogue/game_config_manager.h"

const Sprite* PropIconAsset::GetCurrencySprite(PropCategory category) {
  const IPropItemConfig* config =
      GameEntry::GetModule<GameConfigManager>().GetItemConfig(ToPropID(ToCurrencyBarType(category)));
  // Without a catalogue entry there is no icon to look up.
  return config ? Sprites::Find(config->GetIcon()) : nullptr;
}

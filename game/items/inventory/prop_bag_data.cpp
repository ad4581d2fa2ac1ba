/*
 * Ties a catalogue row to the player's save entry for it; the entry is looked up by id when first
 * asked for.
 */
#include "game/items/inventory/prop_bag_data.h"

#include "game/items/catalogue/prop_item_config_dress.h"

PropBagData::PropBagData(const IPropItemConfig* config, const GamePropSaveData* goods)
    : config(config), dress(dynamic_cast<const PropItemConfig_Dress*>(config)), goods_(goods) {}

const std::string& PropBagData::ConfigId() const { return config->ConfigId(); }

void PropBagData::Search() const {
  // Noted even when nothing is found, so that SaveData() searches again only after the list's size
  // has changed.
  searched_ = goods_->propList.size();
  saved_ = goods_->GetPropData(ConfigId());
}

#include "game/items/inventory/prop_bag_data.h"

#include "game/items/catalogue/prop_item_config_dress.h"

PropBagData::PropBagData(const IPropItemConfig* config, const GamePropSaveData* goods)
    : config(config),
      dress(dynamic_cast<const PropItemConfig_Dress*>(config)),
      goods_(goods),
      savedId_(GamePropSaveData::SerializePropId(config->ConfigId())) {}

const std::string& PropBagData::ConfigId() const { return config->ConfigId(); }

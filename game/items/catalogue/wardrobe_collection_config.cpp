/*
 * Registers the collection row type and its table's holder.
 */
#include "game/items/catalogue/wardrobe_collection_config.h"

#include "engine/base/type_info.h"

REGISTER_TYPE(WardrobeCollectionConfig)
TABLE_HOLDER(WardrobeConfigJson)

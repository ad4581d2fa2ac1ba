#include "game/items/catalogue/wardrobe_collection_config.h"

#include "engine/base/type_info.h"

REGISTER_TYPE(Game::Wardrobe::WardrobeCollectionConfig)
TABLE_HOLDER(Game::Wardrobe::WardrobeConfigJson)

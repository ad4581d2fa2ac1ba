// What a player of an older game is given: only what exists, and only what she lacks.
#pragma once
#include <string_view>

#include "game/items/inventory/game_prop_save_data.h"

struct StorageData;

namespace GoodsFixes {
bool Owns(const StorageData& document, std::string_view id);
// True when it was given.
bool AddCollection(StorageData& document, std::string_view id);
bool AddPiece(StorageData& document, std::string_view id,
              PropSource source);  // new in her wardrobe, with its collection
}  // namespace GoodsFixes

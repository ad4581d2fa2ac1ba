/*
 * Keeps the ids of pieces already looked at in the saved oldList; a piece is new while it is owned
 * and its id isn't there.
 */
#include "game/wardrobe/new_pieces.h"

#include <algorithm>

#include "game/core/saving/storage_manager.h"
#include "game/core/start/game_entry.h"
#include "game/items/inventory/prop_bag_data.h"
#include "game/items/inventory/wardrobe_save_data.h"

static const std::vector<std::string>& Seen() {
  return GameEntry::StorageManager().StorageData().wardrobe->oldList;
}

bool NewPieces::IsNew(const PropBagData& piece) {
  return piece.IsGained() && std::ranges::find(Seen(), piece.ConfigId()) == Seen().end();
}

void NewPieces::MarkSeen(const PropBagData& piece) {
  // Keeps each id from being added twice and leaves the save unedited otherwise.
  if (!IsNew(piece)) return;
  GameEntry::StorageManager().Edit().wardrobe->oldList.push_back(piece.ConfigId());
}

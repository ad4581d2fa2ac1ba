// The studios of a whole game, for a player who has the feature.
#pragma once
#include "game/decoration/room_deco_module.h"
#include "game/items/inventory/game_prop_manager.h"
#include "tests/game/whole_game.h"

// Gives tests two studios of a running game and short ways to open, furnish and pay for them.
class StudiosTest : public WholeGame {
 protected:
  RoomDecoModule& studios = GameEntry::GetModule<RoomDecoModule>();
  DecoStudio& first = *studios.elements.Studio("studio_001");
  DecoStudio& second = *studios.elements.Studio("studio_002");

  DecoItem* Piece(const char* id) { return studios.elements.Item(id); }
  static void Give(std::string_view id, int count) {
    GameEntry::GetModule<GamePropManager>().AddItem(id, count);
  }
  // A negative count takes keys away.
  static void GiveKeys(int count) { Give(PropID::RoomDecoKey, count); }
  static void Open(DecoStudio& studio) {
    studio.Mark(DecoUnlockStatus::FullyUnlocked);
    // Opening a place also gives her the piece that stood there from the start.
    for (DecoPlacement* place : studio.placements) place->Mark(DecoUnlockStatus::FullyUnlocked);
  }
  void Furnish(DecoStudio& studio) {  // with the first that each place takes
    Open(studio);
    for (DecoPlacement* place : studio.placements) {
      // Such a piece stays; only places still empty get one, which she is given before it is put
      // in.
      if (place->Item()) continue;
      DecoItem* item = place->categories[0]->items[0];
      Give(item->row->id, 1);
      place->PutIn(item, true);
    }
  }
  // Moves only the clock; no frame runs.
  static void Pass(double hours) { now = now.AddSeconds(hours * 3600); }
};

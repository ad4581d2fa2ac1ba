/*
 * Chooses the field's sprite by a dress's rarity level and loads the icon; a piece that is no
 * dress, null included, gets ui/cell_1, and so does a level below 1.
 */
#include "game/events/event_piece.h"

#include <algorithm>

#include "engine/base/text.h"
#include "engine/draw/sprites.h"
#include "game/items/catalogue/prop_item_config_dress.h"
#include "game/items/views/item_icon.h"

void ShowEventPiece(LoadableImage& icon, Image& field, const IPropItemConfig* piece) {
  const auto* dress = dynamic_cast<const PropItemConfig_Dress*>(piece);
  field.sprite = Sprites::Find(Format("ui/cell_{0}", std::max(1, dress ? GetLevelNumber(dress->rarity) : 1)));
  LoadIcon(icon, piece);
}

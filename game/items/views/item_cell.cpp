/*
 * Sets a card's frame and jewels from the level of its rarity, passing over either part if the
 * card lacks it.
 */
#include "game/items/views/item_cell.h"

#include <algorithm>

#include "engine/base/text.h"
#include "engine/draw/sprites.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/image.h"

void ShowRarity(const SceneObject& itemCell, DressRarity rarity) {
  // Levels below 1 are raised to 1, which has a frame of its own but shows no jewels.
  const int level = std::max(1, GetLevelNumber(rarity));
  if (const SceneObject* cell = itemCell.Find("cell"))
    cell->Get<Image>()->sprite = Sprites::Find(Format("ui/cell_{0}", level));
  if (SceneObject* jewels = itemCell.Find("jewels")) {
    jewels->SetActive(level > 1);
    jewels->Get<Image>()->sprite = Sprites::Find(Format("ui/jewels_{0}", level));
  }
}

// The signs by which every screen shows colours, themes, styles, kinds and rarities.
#pragma once
#include "game/items/catalogue/dress_category.h"
#include "game/items/catalogue/dress_rarity.h"
#include "game/items/catalogue/dress_traits.h"

struct Sprite;

struct DressupUIAsset {  // null where there is no sign
  static const Sprite* GetColorSprite(DressColor color);
  static const Sprite* GetTag2Sprite(DressTag2 tag);
  static const Sprite* GetCategorySprite(DressCategory category);    // a general one for what has none
  static const Sprite* GetBonusSprite(DressTag1 tag, bool isWhite);  // white: for coloured ground
  static const Sprite* GetRaritySprite(DressRarity rarity);          // jewels, from the second on
};

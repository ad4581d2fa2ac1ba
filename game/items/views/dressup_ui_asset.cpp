/*
 * Finds the sprite for a trait by building its path from the enum value's name. Renaming such a
 * value therefore changes which picture is looked up. Rarities go by their level number instead.
 */
#include "game/items/views/dressup_ui_asset.h"

#include "engine/base/text.h"
#include "engine/draw/sprites.h"

// "EyeMakeup" is in eye_makeup.svg.
template <class E>
static std::string FileName(E value) {
  // Each capital after the first letter starts a new word, so "HairStyle" becomes "hair_style".
  std::string name;
  for (const char letter : NameOf(value)) {
    const bool isCapital = letter >= 'A' && letter <= 'Z';
    if (isCapital && !name.empty()) name += '_';
    name += isCapital ? static_cast<char>(letter - 'A' + 'a') : letter;
  }
  return name;
}

const Sprite* DressupUIAsset::GetColorSprite(DressColor color) {
  return Sprites::Find("ui/color_" + FileName(color));
}
const Sprite* DressupUIAsset::GetTag2Sprite(DressTag2 tag) { return Sprites::Find("tag/" + FileName(tag)); }

const Sprite* DressupUIAsset::GetCategorySprite(DressCategory category) {
  // Underwear is not looked up at all; it gets the general sign, as does a kind whose own picture
  // isn't found.
  const Sprite* sprite =
      category == DressCategory::Underwear ? nullptr : Sprites::Find("category/" + FileName(category));
  return sprite ? sprite : Sprites::Find("category/any");
}

const Sprite* DressupUIAsset::GetBonusSprite(DressTag1 tag, bool isWhite) {
  return Sprites::Find("style/" + FileName(tag) + (isWhite ? "_white" : ""));
}

const Sprite* DressupUIAsset::GetRaritySprite(DressRarity rarity) {
  return Sprites::Find(Format("ui/jewels_{0}", GetLevelNumber(rarity)));
}

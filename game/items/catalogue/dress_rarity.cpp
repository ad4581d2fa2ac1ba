/*
 * Gives a rarity its number, colour and name; the latter two build their keys from GetLevelNumber.
 */
#include "game/items/catalogue/dress_rarity.h"

#include "engine/base/named_color.h"
#include "game/core/tables/multilingual_module.h"

int GetLevelNumber(DressRarity rarity) {
  return rarity >= DressRarity::Rarity_1 && rarity <= DressRarity::Rarity_5 ? static_cast<int>(rarity) : 0;
}

// Rarity_3 looks for the colour "rarity3". A name that is not found gives the default Color.
Color GetDesColor(DressRarity rarity) {
  Color color;
  return FindNamedColor(Format("rarity{0}", GetLevelNumber(rarity)), color) ? color : Color();
}

std::string GetDesName(DressRarity rarity) {
  const int level = GetLevelNumber(rarity);
  return GameMultilingualModule::GetLocalizationText(level ? Format("txt_Rarity_{0}_Name", level) : "");
}

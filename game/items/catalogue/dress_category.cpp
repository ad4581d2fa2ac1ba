/*
 * Tells which places can be upgraded, how they are sorted and what they are called in the player's
 * language.
 */
#include "game/items/catalogue/dress_category.h"

#include "game/core/tables/multilingual_module.h"

using enum DressCategory;

// Compares the enum's numbers, 101 to 106 and 201 to 206, so Underwear at 107 stays out. A new
// value inside either range would be let in without a change here.
bool IsUpgradeEnable(DressCategory category) {
  return (category >= Dress && category <= Pants) || (category >= Bag && category <= Shades);
}

// The order differs from the enum's numbers: Shirt, 104, gives 12 and comes before Shoes, 102,
// with 16. Places not listed, such as Underwear, go last.
std::int64_t GetSortOrder(DressCategory category) {
  switch (category) {
    case Dress:
      return 11;
    case Shirt:
      return 12;
    case Pants:
      return 13;
    case Skirt:
      return 14;
    case Coat:
      return 15;
    case Shoes:
      return 16;
    case Bag:
      return 21;
    case Earrings:
      return 22;
    case Necklace:
      return 23;
    case Ring:
      return 24;
    case Bracelet:
      return 25;
    case Shades:
      return 26;
    case HairStyle:
      return 31;
    case HairColor:
      return 32;
    case EyeColor:
      return 33;
    case SkinColor:
      return 34;
    case Lipstick:
      return 41;
    case EyeMakeup:
      return 42;
    case Blush:
      return 43;
    case Nails:
      return 44;
    default:
      return 999;
  }
}

std::string ToLocalization(DressCategory category, std::string_view suffix) {
  return GameMultilingualModule::GetLocalizationText(Format("txt_Category_{0}{1}", category, suffix));
}

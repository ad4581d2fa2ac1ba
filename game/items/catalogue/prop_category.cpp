/*
 * Sorts categories by comparing them with fixed lists. The wider checks are built from the
 * narrower ones: price and special currencies feed IsFlyToCurrency, which in turn feeds
 * HasCollectAnimation, so a category added to a narrow list also changes the answers above it.
 */
#include "game/items/catalogue/prop_category.h"

#include "engine/base/coined.h"
#include "game/items/catalogue/currency_bar_type.h"

using enum PropCategory;

bool IsDressAsset(PropCategory category) {
  return category == Clothes || category == Accessories || category == Customisation || category == Makeup;
}

bool IsStackable(PropCategory category) {
  // A list of exceptions: a category not named here counts as stackable, even None.
  return !IsDressAsset(category) && category != Feature && category != WardrobeCollection &&
         category != Client && category != ProgressShop;
}

bool IsSpecialCurrency(PropCategory category) {
  // Values that IsCoined accepts need no case in the switch.
  if (IsCoined(category)) return true;
  switch (category) {
    case FWButton:
    case MazeCoin:
    case Brush:
    case Spinner:
    case HalloweenCoin:
    case FestivalCoin_A:
    case FestivalCoin_B:
    case SortingPiece:
    case ZodiacCoin_A:
    case ZodiacCoin_B:
      return true;
    default:
      return false;
  }
}

bool IsPriceCurrency(PropCategory category) {
  return category == SoftCurrency || category == HardCurrency || category == ContestCurrency;
}

bool IsFlyToCurrency(PropCategory category) {
  return IsPriceCurrency(category) || IsSpecialCurrency(category) || category == SkipAds ||
         category == StylistPoint || category == WardrobeBooster || category == Energy ||
         category == RoomDecoKey;
}

bool IsFlyToDeco(PropCategory category) { return category == RoomDecoItem; }

bool HasCollectAnimation(PropCategory category) {
  return IsFlyToCurrency(category) || IsDressAsset(category) || IsFlyToDeco(category);
}

std::string_view GetPropId(PropCategory category) {
  // StylistPoint is answered before the bar type is asked; the others take the id of their
  // counter.
  return category == StylistPoint ? "" : ToPropID(ToCurrencyBarType(category));
}

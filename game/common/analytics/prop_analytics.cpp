/*
 * Turns prop categories into the words that analytics events carry: GetItemType names clothes,
 * makeup and furniture itself and hands every other category to GetEventName, which has words for
 * currencies and falls back on NameOf for the rest.
 */
#include "game/common/analytics/prop_analytics.h"

#include "game/items/catalogue/prop_item_config.h"

std::string GetEventName(PropCategory category) {
  using enum PropCategory;
  switch (category) {
    case SoftCurrency:
      return "coins";
    case HardCurrency:
      return "gems";
    case SkipAds:
      return "tickets";
    case WardrobePoint:
      return "SUpoints";
    case ContestCurrency:
      return "rubies";
    case Energy:
      return "energy";
    case FWButton:
      return "fw_buttons";
    case MazeCoin:
      return "maze_coin";
    case Brush:
      return "brush_coin";
    case Spinner:
      return "wheel_coins";
    // Three categories share one word here, as the two zodiac coins do below: a report that holds
    // only this word can't tell which of them changed.
    case HalloweenCoin:
    case FestivalCoin_A:
    case FestivalCoin_B:
      return "thematic_coins";
    case RoomDecoKey:
      return "keys";
    case SortingPiece:
      return "sorting_pieces";
    case ZodiacCoin_A:
    case ZodiacCoin_B:
      return "zodiac_coins";
    default:
      // A category without a case is still reported, under whatever NameOf gives for it.
      return NameOf(category);
  }
}

std::string GetItemType(const IPropItemConfig& item) {
  switch (item.GetCategory()) {
    case PropCategory::Clothes:
      return "clothes";
    case PropCategory::Accessories:
      return "accessories";
    case PropCategory::Customisation:
      return "customization";
    case PropCategory::Makeup:
      return "makeup";
    case PropCategory::RoomDecoItem:
      return "decorative_item";
    default:
      return GetEventName(item.GetCategory());
  }
}

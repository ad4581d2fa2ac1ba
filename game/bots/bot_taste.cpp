/*
 * Rates an outfit by comparing its pieces in pairs. Each pair earns points for a shared theme, a
 * shared style and colours that suit each other, and the weighted average of the pairs is the base
 * of the result. Unwanted pieces and too many accessories are then subtracted. Hair and makeup
 * take no part in the pairs, but still cost when they are unwanted.
 */
#include "game/bots/bot_taste.h"

#include <cstdlib>

// Colours stand on a wheel of twelve hours. Quiet ones go with all, and what has all colours only with quiet ones.
static constexpr int quiet = -1, loud = -2;
static int HourOf(DressColor color) {
  switch (color) {
    case DressColor::Red:
    case DressColor::Burgundy:
    case DressColor::Coral:
      return 0;
    case DressColor::Orange:
    case DressColor::Copper:
      return 1;
    case DressColor::Yellow:
    case DressColor::Gold:
      return 2;
    case DressColor::Green:
      return 4;
    case DressColor::Turquoise:
      return 6;
    case DressColor::Blue:
      return 7;
    case DressColor::Purple:
    case DressColor::Lavender:
      return 9;
    case DressColor::Pink:
    case DressColor::Rose:
      return 11;
    case DressColor::Multicolor:
      return loud;
    default:
      return quiet;
  }
}

static float Harmony(DressColor one, DressColor other) {
  const int first = HourOf(one), second = HourOf(other);
  // Quiet is tested before loud, so a quiet colour with a multicoloured piece gives 0.5. Two loud
  // ones clash with -1, and a loud one beside a plain hue gives 0.
  if (first == quiet || second == quiet) return 0.5f;
  if (first == loud || second == loud) return first == second ? -1 : 0;
  // The shorter way round the wheel counts: red at 0 and pink at 11 are 11 hours apart one way but
  // 1 the other, so they match fully.
  const int way = std::abs(first - second), apart = std::min(way, 12 - way);
  if (apart <= 1) return 1;
  if (apart == 2) return 0;
  // Opposites such as red and turquoise are a mild success, while distances of 3 to 5, such as red
  // and green, clash.
  return apart == 6 ? 0.3f : -1;
}

// Ranges from -1 to 2.5. Has() refuses None, so two pieces without a theme don't count as sharing
// one.
static float Harmony(const BotItem& one, const BotItem& other) {
  const auto isShared = [&](auto tag) { return other.Has(tag); };
  return (std::ranges::any_of(one.themes, isShared) ? 1.f : 0.f) +
         (std::ranges::any_of(one.styles, isShared) ? 0.5f : 0.f) + Harmony(one.color, other.color);
}

float Harmony(const BotDataModel& wardrobe, const BotOutfit& outfit, const std::set<std::string>& unwanted) {
  constexpr BotKinds accessories =
      KindsOf(DressCategory::Bag, DressCategory::Earrings, DressCategory::Necklace, DressCategory::Ring,
              DressCategory::Bracelet, DressCategory::Shades);
  std::vector<const BotItem*> clothes, jewels;
  float spoilt = 0;
  for (const SelectedItem& selected : outfit.items) {
    const BotItem& item = wardrobe.Items()[selected.item];
    if (HasKind(botClothes, item.kind)) clothes.push_back(&item);
    if (HasKind(accessories, item.kind)) jewels.push_back(&item);
    if (unwanted.contains(item.id)) ++spoilt;
  }
  float sum = 0, weights = 0;
  const auto add = [&](const BotItem& one, const BotItem& other, float weight) {
    sum += weight * Harmony(one, other);
    weights += weight;
  };
  for (std::size_t i = 0; i < clothes.size(); ++i) {
    // k stays below i, so each pair of clothes counts once. Three clothes and two accessories give
    // 3 pairs of weight 4 and 6 of weight 1, 18 in all; accessories aren't compared with each
    // other.
    for (std::size_t k = 0; k < i; ++k) add(*clothes[i], *clothes[k], 4);
    for (const BotItem* jewel : jewels) add(*clothes[i], *jewel, 1);
  }
  // Nobody who chose wears everything that she owns.
  constexpr float tooMany = 0.3f;
  constexpr std::size_t enough = 2;
  // Four accessories cost 0.6. The sizes are unsigned, so the comparison must come before the
  // subtraction, which would wrap around with fewer than two.
  if (jewels.size() > enough) spoilt += tooMany * static_cast<float>(jewels.size() - enough);
  // A single piece has no pairs, and the check avoids dividing by zero.
  return (weights > 0 ? sum / weights : 0) - spoilt;
}

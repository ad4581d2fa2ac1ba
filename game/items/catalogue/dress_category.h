// DressCategory: the place that something worn fills. From 301 on it is a part of the body, then makeup.
#pragma once
#include <cstdint>
#include <string>
#include <string_view>

#include "engine/base/enumeration.h"

ENUM(DressCategory, int, None = 0, Dress = 101, Shoes = 102, Coat = 103, Shirt = 104, Skirt = 105,
     Pants = 106, Underwear = 107, Bag = 201, Earrings = 202, Necklace = 203, Ring = 204, Bracelet = 205,
     Shades = 206, HairColor = 301, HairStyle = 302, EyeColor = 303, SkinColor = 304, BodyShape = 305,
     Lipstick = 401, EyeMakeup = 402, Blush = 403, Nails = 404)

// Clothes and accessories, without underwear: all that gains stars.
bool IsUpgradeEnable(DressCategory category);
inline bool GetPowerEnable(DressCategory category) { return IsUpgradeEnable(category); }
inline bool GetBuyEnable(DressCategory category) { return IsUpgradeEnable(category); }
inline bool IsDressRecommend(DressCategory category) { return IsUpgradeEnable(category); }
constexpr bool IsMakeupRecommend(DressCategory category) {
  using enum DressCategory;
  return (category >= HairColor && category <= EyeColor) || (category >= Lipstick && category <= Blush);
}
inline bool HasRecommended(DressCategory category) { return category != DressCategory::Nails; }

// Put on as a colour of the body, not as a thing of its own.
constexpr bool IsMaterial(DressCategory category) {
  using enum DressCategory;
  return category == SkinColor || (IsMakeupRecommend(category) && category != HairStyle);
}
constexpr bool HasModel(DressCategory category) {
  return !IsMaterial(category) && category != DressCategory::BodyShape;
}
std::int64_t GetSortOrder(DressCategory category);
std::string ToLocalization(DressCategory category, std::string_view suffix = {});

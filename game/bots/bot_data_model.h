// BotDataModel: the wardrobe that rivals are dressed from, and the kinds of pieces that make an outfit. It knows no table of
// the game: BotDataInitializer fills it, and tests give it a few pieces of their own.
#pragma once
#include <array>
#include <cstdint>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "game/core/log/log_util.h"
#include "game/items/catalogue/dress_category.h"
#include "game/items/catalogue/dress_traits.h"

// Kinds of pieces, as a set of bits: 1 << the place in botKinds.
using BotKinds = std::uint32_t;
inline constexpr std::array botKinds{
    DressCategory::Dress,     DressCategory::Coat,      DressCategory::Shirt,    DressCategory::Skirt,
    DressCategory::Pants,     DressCategory::Shoes,     DressCategory::Bag,      DressCategory::Earrings,
    DressCategory::Necklace,  DressCategory::Ring,      DressCategory::Bracelet, DressCategory::Shades,
    DressCategory::HairStyle, DressCategory::HairColor, DressCategory::EyeColor, DressCategory::SkinColor,
    DressCategory::Lipstick,  DressCategory::EyeMakeup, DressCategory::Blush,    DressCategory::Nails};
constexpr BotKinds KindsOf(auto... categories) {
  BotKinds kinds = 0;
  for (std::size_t kind = 0; kind < botKinds.size(); ++kind)
    if (((botKinds[kind] == categories) || ...)) kinds |= 1u << kind;
  return kinds;
}
constexpr bool HasKind(BotKinds kinds, int kind) { return kinds >> kind & 1; }
inline constexpr BotKinds botGarments =
    KindsOf(DressCategory::Dress, DressCategory::Coat, DressCategory::Shirt, DressCategory::Skirt,
            DressCategory::Pants);
inline constexpr BotKinds botClothes = botGarments | KindsOf(DressCategory::Shoes);

struct BotCombination {
  std::string_view id;
  BotKinds main, optional;  // all of these, and any of those
};
extern const std::array<BotCombination, 3> botCombinations;

struct BotItem {
  std::string id;
  DressCategory category = DressCategory::None;
  DressColor color = DressColor::None;
  std::array<DressTag1, 2> styles{};
  std::array<DressTag2, 2> themes{};
  std::vector<int> powers;       // with one star, with two, and so on
  std::array<float, 6> bonus{};  // the part of its power that each style adds; by DressTag1
  int kind = -1;                 // its place in botKinds; the model sets it

  bool Has(DressTag1 style) const {
    return style != DressTag1::None && (styles[0] == style || styles[1] == style);
  }
  bool Has(DressTag2 theme) const {
    return theme != DressTag2::None && (themes[0] == theme || themes[1] == theme);
  }
};

class BotDataModel : public ILogTarget {
 public:
  // What no rival wears, or what is worth nothing, is left out. False when nothing remains.
  bool Initialize(std::vector<BotItem> items);

  const std::vector<BotItem>& Items() const { return items_; }
  const std::vector<int>& ItemsOf(int kind) const { return byKind_[kind]; }  // their places among Items
  int Find(std::string_view id) const;                                       // -1: it isn't there

 private:
  std::vector<BotItem> items_;
  std::array<std::vector<int>, botKinds.size()> byKind_;
  std::unordered_map<std::string_view, int> places_;
};

/*
 * Works out which sets of clothes could meet the wishes, and the scores they can reach. The
 * constructor rates each item, makes one category of allowed items for each kind, and lets
 * Collect() note which item meets which wish. Assign() then spreads the wishes over the kinds, and
 * Add() turns each full spread into a MetWishes and the combinations that can complete it. Kinds,
 * wishes and combinations are bits in masks, and the steps must run in this order, as each reads
 * what the earlier ones stored.
 */
#include "game/bots/bot_candidates.h"

#include <bit>

#include "engine/base/math.h"

std::string MetWishes::TierId() const { return Format("tier_{0}_met_{1}", topTier, metCount); }

BotCandidates::BotCandidates(const BotDataModel& wardrobe, const std::vector<BasicRequirement>& wishes,
                             const ExcludeRequirement& exclude, const std::vector<DressTag1>& bonusTags)
    : wardrobe_(wardrobe) {
  for (const DressTag1 style : bonusTags)
    if (std::ranges::find(bonusTags_, style) == bonusTags_.end()) bonusTags_.push_back(style);
  for (const DressCategory category : exclude.categoryIds) excluded_ |= KindsOf(category);
  const int count = static_cast<int>(wardrobe.Items().size());
  ranges_.reserve(count);
  for (int item = 0; item < count; ++item) {
    // Each item needs at least one power, or this would be -1. The range takes the first star as
    // the lowest score and the last as the highest, so powers must not fall with the stars.
    const int lastStar = static_cast<int>(wardrobe.Items()[item].powers.size()) - 1;
    ranges_.push_back({Select(item, 0).FinalScore(), Select(item, lastStar).FinalScore()});
  }
  for (int kind = 0; kind < static_cast<int>(botKinds.size()); ++kind) {
    std::vector<int> items = wardrobe.ItemsOf(kind);
    std::erase_if(items, [&](int item) { return exclude.itemIds.contains(wardrobe.Items()[item].id); });
    // These come first, so the category of a kind without wishes stands at the place equal to its
    // number. Those made for wishes follow behind.
    AddCategory(kind, std::move(items));
  }
  Collect(wishes, exclude);
  // Starts with a bit set for each combination: three of them give 0b111. The shift needs fewer of
  // them than an unsigned has bits.
  Assign(0, {}, (1u << botCombinations.size()) - 1);
}

// As the player's pieces are counted: each style that is asked for adds its part of the power.
SelectedItem BotCandidates::Select(int item, int star) const {
  const BotItem& piece = wardrobe_.Items()[item];
  SelectedItem selected{.item = item, .star = star, .basicScore = piece.powers[star]};
  // Each style is rounded by itself and taken from the basic score, not from the sum so far: a
  // power of 100 with 0.25 and 0.1 gives 25 + 10 = 35.
  for (const DressTag1 style : bonusTags_)
    selected.bonusScore += RoundToInt(piece.bonus[static_cast<int>(style)] * float(selected.basicScore));
  return selected;
}

// Fills itemWishes_, the wishes that an item meets, and kindsOfWish_, the kinds that can meet a
// wish. Equal wishes are merged, or one would count twice in metCount. A wish that no allowed item
// meets gets no kinds, and then Assign() never reaches Add().
void BotCandidates::Collect(const std::vector<BasicRequirement>& wishes, const ExcludeRequirement& exclude) {
  std::vector<BasicRequirement> distinct;
  for (const BasicRequirement& wish : wishes)
    if (std::ranges::find(distinct, wish) == distinct.end()) distinct.push_back(wish);
  if (distinct.empty()) distinct.emplace_back();  // anything

  itemWishes_.resize(wardrobe_.Items().size());
  for (std::size_t wish = 0; wish < distinct.size(); ++wish) {
    BotKinds kinds = 0;
    for (const int item : distinct[wish].Matching(wardrobe_)) {
      const BotItem& piece = wardrobe_.Items()[item];
      if (HasKind(excluded_, piece.kind) || exclude.itemIds.contains(piece.id)) continue;
      itemWishes_[item] |= 1u << wish;
      kinds |= 1u << piece.kind;
    }
    kindsOfWish_.push_back(kinds);
  }
}

static unsigned CombinationsWith(int kind) {
  unsigned combinations = 0;
  for (std::size_t i = 0; i < botCombinations.size(); ++i)
    if (HasKind(botCombinations[i].main | botCombinations[i].optional, kind)) combinations |= 1u << i;
  return combinations;
}

// Gives each wish, from this one on, to one kind after the other. Several may go to the same kind.
void BotCandidates::Assign(std::size_t wish, const Assignment& assigned, unsigned combinations) {
  if (combinations == 0) return;
  if (wish == kindsOfWish_.size()) return Add(assigned, combinations);
  for (int kind = 0; kind < static_cast<int>(botKinds.size()); ++kind) {
    if (!HasKind(kindsOfWish_[wish], kind)) continue;
    Assignment next = assigned;
    next[kind] |= 1u << wish;
    Assign(wish + 1, next, combinations & CombinationsWith(kind));
  }
}

int BotCandidates::AddCategory(int kind, std::vector<int> items) {
  SelectableCategory category{.kind = kind, .items = std::move(items)};
  for (const int item : category.items) {
    const RangeValue range = ranges_[item];
    // The first item sets the range; otherwise the default value would take part in the minimum.
    // An empty category keeps that default.
    if (item == category.items.front()) category.scoreRange = range;
    category.scoreRange = {std::min(category.scoreRange.min, range.min),
                           std::max(category.scoreRange.max, range.max)};
  }
  categories_.push_back(std::move(category));
  return static_cast<int>(categories_.size()) - 1;
}

// Gives the category of items that meet all these wishes at once, made on first use and then
// shared by the spreads that need it.
int BotCandidates::CategoryFor(int kind, Wishes wishes) {
  const auto [place, isNew] = categoryPlaces_.try_emplace({kind, wishes});
  if (isNew) {
    std::vector<int> items = wardrobe_.ItemsOf(kind);
    // An item with 0b11 serves for 0b01, but not the other way round. Excluded items have no bits,
    // so they fall out here as long as wishes isn't 0.
    std::erase_if(items, [&](int item) { return (itemWishes_[item] & wishes) != wishes; });
    place->second = AddCategory(kind, std::move(items));
  }
  return place->second;
}

RangeValue BotCandidates::SumOf(BotKinds kinds) const {
  RangeValue sum;
  // Clears the lowest bit each time: 0b1010 adds kind 1, then kind 3.
  for (; kinds != 0; kinds &= kinds - 1) sum = sum + AllOf(std::countr_zero(kinds)).scoreRange;
  return sum;
}

void BotCandidates::Add(const Assignment& assigned, unsigned combinations) {
  MetWishes met{.topTier = 1};
  Wishes garmentWishes = 0, otherWishes = 0;
  for (int kind = 0; kind < static_cast<int>(botKinds.size()); ++kind) {
    if (assigned[kind] == 0) continue;
    const int place = CategoryFor(kind, assigned[kind]);
    if (categories_[place].items.empty()) return;  // nothing meets all of them
    met.categories.push_back(place);
    met.kinds |= 1u << kind;
    met.scoreRange = met.scoreRange + categories_[place].scoreRange;
    (HasKind(botGarments, kind) ? garmentWishes : otherWishes) |= assigned[kind];
  }
  // If a garment meets any wish, only the wishes on garments count: two there and one elsewhere
  // give tier 0 with 2 met. Without garments it is tier 1, and the others count.
  if (garmentWishes != 0) met.topTier = 0;
  met.metCount = std::popcount(garmentWishes != 0 ? garmentWishes : otherWishes);
  met_.push_back(met);

  for (std::size_t i = 0; i < botCombinations.size(); ++i) {
    if (!HasKind(combinations, static_cast<int>(i))) continue;
    // Kinds that already meet a wish are taken out, so that no kind is filled or scored twice.
    SelectableCombination combination{.wishes = static_cast<int>(met_.size()) - 1,
                                      .main = botCombinations[i].main & ~met.kinds,
                                      .optional = botCombinations[i].optional & ~met.kinds & ~excluded_};
    // Her own hair will do, but nobody goes without a skirt.
    BotKinds missing = combination.main & excluded_;
    for (int kind = 0; kind < static_cast<int>(botKinds.size()); ++kind)
      if (HasKind(combination.main, kind) && AllOf(kind).items.empty()) missing |= 1u << kind;
    // A missing garment rules the combination out; any other missing kind is just left empty.
    if (missing & botClothes) continue;
    combination.main &= ~missing;
    combination.mainRange = SumOf(combination.main);
    combination.optionalRange = SumOf(combination.optional);
    combination.totalRange = met.scoreRange + combination.mainRange;
    // Optional kinds may stay empty, so they raise only the maximum: wishes 10 to 20, main 30 to
    // 50 and optional 5 to 8 give 40 to 78.
    combination.totalRange.max += combination.optionalRange.max;
    combinations_.push_back(combination);
  }
}

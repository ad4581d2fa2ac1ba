/*
 * Builds outfits by drawing one piece, and then its stars, for each category of a combination.
 * DressForScore() goes through the wishes, then the main kinds, then the optional ones, and each
 * step aims at what the score so far leaves of the target. DressAtLimit() instead asks each
 * category for exactly its lowest or highest score. Both note in isWhole when a required category
 * got nothing. The outfit points to its combination, so it must not outlive the candidates that
 * own it.
 */
#include "game/bots/bot_outfit.h"

#include <bit>
#include <optional>

#include "game/core/basics/random_tool.h"

// The nth of those that fit, drawn among all that do.
template <class IsFit>
static int DrawPlace(int count, IsFit isFit) {
  // Counts first and draws second, so isFit must answer the same both times. With fits at places
  // 1, 4 and 6 and left = 1, place 1 brings left to 0 and place 4 is returned. When nothing fits,
  // left is -1 and the second loop doesn't run.
  int fitting = 0;
  for (int place = 0; place < count; ++place) fitting += isFit(place);
  int left = fitting == 0 ? -1 : GameRandom().Range(0, fitting);
  for (int place = 0; place < count && left >= 0; ++place)
    if (isFit(place) && left-- == 0) return place;
  return -1;
}

// One piece is drawn, and then its stars: none when it can't score within the window after all.
static std::optional<SelectedItem> DrawItem(const BotCandidates& from, const SelectableCategory& category,
                                            RangeValue window) {
  window = window.Intersect(category.scoreRange);
  if (!window.IsScore()) return std::nullopt;
  const int place = DrawPlace(static_cast<int>(category.items.size()),
                              [&](int i) { return from.ScoreRange(category.items[i]).Overlaps(window); });
  if (place < 0) return std::nullopt;
  const int item = category.items[place],
            stars = static_cast<int>(from.Wardrobe().Items()[item].powers.size());
  // Overlapping the window isn't enough: an item that scores 100 or 140 overlaps 110 to 130, yet
  // neither of its stars falls inside.
  const int star =
      DrawPlace(stars, [&](int i) { return window.Contains(from.Select(item, i).FinalScore()); });
  if (star < 0) return std::nullopt;
  return from.Select(item, star);
}

using Categories = std::vector<const SelectableCategory*>;

static Categories Of(const BotCandidates& from, BotKinds kinds) {
  Categories categories;
  // Each round takes the lowest bit and then clears it: 0b10100 gives kinds 2 and 4. The place of
  // the bit is also the index that AllOf() expects.
  for (; kinds != 0; kinds &= kinds - 1) categories.push_back(&from.AllOf(std::countr_zero(kinds)));
  return categories;
}
static Categories WishesOf(const BotCandidates& from, const SelectableCombination& combination) {
  Categories categories;
  for (const int place : from.WishesOf(combination).categories) categories.push_back(&from.Category(place));
  return categories;
}

// Each category takes what leaves enough, and not too much, for those that follow. An optional one may stay empty.
static void DrawItems(const BotCandidates& from, const Categories& categories, RangeValue rest,
                      RangeValue target, bool isOptional, BotOutfit& outfit) {
  // Optional categories may all stay empty, so they promise no minimum.
  if (isOptional) rest.min = 0;
  int sum = 0;
  // A random order keeps the same kinds from always having the first pick of the score.
  NonRepeatRandom order(static_cast<int>(categories.size()));
  for (std::size_t i = 0; i < categories.size(); ++i) {
    const SelectableCategory& category = *categories[order.RandomId()];
    // Once the sum is on target, each further optional category is skipped about half of the time,
    // so that outfits differ in how much they carry.
    if (isOptional && target.Contains(sum) && GameRandom().Range(0.0f, 100.0f) > 50) continue;
    const RangeValue own{isOptional ? 0 : category.scoreRange.min, category.scoreRange.max};
    rest = rest - own;
    const RangeValue need = target.Without(sum);
    // With need 300 to 320 and rest 100 to 150, the window is 150 to 220: 150 still reaches 300 if
    // the rest gives its most, and 220 stays at 320 if it gives its least.
    const RangeValue window{std::max(need.min - rest.max, 0), std::max(need.max - rest.min, 0)};
    if (const auto item = DrawItem(from, category, window)) {
      outfit.Add(*item);
      sum += item->FinalScore();
    } else {
      rest = rest + own;
      outfit.isWhole &= isOptional;
    }
  }
}

// What this part has to score when the others can add anything in their range.
static RangeValue ShareOf(RangeValue target, RangeValue own, RangeValue others) {
  // For a target of 500 to 520 and others of 100 to 300, the share is 200 to 420, which is then
  // cut to what this part can score itself.
  const RangeValue share{std::max(target.min - others.max, 0), std::max(target.max - others.min, 0)};
  return share.Intersect(own);
}

BotOutfit DressForScore(const BotCandidates& from, const SelectableCombination& combination,
                        RangeValue target) {
  BotOutfit outfit{.combination = &combination};
  const RangeValue wishes = from.WishesOf(combination).scoreRange, main = combination.mainRange;
  const int additions = combination.optionalRange.max;
  // The optional kinds count with their maximum only, because they may also add nothing. What is
  // drawn here changes outfit.score, which the next two steps subtract from the target.
  DrawItems(from, WishesOf(from, combination), wishes,
            ShareOf(target, wishes, {main.min, main.max + additions}), false, outfit);
  DrawItems(from, Of(from, combination.main), main,
            ShareOf(target.Without(outfit.score), main, {0, additions}), false, outfit);
  DrawItems(from, Of(from, combination.optional), combination.optionalRange, target.Without(outfit.score),
            true, outfit);
  return outfit;
}

BotOutfit DressAtLimit(const BotCandidates& from, const SelectableCombination& combination, bool isHighest) {
  BotOutfit outfit{.combination = &combination};
  Categories categories = WishesOf(from, combination);
  // Optional pieces only raise the score, so the lowest outfit goes without them.
  const BotKinds others = combination.main | (isHighest ? combination.optional : 0);
  for (const SelectableCategory* category : Of(from, others)) categories.push_back(category);
  for (const SelectableCategory* category : categories) {
    // A category without pieces is passed over and doesn't make the outfit incomplete.
    if (category->items.empty()) continue;
    const int limit = isHighest ? category->scoreRange.max : category->scoreRange.min;
    if (const auto item = DrawItem(from, *category, {limit, limit}))
      outfit.Add(*item);
    else
      outfit.isWhole = false;
  }
  return outfit;
}

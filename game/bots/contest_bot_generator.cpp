/*
 * Dresses two rivals for a contest without aiming at a score. GenerateBot() collects the
 * candidates once, then lets each rival try on several random outfits and keeps the most
 * harmonious. DressSomebody() fills the wishes, then the main kinds, and finally what the contest
 * requirements still lack. What the first rival wears is avoided in the second one's draws where
 * possible, and lowers her harmony where it isn't. Initialize() must have been called before,
 * since the wardrobe is only pointed to.
 */
#include "game/bots/contest_bot_generator.h"

#include <bit>

#include "game/core/basics/random_tool.h"

using enum DressCategory;

static ContestRequirement Some(BotKinds categories) {
  // The upper end is exclusive, so at least one of the kinds is not asked for: five accessory
  // kinds give 0 to 4.
  return {GameRandom().Range(0, std::popcount(categories)), categories};
}
ContestRequirement AccessoryRequirement() {
  return Some(KindsOf(Earrings, Necklace, Ring, Bracelet, Shades));
}
ContestRequirement MakeupRequirement() { return Some(KindsOf(Lipstick, EyeMakeup, Blush, Nails)); }

bool ContestBotGenerator::Initialize(const BotDataModel& wardrobe) {
  wardrobe_ = &wardrobe;
  return !wardrobe.Items().empty();
}

// One that the other doesn't wear, if there is any.
static void AddAny(const BotCandidates& from, std::vector<int> items, const std::set<std::string>& others,
                   BotOutfit& outfit) {
  const auto isWorn = [&](int item) { return others.contains(from.Wardrobe().Items()[item].id); };
  // When the other wears all of them, the list stays as it is, since a shared piece is better than
  // none. The list is a copy, so erasing leaves the candidates untouched.
  if (!std::ranges::all_of(items, isWorn)) std::erase_if(items, isWorn);
  if (!items.empty()) outfit.Add(from.Select(ListUtil::GetRandomItem(items), 0));
}

static void AddMissing(const BotCandidates& from, const ContestRequirement& contest, BotOutfit& outfit) {
  BotKinds worn = 0;
  for (const SelectedItem& selected : outfit.items) worn |= 1u << from.Wardrobe().Items()[selected.item].kind;
  std::vector<int> open;
  for (int kind = 0; kind < static_cast<int>(botKinds.size()); ++kind)
    if (HasKind(contest.categories & ~worn, kind)) open.push_back(kind);
  // Pieces worn for a wish count too: if 3 are expected and 1 is worn, 2 are drawn from the open
  // kinds. If enough are worn already, this is 0 or less and nothing is added.
  int missing = contest.expectAmount - std::popcount(contest.categories & worn);
  for (const int kind : ListUtil::RandomSortList(open))
    if (missing-- > 0) AddAny(from, from.AllOf(kind).items, {}, outfit);
}

static BotOutfit DressSomebody(const BotCandidates& from, const SelectableCombination& combination,
                               const std::set<std::string>& others,
                               const std::vector<ContestRequirement>& contests) {
  BotOutfit outfit{.combination = &combination};
  for (const int place : from.WishesOf(combination).categories)
    AddAny(from, from.Category(place).items, others, outfit);
  for (int kind = 0; kind < static_cast<int>(botKinds.size()); ++kind)
    if (HasKind(combination.main, kind)) AddAny(from, from.AllOf(kind).items, others, outfit);
  // Comes last, because each requirement counts what the outfit already has, including what the
  // requirement before it added.
  for (const ContestRequirement& contest : contests) AddMissing(from, contest, outfit);
  return outfit;
}

ContestBotResult ContestBotGenerator::GenerateBot(const ContestBotRequirement& requirement) const {
  // No bonus tags are given, as points don't matter here. The candidates live only during this
  // call, so the result keeps ids and no outfits.
  const BotCandidates candidates(*wardrobe_, requirement.basics, requirement.exclude, {});
  std::vector<const SelectableCombination*> left;
  for (const SelectableCombination& one : candidates.All()) left.push_back(&one);
  if (left.empty()) {
    LogUtil::LogWarning(this, "GenerateBot", "nobody can wear this: " + NamesOf(requirement.basics));
    return {};
  }
  ContestBotResult result{.status = BotResultStatus::Success};
  // These two differ: worn also holds the excluded items, grows with each rival and costs harmony,
  // while others holds just the previous rival's pieces and steers the draw.
  std::set<std::string> worn = requirement.exclude.itemIds, others;
  for (int player = 0; player < 2; ++player) {
    BestOutfit best;
    for (int i = 0; i < BestOutfit::tries; ++i) {
      const BotOutfit outfit =
          DressSomebody(candidates, *ListUtil::GetRandomItem(left), others, requirement.contests);
      // The first outfit is accepted whatever its harmony, so best holds one after the loop and
      // can be read without a check.
      best.TryOn(outfit, Harmony(*wardrobe_, outfit, worn));
    }
    // The second rival gets another combination, unless this is the only one; erasing that would
    // leave nothing to draw from.
    if (left.size() > 1) std::erase(left, best.Get()->combination);
    std::vector<std::string>& ids = result.players.emplace_back();
    for (const SelectedItem& selected : best.Get()->items)
      ids.push_back(wardrobe_->Items()[selected.item].id);
    others = {ids.begin(), ids.end()};
    worn.insert(ids.begin(), ids.end());
  }
  return result;
}

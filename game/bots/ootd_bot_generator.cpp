/*
 * Dresses a rival whose score lands on the wished side of the player's. GenerateBot runs Generate
 * and, if no outfit came out at all, may run it once more with fewer exclusions. Generate sorts
 * the candidate combinations by a target range, dresses random ones that can reach it and keeps
 * the best outfit. Each further try widens the range, and the nearest combinations outside it are
 * the last resort. Initialize has to come first, because Generate works on the wardrobe it sets.
 */
#include "game/bots/ootd_bot_generator.h"

#include <climits>

#include "engine/base/math.h"
#include "game/core/basics/random_tool.h"

bool OOTDBotGenerator::Initialize(const BotDataModel& wardrobe) {
  wardrobe_ = &wardrobe;
  return !wardrobe.Items().empty();
}

// Where she has to land: next to the player, and with each try further away from her.
static RangeValue Target(const ScoreRequirement& score, const std::optional<RangeValue>& last) {
  // Only the far end moves from try to try; the end next to the player stays. For a benchmark of
  // 640 and a factor of 0.1 the step is 64: higher gives 641 to 704, then 641 to 768, and lower
  // gives 576 to 639, then 512 to 639.
  const float benchmark = static_cast<float>(score.benchmark), step = score.expandFactor * benchmark;
  // A step larger than what is left ends at 0, not at a negative score.
  const auto round = [](float value) { return std::max(RoundToInt(value), 0); };
  if (score.expectHigher)
    return last ? RangeValue{last->min, round(step + float(last->max))}
                : RangeValue{score.benchmark + 1, round(step + benchmark)};
  return last ? RangeValue{round(float(last->min) - step), last->max}
              : RangeValue{round(benchmark - step), std::max(score.benchmark - 1, 0)};
}

namespace {

struct Sorted {                                     // candidates, by a target
  std::vector<const SelectableCombination*> valid;  // those whose garments meet the most wishes
  const SelectableCombination *lower = nullptr,
                              *higher = nullptr;  // the nearest of those that can't reach it
};

// Splits the candidates by whether their total range lies below, above or across the target. Only
// those across it can be dressed to hit it.
Sorted Sort(const BotCandidates& candidates, RangeValue target) {
  Sorted sorted;
  // Smaller is better: first the lower topTier, then the higher metCount, which is negated for
  // that. Of (0, -1), (0, -2) and (1, -3) the second wins.
  const auto rank = [&](const SelectableCombination& one) {
    const MetWishes& met = candidates.WishesOf(one);
    return std::pair(met.topTier, -met.metCount);
  };
  // Starting from 0 means that a combination that can't score more than 0 never becomes lower.
  int lowerMax = 0, higherMin = INT_MAX;
  for (const SelectableCombination& one : candidates.All()) {
    if (one.totalRange.max < target.min) {
      if (one.totalRange.max > lowerMax) lowerMax = one.totalRange.max, sorted.lower = &one;
    } else if (one.totalRange.min > target.max) {
      if (one.totalRange.min < higherMin) higherMin = one.totalRange.min, sorted.higher = &one;
    } else {
      // A worse one is passed over, a better one empties the list first, and an equal one joins
      // it. So all entries share one rank, and the front can stand for them.
      if (!sorted.valid.empty() && rank(one) > rank(*sorted.valid.front())) continue;
      if (!sorted.valid.empty() && rank(one) < rank(*sorted.valid.front())) sorted.valid.clear();
      sorted.valid.push_back(&one);
    }
  }
  return sorted;
}

}  // namespace

static OOTDBotResult ToResult(const BotCandidates& candidates, const BotOutfit& outfit,
                              BotResultStatus status) {
  // Tags with the value 0 are left out, and the bar comes only after earlier text, so the styles,
  // which start from an empty text, get no leading bar.
  const auto join = [](std::string text, const auto& tags) {
    for (const auto tag : tags)
      if (int(tag) != 0) text += (text.empty() ? "" : "|") + NameOf(tag);
    return text;
  };
  OOTDBotResult result{.status = status,
                       .finalScore = outfit.score,
                       .tierId = candidates.WishesOf(*outfit.combination).TierId()};
  for (const SelectedItem& selected : outfit.items) {
    const BotItem& item = candidates.Wardrobe().Items()[selected.item];
    result.items.push_back({item.id, selected.basicScore, selected.bonusScore,
                            join(NameOf(item.color), item.themes), join("", item.styles)});
  }
  return result;
}

OOTDBotResult OOTDBotGenerator::Generate(const OOTDBotRequirement& requirement,
                                         const ExcludeRequirement& exclude, int tries) const {
  const BotCandidates candidates(*wardrobe_, requirement.basics, exclude, requirement.bonusTags);
  const ScoreRequirement& score = requirement.score;
  // The excluded ids come from the requirement, not from the exclude parameter. After DropSome has
  // let those pieces back in, they are still handed to Harmony as unwanted.
  std::set<std::string> unwanted = requirement.unwanted;
  unwanted.insert(requirement.exclude.itemIds.begin(), requirement.exclude.itemIds.end());
  std::optional<RangeValue> target;
  Sorted sorted;
  BestOutfit best, wrong;  // on the side that was asked for, and on the other one
  // Sorts one outfit into best or wrong by the side it landed on. It reads the target of the
  // current try, so that has to be set before the first call.
  const auto tryOn = [&](const BotOutfit& outfit) {
    if (!outfit.isWhole || outfit.score < 1) return;
    constexpr float near = 100;  // comes before all beauty
    const float mood = GameRandom().Range(0.0f, 0.8f);  // else the same piece would win each time
    // Both comparisons are strict: a tie with the benchmark counts as the wrong side.
    const bool isRight = score.expectHigher ? outfit.score > score.benchmark : outfit.score < score.benchmark;
    (isRight ? best : wrong)
        .TryOn(outfit, Harmony(*wardrobe_, outfit, unwanted) + mood + (target->Contains(outfit.score) ? near : 0));
  };
  const auto result = [&](const BestOutfit& chosen, BotResultStatus status) {
    return ToResult(candidates, *chosen.Get(), status);
  };

  for (int i = 0; i < std::max(tries, 1); ++i) {
    target = Target(score, target);
    sorted = Sort(candidates, *target);
    // Widening moves only the end away from the player, so only combinations beyond that end can
    // still come into range. When there are none, more tries would change nothing.
    if (sorted.valid.empty() && !(score.expectHigher ? sorted.higher : sorted.lower)) break;
    for (int k = 0; k < BestOutfit::tries && !sorted.valid.empty(); ++k)
      tryOn(DressForScore(candidates, *ListUtil::GetRandomItem(sorted.valid), *target));
    // Any outfit on the right side ends the search here, even one that missed the target range;
    // wrong ones are kept over all tries for the end.
    if (best.Get())
      return result(best, i == 0 ? BotResultStatus::Success : BotResultStatus::SuccessWithRetry);
  }

  // Uses the range of the last try, and does nothing when there is no combination on that side.
  // The last argument tells DressAtLimit whether the combination lies below the target.
  const auto tryBackup = [&](const SelectableCombination* backup) {
    for (int k = 0; k < BestOutfit::tries && backup; ++k)
      tryOn(DressAtLimit(candidates, *backup, backup == sorted.lower));
  };
  tryBackup(score.expectHigher ? sorted.higher : sorted.lower);
  if (best.Get()) return result(best, BotResultStatus::SuccessWitchBackup);
  // The other side is dressed on purpose only when no earlier attempt has landed there by chance.
  if (!wrong.Get()) tryBackup(score.expectHigher ? sorted.lower : sorted.higher);
  if (wrong.Get()) return result(wrong, BotResultStatus::FailedWithBackup);
  // The default status is Failed, without pieces, and this alone makes GenerateBot think of a
  // second run.
  return {};
}

// Drops one list for each call, pieces before categories. With both flags set and both lists
// filled only the pieces go; false means that nothing changed and a second run would be pointless.
static bool DropSome(ExcludeRequirement& exclude, FailStrategy strategy) {
  const auto allows = [&](FailStrategy one) { return (int(strategy) & int(one)) != 0; };
  if (allows(FailStrategy::RetryWithoutExcludingItems) && !exclude.itemIds.empty())
    exclude.itemIds.clear();
  else if (allows(FailStrategy::RetryWithoutExcludingCategories) && !exclude.categoryIds.empty())
    exclude.categoryIds.clear();
  else
    return false;
  return true;
}

OOTDBotResult OOTDBotGenerator::GenerateBot(const OOTDBotRequirement& requirement) const {
  OOTDBotResult result = Generate(requirement, requirement.exclude, requirement.maxTries);
  ExcludeRequirement exclude = requirement.exclude;
  // FailedWithBackup doesn't come here, since she is dressed then, if on the wrong side. The
  // second run works on a copy of the exclusions and gets a single try.
  if (result.status == BotResultStatus::Failed && DropSome(exclude, requirement.failStrategy))
    result = Generate(requirement, exclude, 1);
  const bool hasAsker = requirement.failStrategy == FailStrategy::None;  // who asks again herself
  if (result.status == BotResultStatus::Failed && !hasAsker)
    LogUtil::LogWarning(this, "GenerateBot", "nobody can wear this: " + NamesOf(requirement.basics));
  else if (LogUtil::IsShown(LogLevel::Debug))
    LogUtil::LogDebug(this, "GenerateBot", requirement.Text() + "\n" + result.Text());
  return result;
}

// ---- for the log

std::string OOTDBotRequirement::Text() const {
  const auto name = [](DressTag1 style) { return NameOf(style); };
  // The sign in brackets is the wished side: 640 [+] asks for a rival above 640, 640 [-] for one
  // below.
  return Format(
      "basics : {0}\nexclude: {1}\nbonus tags: {2}\nscore: {3} [{4}] {5:P1}\nmax tries: {6}\nfail strategy: "
      "{7}",
      NamesOf(basics), exclude.Text(), LogUtil::ToLogString(bonusTags, ", ", name), score.benchmark,
      score.expectHigher ? "+" : "-", score.expandFactor, maxTries, failStrategy);
}

std::string OOTDBotResult::Text() const {
  return Format("status: {0}, final score: {1}, tier: {2}, items:\n - {3}", status, finalScore, tierId,
                LogUtil::ToLogString(items, "\n - ", [](const Item& item) {
                  return Format("{0}: ({1}, {2}), [{{{3}}}, {{{4}}}]", item.itemId, item.basicScore,
                                item.bonusScore, item.basicTag, item.bonusTag);
                }));
}

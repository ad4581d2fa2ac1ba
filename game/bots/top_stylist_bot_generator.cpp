/*
 * Dresses the rivals of a round one after another in random order, each through the
 * OOTDBotGenerator, with a benchmark that makes up for the points she starts with. The place in
 * that order decides who is to end before the player. Clothes already given out are collected in
 * worn and excluded for those who follow, so the rivals can't be dressed independently of each
 * other.
 */
#include "game/bots/top_stylist_bot_generator.h"

#include "game/core/basics/random_tool.h"

bool TopStylistBotGenerator::Initialize(const BotDataModel& wardrobe) {
  wardrobe_ = &wardrobe;
  return subGenerator_.Initialize(wardrobe);
}

// A chance of 0.25 succeeds for draws below 2500. Values outside 0 to 1 are clamped, and 0 never
// succeeds, as no draw is below 0.
bool TopStylistBotGenerator::MetRandomChance(float chance) {
  return GameRandom().Range(0.0f, 10000.0f) < std::clamp(chance, 0.0f, 1.0f) * 10000;
}

TopStylistBotResult TopStylistBotGenerator::GenerateBot(const TopStylistBotRequirement& requirement) const {
  const TopStylistRoundRequirement& round = requirement.roundRequirement;
  const int count = static_cast<int>(round.botInfos.size());
  const int nakedIndex = MetRandomChance(round.botNakedChance) ? GameRandom().Range(0, count) : -1;
  TopStylistBotResult result;
  std::set<std::string> worn;  // clothes of this round
  NonRepeatRandom order(count);
  for (int place = 0; place < count; ++place) {
    const int index = order.RandomId();
    const TopStylistRoundRequirement::BotInfo& bot = round.botInfos[index];
    // A second entry with the same id is skipped, but it has used up its place in the order.
    if (result.botInfos.Find(bot.botId)) continue;
    TopStylistBotResult::BotInfo& info = result.botInfos[bot.botId];
    info.startScore = bot.startScore;
    const bool isAhead =
        bot.startScore >= round.playerFinalScore;  // whatever she wears: the plainest will do
    if (index == nakedIndex && !isAhead) {
      info.botResult.status = BotResultStatus::Success;
      continue;
    }
    // The failStrategy keeps its default, so if nobody can be dressed, the excluded pieces, worn
    // ones included, may come back for one more run.
    OOTDBotRequirement own{.basics = requirement.basics,
                           .exclude = {requirement.exclude.categoryIds, bot.excludeItemIds},
                           .bonusTags = requirement.bonusTags,
                           .maxTries = 1};
    own.exclude.itemIds.insert(requirement.exclude.itemIds.begin(), requirement.exclude.itemIds.end());
    own.exclude.itemIds.insert(worn.begin(), worn.end());
    // With 900 points for the player and a start of 260 she needs 640. A leastApart of 0.25 moves
    // that by 160, to 800 for a rival above or 480 for one below.
    own.score.benchmark = isAhead ? 0 : round.playerFinalScore - bot.startScore;
    own.score.expectHigher = isAhead || place < round.playerExpectedRanking;
    if (!isAhead) {
      const int apart = int(round.leastApart * float(own.score.benchmark));
      own.score.benchmark += own.score.expectHigher ? apart : -apart;
    }
    own.score.expandFactor = round.expandFactor;
    info.botResult = subGenerator_.GenerateBot(own);
    result.status = std::max(result.status, info.botResult.status);
    // Only kinds in botClothes are kept from the others; pieces of other kinds may be worn twice.
    for (const OOTDBotResult::Item& item : info.botResult.items)
      if (HasKind(botClothes, wardrobe_->Items()[wardrobe_->Find(item.itemId)].kind))
        worn.insert(item.itemId);
  }
  return result;
}

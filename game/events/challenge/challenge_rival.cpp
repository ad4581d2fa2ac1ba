/*
 * Settles how a battle ends and makes a rival to match. Decide takes the result from the theme's
 * table or draws it by a win chance. Dress is then given that result and the player's points, has
 * the bot generator put an outfit together, and lets ScoreOf shift its points if they fall on the
 * wrong side. Entries and total are changed together, so that the shown parts follow the sum.
 */
#include "game/events/challenge/challenge_rival.h"

#include <algorithm>
#include <cmath>
#include <memory>

#include "engine/base/log.h"
#include "engine/base/random.h"
#include "game/bots/bot_data_initializer.h"
#include "game/events/challenge/challenge_tables.h"
#include "game/events/rival_clothes.h"

// Takes the row with the highest battleCount that she has reached: of 0, 5 and 20, after 7
// battles, the one with 5. If none fits, the first row visited stays; an empty table gives 50.
static int WinPercent(int playedEver) {
  const WinRateConfig* row = nullptr;
  const auto fits = [&](const WinRateConfig& config) { return config.battleCount <= playedEver; };
  for (const auto& [id, config] : ChallengeTables::Get().ootdWinRateConfig)
    if (!row || (fits(config) && (!fits(*row) || config.battleCount > row->battleCount))) row = &config;
  return row ? row->winPercent : 50;
}

BattleOutcome ChallengeRival::Decide(int themeIndex, int played, int playedEver) {
  const WinLoseConfig* row = ChallengeTables::Get().ootdWinLoseConfig.Find(std::to_string(themeIndex));
  if (!row) LogError("Nobody has written down how the battles of theme {0} end", themeIndex);
  // A theme without a row is played as if its battles were left to chance.
  const BattleWinLose outcome = row ? row->Of(played) : BattleWinLose::Random;
  if (outcome != BattleWinLose::Random)
    return {outcome == BattleWinLose::Win, outcome == BattleWinLose::Win ? 100 : 0};
  const int chance = WinPercent(playedEver);
  // With a chance of 60, draws from 1 to 60 win.
  return {GameRandom().Range(1, 101) <= chance, chance};
}

// Asks the generator up to three times, each time with looser demands, so that a battle needn't
// fail for want of a matching outfit.
static OOTDBotResult Generate(const ChallengeConfig& theme, const BattleConfig& battle,
                              ScoreRequirement score, const std::vector<std::string>& worn,
                              const std::vector<std::string>& seen) {
  const std::vector<RequirementConfig> wishes = battle.Requirements();
  OOTDBotRequirement request{
      .exclude = FromRequirementConfigs(wishes), .bonusTags = battle.BonusTags(), .score = score};
  for (const RequirementConfig& wish : wishes) request.basics.push_back(ToBotMultiRequirement(wish));
  // The theme's style is asked for just when the rival is to score higher.
  if (score.expectHigher && theme.themeStyle != DressTag2::None)
    request.basics.push_back(FromThemeStyle(theme.themeStyle));
  // The player's own pieces are ruled out, while those of recent rivals are merely unwanted and
  // may still turn up.
  request.exclude.itemIds.insert(worn.begin(), worn.end());
  request.unwanted.insert(seen.begin(), seen.end());
  // If the points allow it, she comes in something that nobody has seen lately.
  OOTDBotRequirement fresh = request;
  fresh.exclude.itemIds.insert(seen.begin(), seen.end());
  fresh.failStrategy = FailStrategy::None;
  OOTDBotResult rival = BotDataInitializer::Ready<OOTDBotGenerator>().GenerateBot(fresh);
  // The strict try counts if it succeeds fully; the next one is taken unless it failed outright.
  if (rival.IsSucceed()) return rival;
  rival = BotDataInitializer::Ready<OOTDBotGenerator>().GenerateBot(request);
  if (rival.status != BotResultStatus::Failed) return rival;
  LogError("Nobody can meet the wishes of {0}: the rival wears what she likes", battle.id);
  // The last try drops wishes, bonus tags and the lists of worn and seen pieces, and keeps just
  // the score to aim at.
  return BotDataInitializer::Ready<OOTDBotGenerator>().GenerateBot(
      {.exclude = FromRequirementConfigs({}), .score = score});
}

ChallengeRival ChallengeRival::Dress(const ChallengeConfig& theme, const BattleConfig& battle,
                                     int playerScore, bool isPlayerToWin,
                                     const std::vector<std::string>& worn,
                                     const std::vector<std::string>& seen) {
  const OOTDBotResult outfit =
      Generate(theme, battle, {.benchmark = playerScore, .expectHigher = !isPlayerToWin}, worn, seen);
  ChallengeRival rival{.score = ScoreOf(outfit, playerScore, isPlayerToWin)};
  for (const OOTDBotResult::Item& item : outfit.items) rival.dressIds.push_back(item.itemId);
  return rival;
}

// What the bonus doesn't hold, her pieces lose, each its share.
static void TakeFromPieces(MissionScore& score, int rest) {
  std::vector<ScoreCategoryData*> pieces;
  int sum = 0;
  for (ScoreCategoryData& entry : score.datas)
    if (entry.scoreCategory != ScoreCategoryType::None && entry.scoreCategory != ScoreCategoryType::Bonus) {
      pieces.push_back(&entry);
      sum += entry.score;
    }
  if (pieces.empty() || sum <= 0) return;
  const float share = float(rest) / float(sum);
  for (ScoreCategoryData* piece : pieces) {
    const int taken = piece == pieces.back() ? rest : int(share * float(piece->score));
    piece->score -= taken;
    rest -= taken;
  }
}

// The generator comes close, but may land on the wrong side of the player.
MissionScore ChallengeRival::ScoreOf(const OOTDBotResult& outfit, int playerScore, bool isPlayerToWin) {
  MissionScore score = RivalClothes::Worth(outfit);
  ScoreCategoryData& bonus = score.Entry(ScoreCategoryType::Bonus);
  // An outfit already on the right side matches neither branch below and keeps its points. A tie
  // matches, as it is wrong for both results.
  const int apart = std::abs(playerScore - score.totalScore);
  int change = 0;
  if (!isPlayerToWin && score.totalScore <= playerScore) {
    // The added 1 and the rounding up carry the rival past the player: 480 against 500 gains at
    // least 24 and ends at 504 or more.
    change = int(std::ceil(GameRandom().Range(1.1f, 1.3f) * float(apart + 1)));
    bonus.score += change;
  } else if (isPlayerToWin && score.totalScore >= playerScore) {
    // A large enough bonus bears the cut alone. For 520 against 500 with a bonus of 40, at least
    // 22 goes, which leaves 498 or less.
    if (bonus.score > apart + 1) {
      change = -GameRandom().Range(apart + 2, std::max(apart + 3, bonus.score));
      bonus.score += change;
    } else {
      // Otherwise the bonus is emptied and the pieces bear the rest. For 520 against 500 with a
      // bonus of 10 and a draw of 5, the cut is 26: 10 from the bonus, 16 from the pieces, leaving
      // 494.
      change = -(GameRandom().Range(3, 10) + apart + 1);
      TakeFromPieces(score, -change - std::exchange(bonus.score, 0));
    }
  }
  score.totalScore += change;
  return score;
}

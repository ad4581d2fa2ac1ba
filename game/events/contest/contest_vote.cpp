/*
 * Supplies the votes: a contest to vote on, the looks for it, the likes that are shown, and the
 * energy earned. Next, Dress and Count serve the single vote and keep nothing in the save. The
 * reward rests on one saved number, unclaimCount, which FinishRound raises, Reward multiplies by
 * and Claim sets back to zero.
 */
#include "game/events/contest/contest_vote.h"

#include <algorithm>

#include "game/bots/bot_data_initializer.h"
#include "game/bots/contest_bot_generator.h"
#include "game/common/analytics/transaction.h"
#include "game/core/basics/random_tool.h"
#include "game/core/saving/storage_manager.h"
#include "game/core/start/game_entry.h"
#include "game/events/contest/contest_analytics.h"
#include "game/events/contest/contest_save_data.h"
#include "game/items/catalogue/prop_id.h"
#include "game/items/inventory/game_prop_manager.h"

// She votes on those that lend no clothes.
static std::vector<const ContestConfig*> OpenToVotes() {
  std::vector<const ContestConfig*> contests;
  for (const auto& [id, contest] : ContestTables::Get().contestConfig)
    if (contest.providedCollectionID.empty()) contests.push_back(&contest);
  return contests;
}

const ContestConfig* ContestVote::Next() {
  const std::vector<const ContestConfig*> contests = OpenToVotes();
  // Static, so that the order lasts from one round to the next; it starts anew when the number of
  // contests changes.
  static NonRepeatRandom order(0);
  if (order.Count() != std::ssize(contests)) order = NonRepeatRandom(int(contests.size()));
  const int next = order.RandomId();
  if (debugIndex > 0)
    for (const auto& [id, contest] : ContestTables::Get().contestConfig)
      if (contest.index == debugIndex) return &contest;
  return next < 0 ? nullptr : contests[std::size_t(next)];
}

std::vector<std::vector<std::string>> ContestVote::Dress(const ContestConfig& contest) {
  ContestBotRequirement request{.exclude = FromRequirementConfigs(contest.Requirements()),
                                .contests = {AccessoryRequirement(), MakeupRequirement()}};
  for (const RequirementConfig& wish : contest.Requirements())
    request.basics.push_back(ToBotMultiRequirement(wish));
  std::vector<std::vector<std::string>> looks =
      BotDataInitializer::Ready<ContestBotGenerator>().GenerateBot(request).players;
  if (hasDebugPiece && GameEntry::GetModule<GamePropManager>().GetDressConfigById(debugPiece))
    for (std::vector<std::string>& look : looks) look = {debugPiece};
  return looks;
}

// With a vote for the left, a roll of 31 or more gives it the larger number; a vote for the right
// gives the right the larger one without a roll. If more is 1600, fewer is drawn from 800 upwards.
ContestVote::Likes ContestVote::Count(bool isLeftChosen) {
  constexpr int surprise = 30;  // percent of her votes for the left one that the others don't share
  constexpr int least = 500;
  const bool isLeftFirst = isLeftChosen && GameRandom().Range(1, 101) > surprise;
  const int more = GameRandom().Range(1000, 2000);
  const int fewer = GameRandom().Range(std::max(more / 2, least), more);
  return isLeftFirst ? Likes{more, fewer} : Likes{fewer, more};
}

// ---- what it brings

static int Rounds() {
  return GameEntry::GetModule<StorageManager>().StorageData().contestSaveData->unclaimCount;
}

bool ContestVote::HasReward() { return Rounds() > 0; }

// The first contest open to votes sets the energy for every round, whichever one was voted on.
// With 10 a round, three rounds give 30; none still gives 10, so that a popup can show what a
// round would bring.
RewardConfig ContestVote::Reward() {
  int energy = 0;
  if (const auto contests = OpenToVotes(); !contests.empty()) energy = contests.front()->votingReward;
  return {std::string(PropID::Energy), energy * std::max(1, Rounds())};
}

void ContestVote::FinishRound() {
  ++GameEntry::GetModule<StorageManager>().Edit().contestSaveData->unclaimCount;
}

RewardList ContestVote::Claim() {
  if (!HasReward()) return {};
  const RewardList rewards =
      GameEntry::GetModule<RewardModule>().GenerateRewards(PropSource::MissionReward, {Reward()});
  // Reset after Reward has read the count, or three rounds would pay as one, and before Give, so
  // that a second claim finds nothing.
  GameEntry::GetModule<StorageManager>().Edit().contestSaveData->unclaimCount = 0;
  return Give(rewards, {.button = "claim", .reason = "FashionContest_voting_reward"});
}

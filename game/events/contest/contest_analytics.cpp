/*
 * Turns the state of a contest into analytics, from its becoming available through start,
 * submitted look and cost to the result. The mission events begin with the same four parameters,
 * to which a sender may add its own. Nothing is remembered here: the mark that keeps availability
 * from being reported twice lies in the contest's own save data.
 */
#include "game/events/contest/contest_analytics.h"

#include "game/assets/game/game_asset_util.h"
#include "game/common/analytics/mission_start.h"
#include "game/common/analytics/transaction.h"
#include "game/common/analytics/worn_look.h"
#include "game/common/asset_moments.h"
#include "game/core/analytics/analytics_key.h"
#include "game/core/analytics/game_analytics.h"
#include "game/core/analytics/ui_interaction.h"
#include "game/events/contest/contest_mission.h"
#include "game/items/catalogue/prop_id.h"

// "daily", as it stands in all that is sent.
static std::string KindOf(const ContestMission& contest) {
  switch (contest.Type()) {
    case ContestType::Daily:
      return "daily";
    case ContestType::Premium:
      return "premium";
    case ContestType::Fast:
      return "fast";
    case ContestType::None:
      break;
  }
  // A contest of type None ends up here with an empty kind, and the strings built around it simply
  // lack that word.
  return {};
}

static std::string MissionType(const ContestMission& contest) {
  // A daily contest gives "bonus_daily_fashion_contest_bot". Mission events and submitted looks
  // both take it from here, so they carry the same type.
  return "bonus_" + KindOf(contest) + "_fashion_contest_bot";
}

static GameAnalytics::Parameters Describe(const ContestMission& contest) {
  const std::string& id = contest.Config().id;
  // The guid comes from the saved contest, the id from its configuration. Name and id are sent
  // with the same value.
  return {{"mission_uuid", contest.Data().guid},
          {"mission_name", id},
          {"mission_id", id},
          {"mission_type", MissionType(contest)}};
}

void ContestAnalytics::SendHomeButton() {
  SendUIInteraction("icon", "fashion_contest_home_icon", "click", AnalyticsKey::SceneLocation());
}

void ContestAnalytics::SendAvailable(ContestMission& contest) {
  // While the assets are not here the mark stays unset, so a later call can still report the
  // contest.
  if (contest.Data().sendActualAvailableStatus == AnalyticsSendStatus::Sent ||
      !AssetMoments::IsFeatureHere(GameAssetUtil::GenerateFashionContestAssetGroupId()))
    return;
  GameAnalytics::LogEvent("mission_available", Describe(contest));
  contest.Change(
      [](ContestItemSaveData& data) { data.sendActualAvailableStatus = AnalyticsSendStatus::Sent; });
}

void ContestAnalytics::SendStarted(const ContestMission& contest) {
  GameAnalytics::Parameters parameters = Describe(contest);
  parameters["mission_started_type"] = "Ready";
  parameters["energy_cost"] = contest.Config().cost;
  parameters["location"] = MissionStart::Place();
  GameAnalytics::LogEvent("mission_started", std::move(parameters));
}

void ContestAnalytics::SendLook(const ContestMission& contest, const Role& herself) {
  SendSubmittedLook(herself,
                    {.mission = contest.Data().guid, .missionType = MissionType(contest), .isHerself = true});
}

void ContestAnalytics::SendCost(const ContestMission& contest, int energy) {
  // The energy comes in as a positive cost and is booked as a loss: 5 is sent as -5.
  AnalyticsTransaction({.button = "Start", .reason = KindOf(contest) + "_fashion_contest_mission_start"})
      .Add(PropID::Energy, -energy)
      .Tell();
}

void ContestAnalytics::SendResult(const ContestMission& contest, const RewardList& rewards, int likes,
                                  const char* button) {
  const ContestItemSaveData& data = contest.Data();
  // Two events go out for one result. The first is built on the shared parameters; the second
  // names the contest by guid and id alone and adds how it went, with the votes taken from the
  // caller and the rank and pose from the save data.
  GameAnalytics::Parameters parameters = Describe(contest);
  parameters["mission_started_type"] = "Ready";
  parameters["purchasable_items_tries"] = data.tryPurchasableCount;
  parameters["upgrade_items"] = data.upgrade_items;
  GameAnalytics::LogEvent("mission_completed", std::move(parameters));
  GameAnalytics::LogEvent("fashion_contest_result", {{"mission_uuid", data.guid},
                                                     {"mission_id", contest.Config().id},
                                                     {"leaderboard_position", data.rank},
                                                     {"number_of_votes", likes},
                                                     {"pose_used", data.pose}});
  // The reason holds the kind, as in "premium_FashionContest_leaderboard_reward"; the button is
  // the one the caller names, "claim" by default.
  Tell(rewards, {.button = button, .reason = KindOf(contest) + "_FashionContest_leaderboard_reward"});
}

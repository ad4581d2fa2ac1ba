/*
 * Turns the steps of a battle into analytics events. A round is reported as available, started and
 * ended under the same id and guid, which Describe puts into all three. SendStarted also opens a
 * new MissionAttempt; SendEnded and SendLook read from it later, so it has to come before them.
 * The rest names places for rewards and popups, and reports gems spent, the waiting game and the
 * button on the map.
 */
#include "game/events/top_stylist/top_stylist_analytics.h"

#include <algorithm>
#include <cmath>

#include "engine/base/text.h"
#include "game/assets/game/game_asset_util.h"
#include "game/common/analytics/mission_attempt.h"
#include "game/common/analytics/mission_extras.h"
#include "game/common/analytics/mission_start.h"
#include "game/common/analytics/transaction.h"
#include "game/common/analytics/worn_look.h"
#include "game/common/asset_moments.h"
#include "game/core/analytics/analytics_key.h"
#include "game/core/analytics/ui_interaction.h"
#include "game/core/start/game_entry.h"
#include "game/events/top_stylist/top_stylist_event.h"
#include "game/events/top_stylist/top_stylist_record.h"
#include "game/items/catalogue/prop_id.h"

static const char* const missionType = "bonus_top_stylist_bot";

// The round's id serves as both name and id; the guid tells one playing of it from another.
static GameAnalytics::Parameters Describe(const std::string& roundId, const std::string& guid) {
  return {{"mission_uuid", guid},
          {"mission_name", roundId},
          {"mission_id", roundId},
          {"mission_type", missionType}};
}

void TopStylistAnalytics::SendAvailable() {
  const TopStylistNextBattleData* battle = TopStylistRecord::Battle();
  // Nothing is sent without a round, twice for the same one, or before its assets are here. In the
  // last case the status stays as it is, so a later call can still report it.
  if (!battle || battle->currRoundId.empty() ||
      battle->sendActualAvailableStatus == AnalyticsSendStatus::Sent ||
      !AssetMoments::IsFeatureHere(GameAssetUtil::GenerateTopStylistAssetGroupId()))
    return;
  GameAnalytics::Parameters parameters = Describe(battle->currRoundId, battle->currRoundGuid);
  parameters["ootd_challenge_id"] = "";
  // Rounds count from 0 in the record and from 1 in the report.
  parameters["mission_challenge_number"] = battle->currRoundIndex + 1;
  GameAnalytics::LogEvent("mission_available", std::move(parameters));
  // Battle gives only a const view, so the mark goes in through Edit. It is set after the event
  // has been logged.
  TopStylistRecord::Edit().currentData->nextBattleDatas.front().sendActualAvailableStatus =
      AnalyticsSendStatus::Sent;
}

void TopStylistAnalytics::SendStarted() {
  const TopStylistNextBattleData* battle = TopStylistRecord::Battle();
  if (!battle) return;
  // The whole attempt is replaced, so tried pieces and upgrades of the round before don't leak
  // into this one's end.
  MissionAttempt::Current() = {
      .id = battle->currRoundId, .uuid = battle->currRoundGuid, .startType = "READY"};
  GameAnalytics::Parameters parameters = Describe(battle->currRoundId, battle->currRoundGuid);
  parameters["mission_started_type"] = "READY";
  parameters["attempt_number"] = 0;
  parameters["mission_required_score"] = 0;
  parameters["ootd_challenge_id"] = "";
  parameters["location"] = enteredFrom;
  parameters["energy_cost"] = 0;
  GameAnalytics::LogEvent("mission_started", std::move(parameters));
}

// The ids come from the caller, not from the record as in the two events above.
void TopStylistAnalytics::SendEnded(const std::string& roundId, const std::string& roundGuid,
                                    const Round& round) {
  GameAnalytics::Parameters parameters = Describe(roundId, roundGuid);
  parameters["mission_started_type"] = "READY";
  parameters["model_name"] = round.model;
  parameters["mission_results"] = round.score;
  // These stars are her place counted from 1, so 1 is the best and a higher number is worse.
  parameters["mission_results_stars"] = round.place + 1;
  // An empty reward means that the battle goes on, and then the extras stay out as well.
  if (!round.reward.empty()) {
    parameters["mission_reward"] = round.reward;
    MissionExtras::AddTo(parameters);
  }
  parameters["purchasable_items_tries"] = MissionAttempt::Current().triedPieces;
  parameters["attempt_number"] = 1;
  parameters["upgrade_items"] = MissionAttempt::Current().upgrades;
  parameters["time_in_mission"] = round.seconds;
  GameAnalytics::LogEvent(round.isOut ? "mission_failed" : "mission_completed", std::move(parameters));
}

void TopStylistAnalytics::SendLook(const Role& herself) {
  // The attempt's uuid ties the look to the round that SendStarted has reported.
  SendSubmittedLook(herself, {.mission = MissionAttempt::Current().uuid,
                              .missionType = missionType,
                              .location = "dressup scene_top_stylist",
                              .isHerself = true});
}

std::string TopStylistAnalytics::RewardOf(int place) {
  constexpr const char* names[] = {"MissionReward1stPlace", "MissionReward2ndPlace", "MissionReward3rdPlace"};
  // Places 0 to 2 have names of their own; any other, a negative one too, counts as the last.
  return place >= 0 && place < 3 ? names[place] : "MissionRewardLastPlace";
}

std::string TopStylistAnalytics::PopupOf(int place, int competitors) {
  constexpr const char* names[] = {"top_stylist_1st_place", "top_stylist_2nd_place", "top_stylist_3rd_place"};
  // Being last goes before the number: place 2 of 3 is "top_stylist_last", not the third. Place 3
  // of 8 gives "top_stylist_4_place".
  if (place >= competitors - 1) return "top_stylist_last";
  return place < 3 ? names[std::max(place, 0)] : Format("top_stylist_{0}_place", place + 1);
}

void TopStylistAnalytics::SendRewards(const RewardList& rewards) {
  const bool isPlaying = GameEntry::GetModule<TopStylistModule>().IsPlaying();
  // The location stays empty when rewards are collected while no battle is being played.
  Tell(rewards, {.button = "collect", .location = isPlaying ? scoring : "", .reason = "top_stylist_rewards"});
}

void TopStylistAnalytics::SendWaitSkipped(int gems) {
  AnalyticsTransaction({.button = "top_stylist_scene_speed_up",
                        .location = "top_stylist_scene",
                        .reason = "top_stylist_speed_up"})
      .Add(PropID::HardCurrency, -gems)
      .Tell();
}

void TopStylistAnalytics::SendMiniGameEnd(float seconds, int popped) {
  GameAnalytics::LogEvent("scene_exit", {{"scene_exit_location", "waiting_room_top_stylist"},
                                         {"scene_enter_location", enteredFrom},
                                         {"time_in_location", int(std::nearbyint(seconds))},
                                         {"bubbles_popped", popped}});
}

void TopStylistAnalytics::SendMapButton() {
  MissionStart::From(AnalyticsKey::Location_MainScene);
  SendUIInteraction("icon", "icon_top_stylist", "click", AnalyticsKey::Location_MainScene);
}

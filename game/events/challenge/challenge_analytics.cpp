/*
 * Turns the moments of a challenge day into analytics events, with rewards and gems told apart as
 * transactions. Most values are read from the ChallengeMission at the moment of the call, so each
 * method must be called while the day still stands, or already stands, as the event describes it.
 * SendMissionStarted also notes the battle in MissionAttempt::Current, where SendWalkSkipped finds
 * its ids and SendBattleResult the upgrades.
 */
#include "game/events/challenge/challenge_analytics.h"

#include "game/common/analytics/mission_attempt.h"
#include "game/common/analytics/mission_extras.h"
#include "game/common/analytics/mission_start.h"
#include "game/common/analytics/transaction.h"
#include "game/common/analytics/worn_look.h"
#include "game/events/challenge/challenge_mission.h"
#include "game/events/challenge/challenge_tables.h"
#include "game/events/repeat_schedule.h"
#include "game/items/catalogue/prop_id.h"

static constexpr const char* missionType = "OOTD";
static constexpr int battlesShown = 10;  // of a day

// The fields that the start and the end of a battle share, so that both can be matched by the
// day's guid and the battle's id. The caller adds its own to them.
static GameAnalytics::Parameters Describe(const ChallengeMission& day, const BattleConfig& battle) {
  return {
      {"mission_uuid", day.Data().guid}, {"mission_name", battle.id}, {"mission_id", battle.id},
      {"mission_type", missionType},     {"attempt_number", 1},       {"ootd_challenge_id", day.Config().id}};
}

void ChallengeAnalytics::SendChallengeAvailable(const ChallengeMission& day) {
  GameAnalytics::LogEvent("ootd_challenge_available", {{"ootd_challenge_id", day.Config().id}});
}

// The time sent is the default duration of the schedule, not a measured one. The rewards follow as
// a transaction of their own.
void ChallengeAnalytics::SendChallengeCompleted(const ChallengeMission& day, const RewardList& rewards) {
  GameAnalytics::LogEvent("ootd_challenge_completed",
                          {{"ootd_challenge_id", day.Config().id},
                           {"leaderboard_position", day.Data().rank},
                           {"player_score", day.Data().topScore},
                           {"speed_up_used", day.Data().speedupTimes},
                           {"time_to_complete", RepeatSchedule::GetDefaultDuration(GameEventType::OOTD)}});
  Tell(rewards, {.button = "collect", .reason = "OOTD_leaderboard_reward"});
}

void ChallengeAnalytics::SendChallengeExpired(const ChallengeMission& day) {
  GameAnalytics::LogEvent("ootd_challenge_expired", {{"ootd_challenge_id", day.Config().id}});
}

// NextBattle must still be the battle she joins, so this belongs before the result is counted.
void ChallengeAnalytics::SendJoin(const ChallengeMission& day) {
  GameAnalytics::LogEvent("ootd_matchmaking_join",
                          {{"ootd_challenge_id", day.Config().id}, {"mission_id", day.NextBattle().id}});
}

// Reason, opponent and time in the queue are the same for every battle; the rest comes from the
// day.
void ChallengeAnalytics::SendLeave(const ChallengeMission& day) {
  GameAnalytics::LogEvent("ootd_matchmaking_leave", {{"reason", "matched"},
                                                     {"opponent_type", "bot"},
                                                     {"mission_uuid", day.Data().guid},
                                                     {"time_in_queue", 2},
                                                     {"ootd_challenge_id", day.Config().id},
                                                     {"leaderboard_position", day.Data().rank}});
}

void ChallengeAnalytics::SendBattleAvailable(const ChallengeMission& day) {
  const std::string& battle = day.NextBattle().id;
  GameAnalytics::LogEvent("mission_available", {{"mission_uuid", day.Data().guid},
                                                {"mission_name", battle},
                                                {"mission_id", battle},
                                                {"mission_type", missionType},
                                                {"ootd_challenge_id", day.Config().id},
                                                {"mission_challenge_number", battlesShown}});
}

// The ids are those last noted in MissionAttempt::Current, so SendMissionStarted has to come first
// for this battle.
void ChallengeAnalytics::SendWalkSkipped(bool hasMessages) {
  const MissionAttempt& battle = MissionAttempt::Current();
  GameAnalytics::LogEvent(
      "skip_button", {{"mission_uuid", battle.uuid},
                      {"mission_id", battle.id},
                      {"location_source", hasMessages ? "IntroSkipDialog_OOTD" : "IntroSkipAnimation_OOTD"}});
}

void ChallengeAnalytics::SendMissionStarted(const ChallengeMission& day) {
  // Any state but Ready counts as Active, so the day must not have moved on yet when this is read.
  const char* const startType = day.Data().state == ChallengeMissionState::Ready ? "Ready" : "Active";
  // The whole record is replaced, so fields not named here, the upgrades among them, go back to
  // their defaults. It is done for a resumed battle too, which needs the ids though it sends no
  // event.
  MissionAttempt::Current() = {.id = day.NextBattle().id, .uuid = day.Data().guid, .startType = startType};
  // Stands before the return below, so it also runs when she comes back to a battle and no event
  // follows.
  const std::string location = MissionStart::Take();
  if (day.Data().state == ChallengeMissionState::InProgress) return;  // she comes back to it
  GameAnalytics::Parameters parameters = Describe(day, day.NextBattle());
  parameters["mission_started_type"] = startType;
  parameters["location"] = location;
  GameAnalytics::LogEvent("mission_started", std::move(parameters));
}

// The guid goes along as the mission, which ties the look to the events of the same day.
void ChallengeAnalytics::SendLook(const ChallengeMission& day, const Role& herself) {
  SendSubmittedLook(herself, {.mission = day.Data().guid, .missionType = missionType, .isHerself = true});
}

// The battle is handed in because the day has already counted it, and NextBattle may by now be
// another one.
void ChallengeAnalytics::SendBattleResult(const ChallengeMission& day, const BattleConfig& battle,
                                          BattleScores scores, const RewardList& rewards) {
  Tell(rewards, {.button = "collect", .reason = "OOTD_mission_reward"});
  // Win or lose comes from the day's outcome here, while the event at the end is named by
  // comparing the scores.
  GameAnalytics::LogEvent("ootd_mission_result", {{"mission_uuid", day.Data().guid},
                                                  {"opponent_type", "bot"},
                                                  {"player_score", scores.player},
                                                  {"opponent_score", scores.rival},
                                                  {"result", day.Outcome().isWin ? "win" : "lose"},
                                                  {"win_chance", day.Outcome().winChance},
                                                  {"mission_number", day.Data().playTimes},
                                                  {"mission_challenge_number", battlesShown},
                                                  {"ootd_challenge_id", day.Config().id},
                                                  {"leaderboard_position", -1}});
  GameAnalytics::Parameters parameters = Describe(day, battle);
  // This battle is already in playTimes: the first one finds 1 and says Ready, the second finds 2
  // and says Active. The state that SendMissionStarted asks may have changed by now.
  parameters["mission_started_type"] = day.Data().playTimes < 2 ? "Ready" : "Active";
  parameters["purchasable_items_tries"] = scores.tried;
  // Still the count of this battle, as long as no other start has replaced the record.
  parameters["upgrade_items"] = MissionAttempt::Current().upgrades;
  MissionExtras::AddTo(parameters);
  // A tie is no win: 40 to 40 sends mission_failed.
  GameAnalytics::LogEvent(scores.player > scores.rival ? "mission_completed" : "mission_failed",
                          std::move(parameters));
}

// Takes the price as a positive number and books it as spent: 20 gems become -20.
void ChallengeAnalytics::SendWaitSkipped(int gems, const std::string& location) {
  AnalyticsTransaction({.button = "OOTD_result_buy", .location = location, .reason = "OOTD_result"})
      .Add(PropID::HardCurrency, -gems)
      .Tell();
}

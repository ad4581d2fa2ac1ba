/*
 * Builds the analytics events for a day of rounds and sends them: a round became available,
 * started, was dressed for, ended, or had its wait bought off. ZurizadaDay calls in while it books
 * a round, and the events read its saved data as it stands at that moment, so the place of each
 * call matters. SendRoundStarted also fills the shared MissionAttempt, from which SendLook and
 * SendRoundResult later take the uuid, the start type and the tried pieces.
 */
#include "game/photo/zurizada/zurizada_analytics.h"

#include "game/common/analytics/mission_attempt.h"
#include "game/common/analytics/mission_extras.h"
#include "game/common/analytics/transaction.h"
#include "game/common/analytics/worn_look.h"
#include "game/core/analytics/game_analytics.h"
#include "game/items/catalogue/prop_id.h"
#include "game/photo/zurizada/zurizada_day.h"

static constexpr const char* missionType = "bonus_wiw_today";
static constexpr const char* location = "scoring_wiw_today";

// Round() clamps, so a number past the last round still gives a name, that of the last one.
static std::string NameOf(const ZurizadaDay& day, int round) {
  return day.eventId() + "_" + day.Round(round).roundId;
}

// The guid is that of the present attempt. FinishRound replaces it once the result is sent, so the
// start and the result of one attempt carry the same mission_uuid.
static GameAnalytics::Parameters Describe(const ZurizadaDay& day, int round) {
  const std::string name = NameOf(day, round);
  return {{"mission_uuid", day.Data().guid},
          {"mission_name", name},
          {"mission_id", name},
          {"mission_type", missionType}};
}

void ZurizadaAnalytics::SendRoundAvailable(const ZurizadaDay& day) {
  GameAnalytics::LogEvent("mission_available", Describe(day, day.CurrentRound()));
}

void ZurizadaAnalytics::SendRoundStarted(const ZurizadaDay& day) {
  using enum ZurizadaMissionEventState;
  const ZurizadaMissionEventState state = day.Data().missionData.eventState;
  // This reads the state from before the start. StartRound sets Incomplete right after this call,
  // and sent later, the event would say "incomplete" for a new round, too.
  const char* const startType = state == New ? "new" : state == TryAgain ? "retry" : "incomplete";
  // Has to be read before the next statement overwrites the attempt. A uuid left there means she
  // comes from a round played before, so the location is the scoring and not the events' page.
  const bool playsOn = !MissionAttempt::Current().uuid.empty();
  // Replaces the whole attempt, which also puts triedPieces back to its default for the new round.
  MissionAttempt::Current() = {.id = NameOf(day, day.CurrentRound()),
                               .uuid = day.Data().guid,
                               .type = missionType,
                               .startType = startType};
  GameAnalytics::Parameters parameters = Describe(day, day.CurrentRound());
  parameters["attempt_number"] = day.Data().missionData.attemptNumber;
  parameters["mission_started_type"] = startType;
  parameters["mission_required_score"] = day.Target(day.CurrentRound());
  parameters["location"] = playsOn ? location : "ActivityMainView_event";
  GameAnalytics::LogEvent("mission_started", std::move(parameters));
}

// DescribeLook may give several events, and each goes out under its own name with "avatar_" before
// it. The uuid comes from the attempt, so the round must have been started first.
void ZurizadaAnalytics::SendLook(const Role& herself) {
  for (auto& [event, parameters] : DescribeLook(herself)) {
    parameters["change_location"] = "dressup scene_wiw_today";
    parameters["mission_uuid"] = MissionAttempt::Current().uuid;
    parameters["mission_type"] = missionType;
    GameAnalytics::LogEvent("avatar_" + event, parameters);
  }
}

// Takes the round from the result, since after a win FinishRound has already moved CurrentRound()
// on. The attempt number is still the one just played.
void ZurizadaAnalytics::SendRoundResult(const ZurizadaDay& day, const ZurizadaResult& result) {
  Tell(result.rewards, {.button = "collect",
                        .location = location,
                        .reason = result.isWin ? "wiw_mission_passed" : "wiw_mission_not_passed",
                        .mission = NameOf(day, result.round)});

  GameAnalytics::Parameters parameters = Describe(day, result.round);
  parameters["attempt_number"] = day.Data().missionData.attemptNumber;
  parameters["mission_results"] = result.score;
  parameters["mission_star_resulsts"] = 0;  // so spelled in the reports
  parameters["mission_reward"] = result.isWin ? "RoundRewardWin" : "RoundRewardLose";
  parameters["mission_started_type"] = MissionAttempt::Current().startType;
  parameters["purchasable_items_tries"] = MissionAttempt::Current().triedPieces;
  MissionExtras::AddTo(parameters);
  GameAnalytics::LogEvent(result.isWin ? "mission_completed" : "mission_failed", std::move(parameters));
}

// Gems spent are booked as a negative amount: a skip for 30 gems adds -30.
void ZurizadaAnalytics::SendWaitSkipped(int gems, const std::string& where) {
  AnalyticsTransaction({.button = "wiw_try_again", .location = where, .reason = "wiw_try_again"})
      .Add(PropID::HardCurrency, -gems)
      .Tell();
}

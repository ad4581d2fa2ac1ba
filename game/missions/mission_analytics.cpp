/*
 * Turns the steps of a mission into analytics events. SendMissionStarted writes a fresh
 * MissionAttempt, the one shared record of the play, and SendMissionResult adds the score and
 * reads the rest back, so a start has to come before its result. Describe gives the availability,
 * start and result events the same four basic parameters.
 */
#include "game/missions/mission_analytics.h"

#include "game/common/analytics/mission_attempt.h"
#include "game/common/analytics/mission_extras.h"
#include "game/common/analytics/mission_start.h"
#include "game/common/analytics/transaction.h"
#include "game/common/analytics/worn_look.h"
#include "game/missions/client_mission.h"

static std::string KindOf(const ClientMission& mission) {
  const MissionType type = mission.Config().missionType;
  // Three types have names fixed here for the reports; every other one goes out as NameOf gives
  // it.
  return type == MissionType::Normal        ? "regular"
         : type == MissionType::Selfie      ? "bonus_selfie"
         : type == MissionType::EventSelfie ? "bonus_event_selfie"
                                            : NameOf(type);
}

// The uuid is handed in because the sources differ: the start takes it from the mission's record,
// the result from the attempt.
static GameAnalytics::Parameters Describe(const ClientMission& mission, const std::string& uuid) {
  return {{"mission_uuid", uuid},
          {"mission_name", mission.Config().id},
          {"mission_id", mission.Config().id},
          {"mission_type", KindOf(mission)}};
}

std::string AnalyticsMission::GetMissionReward(int starsBefore, int stars) {
  // Playing again without a new star, such as 2 before and 2 now, counts as repeating. With 0
  // before and 0 now the loop below adds nothing, and the text stays empty.
  if (starsBefore > 0 && starsBefore >= stars) return "MissionRepeatingReward";
  static constexpr const char* names[] = {"MissionRewardCompleted", "MissionReward2Stars",
                                          "MissionReward3Stars"};
  std::string text;
  // Index 0 stands for the first star. From 1 star to 3 the text is "MissionReward2Stars /
  // MissionReward3Stars". The bound of 3 keeps the index inside names.
  for (int star = starsBefore; star < stars && star < 3; ++star)
    text += (text.empty() ? "" : " / ") + std::string(names[star]);
  return text;
}

static void SendMissionAvailable(const ClientMission& mission) {
  GameAnalytics::LogEvent("mission_available", Describe(mission, mission.Data().guid));
}

void AnalyticsMission::OnListed(ClientMission& mission) {
  // MissionList::InitData comes here each time it builds its rows, so it rests on MarkListed's
  // answer that the event isn't sent every time.
  if (mission.MarkListed()) SendMissionAvailable(mission);
}

void AnalyticsMission::OnPrepared(ClientMission& mission) {
  if (mission.MarkPrepared()) SendMissionAvailable(mission);
}

void AnalyticsMission::SendMissionStarted(const ClientMission& mission, bool tryAgain) {
  const ClientDBData& record = mission.Data();
  // A retry outranks the saved state. The state is read here as it was before the play, hence the
  // call has to come before it changes.
  const char* const startType = tryAgain                                          ? "Retry"
                                : record.MissionState == MissionState::Complete   ? "Complete"
                                : record.MissionState == MissionState::Incomplete ? "Incomplete"
                                                                                  : "Ready";
  // The whole attempt is replaced, so the score, tried pieces and upgrades of the play before
  // don't run into this one.
  MissionAttempt::Current() = {
      .id = mission.Config().id, .uuid = record.guid, .type = KindOf(mission), .startType = startType};
  GameAnalytics::Parameters parameters = Describe(mission, record.guid);
  parameters["mission_started_type"] = startType;
  parameters["attempt_number"] = record.attempt_number;
  parameters["mission_required_score"] = mission.Config().requireScore;
  parameters["location"] = MissionStart::Take();
  GameAnalytics::LogEvent("mission_started", std::move(parameters));
}

void AnalyticsMission::SendLook(const ClientMission& mission, const Role& client, bool isApproved) {
  SendSubmittedLook(client, {.mission = mission.Data().guid,
                             .missionType = KindOf(mission),
                             .isApproved = isApproved,
                             .isHerself = mission.Config().missionType != MissionType::Normal});
}

void AnalyticsMission::SendMissionResult(const ClientMission& mission, const MissionResult& result) {
  MissionAttempt& attempt = MissionAttempt::Current();
  attempt.score = result.score;
  // The uuid noted at the start ties this event to its "mission_started".
  GameAnalytics::Parameters parameters = Describe(mission, attempt.uuid);
  parameters["mission_started_type"] = attempt.startType;
  parameters["mission_results"] = result.score;
  parameters["purchasable_items_tries"] = attempt.triedPieces;
  parameters["upgrade_items"] = attempt.upgrades;
  // Without an improvement both previous_ keys are missing from the event, which is not the same
  // as sending 0.
  if (attempt.isImproved) {
    parameters["previous_mission_results"] = attempt.scoreBefore;
    parameters["previous_star"] = attempt.starsBefore;
  }
  parameters["model_name"] = mission.Config().clientId;
  parameters["mission_results_stars"] = result.stars;
  parameters["mission_reward"] = GetMissionReward(result.starsBefore, result.stars);
  parameters["attempt_number"] = mission.Data().attempt_number - 1;  // the record counts the next one already
  MissionExtras::AddTo(parameters);
  GameAnalytics::LogEvent(result.IsWin() ? "mission_completed" : "mission_failed", std::move(parameters));

  // Told after a loss too, under a reason of its own, since the rewards in the result don't depend
  // here on a win.
  Tell(result.rewards, {.button = "collect",
                        .reason = result.IsWin() ? "mission_passed" : "mission_not_passed",
                        .mission = mission.Config().id});
}

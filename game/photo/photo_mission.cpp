/*
 * Runs a mission in which the player herself is dressed and photographed. Play marks the mission
 * as playing and waits for Shoot, which takes her to the studio with WalkThere, has a copy of her
 * dressed and judged, takes the photos and lets her send one. Afterwards Play clears the shared
 * state, brings her home and may offer what the mission lent. The stage can disappear during any
 * long wait, so it is looked up anew instead of being kept.
 */
#include "game/photo/photo_mission.h"

#include "engine/base/log.h"
#include "engine/base/task_wait.h"
#include "game/characters/role/role_factory.h"
#include "game/common/analytics/mission_attempt.h"
#include "game/common/guides.h"
#include "game/common/home_popups.h"
#include "game/common/stage/stage.h"
#include "game/core/analytics/game_analytics.h"
#include "game/core/start/game_entry.h"
#include "game/missions/mission_manager.h"
#include "game/missions/mission_play.h"
#include "game/photo/photo_call.h"
#include "game/photo/photo_model.h"
#include "game/photo/photo_walk.h"

// `line` is the message that she was reading; 0: none had come yet.
static void TellOfSkip(int line, int lines) {
  const MissionAttempt& attempt = MissionAttempt::Current();
  constexpr const char* where = "IntroSkipDialog";
  // Without a message read, the event goes out without the two counts.
  if (line == 0)
    return GameAnalytics::LogEvent(
        "skip_button",
        {{"mission_uuid", attempt.uuid}, {"mission_id", attempt.id}, {"location_source", where}});
  GameAnalytics::LogEvent("skip_button", {{"mission_uuid", attempt.uuid},
                                          {"mission_id", attempt.id},
                                          {"location_source", where},
                                          {"total_flow", lines},
                                          {"up_to_skip", line}});
}

// The first one is seen to its end.
static Task<> WalkThere(PhotoMission photo) {
  const MissionType type = photo.mission->Config().missionType;
  MissionManager& missions = GameEntry::GetModule<MissionManager>();
  // Has to be read before the type is added below, or even the first walk could be skipped.
  photo.way.canSkip = missions.IsPlayedMissionType(type);
  missions.AddPlayedMissionType(type);
  GameStateMgr::Instance().ChangeState(GameStateType::None);  // no counters on her way
  if (photo.isCalled && !MissionManager::IsSkipMissionAni) co_await AnswerCall(*photo.mission);
  // Shared with the callback, which is copied along with photo.way; both sides so see the same
  // number.
  const auto line = std::make_shared<int>(0);
  const std::size_t lines = photo.way.messages.size();
  photo.way.onLine = [line](int number) { *line = number; };
  if (!MissionManager::IsSkipMissionAni && co_await WalkIn::Play(photo.way) == WalkEnd::Skipped)
    TellOfSkip(*line, int(lines));
  // With animations skipped there was no walk, so the stage is covered here.
  if (MissionManager::IsSkipMissionAni && Stage::Current()) co_await Stage::Current()->Cover();
  FTUETrigger::Dispatch(EFtueTriggerType::MissionEnterDialogEnd);
}

static void TellOfPost(const ClientMission& mission, int photo) {
  // Other kinds of photo mission send no such event.
  if (mission.Config().missionType != MissionType::Selfie) return;
  const int score = MissionAttempt::Current().score;
  // The index counts from 0 and the reported pose from 1: photo 0 becomes pose_01. Reaching
  // requireScore exactly is already a win.
  GameAnalytics::LogEvent("selfie_posting",
                          {{"mission_uuid", MissionAttempt::Current().uuid},
                           {"mission_id", mission.Config().id},
                           {"pose_used", "pose_0" + std::to_string(photo + 1)},
                           {"mission_results", score},
                           {"result", score >= mission.Config().requireScore ? "win" : "lose"}});
}

// From her way there until a photo is sent.
static Task<TriggerTiming> Shoot(PhotoMission photo) {
  ClientMission& mission = *photo.mission;
  const Task<Ref<Role>> copying = RoleFactory::Copy(Home::Player());  // while she walks
  co_await WalkThere(photo);
  const Guest herself(co_await copying);
  // Remains so when there is no copy or no stage; the photo walk below is then left out.
  TriggerTiming timing = TriggerTiming::MissionExit;
  std::optional<Task<Photos>> shooting;
  if (herself.role && Stage::Current()) {
    // Her copy takes the client's place, and the player's own figure is hidden so that she isn't
    // seen twice.
    Stage::Current()->Show(Stage::Player, false);
    Stage::Current()->Show(Stage::Client, true);
    Stage::Current()->Enter(Stage::Client, herself.role);
    // The photos are begun as soon as she is judged, while DressForMission still runs. The
    // callback may refer to locals because this coroutine waits for that call.
    timing = co_await DressForMission(mission, herself.role,
                                      {.keeps = OwnNature(*herself.role),
                                       .resultPanel = photo.result,
                                       .onJudged = [&] { shooting = TakePhotos(herself.role); }});
  } else {
    LogError("No copy of the player could be made for {0}", mission.Config().id);
  }
  if (!Stage::Current()) co_return timing;
  co_await Stage::Current()->Cover();
  // Waited for before the role is deleted, since TakePhotos makes its own copy from it. Without a
  // judgement there are no photos.
  const Photos photos = shooting ? co_await *shooting : Photos();
  RoleFactory::Delete(herself.role);
  // Who left the mission sends nothing.
  if (timing != TriggerTiming::MissionExit && Stage::Current())
    co_await PhotoWalk::Play({.photos = photos,
                              .place = photo.place,
                              .words = photo.words,
                              .choice = photo.choice,
                              .post = photo.post,
                              .onPosted = [&mission](int chosen) { TellOfPost(mission, chosen); }});
  co_return timing;
}

// Where she has reached a level with it, what that brings comes first.
static Task<> OfferWhatWasLent() {
  constexpr float untilLevelRises = 4;
  co_await Seconds(untilLevelRises);
  // Asked for only after she is home and the wait is over.
  co_await HomePopups::RunOne("SelfieMissionOffer", SingleShowMode::WaitForIdle);
}

Task<> PhotoMission::Play(PhotoMission photo) {
  const ClientMission& mission = *photo.mission;
  // Read before the shoot, which may complete the mission; comparing both states afterwards tells
  // a first pass from a repeat.
  const bool wasPassed = mission.IsComplete();
  playing = &mission;
  const Task<TriggerTiming> shoot = Shoot(photo);
  // Waits for the end without taking the result. The ended task itself goes to Home::TimingAfter
  // below, and playing is cleared first.
  co_await shoot.Ended();
  playing = nullptr;
  const TriggerTiming timing = Home::TimingAfter(shoot, mission.Config().id);
  // Reset only now, because the skip and posting events inside Shoot read the attempt.
  MissionAttempt::Current() = {};
  const bool isNewlyPassed =
      !wasPassed && mission.IsComplete() && mission.Config().missionType == MissionType::Selfie;
  // Stored before she enters her home, and so before the offer is run.
  if (isNewlyPassed) GameEntry::GetModule<MissionManager>().LastSelfieMissionCollectionId = mission.Lent();
  if (!Stage::Current()) co_return;  // the game has ended meanwhile
  co_await Home::Enter(timing);
  // Not waited for: Play ends while the offer still bides its time.
  if (isNewlyPassed) OfferWhatWasLent().Forget();
}

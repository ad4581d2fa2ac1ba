/*
 * Carries a mission from the player's choice to the return home. PlayMission leaves home, accepts
 * the mission and gives it to a registered kind if there is one, or else to Receive, which brings
 * the client on stage and talks before and after DressForMission. That loop opens the dress-up,
 * has the look judged, books the score with MissionManager and shows the rewards, and goes round
 * again for another try. A prize trip runs the same loop for a second client while the first one
 * waits. Stage and client can vanish during a wait, so they are tested again before they are used.
 */
#include "game/missions/mission_play.h"

#include "engine/base/log.h"
#include "game/characters/role/role_factory.h"
#include "game/common/analytics/mission_attempt.h"
#include "game/common/analytics/mission_start.h"
#include "game/common/dressup.h"
#include "game/common/guides.h"
#include "game/common/home.h"
#include "game/common/stage/stage.h"
#include "game/core/analytics/analytics_key.h"
#include "game/core/start/game_entry.h"
#include "game/missions/list/mission_info_view_popup.h"
#include "game/missions/mission_analytics.h"
#include "game/missions/mission_introduction.h"
#include "game/missions/mission_manager.h"
#include "game/missions/mission_talk.h"
#include "game/missions/results/judging.h"
#include "game/missions/results/mission_ground.h"
#include "game/missions/results/mission_reward_ui.h"

// Declared ahead because it and DressForMission call each other.
static Task<TriggerTiming> PlayForPrize(std::string id, Ref<Role> waiting);

static DressupOrder OrderOf(const ClientMission& mission, const Ref<Role>& client) {
  // The callbacks outlive this call, so they take a pointer by value. It stays good when the list
  // of missions grows, since MissionManager holds each one through a unique_ptr.
  const ClientMission* const played = &mission;  // the missions keep it
  // The index decides which hints are shown: at 5 the wishes pulse and are lit, at 9 they are only
  // lit and turning is shown, at 10 only turning is left, and from 12 on there is none of the
  // three.
  const int index = mission.Config().missionIndex;
  return {.mode = NameOf(mission.Config().missionType),
          .title = mission.Name(),
          .requirements = mission.Config().Requirements(),
          .bonusTags = mission.Config().BonusTags(),
          .role = client,
          .showsTurning = index >= 8 && index < 12,
          .pulsesWishes = index <= 5,
          .lightsWishes = index <= 9,
          .hasFailed = mission.Data().failedCount != 0,
          .onInfo = [played] { DressupMissionIntroduction::Open(*played).Forget(); },
          .onSubmit =
              [played, client](bool isApproved) {
                // The look is reported whether it was approved or not; only an approved one fires
                // the trigger.
                AnalyticsMission::SendLook(*played, *client, isApproved);
                if (isApproved) FTUETrigger::Dispatch(EFtueTriggerType::DressUp_SubmitClick);
              },
          .lent = mission.Lent()};
}

// The player may leave her to win a piece that the mission asks for, and finds her as she was. Who is dressed for such a
// prize doesn't talk, and sends nobody further.
Task<TriggerTiming> DressForMission(ClientMission& mission, Ref<Role> client, MissionCourse course) {
  // What the caller gets when the player leaves without a result. A prize trip may change it, and
  // a judged look replaces it.
  TriggerTiming timing = TriggerTiming::MissionExit;
  std::vector<std::string> worn;
  for (;;) {
    if (worn.empty()) co_await client->WearOnly(course.keeps);  // she came in her own clothes
    if (!client || !Stage::Current()) co_return timing;
    client->Play("standby", 0);
    Stage::Current()->Look("dressing", true);
    Stage::Current()->Uncover();
    DressupOrder order = OrderOf(mission, client);
    // Emptied as it is handed over, so another try after a result begins in her own clothes. Only
    // the return from a prize trip fills it again.
    order.worn = std::exchange(worn, {});
    order.tellsLeaving = course.talk != nullptr;
    // PlayForPrize passes an empty course, so a client dressed for a prize offers no prizes
    // herself and trips can't nest.
    if (course.talk) {
      order.prizes = GameEntry::GetModule<MissionManager>().PrizesFor(mission);
      // The lambda takes itself by value, so the running coroutine has its own copy and doesn't
      // need the order to stay alive.
      order.onPrize = [](this auto, std::string id) -> Task<bool> {
        ClientMission* giver = GameEntry::GetModule<MissionManager>().GiverOf(id);
        if (!giver) co_return false;
        co_return co_await MissionInfoViewPopup::Ask(*giver);
      };
    }
    const DressupResult look = co_await Dressup::Open(std::move(order));
    if (!look.prize.empty() && client && Stage::Current()) {
      const TriggerTiming prize = co_await PlayForPrize(look.prize, client);
      // A trip that was broken off doesn't wipe out an earlier one: after MissionComplete from the
      // first, a MissionExit from the second leaves MissionComplete standing.
      if (prize != TriggerTiming::MissionExit) timing = prize;
      worn = look.dressIds;
      // The trip has announced and accepted the giver's mission in the meantime, so this one is
      // announced and accepted again before dressing goes on.
      AnalyticsMission::SendMissionStarted(mission, false);
      GameEntry::GetModule<MissionManager>()
          .LastSelfieMissionCollectionId.clear();  // its offer was for that one
      GameEntry::GetModule<MissionManager>().Accept(mission);
      continue;
    }
    // Whoever leaves without submitting never reaches Finish, so no score is booked for this
    // round.
    if (!look.isSubmitted || !client) co_return timing;
    GameStateMgr::Instance().ChangeState(GameStateType::None);  // the result has the screen to itself
    MissionGround::Prepare(mission.Config());
    Stage::Current()->Look("result");
    if (course.onJudged) course.onJudged();
    const std::string type = NameOf(mission.Config().missionType);
    // An optional, so that it can be ended by hand once the rewards are claimed and doesn't cover
    // the farewell talk.
    std::optional<AnalyticsPlace> place(AnalyticsKey::Location_Scoring + ("_" + type));
    const int score = co_await Judge(mission.Config(), look.dressIds, client, course.resultPanel);
    // Must follow Judge, whose score already counts a piece improved on the way, and precede the
    // reward panel, which shows this result.
    const MissionResult result = GameEntry::GetModule<MissionManager>().Finish(mission, score);
    AnalyticsMission::SendMissionResult(mission, result);
    FTUETrigger::Dispatch(EFtueTriggerType::Mission_ScoreShow);
    timing = result.IsWin() ? TriggerTiming::MissionComplete : TriggerTiming::MissionLost;
    bool wantsMore = co_await MissionRewardUI::Show(mission, result, client);
    place.reset();
    FTUETrigger::Dispatch(EFtueTriggerType::MissionRewardClaimed);
    if (!client || !Stage::Current()) co_return timing;
    co_await Stage::Current()->Cover();
    // The farewell is left out when the player has already chosen another try on the reward panel.
    // Otherwise the talk itself can still lead to one.
    if (!wantsMore && course.talk) wantsMore = co_await course.talk->After(result.IsWin());
    FTUETrigger::Dispatch(EFtueTriggerType::MissionDialogFinish);
    if (!wantsMore || !client) co_return timing;
    MissionStart::From(result.IsWin() ? "popup_missionCompleted" : "popup_missionFailed");
    // True only here, for another try after a result; a first start and the return from a prize
    // trip pass false.
    AnalyticsMission::SendMissionStarted(mission, true);
  }
}

static Task<TriggerTiming> PlayForPrize(std::string id, Ref<Role> waiting) {
  co_await Stage::Current()->Cover();
  // Looked up by the piece once more, as the screen was covered in between. Without a giver the
  // trip ends as MissionExit and the first client goes on.
  ClientMission* const mission = GameEntry::GetModule<MissionManager>().GiverOf(id);
  if (!mission || !waiting) co_return TriggerTiming::MissionExit;
  MissionStart::From("missing_item_replay_" + MissionAttempt::Current().id);
  AnalyticsMission::SendMissionStarted(*mission, false);
  GameEntry::GetModule<MissionManager>().Accept(*mission);
  const Guest client(co_await RoleFactory::Create(mission->Client()));
  TriggerTiming timing = TriggerTiming::MissionExit;
  if (!waiting || !Stage::Current()) co_return timing;
  if (client.role) {
    // She is hidden, not released, and keeps her clothes on. That is why DressForMission doesn't
    // change her when it has a list of worn pieces.
    waiting->Owner()->SetActive(false);
    Stage::Current()->Enter(Stage::Client, client.role);
    timing = co_await DressForMission(*mission, client.role, {});
    if (!waiting || !Stage::Current()) co_return timing;  // the game has ended meanwhile
    // The dress-up can be left with the stage open, so it is covered before the two clients change
    // places.
    co_await Stage::Current()->Cover();
    waiting->Owner()->SetActive(true);
    Stage::Current()->Enter(Stage::Client, waiting);
  }
  // Names the source for the start that DressForMission reports when it takes up the first mission
  // again.
  MissionStart::From("missing_item_replay");
  co_return timing;
}

Task<> PlayMission(std::string id) {
  ClientMission* mission = GameEntry::GetModule<MissionManager>().Find(id);
  if (mission) co_await PlayMission(*mission);
}

// From her arrival to her farewell.
static Task<TriggerTiming> Receive(ClientMission& mission) {
  {
    // The lock ends with this block, as soon as the stage is covered.
    const TouchLock lock("PlayMission");
    co_await Stage::Current()->Cover();
  }
  const Guest client(co_await RoleFactory::Create(mission.Client()));
  if (!client.role || !Stage::Current()) {
    LogError("{0} can't come to {1}", mission.Client(), mission.Config().id);
    co_return TriggerTiming::MissionExit;
  }
  Stage::Current()->Enter(Stage::Client, client.role);
  Stage::Current()->Show(Stage::Player, false);
  Stage::Current()->Show(Stage::Client, true);
  // Lives as long as the visit, because the course holds only a bare pointer to it and its state
  // links the first talk to the last.
  MissionTalk talk(mission, client.role);
  co_await talk.Before();
  FTUETrigger::Dispatch(EFtueTriggerType::MissionEnterDialogEnd);
  const TriggerTiming timing = co_await DressForMission(mission, client.role, {.talk = &talk});
  if (Stage::Current()) co_await Stage::Current()->Cover();
  co_return timing;
}

Task<> PlayMission(ClientMission& mission) {
  // Comes before everything else: if home can't be left, nothing has been announced or accepted.
  if (!Home::Leave()) co_return;
  AnalyticsMission::SendMissionStarted(mission, false);
  GameEntry::GetModule<MissionManager>().Accept(mission);
  FTUETrigger::Dispatch(EFtueTriggerType::MissionStart);
  // A registered kind takes over completely, its way home included; nothing below runs for it.
  if (const MissionPlay* kind = Registry<MissionPlay>::Find(mission.Config().missionType, &MissionPlay::type))
    co_return co_await kind->play(mission);
  const Task<TriggerTiming> visit = Receive(mission);
  // The visit is awaited first and then passed on as a task, not as a value, so TimingAfter can
  // choose from it how home is entered.
  co_await visit.Ended();
  MissionAttempt::Current() = {};
  if (Stage::Current()) co_await Home::Enter(Home::TimingAfter(visit, mission.Config().id));
}

/*
 * Runs a contest from leaving home to coming back. PlayContest checks and marks the contest, then
 * Play fetches a copy of her, takes the call and the walk in, and gives the copy to DressAndWalk,
 * which repeats dressing and runway until a walk is submitted. Afterwards LeaveStage deletes the
 * copy and clears MissionAttempt::Current, which the steps share. Almost each wait can outlive the
 * stage or the copy, so both are tested again before they are used.
 */
#include "game/events/contest/contest_play.h"

#include "engine/base/log.h"
#include "engine/base/task_wait.h"
#include "game/assets/game/game_asset_util.h"
#include "game/bots/bot_requirements.h"
#include "game/characters/role/role_factory.h"
#include "game/common/activities.h"
#include "game/common/analytics/mission_attempt.h"
#include "game/common/asset_moments.h"
#include "game/common/cutscene/cut_scenes.h"
#include "game/common/dressup.h"
#include "game/common/fantasy_wish.h"
#include "game/common/home.h"
#include "game/common/stage/stage.h"
#include "game/core/start/game_entry.h"
#include "game/core/tables/multilingual_module.h"
#include "game/events/contest/contest_analytics.h"
#include "game/events/contest/contest_module.h"
#include "game/events/contest/contest_phone_call.h"
#include "game/events/contest/contest_prizes.h"
#include "game/events/contest/contest_runway_view.h"
#include "game/events/contest/contest_select_pose_view.h"
#include "game/events/keep_look.h"
#include "game/events/walk_home.h"
#include "game/events/walk_in.h"
#include "game/sound/sound_manager.h"
#include "game/ui/panels/game_tip_view.h"

// In what she wore before, when she comes back from the runway to choose another pose.
static Task<DressupResult> Dress(Ref<ContestMission> contest, Ref<Role> herself,
                                 std::vector<std::string> worn) {
  // An empty list means the first time. It is read here because worn is moved into the order
  // further down.
  const bool comesBack = !worn.empty();
  Stage& stage = *Stage::Current();
  if (!comesBack) co_await herself->WearOnly({});
  if (!herself || !Stage::Current()) co_return {};
  // Stays alive until this coroutine returns, and so for as long as the dressing is open.
  const FantasyWish wish(contest->Config().Requirements());
  herself->Play("standby", 0);
  stage.Look(comesBack ? "posing" : "dressing", true);
  stage.Uncover();
  DressupOrder order{.mode = "Contest",
                     .title = contest->Name(),
                     .requirements = contest->Config().Requirements(),
                     .role = herself,
                     .hidesBack = GameEntry::GetModule<ContestModule>().IsGuidedToRunway(),
                     .onInfo = [contest] { TellAboutContest(contest).Forget(); },
                     .onSubmit =
                         [contest, herself](bool) {
                           // The copy may be gone by the time this is called; then no look is
                           // sent.
                           if (herself) ContestAnalytics::SendLook(*contest, *herself);
                         },
                     .without = FromRequirementConfigs(contest->Config().Requirements()).categoryIds,
                     .theme = contest->Config().providedCollectionID,
                     .worn = std::move(worn),
                     .step = "ui/ContestSelectPose",
                     .beginsWithStep = comesBack};
  const DressupResult look = co_await Dressup::Open(std::move(order));
  co_return look;
}

// The contest, its pose and the energy are saved before she is asked whether she keeps the look.
static Task<> DressAndWalk(Ref<ContestMission> contest, Ref<Role> herself) {
  // Kept outside the loop: the first round passes it empty and starts undressed, a later one
  // passes the submitted pieces and begins at the choice of pose.
  std::vector<std::string> worn;
  for (bool isSubmitted = false; !isSubmitted;) {
    const DressupResult look = co_await Dress(contest, herself, worn);
    if (!look.isSubmitted || !herself || !Stage::Current()) co_return;
    worn = look.dressIds;
    // The attempt is captured by value, so what is saved are its counts at this moment.
    contest->Change([attempt = MissionAttempt::Current()](ContestItemSaveData& data) {
      data.tryPurchasableCount = attempt.triedPieces;
      data.upgrade_items = attempt.upgrades;
    });
    // Copied before the waits, since chosen belongs to the view's class and not to this attempt.
    const std::string pose = ContestSelectPoseView::chosen;
    GameStateMgr::Instance().ChangeState(GameStateType::None);  // the runway has the screen to itself
    // The stage is covered before the runway opens; Dress uncovers it again if she comes back.
    co_await Stage::Current()->Cover();
    if (!herself || !Stage::Current()) co_return;
    const Ref<ContestRunwayView> runway = co_await ContestRunwayView::Open(herself);
    // isSubmitted is still false here, so a runway that doesn't open sends her back to choosing a
    // pose, with her look kept.
    if (!runway) continue;
    isSubmitted = co_await runway->Walk(pose);
    const std::vector<std::string> walkedIn = herself ? herself->Look().Ids() : std::vector<std::string>();
    // Walk returning false means another round. If Submit refuses, she isn't asked about the look,
    // but the loop ends all the same.
    if (isSubmitted && contest->Submit(pose, walkedIn))
      co_await AskToKeepLook(herself, MissionAttempt::Current().uuid);
    // Covered first, so that closing the runway doesn't lay the stage bare.
    if (Stage::Current()) co_await Stage::Current()->Cover();
    if (runway) runway->ClosePanel();
    if (!herself || !Stage::Current()) co_return;
  }
}

// False when the game has ended meanwhile.
static Task<bool> LeaveStage(Ref<Role> herself) {
  // Covers the stage before the copy vanishes from it. The result is read last, because the stage
  // may go during this wait.
  if (Stage::Current()) co_await Stage::Current()->Cover();
  RoleFactory::Delete(herself);
  MissionAttempt::Current() = {};
  co_return Stage::Current() != nullptr;
}

// Has a side effect: on false the tip is already showing at the button, and the caller need only
// stop. PlayContest doesn't ask this itself.
bool IsRunwayHere(SceneObject& button) {
  if (AssetMoments::IsFeatureHere(GameAssetUtil::GenerateFashionContestAssetGroupId())) return true;
  const Ref<GameTipView> tip = GameTipView::Create(&button);
  tip->SetText(GameMultilingualModule::GetLocalizationText("txt_Addressable_Tooltip_002"));
  tip->Show();
  return false;
}

Task<> WalkHomeFromContest(Ref<Role> herself) {
  if (!co_await LeaveStage(std::move(herself))) co_return;
  co_await WalkHome::Play({});
  if (Stage::Current()) co_await Home::Enter(TriggerTiming::MissionComplete);
}

// `herself` is the copy of her that walks.
static Task<> Play(Ref<ContestMission> contest, Ref<Role>& herself) {
  // Copying starts now and is awaited only after the call and the walk, so its loading time is
  // hidden behind them.
  const Task<Ref<Role>> copying = RoleFactory::Copy(Home::Player());  // while she walks
  GameStateMgr::Instance().ChangeState(GameStateType::None);          // no counters on her way
  co_await AnswerNico(contest);
  if (!Stage::Current()) co_return;
  co_await WalkIn::Play({});
  // Written into the caller's variable, so PlayContest can delete the copy however the rest of
  // this ends.
  herself = co_await copying;
  if (!herself || !Stage::Current()) co_return;
  Stage& stage = *Stage::Current();
  stage.Show(Stage::Player, false);
  stage.Show(Stage::Client, true);
  stage.Enter(Stage::Client, herself);
  co_await DressAndWalk(contest, herself);
}

Task<> PlayContest(Ref<ContestMission> contest) {
  // Home::Leave stands last on purpose: she is taken away from home only once there is a player
  // and the contest is ready.
  if (!Home::Player() || contest->State() != ContestMissionState::Ready || !Home::Leave()) co_return;
  // Marked once per contest, so playing it again after a break sends no second start.
  if (!contest->Data().costed) {
    contest->Change([](ContestItemSaveData& data) { data.costed = true; });
    ContestAnalytics::SendStarted(*contest);
  }
  // Lives as long as this coroutine, and thus until she is home again.
  const ContestMission::Playing playing(contest);
  MissionAttempt::Current() = {
      .id = contest->Config().id, .uuid = contest->Data().guid, .startType = "Ready"};
  GameEntry::GetModule<GameSoundManager>().PlayBGM("contest/bgm/contest");
  Ref<Role> herself;
  const Task<> play = Play(contest, herself);
  // Waits for the end whatever the outcome, and Status is looked at afterwards. A failure inside
  // Play therefore still passes through the clearing up and the way home.
  co_await play.Ended();
  // A missing copy counts as an error too, since Play can then return without failing. When the
  // stage is gone, the game has ended and nothing is logged.
  if (Stage::Current() && (play.Status() != TaskStatus::Succeeded || !herself))
    LogError("Contest: {0} has ended with an error", contest->Config().id);
  if (!co_await LeaveStage(herself)) co_return;
  CutScenes::Clear();
  co_await Home::Enter(TriggerTiming::None);
  Activities::Open(ActivityType::Contest);
}

/*
 * Leads her from home through a walk in, rounds of dressing and battle, and a walk back.
 * PlayChallenge guards the entry and returns her home; PlayBattles holds the loop and awaits Walk,
 * Dress and Fight in turn, passing on one copy of the player and the pieces she submitted. The
 * mission, the stage and the current attempt are shared with the rest of the game and may be gone
 * after a co_await, so the steps test them anew before going on.
 */
#include "game/events/challenge/challenge_play.h"

#include "engine/base/log.h"
#include "engine/scene/template.h"
#include "game/characters/role/role_factory.h"
#include "game/common/analytics/mission_attempt.h"
#include "game/common/analytics/mission_start.h"
#include "game/common/dressup.h"
#include "game/common/guides.h"
#include "game/common/home.h"
#include "game/common/stage/stage.h"
#include "game/core/start/game_entry.h"
#include "game/core/tables/multilingual_module.h"
#include "game/events/challenge/challenge_analytics.h"
#include "game/events/challenge/challenge_manager.h"
#include "game/events/challenge/challenge_pk_control.h"
#include "game/events/challenge/challenge_reward_ui.h"
#include "game/events/challenge/challenge_tables.h"
#include "game/events/walk_home.h"
#include "game/events/walk_in.h"
#include "game/items/rewards/game_reward_item_view.h"
#include "game/missions/mission_introduction.h"
#include "game/sound/sound_manager.h"

// Fetched at each use instead of being kept across a wait. Null means that there is no current
// mission, and code that resumes late tests for it.
static ChallengeMission* Day() { return GameEntry::GetModule<ChallengeManager>().Current(); }

// The sides alternate by how many messages are already there: the first is added at size 0 and
// isn't hers, the second at size 1 and is.
static std::vector<PhoneMessage> MessagesOf(const ChallengeConfig& theme) {
  std::vector<PhoneMessage> messages;
  for (const std::string& key : theme.Dialogs())
    messages.push_back(
        {.isHers = messages.size() % 2 == 1, .text = GameMultilingualModule::GetLocalizationText(key)});
  return messages;
}

// The first way of a day brings its theme by phone; her very first one is seen to its end.
static Task<WalkEnd> Walk(bool isFirstOfDay) {
  GameStateMgr::Instance().ChangeState(GameStateType::None);  // no counters on her way
  if (!isFirstOfDay) co_return co_await WalkIn::Play({});
  co_return co_await WalkIn::Play({.scene = "ootd/ootd_walkin",
                                   .view = "walkIn",
                                   .phone = "ui/OOTDDialogPlayer",
                                   .messages = MessagesOf(Day()->Config()),
                                   .wallpaper = Day()->GetIconPath(),
                                   .canSkip = GameEntry::GetModule<ChallengeManager>().HasPlayed()});
}

// Runs beside the dressing, which doesn't wait for it. The reward cells come last because they
// hang below a node of the opened popup.
static Task<> TellAboutBattle() {
  const BattleConfig& battle = Day()->NextBattle();
  const Ref<DressupMissionIntroduction> popup = co_await DressupMissionIntroduction::Open(
      "ui/popup_dressup_mission_Introduction_ootd", {.title = Day()->name(),
                                                     .text = Day()->GetStory(),
                                                     .wishes = battle.Requirements(),
                                                     .bonusTags = battle.BonusTags()});
  if (!popup) co_return;
  for (const Ref<GameReward>& reward :
       GameEntry::GetModule<RewardModule>().GenerateRewards(PropSource::MissionReward, battle.Rewards(true)))
    Instantiate<GameRewardItemView>("parts/RewardCell", popup->rewards.Get())->InitUI(reward);
}

// Puts the copy on the stage in the client's place and lets the player dress it for the next
// battle.
static Task<DressupResult> Dress(Ref<Role> herself) {
  Stage& stage = *Stage::Current();
  stage.Show(Stage::Player, false);
  stage.Show(Stage::Client, true);
  stage.Enter(Stage::Client, herself);
  co_await herself->WearOnly({});
  // The wait may have outlived her or the stage. PlayBattles makes the same test on return, so the
  // loop ends whatever the empty result holds.
  if (!herself || !Stage::Current()) co_return {};
  herself->Play("standby", 0);
  Stage::Current()->Look("dressing", true);
  // Uncovering comes after clothes, pose and view are set, so none of these changes is seen. Fight
  // covers the stage again at the end of a round.
  Stage::Current()->Uncover();
  const BattleConfig& battle = Day()->NextBattle();
  DressupOrder order{.mode = "OOTD",
                     .title = Day()->name(),
                     .requirements = battle.Requirements(),
                     .bonusTags = battle.BonusTags(),
                     .role = herself,
                     .tellsLeaving = true,
                     .onInfo = [] { TellAboutBattle().Forget(); },
                     .onSubmit =
                         [herself](bool) {
                           // Called at submission, long after the order was put together, hence
                           // the new test of both.
                           if (herself && Day()) ChallengeAnalytics::SendLook(*Day(), *herself);
                         },
                     .without = FromRequirementConfigs(battle.Requirements()).categoryIds};
  const DressupResult look = co_await Dressup::Open(std::move(order));
  co_return look;
}

// Its defaults, not won and not going on, are what Fight returns when it has to stop early.
struct Fought {
  bool isWon = false;
  bool goesOn = false;  // she plays on at once
};

static Task<Fought> Fight(Ref<Role> herself, std::vector<std::string> dressIds) {
  GameStateMgr::Instance().ChangeState(GameStateType::None);  // the battle has the screen to itself
  const Ref<ChallengePKControl> battle = co_await ChallengePKControl::Open(herself, *Day());
  if (!battle) co_return {};
  const BattleScores scores = co_await battle->Play(dressIds, *Day());
  // Leaving here skips FinishBattle, so neither points nor rewards are booked for a battle that
  // was cut off.
  if (!battle || !herself || !Day()) co_return {};  // the game has ended: it is still to be played
  const RewardList rewards =
      Day()->FinishBattle(scores.player, scores.rival, MissionAttempt::Current().triedPieces);
  FTUETrigger::Dispatch(EFtueTriggerType::MissionRewardClaimed);
  // A tie is a loss: 500 against 500 gives false, just as ChallengeRanking::Book gives no place
  // for it.
  const bool isWon = scores.player > scores.rival;
  const bool goesOn = co_await ChallengeRewardUI::Show(rewards, isWon);
  // The cover comes before the panel closes, so the stage isn't laid bare before the next dressing
  // or the way home.
  if (Stage::Current()) co_await Stage::Current()->Cover();
  if (battle) battle->ClosePanel();
  co_return {isWon, goesOn};
}

static Task<TriggerTiming> PlayBattles() {
  // A local, so that it lasts until the coroutine ends, by whichever path.
  const ChallengeManager::Playing playing;
  // Read before StartBattle, as it must tell how the day stood until now.
  const bool isFirstOfDay = Day()->Data().state == ChallengeMissionState::Ready;
  Day()->StartBattle();
  GameEntry::GetModule<GameSoundManager>().PlayBGM("ootd/bgm/ootd");
  const Task<Ref<Role>> copying = RoleFactory::Copy(Home::Player());  // while she walks
  const WalkEnd way = co_await Walk(isFirstOfDay);
  if (way == WalkEnd::Skipped) ChallengeAnalytics::SendWalkSkipped(isFirstOfDay);
  // Awaited even if she turned back, so that Delete below gets the finished copy.
  const Ref<Role> herself = co_await copying;
  if (!herself) LogError("Look of the Day: no copy of the player could be made");
  // Stays MissionExit until a battle has been fought. If she wins one and then leaves the next
  // dressing, it is still MissionComplete.
  TriggerTiming timing = TriggerTiming::MissionExit;
  std::vector<std::string> look;
  std::string lastBattle;  // in which she wore it
  // A skipped walk still leads to the battle; just turning back keeps the loop from starting.
  for (bool goesOn = way != WalkEnd::TurnedBack; goesOn && herself && Stage::Current();) {
    const DressupResult dressed = co_await Dress(herself);
    if (!dressed.isSubmitted || !herself || !Stage::Current()) break;
    const Fought fought = co_await Fight(herself, dressed.dressIds);
    goesOn = fought.goesOn;
    if (!herself || !Stage::Current()) break;
    look = herself->Look().Ids();
    // Noted now, because the current attempt is reset before WalkHome asks for the battle's id.
    lastBattle = MissionAttempt::Current().uuid;
    timing = fought.isWon ? TriggerTiming::MissionComplete : TriggerTiming::MissionLost;
    if (!goesOn) break;
    // Another round repeats the opening steps: the next battle is prepared and the mission start
    // noted before StartBattle, and Dress then reads its wishes.
    Day()->PrepareBattle();
    MissionStart::From("popup_missionCompleted");
    Day()->StartBattle();
  }
  if (Stage::Current()) co_await Stage::Current()->Cover();
  RoleFactory::Delete(herself);
  MissionAttempt::Current() = {};
  // An empty look means that no battle was finished with her still there, so there is nothing to
  // walk home in.
  if (!look.empty() && Stage::Current()) co_await WalkHome::Play({.look = look, .missionUuid = lastBattle});
  Day()->PrepareBattle();  // also anew, when she has left the last one
  co_return timing;
}

Task<> PlayChallenge() {
  // Home::Leave stands last because it acts: without a mission or a player she doesn't leave at
  // all.
  if (!Day() || !Home::Player() || !Home::Leave()) co_return;
  const TriggerTiming timing = co_await PlayBattles();
  if (Stage::Current()) co_await Home::Enter(timing);  // unless the game has ended meanwhile
}

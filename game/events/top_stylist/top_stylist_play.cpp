/*
 * Runs a battle from the start button until she is home again. PlayTopStylist guards and cleans
 * up, while PlayBattle within it does the walk, the meeting with the rivals and the rounds. All of
 * them share one TopStylistBattle, which holds the competitors, the views, the scene and the
 * current round. Since the stage can vanish during a wait, it is checked again after the long
 * ones. Only Finish settles a battle and pays; a battle that fails with an error is settled from
 * the record instead.
 */
#include "game/events/top_stylist/top_stylist_play.h"

#include "engine/base/log.h"
#include "engine/base/task_wait.h"
#include "game/characters/role/avatar_dress_data.h"
#include "game/characters/role/role_factory.h"
#include "game/common/analytics/mission_attempt.h"
#include "game/common/analytics/mission_start.h"
#include "game/common/cutscene/cut_scenes.h"
#include "game/common/deeds.h"
#include "game/common/home.h"
#include "game/common/stage/stage.h"
#include "game/core/basics/currency_menu_tool.h"
#include "game/core/basics/global_event.h"
#include "game/core/saving/player_save_data.h"
#include "game/core/saving/storage_manager.h"
#include "game/core/start/game_entry.h"
#include "game/events/keep_look.h"
#include "game/events/top_stylist/top_stylist_analytics.h"
#include "game/events/top_stylist/top_stylist_battle_reward_ui.h"
#include "game/events/top_stylist/top_stylist_battle_scene.h"
#include "game/events/top_stylist/top_stylist_battle_view.h"
#include "game/events/top_stylist/top_stylist_event.h"
#include "game/events/top_stylist/top_stylist_portrait.h"
#include "game/events/top_stylist/top_stylist_record.h"
#include "game/events/top_stylist/top_stylist_rivals.h"
#include "game/events/top_stylist/top_stylist_round.h"
#include "game/events/top_stylist/top_stylist_search_opponent_view.h"
#include "game/events/top_stylist/top_stylist_special_offer.h"
#include "game/events/walk_in.h"
#include "game/sound/sound_manager.h"

static Ref<TopStylistBattle> Begin() {
  const TopStylistModule& show = GameEntry::GetModule<TopStylistModule>();
  const TopStylistBattleConfig* config = show.NextBattle();
  // Checked here again although the page does so too, since this is the last point at which
  // nothing has been changed yet.
  if (!config || !show.Wait().IsOver() || !TopStylistTables::Get().IsPlayable(*config)) return nullptr;
  const Ref<TopStylistBattle> battle = MakeRef<TopStylistBattle>();
  battle->eventId = TopStylistRecord::Event()->id;
  battle->config = config;
  battle->rounds = TopStylistTables::Get().RoundsOf(*config);
  // The win rates depend on how many battles she has played in all, not only in this event.
  battle->rates = TopStylistTables::Get().WinRateAfter(TopStylistRecord::PlayedEver());
  battle->player = MakeRef<TopStylistCompetitor>();
  battle->player->isPlayer = true;
  battle->player->id = "Player";
  battle->player->name = GameEntry::GetModule<StorageManager>().StorageData().playerData->ShownName();
  // The player is the first of all; MeetRivals adds the others behind her.
  battle->all = {battle->player};
  return battle;
}

// The first way of an event brings the invitation; her very first one is seen to its end.
static Task<> Walk() {
  const TopStylistSaveData& saved = TopStylistRecord::Read();
  // Both must hold: no battle of this event has been entered, and none is recorded as played.
  const bool isInvited = !saved.currentData->hasBattleEntered && saved.currentData->playedBattleDatas.empty();
  GameStateMgr::Instance().ChangeState(GameStateType::None);  // no counters on her way
  if (isInvited)
    co_await WalkIn::Play({.scene = "top_stylist/top_stylist_walkin",
                           .view = "walkIn",
                           .phone = "ui/top_stylist/TopStylistPhoneScreen",
                           .canSkip = saved.hasBattleEntered});
  else
    co_await WalkIn::Play({.canSkip = false});
  // Written only after the walk, so an invitation that was broken off is shown again next time.
  TopStylistSaveData& edited = TopStylistRecord::Edit();
  edited.hasBattleEntered = edited.currentData->hasBattleEntered = true;
}

static Task<bool> MeetRivals(Ref<TopStylistBattle> battle) {
  // Her pictures are taken before the mirrors open, since Find is given the competitors with their
  // portraits.
  co_await TopStylistPortrait::Take(battle->player);
  // The first round sets the number, and she is one of them: for four competitors, three rivals
  // are invited.
  for (const Ref<TopStylistCompetitor>& rival :
       TopStylistRivals::Invite(battle->rounds.front()->competitors - 1))
    battle->all.push_back(rival);
  battle->mirrors = co_await TopStylistSearchOpponentView::Open();
  const bool areHere = battle->mirrors && co_await battle->mirrors->Find(battle->all);
  if (!areHere) LogWarning("Top stylist: nobody came to {0}", battle->config->id);
  co_return areHere;
}

// Called between rounds, in Finish and once more at the very end, so it has to cope with parts
// that are already gone. The cover comes first, so that she doesn't see the scene being taken
// down.
static Task<> CleanStage(Ref<TopStylistBattle> battle) {
  if (!Stage::Current()) co_return;
  co_await Stage::Current()->Cover();
  if (battle->mirrors) battle->mirrors->ClosePanel();
  if (battle->view) battle->view->ClosePanel();
  if (battle->scene) battle->scene->Close();
  // Forgotten at once, so that a later call doesn't close it a second time.
  battle->scene = nullptr;
}

// Reports a single round. The reward is named only when isPaid is set, which is so for the last
// round alone.
static void Report(const TopStylistBattle& battle, const std::string& guid, bool isPaid) {
  const TopStylistCompetitor& player = *battle.player;
  TopStylistAnalytics::SendEnded(battle.Round().id, guid,
                                 {.place = player.place,
                                  .score = player.score.totalScore,
                                  .seconds = battle.Round().roundLength,
                                  .isOut = player.status == TopStylistCompetitor::Out,
                                  .model = player.role ? player.role->Person() : "",
                                  .reward = isPaid ? TopStylistAnalytics::RewardOf(player.place) : ""});
}

static Task<> Finish(Ref<TopStylistBattle> battle, std::string guid) {
  // Both are noted before the battle is settled and the stage cleaned, and serve the final pose
  // and the reward panel.
  const int place = battle->player->place, competitors = int(battle->all.size());
  const RewardList rewards = battle->Settle();
  GlobalEvent::DispatchEvent(EEventMisType::PlayTopStylist);
  Report(*battle, guid, true);
  co_await CleanStage(battle);
  const Ref<Role> herself = battle->player->role;
  // If she wasn't dressed for the show, she gets her own saved clothes back before she is seen
  // again.
  if (herself && !battle->player->isDressed) co_await herself->WearOnly(AvatarDressData::Load().AllIds());
  if (!herself || !Stage::Current()) co_return;
  Stage::Current()->Look("topStylistWon", true);
  // Her pose is set while the stage is still covered, so the jump into it isn't visible; the next
  // one blends in.
  herself->Play("OOTD_standby", 0);
  Stage::Current()->Uncover();
  // Every place but the last is a win: among four, places 0 to 2 cheer and 3 gets the other
  // animation.
  herself->Play(place < competitors - 1 ? "OOTD_win" : "standby_outro", 0.3f);
  co_await TopStylistBattleRewardUI::Show(
      {.rewards = rewards, .place = place, .competitors = competitors, .wasPaying = battle->wasPaying});
}

static Task<> PlayRounds(Ref<TopStylistBattle> battle) {
  // Lives outside the loop, because Finish reports the last round with it.
  std::string guid;
  for (;; ++battle->round) {
    TopStylistRecord::EnterRound(battle->Round(), battle->round);
    TopStylistAnalytics::SendAvailable();
    TopStylistAnalytics::SendStarted();
    guid = TopStylistRecord::Battle() ? TopStylistRecord::Battle()->currRoundGuid : "";
    const TopStylistRoundEnd end = co_await PlayTopStylistRound(battle);
    // Leaving returns without settling or paying, and the caller cleans up.
    if (end == TopStylistRoundEnd::Left || !Stage::Current()) co_return;
    // A failed round makes her the last, and IsOver then decides on that place.
    if (end == TopStylistRoundEnd::Failed) TopStylistRanking::MakeLast(*battle->player, battle->all);
    // The break comes before Report, or the last round would be reported twice, here and in
    // Finish.
    if (battle->IsOver()) break;
    Report(*battle, guid, false);
    co_await CleanStage(battle);
  }
  co_await Finish(battle, guid);
  const Ref<Role> herself = battle->player->role;
  if (battle->player->isDressed && herself && Stage::Current())
    co_await AskToKeepLook(herself, MissionAttempt::Current().uuid);
}

static Task<> PlayBattle(Ref<TopStylistBattle> battle) {
  GameEntry::GetModule<GameSoundManager>().PlayBGM("contest/bgm/contest");
  // Started before the walk and awaited after it, so that the copying is hidden behind the walk.
  const Task<Ref<Role>> copying = RoleFactory::Copy(Home::Player());  // while she walks
  co_await Walk();
  battle->player->role = co_await copying;
  if (!battle->player->role || !Stage::Current()) co_return;
  const bool areHere = co_await MeetRivals(battle);
  if (areHere && Stage::Current()) co_await PlayRounds(battle);
}

// Whatever has gone wrong: she is home again, and the battle is settled as if the game had ended in it.
Task<> PlayTopStylist() {
  // The page can ask twice, and a second battle must not begin while one runs.
  if (GameEntry::GetModule<TopStylistModule>().IsPlaying() || !Home::Player()) co_return;
  const Ref<TopStylistBattle> battle = Begin();
  // The battle is made first: if there is none to play, she hasn't left home for nothing.
  if (!battle || !Home::Leave()) co_return;
  TopStylistAnalytics::enteredFrom = MissionStart::Take();
  bool isPraised = false;
  {
    // Lives only in this block, so events can end and begin again by the time she enters home and
    // the page opens.
    const TopStylistModule::Playing playing;
    const Task<> play = PlayBattle(battle);
    // Waits for the end and leaves the outcome to the status below, so that the cleaning up also
    // runs after an error.
    co_await play.Ended();
    if (play.Status() != TaskStatus::Succeeded) {
      LogError("Top stylist: the battle {0} has ended with an error", battle->config->id);
      TopStylistRecord::SettleInterrupted();
      CurrencyMenuTool::SetAutoChange(true);
    }
    co_await CleanStage(battle);
    // Worked out before the competitors are dismissed. Among four, place 2 counts and place 3
    // doesn't; a negative place, when none was given, doesn't either.
    isPraised = battle->player->place >= 0 && battle->player->place + 1 < int(battle->all.size());
    TopStylistRivals::Leave(battle->all);
    RoleFactory::Delete(battle->player->role);
    CutScenes::Clear();
    MissionAttempt::Current() = {};
  }
  if (!Stage::Current()) co_return;  // the game has ended meanwhile
  co_await Home::Enter(TriggerTiming::None);
  // Set before the page opens, so that a battle started from there takes this as its origin.
  MissionStart::From(TopStylistAnalytics::scoring);  // should she play on
  GameEntry::GetModule<TopStylistModule>().OpenPage();
  if (isPraised) co_await TopStylistSpecialOffer::ShowOnce();
}

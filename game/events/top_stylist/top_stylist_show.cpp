/*
 * Runs one round's show as a chain of coroutines over a shared battle: cover the stage, open view
 * and scene, wait for the rivals, judge, then show the result or the final duel. The stage, the
 * scene, the player's role or the view can vanish during a wait, so the phases look again before
 * they touch them. Judging goes from the back of the line to the front, and each score is counted
 * before the cards are reordered. Play marks and settles the outcome before it is shown.
 */
#include "game/events/top_stylist/top_stylist_show.h"

#include <algorithm>

#include "engine/base/clock.h"
#include "engine/base/task_wait.h"
#include "engine/motion/tween.h"
#include "game/common/stage/stage.h"
#include "game/core/basics/random_tool.h"
#include "game/events/top_stylist/top_stylist_battle_final_view.h"
#include "game/events/top_stylist/top_stylist_battle_scene.h"
#include "game/events/top_stylist/top_stylist_battle_view.h"
#include "game/events/top_stylist/top_stylist_debug.h"
#include "game/events/top_stylist/top_stylist_portrait.h"
#include "game/events/top_stylist/top_stylist_start_round_view.h"
#include "game/sound/ui_sound.h"

// PlayDuel asks this one instead of IsGone, because Play has closed the battle view by then.
static bool IsStageGone(const Ref<TopStylistBattle>& battle) {
  return !Stage::Current() || !battle->scene || !battle->player->role;
}

static bool IsGone(const Ref<TopStylistBattle>& battle) { return IsStageGone(battle) || !battle->view; }

// In the first round nobody is ahead of anybody yet.
static TopStylists OrderOf(const TopStylistBattle& battle) {
  return battle.round == 0 ? ListUtil::RandomSortList(battle.all)
                           : TopStylistRanking::ByTotal(
                                 battle.all, [](const TopStylistCompetitor& one) { return one.total; });
}

static TopStylists Standing(const TopStylistBattle& battle) {
  // A copy of its own: those who are out are erased here but keep their place in the scene's line,
  // where ShowResult still looks for the player.
  TopStylists standing = battle.scene->All();
  std::erase_if(standing, [](const Ref<TopStylistCompetitor>& one) {
    return one->status == TopStylistCompetitor::Out;
  });
  return standing;
}

// She is ready first: the view stays with her until the others are.
static Task<> WaitForRivals(Ref<TopStylistBattle> battle, Task<> dressing) {
  constexpr float patience = 1, comes = 0.5f;
  // Nothing to wait for: the stage stays covered until Play uncovers it, when the rivals have
  // entered too.
  if (dressing.IsDone()) co_return;
  const Ref<TopStylistCompetitor> player = battle->player;
  battle->view->ShowDressing(true);
  co_await battle->scene->LookAt(player, 0);
  Stage::Current()->Uncover();
  co_await Seconds(patience);
  if (!IsGone(battle)) battle->scene->Pose(*player);
  // The outcome isn't looked at here. Play reads the status afterwards and gives the round up
  // unless it succeeded.
  co_await dressing.Ended();
  if (IsGone(battle)) co_return;
  battle->view->ShowDressing(false);
  co_await Seconds(comes);
}

// The cards show them as they look in this round. One is drawn in each frame, behind the curtain that still opens.
static Task<> RefreshFaces(Ref<TopStylistBattle> battle) {
  constexpr float untilHairRests = 0.25f;
  co_await Seconds(untilHairRests);
  if (IsGone(battle)) co_return;
  const TopStylists standing = Standing(*battle);
  for (const Ref<TopStylistCompetitor>& one : standing) {
    co_await Frames(1);
    if (IsGone(battle)) co_return;
    TopStylistPortrait::TakeFace(*one);
    battle->view->RefreshFace(one);
  }
}

// Call it after CountRound: the ranking is refreshed first, and only then do the cards move to
// their new order.
static Task<> Rank(Ref<TopStylistBattle> battle) {
  constexpr float moves = 0.2f, toSee = 0.3f, rests = 0.5f;
  TopStylistRanking::Refresh(battle->all);
  co_await battle->view->Reorder(moves);
  co_await Seconds(toSee);
  if (IsGone(battle)) co_return;
  battle->view->SetCurrent(nullptr);
  co_await Seconds(rests);
}

static Task<> Judge(Ref<TopStylistBattle> battle, Ref<TopStylistCompetitor> one) {
  constexpr float comes = 0.5f, toPose = 0.5f, rests = 0.8f, least = 3;
  co_await battle->scene->LookAt(one, comes);
  if (IsGone(battle)) co_return;
  battle->view->SetCurrent(one);
  battle->scene->Pose(*one);
  // The clock starts when the view has arrived. The two fixed waits take 1.3 of the 3 seconds, so
  // a count shorter than 1.7 seconds is filled up to them, and a longer one isn't delayed further.
  const double end = FrameClock::Current().time + least;
  co_await Seconds(toPose);
  if (!IsGone(battle)) co_await battle->view->CountScore(one);
  co_await Seconds(rests);
  co_await Until([end] { return FrameClock::Current().time >= end; });
  if (IsGone(battle)) co_return;
  // Counted only after her points were shown, and before Rank, which needs the new total. If the
  // show breaks off earlier, her round stays uncounted.
  one->CountRound();
  co_await Rank(battle);
}

static Task<> JudgeAll(Ref<TopStylistBattle> battle) {
  constexpr float begins = 0.5f, each = 1;
  TopStylists standing = Standing(*battle);
  // The short way counts every standing competitor at once and ranks a single time, so the totals
  // are complete without the poses.
  if (TopStylistDebug::SkipCompetitionShow) {
    for (const Ref<TopStylistCompetitor>& one : standing) one->CountRound();
    co_await battle->scene->LookAt(battle->player, begins);
    if (!IsGone(battle)) co_await Rank(battle);
    co_return;
  }
  co_await Seconds(begins);
  if (IsGone(battle)) co_return;
  // The glide to the far end takes a second for each step along the line: with four standing it is
  // 3 seconds. One alone needs no glide.
  if (standing.size() > 1) co_await battle->scene->LookAt(standing.back(), each * float(standing.size() - 1));
  // Whoever stands last in the line is judged first. An entry is dropped only after its Judge has
  // ended, and a vanished stage ends the loop with the rest uncounted.
  for (; !standing.empty() && !IsGone(battle); standing.pop_back()) co_await Judge(battle, standing.back());
}

// Whoever is out claps for the others.
static Task<> ShowResult(Ref<TopStylistBattle> battle) {
  constexpr float begins = 0.5f, each = 0.5f, claps = 2, toSee = 0.8f;
  co_await Seconds(begins);
  if (IsGone(battle)) co_return;
  const bool isOut = battle->player->status == TopStylistCompetitor::Out;
  if (isOut) {
    const TopStylists& all = battle->scene->All();
    // Her index is the number of those before her: at index 3 the view travels for 1.5 seconds, at
    // 0 it doesn't travel.
    const auto ahead = std::ranges::find(all, battle->player) - all.begin();
    if (ahead > 0) co_await battle->scene->LookAt(battle->player, each * float(ahead));
    if (IsGone(battle)) co_return;
    battle->view->SetCurrent(battle->player);
    battle->player->role->Play("OOTD_lose", 0.15f);
  }
  battle->view->RefreshRankings();
  co_await Seconds(isOut ? claps : toSee);
}

// Starts the move and the animation together and returns without waiting, so both duellists step
// at the same time. The way is added to where she stands now.
static void Step(const TopStylistCompetitor& one, Vector3 way, const char* movement) {
  constexpr float seconds = 0.35f;
  if (!one.role) return;
  Tween::MoveLocal(one.role->Owner(), one.role->Owner()->LocalPosition() + way, seconds)
      .Easing(Ease::CubicInOut);
  one.role->Play(movement, 0.15f);
}

// The light can't decide.
static Task<> HoldBreath(Ref<TopStylistBattleFinalView> view, Ref<TopStylistCompetitor> left,
                         Ref<TopStylistCompetitor> right) {
  constexpr float turns = 0.45f;
  UISound::PlaySfx("audio/sfx/drum_roll");
  const TopStylists both{left, right};
  // Each gets the light for 0.45 seconds, so the pause lasts 0.9 in all. It lasts as long without
  // a view, which is checked anew each time since it may close meanwhile.
  for (const Ref<TopStylistCompetitor>& one : both) {
    if (view) view->ShineOn(*one, turns);
    co_await Seconds(turns);
  }
}

static Task<> PlayDuel(Ref<TopStylistBattle> battle) {
  constexpr float comes = 0.5f, turns = 0.2f, celebrates = 2.8f;
  constexpr Vector3 forward{0, 0, 0.1f}, back{0, 0, -0.1f};
  const TopStylists& order = battle->scene->All();
  if (order.size() < 2) co_return;
  const Ref<TopStylistCompetitor> right = order[0], left = order[1];  // who was ahead stands on the right
  // The smaller place wins: with left at 0 and right at 1 the left one steps forward. Equal places
  // also go to the left.
  const bool isLeft = left->place <= right->place;
  co_await battle->scene->BringTogether(left, right, comes);
  if (IsStageGone(battle)) co_return;
  const Ref<TopStylistBattleFinalView> view = co_await TopStylistBattleFinalView::Open(left, right);
  co_await HoldBreath(view, left, right);
  if (IsStageGone(battle)) co_return;
  if (view) view->ShineOn(isLeft ? *left : *right, turns);
  if (view) view->PlayWinEffect(isLeft);
  Step(isLeft ? *left : *right, forward, "OOTD_win");
  Step(isLeft ? *right : *left, back, "OOTD_lose");
  UISound::PlaySfx((isLeft ? left : right)->isPlayer ? "audio/sfx/leaderboard_position" : "audio/sfx/popUp");
  UISound::PlaySfx("audio/sfx/applause");
  co_await Seconds(celebrates);
  if (view) view->ClosePanel();
}

// The view and the scene are left in the battle for the phases that follow. Each early return
// gives false before SendHome, so no status is changed by a show that broke off.
Task<bool> TopStylistShow::Play(Ref<TopStylistBattle> battle, Task<> dressing) {
  co_await Stage::Current()->Cover();
  if (!Stage::Current()) co_return false;
  battle->view = co_await TopStylistBattleView::Open();
  battle->scene = TopStylistBattleScene::Open(OrderOf(*battle));
  if (IsGone(battle)) co_return false;
  battle->scene->onFocus.Add(battle->view.Get(), [view = battle->view](const Ref<TopStylistCompetitor>& one) {
    view->SetCurrent(one);
  });
  battle->view->ShowCompetitors(battle->scene->All());
  // The player enters alone. Her rivals follow only when their dressing has succeeded, so nobody
  // is seen half ready.
  battle->scene->Enter(battle->player);
  // Not awaited: the sign runs by itself while the show goes on to wait for the rivals.
  TopStylistStartRoundView::Play(battle->round).Forget();
  co_await WaitForRivals(battle, dressing);
  if (IsGone(battle) || dressing.Status() != TaskStatus::Succeeded) co_return false;
  for (const Ref<TopStylistCompetitor>& one : battle->scene->All())
    if (!one->isPlayer) battle->scene->Enter(one);
  RefreshFaces(battle).Forget();
  // If the rivals were late, WaitForRivals has already uncovered the stage; if not, this is where
  // it opens.
  Stage::Current()->Uncover();
  co_await JudgeAll(battle);
  if (IsGone(battle)) co_return false;
  // Needs the totals that JudgeAll has just completed, and must come before the lines below read
  // who is still in.
  TopStylistRanking::SendHome(battle->all, battle->GoingOn());
  if (battle->IsLastRound() && !battle->IsOver()) battle->player->status = TopStylistCompetitor::Winner;
  if (battle->IsOver()) battle->Settle();  // before she sees it: what was shown stays true if the game ends
  if (!battle->IsLastRound()) {
    co_await ShowResult(battle);
  } else {
    // Closed before the duel, which has a final view of its own.
    battle->view->ClosePanel();
    co_await PlayDuel(battle);
  }
  if (battle->view) battle->view->ClosePanel();
  co_return true;
}

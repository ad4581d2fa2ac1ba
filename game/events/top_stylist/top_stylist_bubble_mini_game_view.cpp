/*
 * Passes the time of a player who is ready early. Play changes look and pose behind the stage's
 * cover, lets bubbles rise until its time or the battle's clock is over, waits for the spawner to
 * finish, then reports and closes the panel. ShowHand runs beside it and points out a bubble if
 * nobody touches the screen, while OnUpdate keeps the hand on that bubble.
 */
#include "game/events/top_stylist/top_stylist_bubble_mini_game_view.h"

#include <algorithm>

#include "engine/base/clock.h"
#include "engine/base/task_wait.h"
#include "engine/base/type_info.h"
#include "engine/input/input.h"
#include "game/common/stage/stage.h"
#include "game/core/start/game_entry.h"
#include "game/events/top_stylist/bubble_spawner.h"
#include "game/events/top_stylist/top_stylist_analytics.h"
#include "game/events/top_stylist/top_stylist_clock.h"
#include "game/tutorial/step_reports.h"
#include "game/ui/panels/ui_manager.h"

REGISTER_TYPE(TopStylistBubbleMiniGameView)

static double Now() { return FrameClock::Current().realTime; }

Task<> TopStylistBubbleMiniGameView::Play(Ref<TopStylistBattle> battle, float seconds) {
  const Ref<Role> herself = battle->player->role;
  co_await Stage::Current()->Cover();
  // Role and stage are checked after the cover has closed, since either may have gone during that
  // wait.
  if (!herself || !Stage::Current()) co_return;
  const Ref<TopStylistBubbleMiniGameView> view =
      co_await GameEntry::GetModule<UIManager>().OpenUI<TopStylistBubbleMiniGameView>(
          "ui/top_stylist/TopStylistBubbleMiniGameView");
  if (!view) co_return;
  Stage::Current()->Look("topStylistNear", true);
  herself->Play("dress_up_a_07_standby", 0);
  // Whichever comes first: asked for 12 seconds with 8 left on the battle's clock, it ends after
  // 8. Both are real time, the clock that clockEnd is measured in.
  const double begin = Now(), end = std::min(begin + seconds, battle->clockEnd);
  view->title->Show(battle->round + 1, int(battle->rounds.size()), battle->Round().roundLength);
  // The title runs to the end of the battle's clock, which can be later than the end of this game.
  view->title->CountTo(battle->clockEnd);
  Stage::Current()->Uncover();
  view->bubbleSpawner->StartSpawn();
  view->StartRoutine(view->ShowHand());
  co_await Until([&] { return !view || Now() >= end; });
  if (view) view->bubbleSpawner->EndSpawn();
  // The panel stays until the spawner says it is over, so it can close somewhat after the end, and
  // the reported length includes that.
  co_await Until([&] { return !view || view->bubbleSpawner->IsOver(); });
  if (!view) co_return;
  // Before closing, because the count is read from the panel's own spawner.
  TopStylistAnalytics::SendMiniGameEnd(float(Now() - begin), view->bubbleSpawner->PokedCount());
  view->ClosePanel();
}

Routine TopStylistBubbleMiniGameView::ShowHand() {
  constexpr float patience = 2;
  const double end = FrameClock::Current().time + patience;
  // A touch within two seconds shows that she knows what to do; then there's neither a hand nor a
  // step report.
  co_await Until([end] { return Input::AnyTouch() || FrameClock::Current().time >= end; });
  const BubbleUIItem* bubble = bubbleSpawner->AnyBubble();
  if (Input::AnyTouch() || !bubble) co_return;
  constexpr StepReport told{"Tutorial step top stylist"};
  told(6);
  pointed_ = bubble->Owner();
  hand->SetActive(true);
  // The hand goes at a touch, or as soon as its bubble bursts or no longer flies. It doesn't move
  // on to another.
  co_await Until([this, bubble = Ref<const BubbleUIItem>(bubble)] {
    return Input::AnyTouch() || !bubble->isFlying || bubble->isBursting;
  });
  hand->SetActive(false);
}

void TopStylistBubbleMiniGameView::OnUpdate() {
  if (pointed_ && hand->IsActiveSelf()) hand->SetPosition(pointed_->Position());
}

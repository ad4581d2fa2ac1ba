/*
 * Shows the bubbles of a table one after the other while nothing else goes on at home. OnUpdate
 * counts the seconds of rest and starts the routine TakeTurns after the first two; any disturbance
 * leads to Rest, which stops the routine and hides all bubbles. `next_` outlives the routine, so
 * the turns go on where they were broken off, unless the player has been elsewhere.
 */
#include "game/home/tips/home_tips.h"

#include <iterator>

#include "engine/base/clock.h"
#include "engine/base/type_info.h"
#include "engine/input/input.h"
#include "engine/motion/tween.h"
#include "engine/scene/camera.h"
#include "engine/ui/canvas.h"
#include "game/common/guides.h"
#include "game/common/home.h"
#include "game/common/home_banner.h"
#include "game/common/level/stylist_xp_control.h"
#include "game/common/look_invitation.h"
#include "game/common/mission/client_missions.h"
#include "game/common/shop.h"
#include "game/common/stage/stage.h"
#include "game/core/analytics/game_analytics.h"
#include "game/core/basics/global_event.h"
#include "game/core/start/game_entry.h"
#include "game/ui/panels/ui_manager.h"

REGISTER_TYPE(HomeTips)

constexpr float untilFirst = 2, shownFor = 2, between = 2, afterLast = 5;  // seconds

struct HomeTip {
  // A pointer to a member, as the table is constant and the bubble belongs to the panel at hand.
  Ref<SceneObject> HomeTips::* bubble;
  bool (*isWorthIt)();
  const char* name;  // in analytics
  void (*markShown)() = nullptr;
};
// The order here is the order of the turns.
constexpr HomeTip tips[] = {
    {&HomeTips::present, [] { return GameEntry::GetModule<StylistXpControl>().WaitingLevel() > 0; },
     "se_full"},
    {&HomeTips::shop, [] { return Shop::HasFreeGift(); }, "gift_not_claimed"},
    {&HomeTips::herself, [] { return Home::Player() && LookInvitation::IsDue(); }, "avatar_customization",
     &LookInvitation::MarkShown},
    {&HomeTips::missions, [] { return ClientMissions::IsAnyWaiting(); }, "play_next_mission"}};

void HomeTips::OnCreated() {
  // Who comes home from elsewhere hears of all again, from the first on.
  GlobalEvent::AddEvent(GameStateEvent::CHANGE_STATE, this, [this](const Arguments& states) {
    if (!GameStateTool::IsHomeOrMainMenu(states.Get<GameStateType>(1))) next_ = 0;
  });
  HideAll();
}

void HomeTips::HideAll() {
  for (const HomeTip& tip : tips) (this->*tip.bubble)->SetActive(false);
}

// Over her head, wherever the room was pulled to. The bubble's tail stands still, whatever it says.
void HomeTips::FollowHer() {
  // Needs a player: OnUpdate tests for her, and in TakeTurns the tip's own condition has just done
  // so. The tail is measured at scale 1; at a screen scale of 2 the bubble moves 164 pixels to the
  // left.
  constexpr float aboveHerFeet = 1.66f, tail = 82;
  const Vector3 head = Home::Player()->Owner()->Position() + Vector3(0, aboveHerFeet, 0);
  const Vector3 place = Stage::Current()->eye->camera->WorldToScreen(head);
  herself->SetPosition({place.x - tail * Canvas::ScreenScale(), place.y, 0});
}

// A video for a present has a word of its own, at the same place.
static bool IsVideoOffered() {
  const UIManager& panels = GameEntry::GetModule<UIManager>();
  return panels.GetUI("ui/cat_control") || panels.GetUI("ui/rv_strategy/HomeRvPanel");
}

void HomeTips::OnUpdate() {
  // Every frame while it shows, for the room can move under it.
  if (herself->IsActiveSelf() && Home::Player()) FollowHer();
  if (!Home::IsIdle() || HomeBanner::isShown || IsVideoOffered() || Guides::IsRunning() || Input::AnyTouch())
    return Rest();
  const float before = std::exchange(rested_, rested_ + float(FrameClock::Current().delta));
  // True only in the frame that crosses the limit, say from 1.99 to 2.01, so that the routine
  // starts once for each rest.
  if (before < untilFirst && rested_ >= untilFirst) turns_ = StartRoutine(TakeTurns());
}

void HomeTips::Rest() {
  // Called in every frame that isn't restful; at 0 the work is already done.
  if (rested_ == 0) return;
  rested_ = 0;
  StopRoutine(turns_);
  HideAll();
}

// Runs without end; Rest stops it.
Routine HomeTips::TakeTurns() {
  for (std::size_t passed = 0;;) {
    const HomeTip& tip = tips[next_];
    // Moves on before anything is shown, so a tip that is broken off doesn't come first again next
    // time.
    next_ = (next_ + 1) % std::size(tips);
    if (!tip.isWorthIt()) {
      // After four misses in a row the whole table has been asked. Without this wait the loop
      // would never give the frame back.
      if (++passed % std::size(tips) == 0) co_await Seconds(afterLast);  // there is nothing to tell
      continue;
    }
    passed = 0;
    SceneObject* const bubble = (this->*tip.bubble).Get();
    if (bubble == herself.Get()) FollowHer();
    // Transparent before it becomes active, so that it fades in from nothing.
    bubble->Get<CanvasGroup>()->alpha = 0;
    bubble->SetActive(true);
    if (tip.markShown) tip.markShown();
    Tween::Fade(bubble, 1, 0.2f);
    GameAnalytics::LogEvent("tooltip_show", {{"tooltip_name", tip.name}, {"location_source", "main scene"}});
    co_await Seconds(shownFor);
    Tween::Fade(bubble, 0, 0.16f).OnDone([bubble] { bubble->SetActive(false); });
    // 0 means that the last tip of the table was just shown, and the pause is 5 seconds instead of
    // 2. The fade-out falls into the pause.
    co_await Seconds(next_ == 0 ? afterLast : between);
  }
}

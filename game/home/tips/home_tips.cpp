#include "game/home/tips/home_tips.h"

#include <iterator>

#include "engine/base/clock.h"
#include "engine/base/type_info.h"
#include "engine/input/input.h"
#include "engine/motion/tween.h"
#include "game/common/guides.h"
#include "game/common/home.h"
#include "game/common/level/stylist_xp_control.h"
#include "game/common/shop.h"
#include "game/core/analytics/game_analytics.h"
#include "game/core/start/game_entry.h"
#include "game/core/tables/general_data.h"

REGISTER_TYPE(HomeTips)

constexpr float untilFirst = 2, shownFor = 2, between = 2, afterLast = 5;  // seconds

struct HomeTip {
  Ref<SceneObject> HomeTips::* bubble;
  bool (*isWorthIt)();
  const char* name;  // in analytics
};
constexpr HomeTip tips[] = {
    {&HomeTips::present, [] { return GameEntry::StylistXpControl().WaitingLevel() > 0; }, "se_full"},
    {&HomeTips::shop, [] { return Shop::HasFreeGift(); }, "gift_not_claimed"},
    {&HomeTips::herself,
     [] { return GameEntry::StylistXpControl().Level() >= GeneralDataMgr::GetInt("OwnLook_Level"); },
     "avatar_customization"},
    {&HomeTips::missions, [] { return true; }, "play_next_mission"}};

void HomeTips::OnCreated() {
  for (const HomeTip& tip : tips) (this->*tip.bubble)->SetActive(false);
}

void HomeTips::OnUpdate() {
  if (!Home::IsIdle() || Guides::IsRunning() || Input::AnyTouch()) return Rest();
  const float before = std::exchange(rested_, rested_ + float(FrameClock::Current().delta));
  if (before < untilFirst && rested_ >= untilFirst) turns_ = StartRoutine(TakeTurns());
}

void HomeTips::Rest() {
  if (rested_ == 0) return;
  rested_ = 0;
  StopRoutine(turns_);
  OnCreated();
}

Routine HomeTips::TakeTurns() {
  for (;;) {
    const HomeTip& tip = tips[next_];
    next_ = (next_ + 1) % std::size(tips);
    if (!tip.isWorthIt()) continue;  // the last one always is
    SceneObject* const bubble = (this->*tip.bubble).Get();
    bubble->SetActive(true);
    Tween::Fade(bubble, 0, 0);
    Tween::Fade(bubble, 1, 0.2f);
    GameAnalytics::LogEvent("tooltip_show", {{"tooltip_name", tip.name}, {"location_source", "main scene"}});
    co_await Seconds(shownFor);
    Tween::Fade(bubble, 0, 0.16f).OnDone([bubble] { bubble->SetActive(false); });
    co_await Seconds(next_ == 0 ? afterLast : between);
  }
}

#include "game/tutorial/level_reward.h"

#include "engine/base/task_wait.h"
#include "game/common/level/stylist_xp_control.h"
#include "game/core/start/game_entry.h"
#include "game/core/start/game_state.h"
#include "game/ui/widgets/qz_button.h"

bool LevelReward::IsWaiting(int level) {
  const StylistXpControl& stylist = GameEntry::GetModule<StylistXpControl>();
  return stylist.Level() == level && !stylist.RewardClaimed(level) &&
         GameStateMgr::Instance().CurState == GameStateType::Home;
}

bool LevelReward::IsPast(int level) {
  const StylistXpControl& stylist = GameEntry::GetModule<StylistXpControl>();
  return stylist.Level() > level || stylist.RewardClaimed(level);
}

static const char* const present = "StylistXpPanel/claim";

static std::string NextOnTheWay() {
  for (const char* thing : {present, "StylistLevelupPanel/_claimButton"})
    if (FTUEUI::FindThing(thing)) return thing;
  // Only there the levels open. She may have gone to the missions meanwhile.
  const bool isHome = GameStateMgr::Instance().CurState == GameStateType::Home;
  return isHome ? "MenuRoleView/_xpButton" : "MenuView/Home";
}

// After a mission the track of the levels comes by itself; else the present leads there. She may as well open it herself.
Task<> LevelReward::Claim(FTUEUI& screen, bool opensByItself) {
  constexpr float ringSeconds = 6;
  const Ref<FTUEUI> self = &screen;
  const auto isTaken = [level = GameEntry::GetModule<StylistXpControl>().Level()] { return IsPast(level); };
  co_await screen.HelpUntil(
      [&, end = FrameClock::Current().time + ringSeconds] {
        return isTaken() || !NextOnTheWay().starts_with("Menu") || FrameClock::Current().time > end;
      },
      [] { return std::string(); });
  if (self && opensByItself) {
    co_await screen.Lead([&] { return isTaken() || FTUEUI::FindThing(present); }, NextOnTheWay);
    co_await Seconds(1.5f);  // she sees where it comes from
    const SceneObject* button = isTaken() ? nullptr : FTUEUI::FindThing(present);
    if (button) button->Get<QzButton>()->onClick();
  }
  if (self) co_await screen.Lead(isTaken, NextOnTheWay);
  if (!self) co_return;
  if (co_await screen.Until("StylistRewardPanel", 3)) co_await screen.UntilGone("StylistRewardPanel");
  co_await screen.UntilGone("StylistXpPanel");
}

#include "game/tutorial/level_reward.h"

#include "engine/base/task_wait.h"
#include "engine/loop/drive.h"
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

// After a mission the track of the levels comes by itself; else the present leads there.
Task<> LevelReward::Claim(FTUEUI& screen, bool opensByItself) {
  constexpr float ringSeconds = 6;
  const Ref<FTUEUI> self = &screen;
  co_await screen.Point(co_await screen.Until("StylistLevelupPanel", ringSeconds)
                            ? "StylistLevelupPanel/_claimButton"
                            : "MenuRoleView/_xpButton");
  if (!self) co_return;
  if (opensByItself && co_await screen.Until("StylistXpPanel/claim")) {
    co_await Seconds(1.5f);  // she sees where it comes from
    if (const SceneObject* button = Drive::FindVisible("StylistXpPanel/claim"))
      button->Get<QzButton>()->onClick();
  } else {
    co_await screen.Point("StylistXpPanel/claim");
  }
  if (!self) co_return;
  if (co_await screen.Until("StylistRewardPanel", 3)) co_await screen.UntilGone("StylistRewardPanel");
  co_await screen.UntilGone("StylistXpPanel");
}

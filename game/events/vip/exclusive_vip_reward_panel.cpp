/*
 * Shows the rewards of a parcel and ends when she has collected them. Show opens the panel, makes
 * a cell for each reward and waits for the answer. The button and the back key both lead to
 * Collect, which lets the rewards fly out of their cells and then gives that answer.
 */
#include "game/events/vip/exclusive_vip_reward_panel.h"

#include "engine/base/type_info.h"
#include "engine/motion/tween.h"
#include "engine/scene/template.h"
#include "game/core/basics/currency_menu_tool.h"
#include "game/core/start/game_entry.h"
#include "game/items/rewards/game_reward_item_view.h"
#include "game/items/rewards/multiply_reward_pop.h"
#include "game/ui/panels/ui_manager.h"
#include "game/ui/widgets/qz_button.h"

REGISTER_TYPE(ExclusiveVipRewardPanel)

Task<> ExclusiveVipRewardPanel::Show(RewardList rewards, std::string popupName) {
  const Ref<ExclusiveVipRewardPanel> panel =
      co_await GameEntry::GetModule<UIManager>().OpenUI<ExclusiveVipRewardPanel>(
          "ui/FTUERewardsPopup_Exclusive");
  if (!panel) co_return CurrencyMenuTool::SetAutoChange(true);  // nothing flies to the counters
  panel->popupName = popupName;
  panel->popupResult = "claim";
  panel->rewards_ = rewards;
  for (const Ref<GameReward>& reward : rewards)
    Instantiate<GameRewardItemView>("parts/RewardCell", panel->rewardRoot.Get())->InitUI(reward);
  co_await panel->answer_.Task();
}

void ExclusiveVipRewardPanel::OnCreated() {
  _collectButton->onClick.Add(this, [this] { Collect().Forget(); });
}

bool ExclusiveVipRewardPanel::OnBackButtonPress() {
  Collect().Forget();
  return true;
}

// The bow opens, and all flies out of its cell.
Task<> ExclusiveVipRewardPanel::Collect() {
  // A tap and the back key can both come here; exchange lets the first call through, so the flight
  // plays once.
  if (std::exchange(isCollected_, true)) co_return;
  _collectButton->Owner()->SetActive(false);
  Tween::Scale(bow.Get(), {1.5f, 0, 1}, 0.3f).Easing(Ease::BackIn);
  RewardCollectParameter flight;
  flight.GetSourcePositionFunc = MultiplyRewardPop::FromCells(rewardRoot);
  co_await MultiplyRewardPop::Show(rewards_, flight).Ended();
  // The panel may be on its way out by the time the flight has ended, and then it isn't answered
  // from here.
  if (!IsDying()) Answer(true);
}

#include "game/items/rewards/multiply_reward_pop.h"

#include "engine/base/task_wait.h"
#include "engine/base/type_info.h"
#include "engine/scene/template.h"
#include "engine/ui/text.h"
#include "game/core/basics/currency_menu_tool.h"
#include "game/core/start/game_entry.h"
#include "game/items/flights/fly_effect_root.h"
#include "game/items/rewards/game_reward_item_view.h"
#include "game/sound/ui_sound.h"
#include "game/ui/panels/ui_manager.h"
#include "game/ui/widgets/qz_button.h"

REGISTER_TYPE(MultiplyRewardPop)

Task<> MultiplyRewardPop::Show(RewardList rewards, std::string title) {
  const Ref<MultiplyRewardPop> popup =
      co_await GameEntry::UIManager().OpenUI<MultiplyRewardPop>("ui/MultiplyRewardPop", Arguments(rewards));
  if (!popup) co_return CurrencyMenuTool::SetAutoChange(true);
  if (!title.empty()) popup->title->SetText(title);
  co_await popup->end_.Task();
}

void MultiplyRewardPop::OnCreated() {
  claimButton->onClick.Add(this, [this] { Collect().Forget(); });
}

void MultiplyRewardPop::OnDestroyed() {
  CurrencyMenuTool::SetAutoChange(true);
  end_.Succeed();
  UIPanel::OnDestroyed();
}

void MultiplyRewardPop::OnShow(const Arguments& args) {
  UIPanel::OnShow(args);
  if (args.Count() == 0) return;
  const RewardList given = args.Get<RewardList>(0);
  for (const Ref<GameReward>& reward : given)
    Instantiate<GameRewardItemView>("parts/RewardCell", rewards.Get())->InitUI(reward);
  // A single thing has a name worth reading.
  info->Owner()->SetActive(given.size() == 1);
  if (given.size() == 1) info->SetText(given.front()->Name());
  UISound::PlaySfx("audio/sfx/rewards_collected");
}

Task<> MultiplyRewardPop::Collect() {
  if (std::exchange(isCollected_, true)) co_return;
  if (FlyEffectRoot* flights = GameEntry::UIManager().GetUIByType<FlyEffectRoot>()) {
    for (const Ref<SceneObject>& cell : rewards->Children())
      if (const GameRewardItemView* view = cell->Get<GameRewardItemView>())
        flights->Play({.reward = view->Reward(), .pos = cell->Position()});
    rewards->SetActive(false);
    co_await Seconds(0.7f);
  }
  if (!IsDying()) ClosePanel();
}

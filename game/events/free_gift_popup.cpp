/*
 * Opens the panel, fills it with the present and waits until Claim answers. The button and the
 * back key both end in Claim, which grants first and lets the reward fly afterwards.
 */
#include "game/events/free_gift_popup.h"

#include "engine/base/type_info.h"
#include "engine/motion/animator.h"
#include "engine/ui/text.h"
#include "game/common/analytics/transaction.h"
#include "game/core/start/game_entry.h"
#include "game/items/inventory/game_prop_manager.h"
#include "game/items/rewards/multiply_reward_pop.h"
#include "game/items/views/item_icon.h"
#include "game/ui/panels/ui_manager.h"
#include "game/ui/widgets/qz_button.h"

REGISTER_TYPE(FreeGiftPopup)

Task<> FreeGiftPopup::Open(std::string panel, RewardConfig present, std::function<void()> onGiven) {
  const Ref<FreeGiftPopup> popup = co_await GameEntry::GetModule<UIManager>().OpenUI<FreeGiftPopup>(panel);
  if (!popup) co_return;
  if (!popup->sceneLocation.empty()) popup->popupLocation = popup->sceneLocation;
  popup->count->SetText(std::to_string(present.count));
  for (const Ref<LoadableImage>& icon : popup->icons)
    LoadIcon(*icon, GameEntry::GetModule<GamePropManager>().GetItemConfig(present.rewardId));
  popup->present_ = std::move(present);
  // Until this is set, Claim does nothing. It must not be empty: Claim takes an empty one for a
  // present already given.
  popup->onGiven_ = std::move(onGiven);
  popup->rewardRoot->Get<Animator>()->Play("score_lose");
  co_await popup->answer_.Task();
}

void FreeGiftPopup::OnCreated() {
  loseClaimBtn->onClick.Add(this, [this] { Claim().Forget(); });
}

bool FreeGiftPopup::OnBackButtonPress() {
  // Back can't refuse the present; it collects it like the button.
  if (isShowEnd()) Claim().Forget();
  return true;
}

Task<> FreeGiftPopup::Claim() {
  // Emptied before anything else, so a second tap during the flight finds nothing to give.
  const auto onGiven = std::exchange(onGiven_, {});
  if (!onGiven) co_return;
  const Ref<FreeGiftPopup> self = this;
  const Ref<GameReward> reward =
      GameEntry::GetModule<RewardModule>().GenerateReward(PropSource::MissionReward, present_);
  reward->DoReward();
  onGiven();
  popupResult = "collect";
  Tell({reward}, {.button = button, .reason = reason});
  co_await MultiplyRewardPop::Show({reward}, {.GetSourcePositionFunc = MultiplyRewardPop::From(rewardRoot)});
  // The panel may be gone after the wait, so self is asked again before it answers.
  if (self) self->Answer(true);
}

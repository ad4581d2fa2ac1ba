/*
 * Asks whether she stops voting, and pays out her finished rounds if she does. Ask opens one of
 * two layouts, fills in the reward and waits for the answer that Keep or Leave gives. Leave claims
 * first and answers after the reward has been shown, so the caller goes on only then.
 */
#include "game/events/contest/contest_vote_leave_pop.h"

#include "engine/base/type_info.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/text.h"
#include "game/core/analytics/analytics_key.h"
#include "game/core/start/game_entry.h"
#include "game/events/contest/contest_vote.h"
#include "game/items/inventory/game_prop_manager.h"
#include "game/items/rewards/multiply_reward_pop.h"
#include "game/items/views/item_icon.h"
#include "game/services/vibration_module.h"
#include "game/ui/panels/ui_manager.h"
#include "game/ui/widgets/qz_button.h"

REGISTER_TYPE(ContestVoteLeavePop)

Task<bool> ContestVoteLeavePop::Ask(bool isRoundOver) {
  const bool isForReward = isRoundOver || ContestVote::HasReward();
  const Ref<ContestVoteLeavePop> popup =
      co_await GameEntry::GetModule<UIManager>().OpenUI<ContestVoteLeavePop>(
          isForReward ? "ui/ContestVoteLeave2Popup" : "ui/ContestVoteLeavePopup");
  // Without a popup, a finished round returns false and voting goes on, while a wish to go returns
  // true.
  if (!popup) co_return !isRoundOver;
  popup->popupOpenType = AnalyticsKey::GetOpenType(isRoundOver);
  popup->popupLocation = AnalyticsKey::Location_FashionContest;
  // Stands unless Leave replaces it.
  popup->popupResult = "keep_voting";
  const RewardConfig reward = ContestVote::Reward();
  LoadIcon(*popup->m_Icon, GameEntry::GetModule<GamePropManager>().GetItemConfig(reward.rewardId));
  popup->m_TxtCount->SetText(std::to_string(reward.count));
  const bool leaves = co_await popup->answer_.Task();
  co_return leaves;
}

void ContestVoteLeavePop::OnCreated() {
  _closeBtn->onClick.Add<&ContestVoteLeavePop::Keep>(this);
  m_BtnKeep->onClick.Add<&ContestVoteLeavePop::Keep>(this);
  m_BtnLeave->onClick.Add(this, [this] { Leave().Forget(); });
}

void ContestVoteLeavePop::Keep() {
  if (!isLeaving_) Answer(false);
}

bool ContestVoteLeavePop::OnBackButtonPress() {
  Keep();
  return true;
}

Task<> ContestVoteLeavePop::Leave() {
  // Keeps a second press from claiming again, and makes Keep and the back key powerless while the
  // reward is shown.
  if (std::exchange(isLeaving_, true)) co_return;
  const Ref<ContestVoteLeavePop> self = this;
  GameEntry::GetModule<VibrationModule>().GetVibrationService().PlayPreset(VibrationPresetType::Selection);
  // Has to be read before Claim, which sets the count of rounds to zero.
  popupResult = ContestVote::HasReward() ? "claim" : "leave";
  const RewardList rewards = ContestVote::Claim();
  if (!rewards.empty())
    co_await MultiplyRewardPop::Show(rewards,
                                     {.GetSourcePositionFunc = MultiplyRewardPop::From(m_Icon->Owner())});
  if (self && !IsDying()) Answer(true);
}

/*
 * Opens a popup for a present that has already been granted, fills in its texts and rewards, and
 * returns to the caller once the popup is gone. The button and the back key lead to the same
 * claim, which plays the rewards' pop and then closes the panel. Nothing is added to her inventory
 * in this code.
 */
#include "game/settings/coupons/coupon_reward_ui.h"

#include "engine/base/task_wait.h"
#include "engine/base/type_info.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/text.h"
#include "game/core/basics/currency_menu_tool.h"
#include "game/core/start/game_entry.h"
#include "game/core/tables/multilingual_module.h"
#include "game/items/rewards/game_mission_reward_layout.h"
#include "game/items/rewards/multiply_reward_pop.h"
#include "game/ui/panels/ui_manager.h"
#include "game/ui/widgets/qz_button.h"

REGISTER_TYPE(CouponRewardUI)

Task<> CouponRewardUI::Show(CouponPresent present) {
  const Ref<CouponRewardUI> popup =
      co_await GameEntry::GetModule<UIManager>().OpenUI<CouponRewardUI>("ui/services/CouponRewardUI");
  // GrantAndShow makes the same call when there is nothing to show; here it covers a popup that
  // did not open.
  if (!popup) co_return CurrencyMenuTool::SetAutoChange(true);
  popup->Init(std::move(present));
  co_await Until([popup] { return !popup || popup->IsDying(); });
}

void CouponRewardUI::Init(CouponPresent present) {
  const auto textOr = [](const std::string& own, std::string_view key) {
    return own.empty() ? GameMultilingualModule::GetLocalizationText(key) : own;
  };
  popupName = present.NameForAnalytics();
  rewardTitle->SetText(textOr(present.title, "txt_Coupon_Reward_Title_Default"));
  rewardedMessage->SetText(textOr(present.message, "txt_Coupon_Reward_Message_Default"));
  rewards_ = std::move(present.shownRewards);
  rewardContent->Init(rewards_);
  claimButton->onClick.Add(this, [this] { Claim().Forget(); });
}

Task<> CouponRewardUI::Claim() {
  // exchange returns the old value: the first call reads false and goes on, a back key after the
  // tap reads true and leaves.
  if (std::exchange(isClaimed_, true)) co_return;
  popupResult = "claim";
  claimButton->SetInteractable(false);
  co_await MultiplyRewardPop::Show(
      rewards_, {.GetSourcePositionFunc = MultiplyRewardPop::FromCells(rewardContent->Owner())});
  // The panel may have begun to die while the pop was awaited.
  if (!IsDying()) ClosePanel();
}

bool CouponRewardUI::OnBackButtonPress() {
  Claim().Forget();
  return true;
}

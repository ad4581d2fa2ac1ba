// CouponRewardUI: shows what was in a coupon. It is hers already; "Collect" only sends it to its places.
#pragma once
#include "game/settings/coupons/coupons.h"
#include "game/ui/panels/ui_panel.h"

class GameMissionRewardLayout;
class QzButton;
class Text;

class CouponRewardUI : public UIPanel {
 public:
  static Task<> Show(CouponPresent present);  // ends when it has gone

  Ref<Text> rewardTitle, rewardedMessage;
  Ref<GameMissionRewardLayout> rewardContent;
  Ref<QzButton> claimButton;
  COMPONENT(UIPanel, rewardTitle, rewardedMessage, rewardContent, claimButton)

 protected:
  bool OnBackButtonPress() override;

 private:
  void Init(CouponPresent present);
  Task<> Claim();

  RewardList rewards_;
  bool isClaimed_ = false;
};

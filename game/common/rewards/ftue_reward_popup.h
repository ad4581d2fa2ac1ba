// FTUERewardPopup: a present from whoever guides her, with words of their own.
//
//   const Ref<FTUERewardPopup> popup = co_await FTUERewardPopup::Create(rewards, title, content);
//   if (popup) { PointAt(popup->collectButton); co_await popup->WaitForCollectAsync(); co_await popup->PlayMultiRewardAsync(); }
#pragma once
#include <string>

#include "game/common/rewards/reward_presentation_popup.h"

class FTUERewardPopup : public RewardPresentationPopup {
 public:
  static Task<Ref<FTUERewardPopup>> Create(RewardList rewards, std::string title, std::string content,
                                           std::string path = "ui/FTUERewardsPopup");
  COMPONENT(RewardPresentationPopup)
};

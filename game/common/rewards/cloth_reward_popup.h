// ClothRewardPopup: what events, offers and levels open after they have granted something:
//
//   co_await ClothRewardPopup::OpenAsync(rewards);                                  // ends when all has arrived
//   co_await ClothRewardPopup::OpenAsync(rewards, {.title = LevelName(7), .isForced = true});
//
// Things to wear are presented until she collects them. Anything else flies home at once, unless it is forced.
#pragma once
#include <string>

#include "game/common/rewards/reward_presentation_popup.h"

struct PopupReport {  // what analytics learn of it; empty: as usual
  std::string name, result, location, openType;
};

struct ClothRewardOptions {
  std::string title, subTitle;  // texts; empty: the usual ones
  std::string panel = "ui/ClothRewardPopup";
  PopupReport report;
  Ref<SceneObject> target;  // things to wear fly there instead of to the wardrobe
  Ref<SceneObject> source;  // where the rewards are shown already, if nothing is presented
  bool isForced = false;
  bool isBoxed = false;  // a single piece to wear comes out of a closed box, where the panel has one
};

class ClothRewardPopup : public RewardPresentationPopup {
 public:
  bool isBoxed = false;  // as its options say

  static Task<> OpenAsync(RewardList rewards, ClothRewardOptions options = {});
  COMPONENT(RewardPresentationPopup)
};

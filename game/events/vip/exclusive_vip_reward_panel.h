// ExclusiveVipRewardPanel: somebody stands at the door with a parcel that came while she was away.
#pragma once
#include "game/items/rewards/reward_module.h"
#include "game/ui/panels/ui_panel.h"

class QzButton;

class ExclusiveVipRewardPanel : public AnsweredPanel<> {
 public:
  Ref<SceneObject> rewardRoot, bow;
  Ref<QzButton> _collectButton;

  // What is hers already flies home when she collects it. Ends with that.
  static Task<> Show(RewardList rewards, std::string popupName);
  COMPONENT(UIPanel, rewardRoot, bow, _collectButton)

 protected:
  void OnCreated() override;
  bool OnBackButtonPress() override;

 private:
  Task<> Collect();
  RewardList rewards_;
  bool isCollected_ = false;
};

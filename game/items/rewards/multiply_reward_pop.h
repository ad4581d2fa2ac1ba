// MultiplyRewardPop: shows what the player has just got; on "Collect" it flies to where it belongs.
#pragma once
#include "engine/base/task.h"
#include "game/items/rewards/reward_module.h"
#include "game/ui/panels/ui_panel.h"

class QzButton;
class Text;

class MultiplyRewardPop : public UIPanel {
 public:
  Ref<Text> title, info;
  Ref<SceneObject> rewards;
  Ref<QzButton> claimButton;

  static Task<> Show(RewardList rewards, std::string title = {});  // ends when she has collected them
  void OnShow(const Arguments& args) override;
  COMPONENT(UIPanel, title, info, rewards, claimButton)

 protected:
  void OnCreated() override;
  void OnDestroyed() override;

 private:
  Task<> Collect();
  bool isCollected_ = false;
  TaskSource<> end_;
};

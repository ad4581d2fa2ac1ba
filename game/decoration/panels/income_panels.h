// What studios earn: DecoSubletPop says how it begins, DecoSubletPausePop which studios lack a piece, and DecoSubletPayMultiPanel what was
// in the jar; a video doubles it.
#pragma once
#include "game/items/rewards/reward_module.h"
#include "game/ui/panels/ui_panel.h"

class DecoStudioItem;
class QzButton;
class RvMultiplyUIClaimButton;
class Text;

class DecoSubletPop : public UIPanel {
 public:
  Ref<QzButton> _maskButton, _closeButton, _confirmButton;
  void OnShow(const Arguments& args) override;
  COMPONENT(UIPanel, _maskButton, _closeButton, _confirmButton)

 protected:
  bool OnBackButtonPress() override;
  const char* agreed_ = "nice";  // what analytics learn when she presses the large button

 private:
  void End(const char* result);
};

class DecoSubletPausePop : public DecoSubletPop {
 public:
  Ref<DecoStudioItem> studio1;
  void OnShow(const Arguments& args) override;
  COMPONENT(DecoSubletPop, studio1)
};

class DecoSubletPayMultiPanel : public UIPanel {
 public:
  Ref<Text> amount;
  Ref<QzButton> claimButton;
  Ref<RvMultiplyUIClaimButton> rvClaimBtn;
  Ref<SceneObject> rewardLayout, buttonRoot;

  static Task<> Present(Ref<GameReward> reward);  // it is hers already
  COMPONENT(UIPanel, amount, claimButton, rvClaimBtn, rewardLayout, buttonRoot)

 protected:
  bool OnBackButtonPress() override;

 private:
  void Show(const Ref<GameReward>& reward);
  void Collect(const char* result);
  Task<> Fly();
  Ref<GameReward> reward_;
  bool isCollected_ = false;
};

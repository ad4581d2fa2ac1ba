// What she is told of her studios: DecoGiftPanel, that they are hers, with the first plant; DecoExpansionPanel, that her keys open
// something. What that is, reward_panel.h shows.
#pragma once
#include "game/ui/panels/ui_panel.h"

class LoadableImage;
class QzButton;
class Text;

class DecoGiftPanel : public UIPanel {
 public:
  Ref<QzButton> collectButton;
  void OnShow(const Arguments& args) override;
  COMPONENT(UIPanel, collectButton)

 protected:
  void OnPlayShowEnd() override;
  bool OnBackButtonPress() override {  // it is a present: there is only one thing to press
    Collect();
    return true;
  }

 private:
  void Collect();
};

class DecoExpansionPanel : public UIPanel {
 public:
  Ref<LoadableImage> _imageIcon;
  Ref<Text> _rewardName, _rewardDes;
  Ref<QzButton> _claimButton;
  void OnShow(const Arguments& opensStudioAndPlaces) override;
  COMPONENT(UIPanel, _imageIcon, _rewardName, _rewardDes, _claimButton)

 protected:
  bool OnBackButtonPress() override;
};

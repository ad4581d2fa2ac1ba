// ClientRewardPopup: somebody who brings missions from now on presents herself.
#pragma once
#include "game/ui/panels/ui_panel.h"

class LoadablePicture;
class QzButton;
class Text;

class ClientRewardPopup : public UIPanel {
 public:
  Ref<Text> _rewardName, _rewardDesc, story;
  Ref<LoadablePicture> guest;
  Ref<QzButton> _claimButton, closeButton;

  static Task<> PresentAll();  // who came since the last time, one after the other
  void OnShow(const Arguments& args) override;
  COMPONENT(UIPanel, _rewardName, _rewardDesc, story, guest, _claimButton, closeButton)

 protected:
  void OnCreated() override;
  bool OnBackButtonPress() override;

 private:
  void Leave();
  bool hasClaimed_ = false;
};

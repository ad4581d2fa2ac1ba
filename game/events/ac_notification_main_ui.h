// AcNotificationMainUI: the banners at home. They come one after the other while she rests there, and never over anything
// else. Once she has followed one, the others wait for her next return.
#pragma once
#include "game/ui/panels/ui_panel.h"

class AcNotificationBase;
class AcNotificationItemView;

class AcNotificationMainUI : public UIPanel {
 public:
  Ref<AcNotificationItemView> banner;
  COMPONENT(UIPanel, banner)

 protected:
  void OnCreated() override;
  void OnUpdate() override;
  void OnDestroyed() override;
  bool OnBackButtonPress() override { return false; }

 private:
  void ShowNext();

  std::unique_ptr<AcNotificationBase> shown_;
  bool isOccasion_ = true;
  float rested_ = 0;  // seconds
};

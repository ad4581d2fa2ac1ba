// HomeRvUIPanel: a small card at the left edge of the home or the studio: a video for a present, for some seconds. When she does
// something else it steps aside, and comes back after.
#pragma once
#include "game/rewarded_video/home/home_rv_offer.h"
#include "game/ui/panels/ui_panel.h"

class GameTimeText;
class QzButton;
class Slider;

class HomeRvUIPanel : public UIPanel {
 public:
  Ref<SceneObject> m_Root, reward;
  Ref<GameTimeText> timerText;
  Ref<Slider> timerBar;
  Ref<QzButton> button;

  // Ends when all has been shown that follows a watched video.
  static Task<HomeRvEndType> OpenOffer(const HomeRvConfig& config, float seconds);
  COMPONENT(UIPanel, m_Root, reward, timerText, timerBar, button)

 protected:
  void OnCreated() override;
  void OnUpdate() override;
  void OnDestroyed() override;
  bool OnBackButtonPress() override { return false; }

 private:
  void Show(const HomeRvOffer& offer, float seconds);
  void StepAside(bool isAside);
  RvStrategyUIHelper& Helper() const;

  const HomeRvOffer* offer_ = nullptr;  // as long as it is open
  TaskSource<HomeRvEndType> end_;
  bool isOfStudio_ = false;  // it stays there when she leaves
  float seconds_ = 0, left_ = 0, idle_ = 0;
  bool isAside_ = true;
};

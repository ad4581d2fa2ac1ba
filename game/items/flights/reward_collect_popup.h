// RewardCollectPopup: carries pictures of rewards over the screen, to the wardrobe's place in the menu or wherever else.
//
//   co_await RewardCollectPopup::Fly(reward, cell, parameter);   // ends as it arrives, always
#pragma once
#include "engine/base/task.h"
#include "game/items/flights/reward_collect_parameter.h"
#include "game/ui/panels/ui_panel.h"

class LoadableImage;
class MenuFlyRewardCollectView;

class RewardCollectPopup : public UIPanel {
 public:
  Ref<LoadableImage> picture;             // the original of what flies
  Ref<MenuFlyRewardCollectView> landing;  // the menu's entrance, above everything
  Ref<SceneObject> entrance;              // stands in for it while there is no menu

  static Task<> Fly(Ref<GameReward> reward, Ref<SceneObject> from, RewardCollectParameter parameter);
  COMPONENT(UIPanel, picture, landing, entrance)

 protected:
  void OnCreated() override;

 private:
  Task<> Carry(Ref<GameReward> reward, Ref<SceneObject> from, RewardCollectParameter parameter);
  void ShowLanding();
  Task<> CloseLater();
  int inAir_ = 0;
};

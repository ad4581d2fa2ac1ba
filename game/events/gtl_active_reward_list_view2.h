// GTLActiveRewardListView2: the strip of presents in the popups of events: all that can be won there. The part PresentRail.
#pragma once
#include <string>
#include <vector>

#include "engine/scene/component.h"
#include "game/items/rewards/reward_config.h"

class SceneObject;

class GTLActiveRewardListView2 : public Component {
 public:
  Ref<SceneObject> cell;                                   // the original
  void ShowUI(const std::vector<RewardConfig>& presents);  // clothes first, then what is counted
  COMPONENT(Component, cell)

 private:
  SceneObject& Add(const std::string& id);
};

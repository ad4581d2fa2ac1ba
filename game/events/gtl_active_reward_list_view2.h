// GTLActiveRewardListView2: the strip of presents in the popups of events: all that can be won there. The part PresentStrip.
#pragma once
#include <string>
#include <vector>

#include "engine/scene/component.h"

class SceneObject;
struct RewardConfig;

class GTLActiveRewardListView2 : public Component {
 public:
  Ref<SceneObject> cell;  // the original
  void ShowUI(const std::vector<std::string>& pieces);
  void ShowUI(const std::vector<RewardConfig>& presents);  // cells that have a `count` tell how many
  COMPONENT(Component, cell)

 private:
  SceneObject& AddCell(const std::string& id);
};

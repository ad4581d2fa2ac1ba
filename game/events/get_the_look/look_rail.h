// GTLActiveRewardListView: the pieces of a look on a rail, two on each stretch of it (parts/RailGroup). With a
// ScrollRectContentAnimation beside its ScrollView they grow towards the middle: "open ui/gallery/Rail".
#pragma once
#include <string>
#include <vector>

#include "engine/scene/component.h"

class SceneObject;

class GTLActiveRewardListView : public Component {
 public:
  Ref<SceneObject> group;  // the original of two pieces
  void ShowUI(const std::vector<std::string>& pieces);
  COMPONENT(Component, group)
};

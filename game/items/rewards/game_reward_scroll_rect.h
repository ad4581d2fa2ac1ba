// GameRewardScrollRect: rewards in rows of two: up to four stand in the middle, more of them scroll.
#pragma once
#include <functional>
#include <vector>

#include "engine/base/routine.h"
#include "engine/scene/component.h"

class GameRewardItemGroup;
class RectMask;
class SceneObject;
class ScrollView;
class GameReward;

class GameRewardScrollRect : public Component {
 public:
  Ref<ScrollView> scrollRect;
  Ref<SceneObject> centerRoot;
  Ref<GameRewardItemGroup> twoElement, oneElement;  // originals of the rows
  Ref<RectMask> mask;

  void Init(const std::vector<Ref<GameReward>>& rewards);  // once for each view
  void SetRewardActive(bool active);
  void PlayShow(std::function<void()> endAction = {});  // one after the other
  // Null when it is not among them.
  SceneObject* GetRewardItemView(const Ref<GameReward>& reward) const;
  const std::vector<Ref<GameRewardItemGroup>>& RewardElements() const { return _elements; }
  COMPONENT(Component, scrollRect, centerRoot, twoElement, oneElement, mask)

 private:
  Routine ShowEach(std::function<void()> endAction);
  std::vector<Ref<GameRewardItemGroup>> _elements;
};

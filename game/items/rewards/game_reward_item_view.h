// GameRewardItemView: one reward in a popup (parts/RewardCell): its icon, how many, and how rare it is.
#pragma once
#include <vector>

#include "engine/scene/component.h"

class Animator;
class LoadableImage;
class SceneObject;
class Text;
class GameReward;

class GameRewardItemView : public Component {
 public:
  Ref<LoadableImage> icon, itemIcon;  // of what is counted, and of what is owned once
  Ref<SceneObject> footer;
  Ref<Text> label;  // in it: how many

  void InitUI(const Ref<GameReward>& reward);
  const Ref<GameReward>& Reward() const { return reward_; }
  LoadableImage* ShownIcon() const;
  // The one below `parent` that shows this very reward; null when none does.
  static SceneObject* CellOf(const SceneObject* parent, const GameReward& reward);
  void SetActive(bool active);  // seen or not; it keeps its place
  void PlayShow();
  void PlayRvEffect();  // the number grows to what a video has made of it
  void StopAnimator();
  COMPONENT(Component, icon, itemIcon, footer, label)

 private:
  bool IsCounted() const;
  Ref<GameReward> reward_;
};

// One or two of them side by side.
class GameRewardItemGroup : public Component {
 public:
  std::vector<Ref<GameRewardItemView>> _rewardNumberItemViews;
  void SetReward(const Ref<GameReward>& left, const Ref<GameReward>& right = nullptr);
  COMPONENT(Component, _rewardNumberItemViews)
};

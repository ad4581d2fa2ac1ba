// FashionWeekItemNodeView: a pocket of the coat, and the present that looks out of it (parts/CoatPocket).
#pragma once
#include "engine/base/enumeration.h"
#include "engine/base/math.h"
#include "engine/scene/component.h"

class Image;
class LoadableImage;
class QzButton;
class Text;
struct RewardConfig;

// IAP: only the pass opens it. Lock: its button is still open.
ENUM(InfoRewardState, int, None = 0, IAP = 1, Lock = 2, Claim = 3, Finish = 4)

class FashionWeekItemNodeView : public Component {
 public:
  Ref<SceneObject> light, rewardRoot, finish, claim, lock, countRoot;
  Ref<Image> cell, pocket;
  Ref<LoadableImage> icon;
  Ref<Text> count, label;  // label: of `claim`
  Color firstColor, otherColor;

  void Init(const RewardConfig& present, const std::string& weekId);
  void UpdateState(InfoRewardState state);
  void MarkFirst(bool isFirst);  // of all that can be collected, only one is berry
  InfoRewardState State() const { return state_; }
  QzButton& Button() const;
  COMPONENT(Component, light, rewardRoot, finish, claim, lock, countRoot, cell, pocket, icon, count, label,
            firstColor, otherColor)

 private:
  InfoRewardState state_ = InfoRewardState::None;
  bool isCounted_ = false;
};

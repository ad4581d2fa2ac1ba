// ItemFlyEffect: the icon of a reward that shrinks on its way to a target.
#pragma once
#include "engine/scene/component.h"

class LoadableImage;
class GameReward;

class ItemFlyEffect : public Component {
 public:
  Ref<LoadableImage> itemIcon;
  Ref<SceneObject> itemFlyTarget;
  void PlayFlyAni(const GameReward& reward);
  COMPONENT(Component, itemIcon, itemFlyTarget)
};

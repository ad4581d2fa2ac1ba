// GameSingleClothRewardItemView: one piece to wear, large, with its collection and how much of that she has.
#pragma once
#include "engine/scene/component.h"

class GameReward;
class LoadableImage;
class SceneObject;
class Text;
class Slider;

class GameSingleClothRewardItemView : public Component {
 public:
  Ref<LoadableImage> clothIcon, collectionIcon;
  Ref<SceneObject> piece;  // its frame and jewels
  Ref<Text> clothType, collectionName, collectionAmount;
  Ref<Slider> collectionProgressBar;

  bool SetReward(const GameReward& reward);  // false: it is no piece of a collection
  SceneObject* GetRewardGameObject() const;  // what flies away
  COMPONENT(Component, clothIcon, collectionIcon, piece, clothType, collectionName, collectionAmount,
            collectionProgressBar)
};

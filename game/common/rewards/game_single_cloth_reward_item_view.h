// GameSingleClothRewardItemView: one piece to wear, large, with its collection and how much of that she has.
#pragma once
#include <string>

#include "engine/base/task.h"
#include "engine/scene/component.h"

class GameReward;
class PiecePreview;
class LoadableImage;
class SceneObject;
class Text;
class Slider;

class GameSingleClothRewardItemView : public Component {
 public:
  Ref<LoadableImage> clothIcon, collectionIcon;
  Ref<PiecePreview> turning;  // takes the icon's place when its model is there
  Ref<SceneObject> piece;     // its frame and jewels
  Ref<Text> clothType, collectionName, collectionAmount;
  Ref<Slider> collectionProgressBar;

  bool SetReward(const GameReward& reward);  // false: it is no piece of a collection
  SceneObject* TakeRewardGameObject();       // what flies away: it stands still from now on
  COMPONENT(Component, clothIcon, turning, collectionIcon, piece, clothType, collectionName, collectionAmount,
            collectionProgressBar)

 private:
  Task<> Turn(std::string id);
};

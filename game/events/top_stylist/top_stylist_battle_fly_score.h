// TopStylistBattleFlyScore: what a part of her look is worth. It appears beside the piece, and flies into her card.
#pragma once
#include <functional>

#include "engine/ui/image.h"

class Text;
struct ScoreCategoryData;

class TopStylistBattleFlyScore : public Component {
 public:
  Ref<Image> side, dressIcon;
  Ref<Text> scoreText;
  Color mineColor;                   // of the side, for the player's points
  SpriteName bonusIcon, makeupIcon;  // of what is no piece

  void Fly(const ScoreCategoryData& part, bool isMine, Ref<SceneObject> to, std::function<void()> onLanded);
  COMPONENT(Component, side, dressIcon, scoreText, mineColor, bonusIcon, makeupIcon)

 private:
  Routine Go(Ref<SceneObject> to, std::function<void()> onLanded);
};

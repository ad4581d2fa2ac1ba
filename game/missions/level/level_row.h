// LevelRow: a level on the tape: what it brings, and whether that was taken.
#pragma once
#include "engine/scene/component.h"

class LoadableImage;
class QzButton;
class Text;

class LevelRow : public Component {
 public:
  Ref<Text> name, xp;
  Ref<SceneObject> card, taken, locked, waiting, reached;  // waiting: its frame and button
  Ref<LoadableImage> reward;
  Ref<QzButton> claim;

  void Show(int level);
  COMPONENT(Component, name, xp, card, taken, locked, waiting, reached, reward, claim)
};

// LevelRow: a level on the dressmaker's tape, with what it brings. The player herself stands at her own.
#pragma once
#include <memory>

#include "engine/scene/component.h"

class LoadableImage;
class Picture2D;
class QzButton;
class Text;
class Texture;

class LevelRow : public Component {
 public:
  Ref<Text> name, xp, points;
  Ref<SceneObject> card, content, string, number, reached, button, buttonDone, herself;
  Ref<SceneObject> waiting, taken, next, later, locked;  // what the card looks like
  Ref<Picture2D> head;
  Ref<LoadableImage> reward;
  Ref<QzButton> claim;

  static bool showsIds;  // for debugging: of the rewards, in place of the levels' names
  void Show(int level, const std::shared_ptr<const Texture>& portrait);
  COMPONENT(Component, name, xp, points, card, content, string, number, reached, button, buttonDone, herself,
            waiting, taken, next, later, locked, head, reward, claim)
};

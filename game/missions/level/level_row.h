// LevelRow: a level on the dressmaker's tape, with what it brings. The player herself stands at her own.
#pragma once
#include <memory>

#include "engine/scene/component.h"

class Image;
class LoadableImage;
class Picture2D;
class QzButton;
class Text;
class Texture;

class LevelRow : public Component {
 public:
  Ref<Text> name, xp, points;
  Ref<Image> reached;  // the tape, as far as she has come
  Ref<SceneObject> card, content, string, number, button, buttonDone, herself;
  Ref<SceneObject> waiting, taken, next, later, locked;  // what the card looks like
  Ref<Picture2D> head;
  Ref<LoadableImage> reward;
  Ref<QzButton> claim;

  static bool showsIds;  // for debugging: of the rewards, in place of the levels' names
  void Show(int level, int total, const std::shared_ptr<const Texture>& portrait);  // total: of her points
  void Fill(int total);
  void LightUp();  // she has just come here
  COMPONENT(Component, name, xp, points, card, content, string, number, reached, button, buttonDone, herself,
            waiting, taken, next, later, locked, head, reward, claim)

 private:
  int level_ = 0;
};

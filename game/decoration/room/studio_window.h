// StudioWindow: a small picture of a studio, as she has furnished it. What isn't open yet shows what it could become.
#pragma once
#include "engine/base/task.h"
#include "engine/scene/component.h"

class DecoStudio;
class LoadableImage;
class Picture2D;

class StudioWindow : public Component {
 public:
  Ref<LoadableImage> usual;  // a picture that is drawn already
  Ref<Picture2D> own;

  void Show(DecoStudio* studio, const std::string& picture);  // null: it is still being built
  COMPONENT(Component, usual, own)

 private:
  Task<> ShowOwn(DecoStudio& studio, std::string picture);
  int shown_ = 0;  // the last wish counts
};

// AvatarSelectionTextTip: a word over the button of the first steps, for a moment: first a face, then on.
#pragma once
#include "engine/scene/component.h"

class SceneObject;
class Text;

class AvatarSelectionTextTip : public Component {
 public:
  Ref<Text> label;

  static Ref<AvatarSelectionTextTip> Create(const std::string& text, SceneObject* over);
  void Hide();  // it destroys itself
  COMPONENT(Component, label)

 private:
  bool isHidden_ = false;
};

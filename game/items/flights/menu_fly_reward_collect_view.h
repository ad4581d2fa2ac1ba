// MenuFlyRewardCollectView: a copy of an entrance of the home menu above all panels: flying items land on it.
#pragma once
#include "engine/base/routine.h"
#include "engine/scene/component.h"

class Canvas;

class MenuFlyRewardCollectView : public Component {
 public:
  Ref<SceneObject> followTarget;  // the entrance
  Ref<SceneObject> scaleRoot;     // holds the copy, and pulses
  Ref<Canvas> canvas;
  Ref<SceneObject> background;

  void Show();
  void CreateTarget();
  void PlayAnimation();  // something has landed
  Routine WaitToHide();  // ends when the last pulse has, and the copy is gone
  COMPONENT(Component, followTarget, scaleRoot, canvas, background)

 private:
  Ref<SceneObject> cloneTarget;
  bool m_InPlayAnimation = false;
};

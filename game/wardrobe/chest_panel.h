// ChestPanel: the chest at the end of the wardrobe's bar flies to the middle of the screen and opens.
#pragma once
#include "engine/base/math.h"
#include "engine/base/task.h"
#include "game/ui/panels/ui_panel.h"

class ChestPanel : public UIPanel {
 public:
  Ref<SceneObject> chest, closed, open, light;
  static Task<> Open(Vector3 from);  // ends when it is open, or can't be shown
  COMPONENT(UIPanel, chest, closed, open, light)

 private:
  Task<> Fly(Vector3 from);
};

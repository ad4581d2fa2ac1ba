// A popup that can stand right above the background of the home scene, behind its 3D things.
#pragma once
#include "game/ui/panels/ui_panel.h"

class TopOrderPopup : public UIPanel {
 public:
  // Its order among all canvases; -1: just above the home scene's background, if there is one. It holds until
  // the panel is placed in a layer again.
  void SetTopOrder(int order = -1);
  COMPONENT(UIPanel)
};

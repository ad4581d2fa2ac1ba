// TopStylistStartRoundView: the curtain opens on the stage, and a sign says which round is shown.
#pragma once
#include "engine/base/task.h"
#include "game/ui/panels/ui_panel.h"

class Text;

class TopStylistStartRoundView : public UIPanel {
 public:
  Ref<Text> titleText;

  static Task<> Play(int roundIndex);
  COMPONENT(UIPanel, titleText)

 protected:
  bool OnBackButtonPress() override { return true; }  // it ends by itself
};

// StoreSalePopup: tells of the sale at home. Its sign then becomes the button beside her.
#pragma once
#include "game/ui/panels/ui_panel.h"

class GameTimeText;
class QzButton;

class StoreSalePopup : public UIPanel {
 public:
  Ref<QzButton> closeButton, goButton;
  Ref<SceneObject> sign, clock;

  void OnShow(const Arguments& args) override;
  COMPONENT(UIPanel, closeButton, goButton, sign, clock)

 protected:
  void OnCreated() override;
  bool OnBackButtonPress() override;

 private:
  void Leave();
};

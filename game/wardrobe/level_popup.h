// StarUpExpPopup: how far the wardrobe's next level is, and what brings it nearer.
#pragma once
#include "game/ui/panels/ui_panel.h"

class QzButton;
class Slider;
class Text;

class StarUpExpPopup : public UIPanel {
 public:
  Ref<Text> title, m_ProgressText;
  Ref<Slider> bar;
  Ref<QzButton> m_ButtonClose, m_ButtonOk;
  Ref<QzButton> dim;  // a tap beside the card closes it, too
  void OnShow(const Arguments& args) override;
  COMPONENT(UIPanel, title, m_ProgressText, bar, m_ButtonClose, m_ButtonOk, dim)

 protected:
  void OnCreated() override;
  bool OnBackButtonPress() override;
};

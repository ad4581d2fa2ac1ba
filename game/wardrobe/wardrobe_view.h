// WardrobeView: all collections below the player's own character. A tap on a piece shows what it is worth.
#pragma once
#include "game/ui/panels/ui_panel.h"

class QzButton;
class Text;
class WardrobeList;

class WardrobeView : public UIPanel {
 public:
  Ref<QzButton> back;
  Ref<WardrobeList> list;
  Ref<Text> pieces, power;
  void OnShow(const Arguments& args) override;
  void OnHide(std::function<void()> onPlayHideEnd) override;
  COMPONENT(UIPanel, back, list, pieces, power)

 protected:
  void OnCreated() override;
  bool OnBackButtonPress() override;

 private:
  void Fill();
};

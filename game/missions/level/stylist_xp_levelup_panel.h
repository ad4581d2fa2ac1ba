// StylistXpLevelupPanel: she has reached a new level. From here she goes on to the track of the levels, where its present waits.
#pragma once
#include "game/ui/panels/ui_panel.h"

class Picture2D;
class QzButton;
class Text;

class StylistXpLevelupPanel : public UIPanel {
 public:
  Ref<Text> textLevel, words;
  Ref<Picture2D> herself;
  Ref<QzButton> _claimButton;
  void OnShow(const Arguments& args) override;
  COMPONENT(UIPanel, textLevel, words, herself, _claimButton)

 protected:
  void OnCreated() override;
  bool OnBackButtonPress() override;

 private:
  void Leave();
};

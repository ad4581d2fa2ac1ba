// DARTeaserView: the album begins with the next day, and this tells when.
#pragma once
#include "game/ui/panels/ui_panel.h"

class Text;

class DARTeaserView : public UIPanel {
 public:
  static constexpr const char* path = "ui/DailyActivityReward/DARTeaserPopup";
  Ref<Text> timer;
  COMPONENT(UIPanel, timer)

 protected:
  void OnUpdate() override;
};

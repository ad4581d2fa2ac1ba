// ForceUpdatePopup: there is a newer version of the game. It lies above everything, also above the loading screen.
#pragma once
#include "engine/base/task.h"
#include "game/services/updates/update_check.h"
#include "game/ui/panels/ui_panel.h"

class QzButton;

class ForceUpdatePopup : public UIPanel {
 public:
  static constexpr int order = 20001;

  Ref<QzButton> updateButton, laterButton, exitButton;  // only a hint can wait until later

  static Task<> Show(UpdateRequirement requirement);  // ends when it has gone
  void OnInit(const std::string& name) override;
  COMPONENT(UIPanel, updateButton, laterButton, exitButton)

 private:
  void Choose(const char* choice);
  bool isMandatory_ = false;
};

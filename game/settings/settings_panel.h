// SettingsPanel: five switches, the ways to us and to the pages about her rights, and the player's name and id.
#pragma once
#include "engine/base/task.h"
#include "game/ui/panels/ui_panel.h"

class Picture2D;
class QzButton;
class SettingsToggle;
class Button;

class SettingsPanel : public UIPanel {
 public:
  Ref<SceneObject> title, changeNameGo;  // the name takes the title's place once she has been asked for one
  Ref<Picture2D> head;
  Ref<QzButton> closeButton;
  Ref<Button> maskButton;
  Ref<SettingsToggle> musicToggle, soundToggle, vibrationToggle, batterySaveToggle, highQualityToggle;
  Ref<QzButton> privacySettingsButton, privacyPolicyButton, termsOfUseButton, contactUsButton,
      couponButtonLarge;

  void OnInit(const std::string& name) override;
  COMPONENT(UIPanel, title, changeNameGo, head, closeButton, maskButton, musicToggle, soundToggle,
            vibrationToggle, batterySaveToggle, highQualityToggle, privacySettingsButton, privacyPolicyButton,
            termsOfUseButton, contactUsButton, couponButtonLarge)

 private:
  void InitSwitches();
  void InitButtons();
  void ShowHead();
};

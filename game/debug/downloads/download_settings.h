// SettingsUI: how the game downloads, to be changed while it runs. The changes are kept for the next start.
#pragma once
#include "game/ui/panels/ui_panel.h"

class Dropdown;
class InputField;
class Toggle;

class SettingsUI : public UIPanel {
 public:
  Ref<InputField> maxConcurrentField, minRequestField;
  Ref<Toggle> bgDownloadToggle, prepareExtraToggle, loadExtraToggle;
  Ref<Dropdown> loadModeDropdown, prepareModeDropdown;
  COMPONENT(UIPanel, maxConcurrentField, minRequestField, bgDownloadToggle, prepareExtraToggle,
            loadExtraToggle, loadModeDropdown, prepareModeDropdown)

 protected:
  void OnCreated() override;
  bool OnBackButtonPress() override;
};

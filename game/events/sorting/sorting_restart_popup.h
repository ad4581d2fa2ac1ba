// SortingRestartPopup: no tray has a place left, so the table is laid anew.
#pragma once
#include "engine/base/task.h"
#include "game/ui/panels/ui_panel.h"

class SortingRestartPopup : public AnsweredPanel<> {
 public:
  static Task<> Open();  // ends when it is closed: she can do nothing else
  COMPONENT(UIPanel)
};

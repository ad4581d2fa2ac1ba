// GameDebugModule: whether debugging is on, and the first rows of the debug panel. `isEnabled` in
// content/settings/qz/debug_settings.json switches it on for good, ./play --debug for one run.
#pragma once
#include "engine/scene/component.h"
#include "game/core/start/framework_module.h"
#include "game/core/tables/settings.h"

class ConsoleDisplay;

struct GameDebugSetting : GameSettingsModule<GameDebugSetting> {
  bool EditorDebugEnable = false;
  bool EditorFtueRecorderEnable = false;  // the tutorial records what is done, while debugging is on
  RECORD_OF(SettingsModule, EditorDebugEnable, EditorFtueRecorderEnable)
};

class GameDebugModule : public FrameworkModule {
 public:
  static inline bool DebugRootVisible = true;  // the button that opens the panel
  static inline bool FPSVisible = true;

  static bool DebugEnable();  // the one switch: the clock, the reports and the cheats ask it

  void InitModule() override;
  void Shutdown() override;

 private:
  void AddSystemRows();
  Ref<ConsoleDisplay> console_;
};

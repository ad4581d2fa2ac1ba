// GameConfigManager: loads the static tables when the game starts, before the saved document is read.
#pragma once
#include "game/core/framework_module.h"

class GameConfigManager : public FrameworkModule {
 public:
  bool IsBuildIn() const override { return true; }
  int Priority() const override { return 2; }
  void InitModule() override;
};

// StylistXpControl: the stylist's experience. It arrives with rewards only.
#pragma once
#include "engine/base/record.h"
#include "game/core/start/framework_module.h"

struct StylistXpSaveData {
  int _xp = 0;
  int _level = 1;
  RECORD(_xp, _level)
};

class StylistXpControl : public FrameworkModule {
 public:
  void InitModule() override {}

  int Level() const;
  int GetXP() const;
  void AddXP(int xp);
};

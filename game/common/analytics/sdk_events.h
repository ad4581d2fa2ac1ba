// SdkEventModule: tells the attribution service of milestones, each once in a player's life: a level that she reaches, and
// what all her videos and purchases together have brought.
#pragma once
#include <string>
#include <vector>

#include "game/core/start/framework_module.h"
#include "game/core/tables/settings.h"

struct MilestoneSetting {
  std::string eventName, eventToken;
  double from = 0;  // the level, or the dollars
  RECORD(eventName, eventToken, from)
};

struct SdkEventSettings : GameSettingsModule<SdkEventSettings> {
  std::vector<MilestoneSetting> levels, arpus;  // the lowest first
  RECORD_OF(SettingsModule, levels, arpus)
};

struct SdkEventSaveData {
  int sentLevel = 0;
  double sentRevenue = 0;  // dollars, all together
  SAVED_RECORD(sentLevel, sentRevenue)
};

class SdkEventModule : public FrameworkModule {
 public:
  void InitModule() override;
  void OnLevelReached(int level);
  void OnRevenue(double dollars);
};

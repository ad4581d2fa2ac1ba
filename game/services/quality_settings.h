// GameQualitySettings: how finely scenes are drawn at each level of quality that a player can choose.
#pragma once
#include <vector>

#include "engine/draw/quality.h"
#include "game/core/saving/storage_data.h"
#include "game/core/tables/settings.h"

struct QualityConfiguration {
  QualityLevel level = QualityLevel::None;
  DrawingQuality drawing = DrawingQuality::High;
  RECORD(level, drawing)
};

struct GameQualitySettings : GameSettingsModule<GameQualitySettings> {
  std::vector<QualityConfiguration> configurations;
  RECORD_OF(SettingsModule, configurations)

  static const QualityConfiguration* GetConfiguration(QualityLevel level);  // null when there is none
};

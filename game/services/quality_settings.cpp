/*
 * Looks up the drawing quality for a level in the settings table; the first matching row counts.
 */
#include "game/services/quality_settings.h"

#include "engine/base/type_info.h"

REGISTER_TYPE(QualityConfiguration)
REGISTER_TYPE(GameQualitySettings)

const QualityConfiguration* GameQualitySettings::GetConfiguration(QualityLevel level) {
  // Null covers both cases, settings that aren't there and a level without a row, so callers check
  // only once.
  const GameQualitySettings* settings = SettingsInstance();
  if (!settings) return nullptr;
  for (const QualityConfiguration& configuration : settings->configurations)
    if (configuration.level == level) return &configuration;
  return nullptr;
}

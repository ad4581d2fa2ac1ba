#include "game/services/external/external_settings.h"

#include "engine/base/type_info.h"

REGISTER_TYPE(SegmentGroupConfig)
REGISTER_TYPE(TestTermKey)
REGISTER_TYPE(ExternalSettings)
REGISTER_TYPE(ExternalSimulationSettings)

const ExternalSettings& ExternalSettings::Get() {
  static const ExternalSettings none;
  const ExternalSettings* settings = SettingsInstance();
  return settings ? *settings : none;
}

const ExternalSimulationSettings& ExternalSimulationSettings::Get() {
  static const ExternalSimulationSettings none;
  const ExternalSimulationSettings* settings = SettingsInstance();
  return settings ? *settings : none;
}

/*
 * Registers the types of the settings and gives access to them, with the defaults where there are
 * none.
 */
#include "game/services/external/external_settings.h"

#include "engine/base/type_info.h"

REGISTER_TYPE(SegmentGroupConfig)
REGISTER_TYPE(TestTermKey)
REGISTER_TYPE(TestTermGroup)
REGISTER_TYPE(ExternalSettings)
REGISTER_TYPE(ExternalSimulationSettings)

std::vector<TestTermKey> ExternalSettings::Tests() const {
  // Groups are brought into the form of keys, field by field in the order of TestTermKey, and come
  // before the real keys.
  std::vector<TestTermKey> tests;
  for (const TestTermGroup& test : testGroups)
    tests.push_back({test.testName, test.fetchMode, test.defaultGroup, test.winningGroup, test.testGroups});
  tests.insert(tests.end(), testKeys.begin(), testKeys.end());
  return tests;
}

// Never null, so callers needn't check. The instance is looked up at each call, so settings that
// arrive later still count.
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

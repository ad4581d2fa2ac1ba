// The settings of the doors to outside: which experiments and segments are asked for, and what stands in for the
// answers in a run without services.
#pragma once
#include <string>
#include <vector>

#include "engine/base/enumeration.h"
#include "engine/base/math.h"
#include "game/core/tables/settings.h"

struct SegmentGroupConfig {
  std::string key;                       // of the remote value that names the player's segment
  std::vector<std::string> validValues;  // others don't count
  std::string test;  // of the value that says how she takes part in the experiment with it
  std::vector<std::string> testValues;
  RECORD(key, validValues, test, testValues)
};

ENUM(TestTermFetchMode, int, KeepOnceFetched = 0, KeepUnlessWon = 1, UpdateIfChanged = 2)

struct TestTermKey {    // an experiment
  std::string testKey;  // of the remote value that names her group
  TestTermFetchMode fetchMode = TestTermFetchMode::KeepOnceFetched;
  std::string defaultValue, winningValue;  // winning: the experiment is over, everybody gets this
  std::vector<std::string> validValues;
  RECORD(testKey, fetchMode, defaultValue, winningValue, validValues)
};

struct TestTermGroup {   // one that the service calls by its name; else the same
  std::string testName;  // "fast_start"
  TestTermFetchMode fetchMode = TestTermFetchMode::KeepOnceFetched;
  std::string defaultGroup, winningGroup;
  std::vector<std::string> testGroups;
  RECORD(testName, fetchMode, defaultGroup, winningGroup, testGroups)
};

struct ExternalSettings : GameSettingsModule<ExternalSettings> {
  std::vector<TestTermGroup> testGroups;
  std::vector<TestTermKey> testKeys;
  std::vector<SegmentGroupConfig> segmentKeys;
  std::string patchKey = "EmergencyFixesConfig";  // of the remote value that changes tables
  int showOptions = 7;                            // what testers see of the build (game/debug/build_info.h)
  RECORD_OF(SettingsModule, testGroups, testKeys, segmentKeys, patchKey, showOptions)

  std::vector<TestTermKey> Tests() const;  // of both kinds
  static const ExternalSettings& Get();    // without any where the settings lack them
};

struct ExternalSimulationSettings : SimulationSettingsModule<ExternalSimulationSettings> {
  std::string geoCode = "US";
  bool fetchReady = true;        // false: as without a network
  Vector2 fetchTimeRange{0, 6};  // seconds until the answer
  std::string fetchRawData;      // a JSON object of remote values
  RECORD_OF(SettingsModule, geoCode, fetchReady, fetchTimeRange, fetchRawData)

  static const ExternalSimulationSettings& Get();
};

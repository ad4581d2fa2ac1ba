// ABTestStorage: the groups of all experiments that the player takes part in, as they lie on the device. Some experiments have
// a key of their own at the service, the others share one and are told apart by their names; each kind has its list.
#pragma once
#include <optional>
#include <vector>

#include "game/services/experiments/test_term.h"

struct TestTermGroupInfo {
  TestTermFetchStatus status = TestTermFetchStatus::Failure_Unknown;
  std::string testName, testGroup;
  std::string extraJson;
  SAVED_RECORD(status, testName, testGroup, extraJson)
};

struct ABTestStorage {
  std::vector<TestTermGroupInfo> groupInfos;
  std::vector<TestTermInfo> keyInfos;
  SAVED_RECORD(groupInfos, keyInfos)

  static ABTestStorage Load();
  void Save() const;

  std::optional<TestTermInfo> Find(std::string_view testKey) const;
  void Put(const TestTermInfo& info);
};

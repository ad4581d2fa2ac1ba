// TestTerm: how one experiment's group is decided, from what the service says and from what was stored before.
#pragma once
#include <optional>
#include <string>

#include "game/services/external/external_settings.h"
#include "game/services/external/remote_config_module.h"

// Where a group comes from. The first three are good.
ENUM(TestTermFetchStatus, int, Success_FetchRemote = 0, Success_ForceLocal = 1, Success_ForceWon = 2,
     Failure_RequestFailed = 3, Failure_RequestTimeout = 4, Failure_NoKey = 5, Failure_InvalidKey = 6,
     Failure_NoValue = 7, Failure_InvalidValue = 8, Failure_Unknown = 9)

struct TestTermInfo {  // as it is stored
  TestTermFetchStatus status = TestTermFetchStatus::Failure_Unknown;
  std::string testKey, testValue;
  std::string extraJson;  // when, and by which version, it was fetched
  RECORD(status, testKey, testValue, extraJson)
  bool IsValid() const { return status <= TestTermFetchStatus::Success_ForceWon; }
};

struct TestTermResult {
  TestTermInfo info;   // that counts for this run
  bool isNew = false;  // and is to be stored
};

namespace TestTerm {

// `last` may be null. A tester's own choice is kept while debugging is on.
bool NeedFetch(const TestTermKey& term, const TestTermInfo* last, bool isDebugging);
TestTermInfo FromResponse(const TestTermKey& term, const ConfigResponse& response);
TestTermResult Judge(const TestTermKey& term, const TestTermInfo* last, const TestTermInfo& current);

}  // namespace TestTerm

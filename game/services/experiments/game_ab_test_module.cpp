/*
 * Asks the remote configuration for the groups of all known experiments and settles one result for
 * each. RequestABTest weighs the answer against what ABTestStorage holds, saves what is new and
 * hands the results to ABTestValue. Find reads those results, whereas Choose writes only to the
 * storage.
 */
#include "game/services/experiments/game_ab_test_module.h"

#include <algorithm>

#include "engine/device/preferences.h"
#include "game/core/log/log_util.h"
#include "game/core/start/game_entry.h"
#include "game/services/experiments/ab_test_storage.h"
#include "game/services/experiments/s43_ab_test.h"
#include "game/services/external/external_manager.h"

GAME_MODULE(GameABTestModule)

// The service says in which named experiment she is, and in which of its groups.
static void TellByName(ConfigResponse& response) {
  // The answer is copied to a key of the experiment's own name, without the suffix: test_name
  // "hats_IN_DEV" with test_group "b" gives "hats" the value "b".
  constexpr std::string_view inDevelopment = "_IN_DEV";
  std::string name = response.values["test_name"];
  if (name.ends_with(inDevelopment)) name.resize(name.size() - inDevelopment.size());
  if (!name.empty()) response.values[name] = response.values["test_group"];
}

Task<> GameABTestModule::RequestABTest(float timeout) {
  const StartDelay delay(isFetching_);
  const std::vector<TestTermKey> terms = ExternalSettings::Get().Tests();
  std::vector<std::string> keys{"test_name", "test_group"};
  for (const TestTermKey& term : terms) keys.push_back(term.testKey);
  ConfigResponse response =
      co_await ExternalManager::Instance().remoteConfig->RequestConfigAsync(std::move(keys), timeout);
  // Comes before the loop, so that named experiments can be found in the answer like those with
  // their own key.
  TellByName(response);
  ABTestStorage storage = ABTestStorage::Load();
  bool isChanged = false;
  for (const TestTermKey& term : terms) {
    const std::optional<TestTermInfo> stored = storage.Find(term.testKey);
    // Points into stored, so it holds only for this pass of the loop.
    const TestTermInfo* last = stored ? &*stored : nullptr;
    // Without a fetch the stored result is taken as it is. NeedFetch therefore has to be true when
    // last is null.
    const TestTermResult result = TestTerm::NeedFetch(term, last, DebugSettings::Instance().isEnabled)
                                      ? TestTerm::Judge(term, last, TestTerm::FromResponse(term, response))
                                      : TestTermResult{*last};
    LogUtil::LogInfo(typeid(*this), "RequestABTest",
                     Format("{0}: {1}, {2}", term.testKey, result.info.testValue, result.info.status));
    // Results that are not new are kept too, because Find looks only here.
    results_.push_back(result.info);
    if (!result.isNew) continue;
    storage.Put(result.info);
    isChanged = true;
  }
  // One write after the loop serves all changed experiments.
  if (isChanged) storage.Save();
  ABTestValue::Take(*this);
}

const TestTermInfo* GameABTestModule::Find(std::string_view testKey) const {
  const auto found = std::ranges::find(results_, testKey, &TestTermInfo::testKey);
  // The pointer leads into results_ and holds until that list changes.
  return found == results_.end() ? nullptr : &*found;
}

// PreInit stores this answer in isFetching_, which keeps the module from counting as initialized.
// With KEY_ASKED at 1 and the launch page at 0, it is false.
bool GameABTestModule::AsksTester() {
  return DebugSettings::Instance().isEnabled &&
         (Preferences::GetInt(KEY_ASKED) == 0 || Preferences::GetInt(SAVEKEY_SHOW_LAUNCH) != 0);
}

void GameABTestModule::Choose(const std::string& testKey, const std::string& value) {
  ABTestStorage storage = ABTestStorage::Load();
  storage.Put({TestTermFetchStatus::Success_ForceLocal, testKey, value, "{}"});
  storage.Save();
}

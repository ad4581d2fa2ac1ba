#include "game/services/experiments/game_ab_test_module.h"

#include <algorithm>

#include "engine/base/json.h"
#include "engine/base/log.h"
#include "engine/base/type_info.h"
#include "engine/device/preferences.h"
#include "game/core/log/log_util.h"
#include "game/core/start/game_entry.h"
#include "game/services/experiments/s43_ab_test.h"
#include "game/services/external/external_manager.h"

REGISTER_TYPE(ABTestStorage)
GAME_MODULE(GameABTestModule)

static TestTermInfo* FindIn(std::vector<TestTermInfo>& infos, std::string_view testKey) {
  const auto found = std::ranges::find(infos, testKey, &TestTermInfo::testKey);
  return found == infos.end() ? nullptr : &*found;
}

static void Put(std::vector<TestTermInfo>& infos, const TestTermInfo& info) {
  if (TestTermInfo* present = FindIn(infos, info.testKey))
    *present = info;
  else
    infos.push_back(info);
}

static ABTestStorage LoadStorage() {
  ABTestStorage storage;
  const std::string text = Preferences::GetText(GameABTestModule::KEY_SAVE);
  if (!text.empty()) Guarded("the stored groups of experiments", [&] { ReadJson(text, storage); });
  return storage;
}

static void SaveStorage(const ABTestStorage& storage) {
  Preferences::SetText(GameABTestModule::KEY_SAVE, WriteJson(storage));
  Preferences::Save();
}

Task<> GameABTestModule::RequestABTest(float timeout) {
  const StartDelay delay(isFetching_);
  const std::vector<TestTermKey>& terms = ExternalSettings::Get().testKeys;
  std::vector<std::string> keys;
  for (const TestTermKey& term : terms) keys.push_back(term.testKey);
  const ConfigResponse response =
      co_await ExternalManager::Instance().remoteConfig->RequestConfigAsync(std::move(keys), timeout);
  ABTestStorage storage = LoadStorage();
  bool isChanged = false;
  for (const TestTermKey& term : terms) {
    const TestTermInfo* last = FindIn(storage.keyInfos, term.testKey);
    const TestTermResult result = TestTerm::NeedFetch(term, last, DebugSettings::Instance().isEnabled)
                                      ? TestTerm::Judge(term, last, TestTerm::FromResponse(term, response))
                                      : TestTermResult{*last};
    LogUtil::LogInfo(typeid(*this), "RequestABTest",
                     Format("{0}: {1}, {2}", term.testKey, result.info.testValue, result.info.status));
    results_.push_back(result.info);
    if (!result.isNew) continue;
    Put(storage.keyInfos, result.info);
    isChanged = true;
  }
  if (isChanged) SaveStorage(storage);
  ABTestValue::Take(*this);
}

const TestTermInfo* GameABTestModule::Find(std::string_view testKey) const {
  const auto found = std::ranges::find(results_, testKey, &TestTermInfo::testKey);
  return found == results_.end() ? nullptr : &*found;
}

bool GameABTestModule::AsksTester() {
  return DebugSettings::Instance().isEnabled &&
         (Preferences::GetInt(KEY_ASKED) == 0 || Preferences::GetInt(SAVEKEY_SHOW_LAUNCH) != 0);
}

void GameABTestModule::Choose(const std::string& testKey, const std::string& value) {
  ABTestStorage storage = LoadStorage();
  Put(storage.keyInfos, {TestTermFetchStatus::Success_ForceLocal, testKey, value, "{}"});
  SaveStorage(storage);
}

/*
 * Reads and writes the stored groups of experiments as one JSON text in the preferences. Find and
 * Put hide from callers that there are two lists, one by name and one by key. Put changes only the
 * copy in memory, so Save has to follow.
 */
#include "game/services/experiments/ab_test_storage.h"

#include <algorithm>

#include "engine/base/json.h"
#include "engine/base/log.h"
#include "engine/base/type_info.h"
#include "engine/device/preferences.h"
#include "game/services/experiments/game_ab_test_module.h"

REGISTER_TYPE(TestTermGroupInfo)
REGISTER_TYPE(ABTestStorage)

ABTestStorage ABTestStorage::Load() {
  ABTestStorage storage;
  const std::string text = Preferences::GetText(GameABTestModule::KEY_SAVE);
  // Nothing is stored before the first Save; the lists then stay empty.
  if (!text.empty()) Guarded("the stored groups of experiments", [&] { ReadJson(text, storage); });
  return storage;
}

void ABTestStorage::Save() const {
  Preferences::SetText(GameABTestModule::KEY_SAVE, WriteJson(*this));
  Preferences::Save();
}

std::optional<TestTermInfo> ABTestStorage::Find(std::string_view testKey) const {
  // The named list goes first, and its entry is turned into the common form with the name as key.
  if (const auto named = std::ranges::find(groupInfos, testKey, &TestTermGroupInfo::testName);
      named != groupInfos.end())
    return TestTermInfo{named->status, named->testName, named->testGroup, named->extraJson};
  const auto found = std::ranges::find(keyInfos, testKey, &TestTermInfo::testKey);
  return found == keyInfos.end() ? std::nullopt : std::optional(*found);
}

void ABTestStorage::Put(const TestTermInfo& info) {
  const std::string& name = info.testKey;
  const auto hasName = [&name](const auto& test) { return test.testName == name; };
  // Has to be found out before the erasing below, since a name known only from the stored list
  // would be lost.
  const bool isNamed = std::ranges::any_of(groupInfos, hasName) ||
                       std::ranges::any_of(ExternalSettings::Get().testGroups, hasName);
  // Cleared from both lists, so a test has one entry even if it has changed its kind.
  std::erase_if(groupInfos, hasName);
  std::erase_if(keyInfos, [&](const TestTermInfo& old) { return old.testKey == name; });
  if (isNamed)
    groupInfos.push_back({info.status, name, info.testValue, info.extraJson});
  else
    keyInfos.push_back(info);
}

/*
 * Finds out which segment the player belongs to and remembers it on the device. Request loads the
 * stored values and asks the remote configuration only for groups that have none yet;
 * GetSegmentInfo then answers from values_, or from a debug choice. S41_Segment translates the
 * answers into a segment and a reward group. Before Request has loaded the values, they are empty.
 */
#include "game/services/experiments/game_segment_module.h"

#include <algorithm>

#include "engine/base/json.h"
#include "engine/base/log.h"
#include "engine/device/preferences.h"
#include "game/core/start/game_entry.h"
#include "game/services/external/external_manager.h"
#include "game/services/external/external_settings.h"
#include "game/services/external/remote_config_module.h"

GAME_MODULE(GameSegmentModule)

static Dict<std::string, std::string> Load() {
  Dict<std::string, std::string> values;
  const std::string text = Preferences::GetText(GameSegmentModule::PREFS_KEY);
  if (text.empty()) return values;
  Guarded("the stored segment", [&] {
    // A member that is not text becomes an empty string.
    for (const auto& [key, value] : JsonValue::Parse(text).members) values[key] = value.TextOr("");
  });
  return values;
}

// Writes the whole map anew, so it has to be given all values and not just the changed ones.
static void Save(const Dict<std::string, std::string>& values) {
  JsonValue json(JsonValue::Record);
  for (const auto& [key, value] : values) json[key] = JsonValue(JsonValue::Text, value);
  Preferences::SetText(GameSegmentModule::PREFS_KEY, json.Print());
  Preferences::Save();
}

// Empty unless the answer has one of the values that count.
static std::string Valid(const ConfigResponse& response, const std::string& key,
                         const std::vector<std::string>& valid) {
  // A missing key and a value outside the list come out alike, as an empty string.
  const std::string* value = response.values.Find(key);
  return value && std::ranges::find(valid, *value) != valid.end() ? *value : "";
}

Task<> GameSegmentModule::Request(float timeout) {
  const StartDelay delay(isFetching_);
  values_ = Load();
  const std::vector<SegmentGroupConfig>& groups = ExternalSettings::Get().segmentKeys;
  std::vector<std::string> keys;
  // The segment and its test are asked for together. Once a segment is stored, neither is asked
  // for again, so the player keeps it.
  for (const SegmentGroupConfig& group : groups)
    if (!values_.contains(group.key)) keys.insert(keys.end(), {group.key, group.test});
  if (!keys.empty()) {
    const ConfigResponse response =
        co_await ExternalManager::Instance().remoteConfig->RequestConfigAsync(std::move(keys), timeout);
    bool isChanged = false;
    for (const SegmentGroupConfig& group : groups) {
      // Without a valid segment the test value is dropped too, and both are asked for again at the
      // next request.
      const std::string segment = Valid(response, group.key, group.validValues);
      if (segment.empty()) continue;
      values_[group.key] = segment;
      // The test is optional: a segment is stored even when its test value does not count.
      if (const std::string test = Valid(response, group.test, group.testValues); !test.empty())
        values_[group.test] = test;
      isChanged = true;
    }
    if (isChanged) Save(values_);
  }
}

static std::string DebugKey(std::string_view key) { return "debug_" + std::string(key); }

std::string GameSegmentModule::GetSegmentInfo(std::string_view key) const {
  // While debugging, a chosen value goes before the stored one; an empty choice counts as none.
  if (DebugSettings::Instance().isEnabled)
    if (const std::string chosen = Preferences::GetText(DebugKey(key)); !chosen.empty()) return chosen;
  const std::string* value = values_.Find(key);
  return value ? *value : "";
}

// An empty value takes the choice back, so the stored segment shows again. The choice has a key of
// its own and leaves values_ alone.
void GameSegmentModule::SetDebugSegment(const std::string& key, const std::string& value) {
  if (value.empty())
    Preferences::Delete(DebugKey(key));
  else
    Preferences::SetText(DebugKey(key), value);
  Preferences::Save();
}

namespace {
struct Segment {
  const char* value;
  S41ExclusiveSegment segment;
  const char* rewardGroup;
};
}  // namespace

// Looks up the row for the player's segment, or null when the value is empty or not in the table.
// "tiska_churn_pu_10" gives Chum_LTV_10 with "ExclusiveGift_001_02".
static const Segment* Current() {
  using enum S41ExclusiveSegment;
  // Static, because a pointer to a row is handed out and has to outlive the call.
  static constexpr Segment segments[] = {{"high_value_lost", High_ValueLost, ""},
                                         {"low_value_lost", Low_ValueLost, ""},
                                         {"NPU_lvl32", NPU_Level32, ""},
                                         {"tiska_churn_pu_1", Chum_LTV_1, "ExclusiveGift_001_01"},
                                         {"tiska_churn_pu_10", Chum_LTV_10, "ExclusiveGift_001_02"},
                                         {"tiska_churn_pu_20", Chum_LTV_20, "ExclusiveGift_001_03"},
                                         {"tiska_churn_pu_50", Chum_LTV_50, "ExclusiveGift_001_04"}};
  const std::string value = GameEntry::GetModule<GameSegmentModule>().GetSegmentInfo("tiska_value_seg_param");
  const auto* found = std::ranges::find(segments, value, &Segment::value);
  return found == std::end(segments) ? nullptr : found;
}

S41ExclusiveSegment S41_Segment::SegmentResult() {
  // The segment counts only while the test value is "1" or "true"; with any other value, or none,
  // the result is None.
  const std::string test = GameEntry::GetModule<GameSegmentModule>().GetSegmentInfo("tiska_s41_segment_test");
  const Segment* segment = test == "1" || test == "true" ? Current() : nullptr;
  return segment ? segment->segment : S41ExclusiveSegment::None;
}

std::string S41_Segment::BackRewardGroupId() {
  const Segment* segment = Current();
  // Empty both for a player without a segment and for the three segments whose row names no reward
  // group.
  return segment ? segment->rewardGroup : "";
}

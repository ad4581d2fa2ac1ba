/*
 * Sorts a device into a tier by comparing its facts with configured groups. DetectDeviceTier
 * chooses the facts, real or simulated, and hands them with the groups to DetectTierLevel, which
 * asks each group in turn whether it matches. A group tests the graphics name by pattern and
 * number, then memory and processor. Without a fitting group the result is Unknown, with a warning
 * in the log.
 */
#include "game/core/device/device_tier.h"

#include <regex>

#include "engine/base/type_info.h"
#include "engine/device/device_facts.h"
#include "engine/loop/run_options.h"
#include "game/core/log/log_util.h"

REGISTER_TYPE(DeviceInfo)
REGISTER_TYPE(DefaultTierGroup)
REGISTER_TYPE(DefaultDeviceTierSettings)
REGISTER_TYPE(DefaultDeviceTierSimulationSettings)

namespace {

// Whether one of the whole numbers in the text is large enough.
bool HasNumberFrom(std::string_view text, int target) {
  // Goes from one run of digits to the next; the step after a run skips the character that ended
  // it. In "G76 MC4" it tests 76, then 4.
  for (std::size_t start = 0; start < text.size(); ++start) {
    std::size_t end = start;
    while (end < text.size() && text[end] >= '0' && text[end] <= '9') ++end;
    std::int64_t number = 0;
    // A run too long for an int counts as no number, not as a large one.
    const bool isNumber =
        end > start && ParseInt(text.substr(start, end - start), number) && number <= INT32_MAX;
    if (isNumber && number >= target) return true;
    start = end;
  }
  return false;
}

// Looks for the number only outside the pattern: in the text before each occurrence and after the
// last. "Apple A15 GPU" with "Apple A" and 14 leaves "15 GPU", and 15 is enough. The pattern must
// not be empty, or it would be found at the same place for ever; IsMatched answers that case
// first.
bool ContainsFrom(std::string_view name, std::string_view pattern, int target) {
  std::size_t place = name.find(pattern);
  if (place == std::string_view::npos) return false;
  while (target != 0) {
    if (HasNumberFrom(name.substr(0, place), target)) return true;
    if (place == std::string_view::npos) return false;
    name.remove_prefix(place + pattern.size());
    place = name.find(pattern);
  }
  return true;
}

// Here the number must stand inside the matched text, so the expression has to cover the digits:
// "Mali-G[0-9]+" with 72 accepts "Mali-G76". std::regex throws on a malformed pattern.
bool MatchesFrom(const std::string& name, const std::string& pattern, int target) {
  const std::regex expression(pattern);
  for (std::sregex_iterator match(name.begin(), name.end(), expression), end; match != end; ++match)
    if (target == 0 || HasNumberFrom(match->str(), target)) return true;
  return false;
}

}  // namespace

DeviceInfo DeviceInfo::Present() {
  const DeviceFacts facts = DeviceFacts::Read();
  // The values go by position and must follow the order of the fields. The empty id makes ToString
  // leave out its line.
  return {"",
          facts.model,
          facts.graphicsType,
          facts.graphicsName,
          facts.graphicsMemory,
          facts.processorType,
          facts.processorCount,
          facts.processorFrequency,
          facts.systemMemory};
}

std::string DeviceInfo::ToString() const {
  return Format(
      "{0}DeviceModel: {1}\nGraphicsType: {2}\nGraphicsName: {3}\nGraphicsMemorySize: {4}\n"
      "ProcessorType: {5}\nProcessorCount: {6}\nProcessorFrequency: {7}\nSystemMemorySize: {8}",
      id.empty() ? "" : "Id: " + id + "\n", deviceModel, graphicsType, graphicsName, graphicsMemorySize,
      DefaultTierUtil::DetectProcessorType(processorType), processorCount, processorFrequency,
      systemMemorySize);
}

bool DefaultTierGroup::IsMatched(const DeviceInfo& device) const {
  return DefaultTierUtil::IsMatched(device.graphicsName, graphicsNamePattern, graphicsNameMatchMode,
                                    graphicsNameTarget) &&
         (graphicsMemorySize == 0 || device.graphicsMemorySize >= graphicsMemorySize) &&
         DefaultTierUtil::DetectProcessorType(device.processorType) == processorType &&
         (processorCount == 0 || device.processorCount >= processorCount) &&
         (processorFrequency == 0 || device.processorFrequency >= processorFrequency) &&
         (systemMemorySize == 0 || device.systemMemorySize >= systemMemorySize);
}

bool DefaultTierUtil::IsMatched(const std::string& name, const std::string& pattern, PatternMatchMode mode,
                                int target) {
  // Comes before the mode, so a group without a pattern accepts each name, whatever its target
  // number.
  if (pattern.empty()) return true;
  const std::string_view whole = name;
  switch (mode) {
    case PatternMatchMode::Contains:
      return ContainsFrom(name, pattern, target);
    case PatternMatchMode::StartWith:
      return whole.starts_with(pattern) &&
             (target == 0 || HasNumberFrom(whole.substr(pattern.size()), target));
    case PatternMatchMode::EndWith:
      return whole.ends_with(pattern) &&
             (target == 0 || HasNumberFrom(whole.substr(0, whole.size() - pattern.size()), target));
    case PatternMatchMode::Exact:
      // The target number plays no part in an exact comparison.
      return name == pattern;
    case PatternMatchMode::Regex:
      return MatchesFrom(name, pattern, target);
  }
  return false;
}

ProcessorType DefaultTierUtil::DetectProcessorType(std::string_view processorType) {
  std::string lower(processorType);
  // The detour through unsigned char is needed because tolower is undefined for negative char
  // values.
  for (char& letter : lower) letter = static_cast<char>(std::tolower(static_cast<unsigned char>(letter)));
  // Only the beginning counts, so "arm64e" is ARM64 too.
  if (lower.starts_with("arm64")) return ProcessorType::ARM64;
  if (lower.starts_with("armv7")) return ProcessorType::ARMv7;
  return ProcessorType::Unknown;
}

DeviceTierLevel DeviceTierManager::DetectTierLevel(const DeviceInfo& device,
                                                   const std::vector<DefaultTierGroup>& groups) {
  constexpr const char* key = "DetectTierLevel";
  if (groups.empty()) {
    LogUtil::LogWarning(typeid(DeviceTierManager), key,
                        "Unable to detect the tier level because no groups are configured");
    return DeviceTierLevel::Unknown;
  }
  // Goes from the back, so the demanding groups belong at the end: with Tier2, Tier1, Tier0 in the
  // list, a device that fits all three gets Tier0. A group of level Unknown is passed over and
  // can't hide an earlier one.
  for (auto group = groups.rbegin(); group != groups.rend(); ++group) {
    if (group->level == DeviceTierLevel::Unknown || !group->IsMatched(device)) continue;
    LogUtil::LogInfo(
        typeid(DeviceTierManager), key,
        Format("detected tier level: '{0}', by detector: '{1}', with group: '{2}', for device: {3}",
               group->level, "default", group->id, device.ToString()));
    return group->level;
  }
  LogUtil::LogWarning(typeid(DeviceTierManager), key,
                      "cant NOT detect tier level for device: " + device.ToString());
  return DeviceTierLevel::Unknown;
}

DeviceTierLevel DefaultDeviceTierManager::DetectDeviceTier() {
  const DefaultDeviceTierSettings* settings = DefaultDeviceTierSettings::SettingsInstance();
  // Missing settings become an empty list, which DetectTierLevel answers with a warning and
  // Unknown.
  const std::vector<DefaultTierGroup> groups = settings ? settings->groups : std::vector<DefaultTierGroup>();
  if (!Options().isDevelopment) return DeviceTierManager::DetectTierLevel(DeviceInfo::Present(), groups);
  const auto* simulation = DefaultDeviceTierSimulationSettings::SettingsInstance();
  // Without simulation settings the defaults of DeviceInfo stand in, so a development run still
  // has a device to test.
  return DeviceTierManager::DetectTierLevel(simulation ? simulation->deviceInfo : DeviceInfo(), groups);
}

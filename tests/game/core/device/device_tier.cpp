/*
 * Drives tier detection at three levels: the matching of one name against a pattern and a number,
 * the choice among hand-made groups, and the groups loaded from the content folder. Each level
 * rests on the one before, so the first test to fail points at the place of the trouble. The later
 * tests start from the device the fixture describes and change one property at a time.
 */
#include "game/core/device/device_tier.h"

#include "tests/game/core/core_test.h"
#include "tests/source_folder.h"

namespace {

TEST(DeviceTier, MatchesNamesByPatternAndNumber) {
  struct Case {
    const char *name, *pattern;
    PatternMatchMode mode;
    int target;
    // For the modes other than Exact, a number in the name must reach the target: 640 passes 600
    // and 530 does not. The number may stand before the pattern, as in "700 Adreno". A name
    // without a number, or with one too large for an int, does not match. Exact looks at the name
    // alone, so "Mali-G76" passes a target of 99, and an empty pattern takes everything.
    bool isMatched;
  } cases[] = {
      {"anything", "", PatternMatchMode::Exact, 5, true},
      {"Adreno (TM) 640", "Adreno (TM) ", PatternMatchMode::Contains, 600, true},
      {"Adreno (TM) 530", "Adreno (TM) ", PatternMatchMode::Contains, 600, false},
      {"700 Adreno", "Adreno", PatternMatchMode::Contains, 600, true},
      {"Mali-G76 MC4", "Mali-G", PatternMatchMode::StartWith, 72, true},
      {"Mali-G52", "Mali-G", PatternMatchMode::StartWith, 72, false},
      {"Mali", "Mali", PatternMatchMode::StartWith, 1, false},
      {"99999999999 GPU", "GPU", PatternMatchMode::EndWith, 1, false},
      {"Apple A15 GPU", " GPU", PatternMatchMode::EndWith, 15, true},
      {"Mali-G76", "Mali-G76", PatternMatchMode::Exact, 99, true},
      {"Apple A15 GPU", "A[0-9]+", PatternMatchMode::Regex, 14, true},
      {"Apple A15 GPU", "M[0-9]+", PatternMatchMode::Regex, 0, false},
  };
  for (const Case& c : cases)
    EXPECT_EQ(DefaultTierUtil::IsMatched(c.name, c.pattern, c.mode, c.target), c.isMatched) << c.name;
}

using DeviceTierTest = CoreTest;

TEST_F(DeviceTierTest, TheLastGroupThatFitsCounts) {
  // Order matters here: a later group that fits replaces an earlier one. "old" stands last but
  // asks for another processor, so it must not take Tier1 away again.
  const std::vector<DefaultTierGroup> groups{
      {.id = "all", .level = DeviceTierLevel::Tier2, .processorType = ProcessorType::ARM64},
      {.id = "roomy",
       .level = DeviceTierLevel::Tier1,
       .processorType = ProcessorType::ARM64,
       .systemMemorySize = 3000},
      {.id = "old", .level = DeviceTierLevel::Tier2, .processorType = ProcessorType::ARMv7}};
  DeviceInfo device;
  EXPECT_EQ(DeviceTierManager::DetectTierLevel(device, groups), DeviceTierLevel::Tier1);
  // 2000 is below the 3000 that "roomy" asks for, so only "all" still fits.
  device.systemMemorySize = 2000;
  EXPECT_EQ(DeviceTierManager::DetectTierLevel(device, groups), DeviceTierLevel::Tier2);
  // No group takes this processor, which gives Unknown and a log entry describing the device.
  device.processorType = "x86";
  EXPECT_EQ(DeviceTierManager::DetectTierLevel(device, groups), DeviceTierLevel::Unknown);
  EXPECT_TRUE(log.Has("cant NOT detect tier level for device: Id: iPhone 13 Pro\nDeviceModel: iPhone14,2\n"));
  EXPECT_EQ(DeviceTierManager::DetectTierLevel(device, {}), DeviceTierLevel::Unknown);
}

// What ships: the better the phone, the better its tier.
TEST_F(DeviceTierTest, TheShippedGroupsFitKnownPhones) {
  // Must be set before the settings are first asked for, since the groups come from the content
  // folder.
  GameFolders().readOnly = SourceFile("/content");
  EXPECT_EQ(DefaultDeviceTierManager::DetectDeviceTier(), DeviceTierLevel::Tier0);
  // Fields not named here, the processor type among them, keep the defaults of DeviceInfo.
  const auto tierOf = [](const char* graphics, int memory) {
    return DeviceTierManager::DetectTierLevel(
        {.graphicsName = graphics, .processorCount = 8, .systemMemorySize = memory},
        DefaultDeviceTierSettings::SettingsInstance()->groups);
  };
  EXPECT_EQ(tierOf("Adreno (TM) 730", 7600), DeviceTierLevel::Tier0);
  EXPECT_EQ(tierOf("Mali-G78", 7600), DeviceTierLevel::Tier0);
  EXPECT_EQ(tierOf("Mali-G57 MC2", 3700), DeviceTierLevel::Tier1);
  EXPECT_EQ(tierOf("Adreno (TM) 506", 2800), DeviceTierLevel::Tier2);
}

}  // namespace

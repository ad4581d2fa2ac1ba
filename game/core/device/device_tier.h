// The device tier: a coarse class of how much this phone can do. It chooses the first frame rate and quality.
#pragma once
#include <string>
#include <vector>

#include "engine/base/enumeration.h"
#include "game/core/tables/settings.h"

ENUM(DeviceTierLevel, int, Unknown = 0, Tier0 = 1, Tier1 = 2, Tier2 = 3)  // Tier0 is the best
ENUM(ProcessorType, int, Unknown = 0, ARMv7 = 1, ARM64 = 2)
ENUM(PatternMatchMode, int, Contains = 0, StartWith = 1, EndWith = 2, Exact = 3, Regex = 4)

struct DeviceInfo {
  std::string id = "iPhone 13 Pro";  // the defaults are the phone that a development run pretends to be
  std::string deviceModel = "iPhone14,2";
  std::string graphicsType = "Metal";
  std::string graphicsName = "Apple A15 GPU";
  int graphicsMemorySize = 2048;  // megabytes
  std::string processorType = "arm64e";
  int processorCount = 6;
  int processorFrequency = 0;   // MHz
  int systemMemorySize = 5652;  // megabytes
  RECORD(id, deviceModel, graphicsType, graphicsName, graphicsMemorySize, processorType, processorCount,
         processorFrequency, systemMemorySize)

  static DeviceInfo Present();  // of the machine that the game runs on
  std::string ToString() const;
};

// What a device must have for a tier. 0 asks for nothing, except that the processor type must be the same.
struct DefaultTierGroup {
  std::string id;
  DeviceTierLevel level = DeviceTierLevel::Unknown;
  std::string graphicsNamePattern;
  PatternMatchMode graphicsNameMatchMode = PatternMatchMode::Contains;
  // The least number in the rest of the name: 72 finds "Mali-G76", not "Mali-G52".
  int graphicsNameTarget = 0;
  int graphicsMemorySize = 0;
  ProcessorType processorType = ProcessorType::Unknown;
  int processorCount = 0;
  int processorFrequency = 0;
  int systemMemorySize = 0;
  RECORD(id, level, graphicsNamePattern, graphicsNameMatchMode, graphicsNameTarget, graphicsMemorySize,
         processorType, processorCount, processorFrequency, systemMemorySize)

  bool IsMatched(const DeviceInfo& device) const;
};

struct DefaultDeviceTierSettings : GameSettingsModule<DefaultDeviceTierSettings> {
  std::vector<DefaultTierGroup> groups;  // the last one that fits counts
  RECORD_OF(SettingsModule, groups)
};
struct DefaultDeviceTierSimulationSettings : SimulationSettingsModule<DefaultDeviceTierSimulationSettings> {
  DeviceInfo deviceInfo;
  RECORD_OF(SettingsModule, deviceInfo)
};

struct DefaultTierUtil {
  static bool IsMatched(const std::string& name, const std::string& pattern, PatternMatchMode mode,
                        int target);
  static ProcessorType DetectProcessorType(std::string_view processorType);
};

struct DeviceTierManager {
  static DeviceTierLevel DetectTierLevel(const DeviceInfo& device,
                                         const std::vector<DefaultTierGroup>& groups);
};
struct DefaultDeviceTierManager {
  // Of this device, or of the one that a development run simulates.
  static DeviceTierLevel DetectDeviceTier();
};

// What the machine says about itself, to choose how much it is asked to do.
#pragma once
#include <string>

struct DeviceFacts {
  std::string model;
  std::string system, systemFamily;  // "Linux 6.1.0", "Linux"
  std::string graphicsType;
  std::string graphicsName;
  int graphicsMemory = 0;     // megabytes; 0 where it isn't told, as for all that follows
  std::string processorType;  // begins with "ARM64" or "ARMv7" on phones
  int processorCount = 0;
  int processorFrequency = 0;  // MHz
  int systemMemory = 0;        // megabytes

  static DeviceFacts Read();
};

// The same in every run on this machine, and of no use to anybody else: not the machine's own id. Empty when it has none.
const std::string& DeviceId();

/*
 * Gathers facts about the machine from uname, sysconf, sysfs and the Gpu, and derives a device id
 * from the system's id file.
 */
#include "engine/device/device_facts.h"

#include <sys/utsname.h>
#include <unistd.h>

#include <thread>

#include "engine/base/checksum.h"
#include "engine/base/text.h"
#include "engine/device/files.h"
#include "engine/draw/gpu.h"

#if defined(__aarch64__)
constexpr const char* processor = "ARM64";
#elif defined(__arm__)
constexpr const char* processor = "ARMv7";
#else
constexpr const char* processor = "x86-64";
#endif

DeviceFacts DeviceFacts::Read() {
  DeviceFacts facts;
  utsname system{};
  if (uname(&system) == 0) {
    facts.model = system.nodename;
    facts.system = Format("{0} {1}", system.sysname, system.release);
    facts.systemFamily = system.sysname;
  }
  facts.graphicsType = "OpenGLES3";
  facts.graphicsName = Gpu::Name();
  facts.processorType = processor;
  facts.processorCount = static_cast<int>(std::thread::hardware_concurrency());
  std::string kilohertz;
  std::int64_t frequency = 0;
  // The kernel states this in kHz, so 2400000 becomes 2400 MHz. Without the file the field stays
  // 0.
  if (Files::Read("/sys/devices/system/cpu/cpu0/cpufreq/cpuinfo_max_freq", kilohertz) &&
      ParseInt(kilohertz, frequency))
    facts.processorFrequency = static_cast<int>(frequency / 1000);
  // Pages times KiB per page, then megabytes: 2097152 pages of 4096 bytes are 8388608 KiB, so
  // 8192.
  facts.systemMemory = static_cast<int>(sysconf(_SC_PHYS_PAGES) * (sysconf(_SC_PAGESIZE) / 1024) / 1024);
  return facts;
}

const std::string& DeviceId() {
  static const std::string id = [] {
    std::string machine;
    if (!Files::Read("/etc/machine-id", machine) || Trim(machine).empty()) return std::string();
    // Trimmed, so that a line end in the file doesn't change the id.
    return Checksum("game device " + std::string(Trim(machine)));
  }();
  return id;
}

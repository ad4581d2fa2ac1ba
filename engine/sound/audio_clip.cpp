#include "engine/sound/audio_clip.h"

#include <fcntl.h>
#include <sys/mman.h>
#include <sys/stat.h>
#include <unistd.h>

#include <algorithm>
#include <cstring>

template <class T>
static T NumberAt(const char* place) {
  T number;
  std::memcpy(&number, place, sizeof number);
  return number;
}

AudioClip AudioClip::Open(const std::string& path, std::string& error) {
  const int handle = open(path.c_str(), O_RDONLY);
  struct stat facts {};
  void* file = MAP_FAILED;
  if (handle >= 0 && fstat(handle, &facts) == 0 && facts.st_size > 0)
    file = mmap(nullptr, static_cast<std::size_t>(facts.st_size), PROT_READ, MAP_PRIVATE, handle, 0);
  if (handle >= 0) close(handle);
  if (file == MAP_FAILED) {
    error = "can't read " + path;
    return {};
  }
  const std::size_t size = static_cast<std::size_t>(facts.st_size);
  AudioClip clip;
  clip.file_ = std::shared_ptr<const void>(
      file, [size](const void* mapped) { munmap(const_cast<void*>(mapped), size); });

  const char* const start = static_cast<const char*>(file);
  bool isOurs = size > 12 && std::memcmp(start, "RIFF", 4) == 0 && std::memcmp(start + 8, "WAVE", 4) == 0;
  for (std::size_t at = 12; isOurs && at + 8 <= size;) {
    const std::size_t length = NumberAt<std::uint32_t>(start + at + 4);
    const std::size_t inFile = std::min(length, size - at - 8);
    const char* const chunk = start + at + 8;
    if (std::memcmp(start + at, "fmt ", 4) == 0) {
      isOurs = inFile >= 16 && NumberAt<std::uint16_t>(chunk) == 1 &&
               NumberAt<std::uint16_t>(chunk + 2) == 2 && NumberAt<std::uint32_t>(chunk + 4) == sampleRate &&
               NumberAt<std::uint16_t>(chunk + 14) == 16;
    } else if (std::memcmp(start + at, "data", 4) == 0) {
      clip.samples_ = reinterpret_cast<const std::int16_t*>(chunk);
      clip.count_ = inFile / 4;
      break;
    }
    at += 8 + length + length % 2;
  }
  if (isOurs && clip.count_ > 0) return clip;
  error = path + " is no wave file of 16 bits, stereo, 44.1 kHz";
  return {};
}

/*
 * Maps a sound file into memory and accepts it only when SoundReader finds samples in the one
 * supported format.
 */
#include "engine/sound/audio_clip.h"

#include <fcntl.h>
#include <sys/mman.h>
#include <sys/stat.h>
#include <unistd.h>

#include "engine/sound/sound_reader.h"

AudioClip AudioClip::Open(const std::string& path, std::string& error) {
  const int handle = open(path.c_str(), O_RDONLY);
  struct stat facts {};
  void* file = MAP_FAILED;
  if (handle >= 0 && fstat(handle, &facts) == 0 && facts.st_size > 0)
    file = mmap(nullptr, static_cast<std::size_t>(facts.st_size), PROT_READ, MAP_PRIVATE, handle, 0);
  // The mapping outlasts the closed handle.
  if (handle >= 0) close(handle);
  if (file == MAP_FAILED) {
    error = "can't read " + path;
    return {};
  }
  const std::size_t size = static_cast<std::size_t>(facts.st_size);
  AudioClip clip;
  // The last copy of the clip to go unmaps the file; munmap needs the size, so the deleter carries
  // it.
  clip.file_ = std::shared_ptr<const void>(
      file, [size](const void* mapped) { munmap(const_cast<void*>(mapped), size); });
  clip.bytes_ = {static_cast<const char*>(file), size};
  // Zero for a wrong format, which makes the clip false below.
  clip.count_ = clip.Read()->Count();
  if (clip) return clip;
  error = path + " is no Ogg Vorbis in stereo with 44.1 kHz";
  return {};
}

std::unique_ptr<SoundReader> AudioClip::Read() const { return std::make_unique<SoundReader>(bytes_); }

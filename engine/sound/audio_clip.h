// AudioClip: a sound file, compressed. It is decoded as it plays, so that long music costs no memory. Copies share
// the file.
#pragma once
#include <cstddef>
#include <memory>
#include <string>
#include <string_view>

class SoundReader;

class AudioClip {
 public:
  static constexpr int sampleRate = 44100;

  AudioClip() = default;  // none
  // Ogg Vorbis, stereo, 44.1 kHz. None, with the reason in `error`, when it is something else.
  static AudioClip Open(const std::string& path, std::string& error);

  explicit operator bool() const { return count_ > 0; }
  float Length() const { return static_cast<float>(count_) / sampleRate; }  // seconds
  std::size_t Count() const { return count_; }                              // pairs of samples
  std::unique_ptr<SoundReader> Read() const;                                // each playing has one of its own

  static void Describe(struct TypeInfo&) {}  // a field of this type is never stored

 private:
  std::shared_ptr<const void> file_;
  std::string_view bytes_;
  std::size_t count_ = 0;
};

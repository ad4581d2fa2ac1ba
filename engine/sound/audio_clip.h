// AudioClip: a sound file. Its samples stay in the file and are read as they play, so that long music costs no
// memory.
#pragma once
#include <cstddef>
#include <cstdint>
#include <memory>
#include <string>

class AudioClip {
 public:
  static constexpr int sampleRate = 44100;

  // A wave file of 16 bits, stereo, 44.1 kHz. None, with the reason in `error`, when it is something else.
  static std::shared_ptr<const AudioClip> Open(const std::string& path, std::string& error);
  ~AudioClip();

  float Length() const { return static_cast<float>(count_) / sampleRate; }  // seconds
  std::size_t Count() const { return count_; }                               // pairs of samples
  const std::int16_t* Samples() const { return samples_; }                   // left and right in turn

 private:
  AudioClip() = default;
  const void* file_ = nullptr;
  std::size_t fileSize_ = 0;
  const std::int16_t* samples_ = nullptr;
  std::size_t count_ = 0;
};

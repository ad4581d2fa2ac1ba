// AudioClip: a sound file. Its samples stay in the file and are read as they play, so that long music costs no
// memory. Copies share the file.
#pragma once
#include <cstddef>
#include <cstdint>
#include <memory>
#include <string>

class AudioClip {
 public:
  static constexpr int sampleRate = 44100;

  AudioClip() = default;  // none
  // A wave file of 16 bits, stereo, 44.1 kHz. None, with the reason in `error`, when it is something else.
  static AudioClip Open(const std::string& path, std::string& error);

  explicit operator bool() const { return count_ > 0; }
  float Length() const { return static_cast<float>(count_) / sampleRate; }  // seconds
  std::size_t Count() const { return count_; }                              // pairs of samples
  const std::int16_t* Samples() const { return samples_; }                  // left and right in turn

  static void Describe(struct TypeInfo&) {}  // a field of this type is never stored

 private:
  std::shared_ptr<const void> file_;
  const std::int16_t* samples_ = nullptr;
  std::size_t count_ = 0;
};

// SoundReader: decodes a sound (Ogg Vorbis) while it plays.
#pragma once
#include <cstddef>
#include <cstdint>
#include <memory>
#include <string_view>
#include <vector>

class SoundReader {
 public:
  explicit SoundReader(std::string_view file);  // its bytes, which must outlive this
  ~SoundReader();
  SoundReader(const SoundReader&) = delete;

  std::size_t Count() const { return count_; }  // pairs of samples; none when it isn't stereo with 44.1 kHz
  // `count` pairs from there on, left and right in turn. Silence where the file is damaged.
  const std::int16_t* Read(std::size_t position, int count);

 private:
  struct Stream;
  std::unique_ptr<Stream> stream_;
  std::size_t count_ = 0, next_ = 0;
  std::vector<std::int16_t> samples_;
};

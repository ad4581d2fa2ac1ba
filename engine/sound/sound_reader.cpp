/*
 * Decodes Ogg Vorbis from bytes in memory through vorbisfile. Stream plays the part of a file for
 * the library, with a read position over the bytes, and SoundReader turns the output into blocks
 * of exactly the size asked for. The constructor decides whether the sound is usable; Read is
 * cheapest when each block follows the last.
 */
#include "engine/sound/sound_reader.h"

#include <vorbis/vorbisfile.h>

#include <algorithm>
#include <cstdio>
#include <cstring>

#include "engine/sound/audio_clip.h"

struct SoundReader::Stream {
  std::string_view file;
  std::size_t at = 0;
  OggVorbis_File vorbis{};
  bool isOpen = false;

  ~Stream() {
    if (isOpen) ov_clear(&vorbis);
  }
  static std::size_t ReadBytes(void* to, std::size_t size, std::size_t count, void* source) {
    Stream& stream = *static_cast<Stream*>(source);
    const std::size_t length = std::min(size * count, stream.file.size() - stream.at);
    std::memcpy(to, stream.file.data() + stream.at, length);
    stream.at += length;
    return length / size;
  }
  static int Seek(void* source, ogg_int64_t offset, int from) {
    Stream& stream = *static_cast<Stream*>(source);
    const std::size_t start = from == SEEK_SET ? 0 : from == SEEK_CUR ? stream.at : stream.file.size();
    const ogg_int64_t place = static_cast<ogg_int64_t>(start) + offset;
    if (place < 0 || place > static_cast<ogg_int64_t>(stream.file.size())) return -1;
    stream.at = static_cast<std::size_t>(place);
    return 0;
  }
  static long Tell(void* source) { return static_cast<long>(static_cast<Stream*>(source)->at); }
};

SoundReader::SoundReader(std::string_view file) : stream_(std::make_unique<Stream>()) {
  stream_->file = file;
  // No close callback, as the bytes belong to the caller.
  const ov_callbacks calls{Stream::ReadBytes, Stream::Seek, nullptr, Stream::Tell};
  if (ov_open_callbacks(stream_.get(), &stream_->vorbis, nullptr, 0, calls) != 0) return;
  stream_->isOpen = true;
  const vorbis_info& facts = *ov_info(&stream_->vorbis, -1);
  if (facts.channels != 2 || facts.rate != AudioClip::sampleRate) return;
  // ov_pcm_total answers with a negative number on failure; that counts as empty.
  count_ = static_cast<std::size_t>(std::max<ogg_int64_t>(0, ov_pcm_total(&stream_->vorbis, -1)));
}

SoundReader::~SoundReader() = default;

const std::int16_t* SoundReader::Read(std::size_t position, int count) {
  samples_.resize(2 * static_cast<std::size_t>(count));
  // Seeking is costly, so it is done only on a jump, such as a loop's return to 0.
  if (position != next_) ov_pcm_seek(&stream_->vorbis, static_cast<ogg_int64_t>(position));
  next_ = position + static_cast<std::size_t>(count);

  char* to = reinterpret_cast<char*>(samples_.data());
  char* const end = to + samples_.size() * sizeof(std::int16_t);
  while (to < end) {
    int section = 0;
    // May deliver less than asked, hence the loop. The arguments mean little-endian, 2 bytes a
    // sample, signed.
    const long length = ov_read(&stream_->vorbis, to, static_cast<int>(end - to), 0, 2, 1, &section);
    // A gap in the data; the next call reads on behind it.
    if (length == OV_HOLE) continue;
    if (length <= 0) break;
    to += length;
  }
  std::fill(to, end, '\0');
  return samples_.data();
}

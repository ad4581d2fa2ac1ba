/*
 * Compresses a stereo sound into the bytes of an Ogg Vorbis file, all in memory. Samples go to the
 * encoder in portions; the blocks it hands back become packets, the packets pages, and the pages
 * are appended to the result. The three header packets must go in before any sound.
 */
#include "sound_file.h"

#include <vorbis/vorbisenc.h>

#include <algorithm>
#include <stdexcept>

std::string SoundFile(const Stereo& sound) {
  const float quality = 0.5f;  // of 1: about 160 kilobits a second
  vorbis_info facts;
  vorbis_info_init(&facts);
  if (vorbis_encode_init_vbr(&facts, 2, SampleRate, quality) != 0)
    throw std::runtime_error("can't be compressed");
  vorbis_comment comment;
  vorbis_comment_init(&comment);
  vorbis_dsp_state state;
  vorbis_analysis_init(&state, &facts);
  vorbis_block block;
  vorbis_block_init(&state, &block);
  ogg_stream_state stream;
  ogg_stream_init(&stream, 1);

  std::string out;
  ogg_page page;
  const auto add = [&] {
    out.append(reinterpret_cast<const char*>(page.header), size_t(page.header_len));
    out.append(reinterpret_cast<const char*>(page.body), size_t(page.body_len));
  };
  ogg_packet packets[3];
  vorbis_analysis_headerout(&state, &comment, &packets[0], &packets[1], &packets[2]);
  for (ogg_packet& packet : packets) ogg_stream_packetin(&stream, &packet);
  while (ogg_stream_flush(&stream, &page)) add();  // the sound begins with a page of its own

  const size_t step = 4096;
  // The <= matters when the length is a multiple of 4096: 8192 samples are written at 0 and 4096,
  // and the round at 8192 has none left and only tells the end. An empty sound gets that one round
  // too.
  for (size_t at = 0; at <= sound.left.size(); at += step) {
    const size_t count = std::min(step, sound.left.size() - at);
    if (count > 0) {
      float** const to = vorbis_analysis_buffer(&state, int(count));
      std::copy_n(&sound.left[at], count, to[0]);
      // The right side must be as long as the left, which alone sets the count.
      std::copy_n(&sound.right[at], count, to[1]);
      vorbis_analysis_wrote(&state, int(count));
    }
    if (count < step) vorbis_analysis_wrote(&state, 0);  // the end
    while (vorbis_analysis_blockout(&state, &block) == 1) {
      vorbis_analysis(&block, nullptr);
      vorbis_bitrate_addblock(&block);
      for (ogg_packet packet; vorbis_bitrate_flushpacket(&state, &packet);) {
        ogg_stream_packetin(&stream, &packet);
        while (ogg_stream_pageout(&stream, &page)) add();
      }
    }
  }
  while (ogg_stream_flush(&stream, &page)) add();

  // Taken down in the reverse order of setting up: the state refers to facts, so facts goes last.
  ogg_stream_clear(&stream);
  vorbis_block_clear(&block);
  vorbis_dsp_clear(&state);
  vorbis_comment_clear(&comment);
  vorbis_info_clear(&facts);
  return out;
}

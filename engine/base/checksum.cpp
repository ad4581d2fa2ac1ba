/*
 * Computes SHA-256 and keeps its first half as text. Checksum feeds whole blocks of 64 bytes to
 * AddBlock, which mixes each into the running sum, then one or two padded blocks for the rest.
 * EndsWithChecksum looks only at the form of a name and computes nothing.
 */
#include "engine/base/checksum.h"

#include <array>
#include <bit>
#include <cstdint>
#include <cstring>

namespace {

constexpr std::array<std::uint32_t, 64> roundConstants = {
    0x428a2f98, 0x71374491, 0xb5c0fbcf, 0xe9b5dba5, 0x3956c25b, 0x59f111f1, 0x923f82a4, 0xab1c5ed5,
    0xd807aa98, 0x12835b01, 0x243185be, 0x550c7dc3, 0x72be5d74, 0x80deb1fe, 0x9bdc06a7, 0xc19bf174,
    0xe49b69c1, 0xefbe4786, 0x0fc19dc6, 0x240ca1cc, 0x2de92c6f, 0x4a7484aa, 0x5cb0a9dc, 0x76f988da,
    0x983e5152, 0xa831c66d, 0xb00327c8, 0xbf597fc7, 0xc6e00bf3, 0xd5a79147, 0x06ca6351, 0x14292967,
    0x27b70a85, 0x2e1b2138, 0x4d2c6dfc, 0x53380d13, 0x650a7354, 0x766a0abb, 0x81c2c92e, 0x92722c85,
    0xa2bfe8a1, 0xa81a664b, 0xc24b8b70, 0xc76c51a3, 0xd192e819, 0xd6990624, 0xf40e3585, 0x106aa070,
    0x19a4c116, 0x1e376c08, 0x2748774c, 0x34b0bcb5, 0x391c0cb3, 0x4ed8aa4a, 0x5b9cca4f, 0x682e6ff3,
    0x748f82ee, 0x78a5636f, 0x84c87814, 0x8cc70208, 0x90befffa, 0xa4506ceb, 0xbef9a3f7, 0xc67178f2};

using Sum = std::array<std::uint32_t, 8>;

void AddBlock(Sum& sum, const unsigned char* block) {
  std::uint32_t words[64];
  // The first byte is the highest, whatever the machine's own order: 61 62 63 80 becomes
  // 0x61626380.
  for (int i = 0; i < 16; ++i)
    words[i] = std::uint32_t(block[i * 4]) << 24 | std::uint32_t(block[i * 4 + 1]) << 16 |
               std::uint32_t(block[i * 4 + 2]) << 8 | block[i * 4 + 3];
  for (int i = 16; i < 64; ++i) {
    const std::uint32_t early = words[i - 15], late = words[i - 2];
    words[i] = words[i - 16] + (std::rotr(early, 7) ^ std::rotr(early, 18) ^ early >> 3) + words[i - 7] +
               (std::rotr(late, 17) ^ std::rotr(late, 19) ^ late >> 10);
  }
  // These are copies, because the old sum is still needed: the mixed values are added to it at the
  // end, wrapping at 32 bits.
  auto [a, b, c, d, e, f, g, h] = sum;
  for (std::size_t i = 0; i < 64; ++i) {
    const std::uint32_t first = h + (std::rotr(e, 6) ^ std::rotr(e, 11) ^ std::rotr(e, 25)) +
                                ((e & f) ^ (~e & g)) + roundConstants[i] + words[i];
    const std::uint32_t second =
        (std::rotr(a, 2) ^ std::rotr(a, 13) ^ std::rotr(a, 22)) + ((a & b) ^ (a & c) ^ (b & c));
    // Each letter takes its neighbour's old value, so the order must run from h down to a, with
    // both sums computed before.
    h = g, g = f, f = e, e = d + first;
    d = c, c = b, b = a, a = first + second;
  }
  const Sum mixed = {a, b, c, d, e, f, g, h};
  for (std::size_t i = 0; i < 8; ++i) sum[i] += mixed[i];
}

}  // namespace

std::string Checksum(std::string_view content) {
  Sum sum = {0x6a09e667, 0xbb67ae85, 0x3c6ef372, 0xa54ff53a, 0x510e527f, 0x9b05688c, 0x1f83d9ab, 0x5be0cd19};
  const auto* const bytes = reinterpret_cast<const unsigned char*>(content.data());
  std::size_t at = 0;
  for (; content.size() - at >= 64; at += 64) AddBlock(sum, bytes + at);

  unsigned char rest[128] = {};  // with a one behind the content, and its length in bits at the end
  // The 0x80 and 8 bytes of length must fit behind the rest: 55 + 1 + 8 = 64 just does, and from
  // 56 on a second block is needed. Empty content still gives one block.
  const std::size_t left = content.size() - at, end = left < 56 ? 64 : 128;
  if (left > 0) std::memcpy(rest, bytes + at, left);
  rest[left] = 0x80;
  // Filled from the back, lowest byte first: 3 bytes are 24 bits, so rest[63] becomes 0x18.
  for (std::size_t i = 0; i < 8; ++i)
    rest[end - 1 - i] = static_cast<unsigned char>(std::uint64_t(content.size()) * 8 >> i * 8);
  AddBlock(sum, rest);
  if (end == 128) AddBlock(sum, rest + 64);

  std::string digits;
  for (int i = 0; i < 4; ++i)
    for (int shift = 28; shift >= 0; shift -= 4)
      digits += "0123456789abcdef"[sum[std::size_t(i)] >> shift & 15];
  return digits;
}

bool EndsWithChecksum(std::string_view name) {
  constexpr std::size_t length = 32;
  // Dash and digits alone are not enough, something must stand before them. Capital digits are
  // refused, as Checksum writes small ones.
  return name.size() > length + 1 && name[name.size() - length - 1] == '-' &&
         name.substr(name.size() - length).find_first_not_of("0123456789abcdef") == name.npos;
}

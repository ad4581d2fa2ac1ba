/*
 * Each seed gives a repeatable series: Seed fills the state, Next draws and moves it on, and the
 * ranges scale a single draw.
 */
#include "engine/base/random.h"

#include <bit>
#include <chrono>

#include "engine/base/text.h"

void Random::Seed(std::uint64_t seed) {
  // The parts come out all different, so never all zero, a state that Next could not leave.
  for (std::uint64_t& part : state_) {  // spreads a small seed over the whole state
    seed += 0x9E3779B97F4A7C15ull;
    std::uint64_t z = seed;
    z = (z ^ (z >> 30)) * 0xBF58476D1CE4E5B9ull;
    z = (z ^ (z >> 27)) * 0x94D049BB133111EBull;
    part = z ^ (z >> 31);
  }
}

Random::Random() {
  // Tells apart generators made within one clock tick.
  static std::uint64_t made = 0;
  Seed(static_cast<std::uint64_t>(std::chrono::system_clock::now().time_since_epoch().count()) + ++made);
}

std::uint64_t Random::Next() {
  const std::uint64_t result = std::rotl(state_[1] * 5, 7) * 9;
  const std::uint64_t t = state_[1] << 17;
  state_[2] ^= state_[0];
  state_[3] ^= state_[1];
  state_[1] ^= state_[2];
  state_[0] ^= state_[3];
  state_[2] ^= t;
  state_[3] = std::rotl(state_[3], 45);
  return result;
}

int Random::Range(int minimum, int end) {
  if (end <= minimum) return minimum;
  // In 64 bits, as the difference may overflow an int. The product's upper half stays below width:
  // Range(3, 7) with a draw of 2^63 gives 3 + 2 = 5.
  const std::uint64_t width = static_cast<std::uint64_t>(std::int64_t(end) - minimum);
  return static_cast<int>(minimum +
                          static_cast<std::int64_t>((static_cast<unsigned __int128>(Next()) * width) >> 64));
}

float Random::Range(float minimum, float maximum) {
  // 24 bits fit a float exactly; the largest draw gives 1.
  const float unit = static_cast<float>(Next() >> 40) / static_cast<float>((1 << 24) - 1);
  return minimum + (maximum - minimum) * unit;
}

Random& GameRandom() {
  static Random random;
  return random;
}

std::string NewUniqueId() {
  static Random random;  // not the game's: ids stay different when the game's numbers are fixed
  return Format("{0:x16}{1:x16}", random.Next(), random.Next());
}

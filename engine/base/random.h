// Random numbers. The game draws from one shared generator, GameRandom, which tests and runs with --seed fix;
// rules that need their own repeatable series make a Random of their own.
#pragma once
#include <cstdint>
#include <string>

class Random {
 public:
  Random();  // seeded by the clock
  explicit Random(std::uint64_t seed) { Seed(seed); }
  void Seed(std::uint64_t seed);

  std::uint64_t Next();
  int Range(int minimum, int end);            // `end` excluded; an empty range answers the minimum
  float Range(float minimum, float maximum);  // both ends included
  float Value() { return Range(0.0f, 1.0f); }

 private:
  std::uint64_t state_[4];
};

Random& GameRandom();
std::string NewUniqueId();  // 32 lower-case hexadecimal digits

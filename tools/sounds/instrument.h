#pragma once
#include "note.h"

// The same numbers on every machine, so that a sound never changes by itself.
class Noise {
 public:
  explicit Noise(uint32_t seed) : state_(seed * 2654435761u + 1) {}
  // Between -1 and 1.
  float Next() {
    state_ = state_ * 1664525u + 1013904223u;
    return float(int32_t(state_)) * (1.0f / 2147483648.0f);
  }

 private:
  uint32_t state_;
};

// One note from its start to its last breath.
using Instrument = std::vector<float> (*)(const Note& note, Noise& noise);
Instrument FindInstrument(const std::string& name);

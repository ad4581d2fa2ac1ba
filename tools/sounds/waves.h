#pragma once
// What instruments are made of: swings, envelopes, filters.
#include "note.h"

constexpr double Tau = 2 * M_PI;

// One swing of a tone, as the sum of its overtones. Music takes billions of samples: a table is quickest.
class Cycle {
 public:
  explicit Cycle(const std::vector<double>& overtones) : table_(Size + 1) {
    for (size_t i = 0; i <= Size; i++) {
      for (size_t k = 0; k < overtones.size(); k++) {
        table_[i] += float(overtones[k] * std::sin(Tau * double(i * (k + 1)) / Size));
      }
    }
  }
  double At(double turns) const {
    const double at = turns * Size;
    const int64_t below = int64_t(at) - (at < 0);
    const size_t index = size_t(below) & (Size - 1);
    return table_[index] + (table_[index + 1] - table_[index]) * (at - double(below));
  }

 private:
  static constexpr size_t Size = 4096;
  std::vector<float> table_;
};

inline const Cycle sine({1});
inline double Wave(double turns) { return sine.At(turns); }

// Samples for the note and what it needs to die away after it.
inline std::vector<float> Silence(double seconds) {
  return std::vector<float>(size_t(seconds * SampleRate) + 1);
}

// Rises within `attack`, and once the note ends falls to a thousandth within `release`.
inline double Held(double time, double length, double attack, double release) {
  const double rise = attack > 0 ? std::min(1.0, time / attack) : 1;
  const double smooth = rise * rise * (3 - 2 * rise);
  return time < length ? smooth : smooth * std::exp(-6.9 * (time - length) / release);
}

// Lets a band of frequencies through (a state-variable filter).
class Band {
 public:
  float Next(float input, double frequency, double width) {
    const double f = 2 * std::sin(M_PI * std::min(frequency, SampleRate / 6.5) / SampleRate);
    low_ += f * band_;
    const double high = input - low_ - width * band_;
    band_ += f * high;
    return float(band_ * width);
  }

 private:
  double low_ = 0, band_ = 0;
};

// Falls to a third in each `time`, sample by sample.
class Fading {
 public:
  explicit Fading(double time, double from = 1) : value_(from), factor_(std::exp(-1 / (time * SampleRate))) {}
  double Next() {
    const double now = value_;
    value_ *= factor_;
    return now;
  }

 private:
  double value_, factor_;
};

// Lets only the lower frequencies through.
class Smooth {
 public:
  explicit Smooth(double frequency) : part_(1 - std::exp(-Tau * frequency / SampleRate)) {}
  float Next(float input) { return float(value_ += part_ * (input - value_)); }

 private:
  double part_, value_ = 0;
};

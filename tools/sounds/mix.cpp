#include "mix.h"

#include "instrument.h"

namespace {
// A loop that gives back what it took in a while ago, each time softer and duller.
class Echo {
 public:
  Echo(size_t length, double back) : line_(length), back_(back) {}
  float Next(float input) {
    const float heard = line_[at_];
    dull_ = heard * 0.72f + dull_ * 0.28f;
    line_[at_] = input + dull_ * float(back_);
    at_ = (at_ + 1) % line_.size();
    return heard;
  }

 private:
  std::vector<float> line_;
  size_t at_ = 0;
  double back_;
  float dull_ = 0;
};

// Spreads a sound in time without colouring it.
class Scatter {
 public:
  explicit Scatter(size_t length) : line_(length) {}
  float Next(float input) {
    const float heard = line_[at_];
    line_[at_] = input + heard * 0.5f;
    at_ = (at_ + 1) % line_.size();
    return heard - input;
  }

 private:
  std::vector<float> line_;
  size_t at_ = 0;
};

// A small, soft room: many echoes at once, of lengths that never fall together.
class Room {
 public:
  explicit Room(size_t wider) {
    for (const size_t length : {1116, 1188, 1277, 1356, 1422, 1491, 1557, 1617}) {
      echoes_.emplace_back(length + wider, 0.8);
    }
    for (const size_t length : {556, 441, 341, 225}) scatters_.emplace_back(length + wider);
  }
  float Next(float input) {
    float sum = 0;
    for (Echo& echo : echoes_) sum += echo.Next(input);
    for (Scatter& scatter : scatters_) sum = scatter.Next(sum);
    return sum * 0.12f;
  }

 private:
  std::vector<Echo> echoes_;
  std::vector<Scatter> scatters_;
};

void AddRoom(const std::vector<float>& sent, size_t wider, bool loops, std::vector<float>& out) {
  Room room(wider);
  // In a loop the room already rings with the end when the beginning comes round.
  if (loops) {
    for (const float sample : sent) room.Next(sample);
  }
  for (size_t i = 0; i < out.size(); i++) out[i] += room.Next(sent[i]);
}

// The mean level of the louder half, in decibels: silence between notes says nothing about loudness.
double Loudness(const Stereo& sound) {
  std::vector<double> blocks;
  const size_t length = SampleRate / 20;
  for (size_t at = 0; at < sound.left.size(); at += length) {
    double sum = 0;
    const size_t end = std::min(at + length, sound.left.size());
    for (size_t i = at; i < end; i++) sum += sound.left[i] * sound.left[i] + sound.right[i] * sound.right[i];
    blocks.push_back(sum / double(2 * length));
  }
  std::sort(blocks.rbegin(), blocks.rend());
  blocks.resize((blocks.size() + 1) / 2);
  double mean = 1e-12;
  for (const double block : blocks) mean += block / double(blocks.size());
  return 10 * std::log10(mean);
}

// Leaves quiet samples alone and bends the loudest ones under full scale.
float Bend(float sample) {
  constexpr float knee = 0.6f, room = 0.36f;
  const float over = std::abs(sample) - knee;
  return over <= 0 ? sample : std::copysign(knee + room * std::tanh(over / room), sample);
}
}  // namespace

Stereo Mix(const Recipe& recipe) {
  const size_t length = size_t(std::lround(recipe.length * SampleRate));
  Stereo sound{std::vector<float>(length), std::vector<float>(length)};
  Stereo sent = sound;
  Noise human(1);
  uint32_t number = 0;
  for (const Note& note : recipe.notes) {
    Noise noise(++number);
    const std::vector<float> samples = FindInstrument(note.instrument)(note, noise);
    // Nobody plays like a clock; single effects do start on time.
    const double late = recipe.loops ? 0.004 * (1 + human.Next()) : 0;
    const float volume = float(note.volume * (recipe.loops ? 1 + 0.07 * human.Next() : 1));
    const float turn = float((note.pan + 1) * M_PI / 4);
    const float left = volume * std::cos(turn), right = volume * std::sin(turn), room = float(note.room);
    size_t at = size_t((note.start + late) * SampleRate);
    for (const float sample : samples) {
      if (at >= length) {
        if (!recipe.loops) break;
        at %= length;
      }
      sound.left[at] += sample * left;
      sound.right[at] += sample * right;
      sent.left[at] += sample * left * room;
      sent.right[at] += sample * right * room;
      at++;
    }
  }
  AddRoom(sent.left, 0, recipe.loops, sound.left);
  AddRoom(sent.right, 23, recipe.loops, sound.right);

  const float gain = float(std::pow(10, (recipe.loudness - Loudness(sound)) / 20));
  const size_t fade = recipe.loops ? 0 : std::min<size_t>(length, SampleRate / 50);
  for (size_t i = 0; i < length; i++) {
    // An effect that still rings when its time is up goes out softly.
    const float end = length - i < fade ? float(length - i) / float(fade) : 1;
    sound.left[i] = Bend(sound.left[i] * gain) * end;
    sound.right[i] = Bend(sound.right[i] * gain) * end;
  }
  return sound;
}

/*
 * Turns a note into mono samples, one function per instrument, and finds that function by its
 * name. An instrument works out how long the sound lasts with its tail, takes a buffer of silence
 * of that length and fills it sample by sample; Struck and Burst do this for several of them.
 * Nothing is remembered between notes, so the same note with the same seed of noise gives the same
 * samples. Volume is left to the caller, except that Keys also takes its brightness from it, and
 * so are pan and room.
 */
#include "instrument.h"

#include "waves.h"

namespace {
// Sums of tones that die away each at its own pace: struck metal, wood, glass.
struct Partial {
  double ratio, volume, decay;  // decay: seconds to a third
};

std::vector<float> Struck(const Note& note, const std::vector<Partial>& partials, double release,
                          double beating) {
  double longest = 0;
  for (const Partial& partial : partials) longest = std::max(longest, partial.decay);
  // After six times the longest decay even the slowest partial has fallen to a third six times, to
  // about 1/729, and the rest isn't worth computing. Wood's longest decay is 0.022, so it lasts at
  // most 0.132 seconds, however long the note is.
  std::vector<float> out = Silence(std::min(note.length + release, longest * 6));
  std::vector<Fading> fading;
  for (const Partial& partial : partials) {
    // The limit is 19845 Hz, a little below half the sample rate, beyond which a tone would fold
    // back as a false lower one. Bell's partial at 8.93 falls silent for notes above some 2222 Hz.
    // It gets volume 0 instead of being left out, so that fading[k] still belongs to partials[k].
    const bool audible = partial.ratio * note.frequency < SampleRate * 0.45;
    fading.emplace_back(partial.decay, audible ? partial.volume : 0);
  }
  for (size_t i = 0; i < out.size(); i++) {
    const double time = double(i) / SampleRate;
    double value = 0;
    for (size_t k = 0; k < partials.size(); k++) {
      value += fading[k].Next() * Wave(note.frequency * time * partials[k].ratio);
    }
    // Counted from the start of the piece, not of the note, so that notes sounding together swell
    // together. A beating of 0.18 moves the level between 0.82 and 1, and 0 turns it off.
    const double tremolo = 1 - beating * (0.5 + 0.5 * Wave(5.2 * (note.start + time)));
    out[i] = float(value * tremolo * Held(time, note.length, 0.0015, release));
  }
  return out;
}

// An electric piano: a tine that rings briefly over a warm tone, brighter when struck harder.
std::vector<float> Keys(const Note& note, Noise&) {
  std::vector<float> out = Silence(note.length + 0.35);
  // Octaves above 220 Hz. Higher notes ring shorter and plainer: 880 Hz gives 2, so ringing decays
  // in 2.6 / 1.9, about 1.37 seconds. Below 220 Hz the max further down keeps the values of 220
  // Hz.
  const double high = std::clamp(std::log2(note.frequency / 220), -1.0, 3.0);
  Fading ringing(2.6 / (1 + 0.45 * std::max(0.0, high)));
  Fading bark(0.55, (0.09 + 0.13 * note.volume) / (1 + 0.35 * std::max(0.0, high)));
  Fading tines(0.09, 0.11);
  for (size_t i = 0; i < out.size(); i++) {
    const double time = double(i) / SampleRate, phase = note.frequency * time;
    // The tone shifts its own phase, which adds overtones. A full stroke at 220 Hz starts with a
    // shift of 0.22 turns, and as bark fades faster than ringing, the note begins bright and grows
    // mellow.
    const double body = Wave(phase + bark.Next() * Wave(phase));
    const double tine = tines.Next() * Wave(phase * 7.02);
    const double tremolo = 1 - 0.1 * (0.5 + 0.5 * Wave(4.6 * (note.start + time)));
    out[i] = float((body + tine) * ringing.Next() * tremolo * Held(time, note.length, 0.004, 0.3));
  }
  return out;
}

// A plucked string: a burst of noise runs round a loop that rounds it off a little each time.
std::vector<float> Pluck(const Note& note, Noise& noise) {
  std::vector<float> out = Silence(note.length + 0.5);
  // The half sample makes up for the averaging of two neighbours in the loop, which delays by just
  // that much. At 440 Hz a round is 100.227 samples: period is 99.727, length 100 and part 0.727,
  // so now looks back 99.727 samples, before 100.727, and their mean is 100.227 again. Without it
  // high notes would be clearly flat.
  const double period = SampleRate / note.frequency - 0.5;
  std::vector<double> string(size_t(period) + 2);
  Smooth soften(900 + 3 * note.frequency);
  for (double& value : string) value = soften.Next(noise.Next());
  // Plucked at a fifth of its length, which takes some of the harmonics away.
  const std::vector<double> whole = string;
  const size_t fifth = string.size() / 5;
  // Reads from the copy, since the string is being changed and the index wraps round to its start.
  // The fifth harmonic repeats after this shift, so only about a tenth of it is left.
  for (size_t i = 0; i < string.size(); i++) string[i] -= 0.9 * whole[(i + fifth) % string.size()];

  // Only swings travel round the string: whatever is left on one side would stay and push the sound off.
  const size_t length = size_t(period) + 1;
  double mean = 0, loudest = 0.001;
  for (size_t i = 0; i < length; i++) mean += string[i] / double(length);
  // Takes the mean off and finds the peak in one go. loudest starts at 0.001 so that the division
  // further down never meets zero.
  for (double& value : string) loudest = std::max(loudest, std::abs(value -= mean));

  // Applied once per round, not per sample. With frequency rounds a second that makes exp(-1 /
  // 1.3) each second at whatever pitch; the averaging then takes the high overtones away sooner.
  const double loss = std::exp(-1 / (note.frequency * 1.3));
  const double part = period - std::floor(period);
  std::vector<double> ring(out.size() + length);
  std::copy_n(string.begin(), length, ring.begin());
  for (size_t i = length; i < ring.size(); i++) {
    // In the very first step length + 1 reaches before the start of ring, where the unsigned index
    // would wrap.
    const auto at = [&](size_t back) { return i >= back ? ring[i - back] : 0.0; };
    const double now = at(length - 1) * (1 - part) + at(length) * part;
    const double before = at(length) * (1 - part) + at(length + 1) * part;
    ring[i] = loss * 0.5 * (now + before);
  }
  for (size_t i = 0; i < out.size(); i++) {
    const double time = double(i) / SampleRate;
    out[i] = float(ring[i] / loudest * Held(time, note.length, 0.001, 0.35));
  }
  return out;
}

// A round, plucked bass: its overtones fade before the ground tone does.
std::vector<float> Bass(const Note& note, Noise&) {
  std::vector<float> out = Silence(note.length + 0.12);
  const std::array<double, 6> volumes = {1, 0.55, 0.3, 0.16, 0.08, 0.05};
  std::vector<Fading> overtones;
  // The ground tone decays in 1 / 0.7, about 1.43 seconds, the next in 0.34 and the last in 0.09.
  for (size_t k = 0; k < volumes.size(); k++) overtones.emplace_back(1 / (0.7 + 2.2 * double(k)), volumes[k]);
  for (size_t i = 0; i < out.size(); i++) {
    const double time = double(i) / SampleRate, phase = note.frequency * time;
    double value = 0;
    for (size_t k = 0; k < overtones.size(); k++) {
      value += overtones[k].Next() * Wave(phase * double(k + 1));
    }
    out[i] = float(value * 0.8 * Held(time, note.length, 0.004, 0.1));
  }
  return out;
}

std::vector<float> Vibes(const Note& note, Noise&) {
  return Struck(note, {{1, 0.9, 1.5}, {4, 0.14, 0.3}, {10.1, 0.05, 0.04}}, 0.9, 0.18);
}

std::vector<float> Celesta(const Note& note, Noise&) {
  return Struck(note, {{1, 0.8, 0.75}, {2, 0.1, 0.45}, {4.02, 0.16, 0.2}, {8.1, 0.05, 0.05}}, 0.6, 0);
}

// The ratios are no whole numbers, so the partials don't melt into one tone as those of a string
// do, and it sounds like metal.
std::vector<float> Bell(const Note& note, Noise&) {
  return Struck(note, {{1, 0.7, 0.6}, {2.76, 0.25, 0.32}, {5.4, 0.12, 0.16}, {8.93, 0.05, 0.07}}, 0.8, 0);
}

// A hard heel on a stage floor, a knuckle on wood.
std::vector<float> Wood(const Note& note, Noise& noise) {
  std::vector<float> out =
      Struck(note, {{1, 0.8, 0.022}, {1.83, 0.5, 0.013}, {3.1, 0.35, 0.008}, {5.7, 0.2, 0.004}}, 0.1, 0);
  Band band;
  for (size_t i = 0; i < out.size(); i++) {
    const float time = float(i) / SampleRate;
    // The knock itself: noise that rises within 0.4 milliseconds, to start without a click, and is
    // down to a fiftieth after 10.
    out[i] += 0.45f * band.Next(noise.Next(), 4200, 0.9) * std::min(1.0f, time / 0.0004f) *
              std::exp(-time / 0.0025f);
  }
  return out;
}

std::vector<float> Flute(const Note& note, Noise& noise) {
  std::vector<float> out = Silence(note.length + 0.18);
  Band breath;
  double phase = 0;
  for (size_t i = 0; i < out.size(); i++) {
    const double time = double(i) / SampleRate;
    const double vibrato = 0.0035 * std::clamp((time - 0.25) / 0.4, 0.0, 1.0) * Wave(5.1 * time);
    // The pitch moves, so the phase is summed up step by step; frequency times time would bend it
    // wrongly. A note of 440 Hz starts near 437.4 and settles within a tenth of a second, and the
    // vibrato only grows between 0.25 and 0.65 seconds.
    phase += note.frequency * (1 + vibrato - 0.006 * std::exp(-time / 0.03)) / SampleRate;
    const double tone = Wave(phase) + 0.2 * Wave(2 * phase) + 0.09 * Wave(3 * phase) + 0.02 * Wave(4 * phase);
    const double air =
        (0.35 * std::exp(-time / 0.06) + 0.05) * breath.Next(noise.Next(), note.frequency * 2, 0.5);
    out[i] = float((0.75 * tone + air) * Held(time, note.length, 0.055, 0.14));
  }
  return out;
}

// Many soft strings: three rows of overtones, slightly out of tune with one another.
std::vector<float> Strings(const Note& note, Noise& noise) {
  std::vector<float> out = Silence(note.length + 0.9);
  const std::array<double, 3> tunings = {0.9972, 1, 1.0031};
  // Random starting points keep the rows from beginning in step, which would sound like one
  // string. Braces draw the three numbers from left to right, so their order is fixed.
  const std::array<double, 3> offsets = {noise.Next(), noise.Next(), noise.Next()};
  std::vector<double> overtones;
  // High notes get fewer overtones: 440 Hz has all seven, 1000 Hz only four.
  for (int k = 1; k <= 7 && k * note.frequency < 5000; k++) overtones.push_back(std::pow(k, -1.75));
  const Cycle string(overtones);
  for (size_t i = 0; i < out.size(); i++) {
    const double time = double(i) / SampleRate;
    double value = 0;
    for (size_t row = 0; row < tunings.size(); row++) {
      value += string.At(note.frequency * tunings[row] * time + offsets[row]);
    }
    out[i] = float(0.27 * value * Held(time, note.length, 0.35, 0.8));
  }
  return out;
}

// A plain tone with a soft start, which may glide: bubbles and blips.
std::vector<float> Tone(const Note& note, Noise&) {
  std::vector<float> out = Silence(note.length + 0.06);
  // The glide in octaves, so that it moves evenly to the ear: from 400 to 800 Hz it passes 566
  // halfway. Both frequencies and the length must be above 0; glidesTo is 0 unless it is set, and
  // that has no finite logarithm.
  const double bend = std::log2(note.glidesTo / note.frequency);
  double phase = 0;
  for (size_t i = 0; i < out.size(); i++) {
    const double time = double(i) / SampleRate;
    phase += note.frequency * std::exp2(bend * std::min(1.0, time / note.length)) / SampleRate;
    const double fade = std::exp(-2.2 * time / note.length);
    out[i] = float((Wave(phase) + 0.12 * Wave(2 * phase)) * fade * Held(time, note.length, 0.004, 0.05));
  }
  return out;
}

// Air that is moved: a band of noise that swells and goes, from one height to another.
std::vector<float> Air(const Note& note, Noise& noise) {
  std::vector<float> out = Silence(note.length);
  Band first, second;
  for (size_t i = 0; i < out.size(); i++) {
    const double part = double(i) / double(out.size());
    const double frequency = note.frequency * std::pow(note.glidesTo / note.frequency, part);
    const float band = second.Next(first.Next(noise.Next(), frequency, 0.8), frequency, 0.8);
    // The power of 0.7 brings the peak forward, to about 37 percent of the note. part stays below
    // 1, so the sine isn't negative and can be raised to 1.5.
    const double swell = std::pow(std::sin(M_PI * std::pow(part, 0.7)), 1.5);
    out[i] = float(2.6 * band * swell);
  }
  return out;
}

// The noise climbs in a straight line during attack, then decays; after seven decays less than a
// thousandth is left. The length follows from these two alone, not from the note.
std::vector<float> Burst(Noise& noise, double frequency, double width, double attack, double decay) {
  std::vector<float> out = Silence(attack + decay * 7);
  Band band;
  for (size_t i = 0; i < out.size(); i++) {
    const double time = double(i) / SampleRate;
    const double shape = time < attack ? time / attack : std::exp(-(time - attack) / decay);
    out[i] = float(band.Next(noise.Next(), frequency, width) * shape);
  }
  return out;
}

std::vector<float> Kick(const Note&, Noise&) {
  std::vector<float> out = Silence(0.4);
  double phase = 0;
  for (size_t i = 0; i < out.size(); i++) {
    const double time = double(i) / SampleRate;
    // Falls from 125 Hz towards 50, passing 78 after 22 milliseconds: the drop is what makes it a
    // thump. The note's own pitch and length aren't used.
    phase += (50 + 75 * std::exp(-time / 0.022)) / SampleRate;
    out[i] = float(Wave(phase) * std::exp(-time / 0.075) * std::min(1.0, time / 0.002));
  }
  return out;
}

std::vector<float> Brush(const Note&, Noise& noise) { return Burst(noise, 3400, 1.3, 0.012, 0.055); }
std::vector<float> Swish(const Note&, Noise& noise) { return Burst(noise, 5200, 1.2, 0.09, 0.08); }
std::vector<float> Shaker(const Note&, Noise& noise) { return Burst(noise, 6500, 0.9, 0.014, 0.022); }
std::vector<float> Hat(const Note&, Noise& noise) { return Burst(noise, 6700, 0.7, 0.001, 0.018); }

std::vector<float> Rim(const Note&, Noise& noise) {
  return Wood({.length = 0.05, .frequency = 820, .glidesTo = 820}, noise);
}

// Several hands, not quite together.
std::vector<float> Clap(const Note&, Noise& noise) {
  std::vector<float> out = Silence(0.35);
  for (const double delay : {0.0, 0.009, 0.019}) {
    // The first two hands are cut short and the last one rings out. It ends after 0.019 + 0.316
    // seconds, just inside the 0.35 of the buffer. The noise runs on between them, so no two are
    // alike.
    const std::vector<float> hand = Burst(noise, 1500, 0.9, 0.001, delay > 0.015 ? 0.045 : 0.006);
    const size_t from = size_t(delay * SampleRate);
    for (size_t i = 0; i < hand.size() && from + i < out.size(); i++) out[from + i] += hand[i];
  }
  return out;
}
}  // namespace

Instrument FindInstrument(const std::string& name) {
  // Built at the first call. Several threads may ask at once: the language lets one build it while
  // the others wait, and afterwards it is only read.
  static const std::map<std::string, Instrument> instruments = {
      {"keys", Keys}, {"pluck", Pluck}, {"bass", Bass},   {"vibes", Vibes}, {"celesta", Celesta},
      {"bell", Bell}, {"wood", Wood},   {"flute", Flute}, {"tone", Tone},   {"strings", Strings},
      {"air", Air},   {"kick", Kick},   {"brush", Brush}, {"swish", Swish}, {"shaker", Shaker},
      {"hat", Hat},   {"rim", Rim},     {"clap", Clap},
  };
  const auto instrument = instruments.find(name);
  if (instrument == instruments.end()) throw std::runtime_error("no instrument is called \"" + name + "\"");
  return instrument->second;
}

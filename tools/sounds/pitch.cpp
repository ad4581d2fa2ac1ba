#include "pitch.h"

namespace {
// Reads "F#" or "Bb" and moves on behind it.
int ReadName(const std::string& text, size_t& at) {
  static const std::string letters = "C D EF G A B";
  const size_t tone = at < text.size() ? letters.find(text[at]) : std::string::npos;
  if (tone == std::string::npos || text[at] == ' ')
    throw std::runtime_error("\"" + text + "\" is no note or chord");
  at++;
  int pitch = int(tone);
  for (; at < text.size() && (text[at] == '#' || text[at] == 'b'); at++) pitch += text[at] == '#' ? 1 : -1;
  return (pitch + 12) % 12;
}

const std::map<std::string, std::vector<int>> kinds = {
    {"", {0, 4, 7}},
    {"m", {0, 3, 7}},
    {"6", {0, 4, 7, 9}},
    {"m6", {0, 3, 7, 9}},
    {"69", {0, 4, 7, 9, 14}},
    {"add9", {0, 4, 7, 14}},
    {"7", {0, 4, 7, 10}},
    {"m7", {0, 3, 7, 10}},
    {"maj7", {0, 4, 7, 11}},
    {"9", {0, 4, 7, 10, 14}},
    {"m9", {0, 3, 7, 10, 14}},
    {"maj9", {0, 4, 7, 11, 14}},
    {"13", {0, 4, 10, 14, 21}},
    {"7sus", {0, 5, 7, 10}},
    {"9sus", {0, 5, 7, 10, 14}},
    {"7b9", {0, 4, 7, 10, 13}},
    {"m7b5", {0, 3, 6, 10}},
    {"dim7", {0, 3, 6, 9}},
};
}  // namespace

int ParsePitch(const std::string& name) {
  size_t at = 0;
  const int tone = ReadName(name, at);
  if (at + 1 != name.size() || !std::isdigit(name[at]))
    throw std::runtime_error("\"" + name + "\" is no note");
  return tone + 12 * (name[at] - '0' + 1);
}

double Frequency(double pitch) { return 440 * std::exp2((pitch - 69) / 12); }

Chord ParseChord(const std::string& name) {
  Chord chord;
  size_t at = 0;
  chord.root = chord.bass = ReadName(name, at);
  const size_t slash = name.find('/', at);
  const auto kind = kinds.find(name.substr(at, slash == std::string::npos ? slash : slash - at));
  if (kind == kinds.end()) throw std::runtime_error("\"" + name + "\" is no chord");
  chord.steps = kind->second;
  if (slash != std::string::npos) chord.bass = ReadName(name, at = slash + 1);
  return chord;
}

int Chord::Step(int number) const {
  if (number == 8) return 12;
  // Over a foreign bass only its own fifth is sure to fit.
  if (bass != root) return number == 1 ? 0 : 7;
  // The step that the chord has in this place, else that of a major chord with a minor seventh.
  const std::map<int, std::pair<int, int>> places = {{3, {3, 5}}, {5, {6, 8}}, {6, {9, 9}}, {7, {10, 11}}};
  const auto place = places.find(number);
  if (place == places.end()) return 0;
  for (const int step : steps) {
    if (step >= place->second.first && step <= place->second.second) return step;
  }
  return number == 3 ? 4 : number == 5 ? 7 : number == 6 ? 9 : 10;
}

std::vector<int> Voicing(const Chord& chord, const std::vector<int>& before) {
  // The bass has the root; with five tones the keys leave it out.
  std::vector<int> tones;
  for (size_t i = chord.steps.size() > 4 ? 1 : 0; i < chord.steps.size(); i++) {
    tones.push_back((chord.root + chord.steps[i]) % 12);
  }
  std::sort(tones.begin(), tones.end());

  std::vector<int> best;
  double least = 0;
  for (size_t turn = 0; turn < tones.size(); turn++) {
    for (int lowest = 51; lowest < 63; lowest++) {
      if (lowest % 12 != tones[turn]) continue;
      std::vector<int> notes{lowest};
      for (size_t i = 1; i < tones.size(); i++) {
        const int tone = tones[(turn + i) % tones.size()];
        notes.push_back(notes.back() + (tone - notes.back() % 12 + 12) % 12);
      }
      // Small steps, but never far from the middle: else a long piece sinks or climbs.
      double effort = 0.8 * std::abs(notes.front() + notes.back() - 2 * 61);
      for (size_t i = 0; i < notes.size(); i++) {
        effort += std::abs(notes[i] - (i < before.size() ? before[i] : 56 + 4 * int(i)));
        // A half-tone at the bottom sounds muddy, at the top sharp.
        if (i && notes[i] - notes[i - 1] == 1) effort += i == 1 || i + 1 == notes.size() ? 4 : 1;
      }
      if (best.empty() || effort < least) {
        best = notes;
        least = effort;
      }
    }
  }
  return best;
}

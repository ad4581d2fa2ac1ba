#pragma once
// Notes and chords by name. Pitches count half-tones; A4, 440 Hz, is 69.

int ParsePitch(const std::string& name);  // "F#5", "Bb3"
double Frequency(double pitch);

struct Chord {
  int root = 0;            // 0 = C
  int bass = 0;            // differs from the root in "G/A"
  std::vector<int> steps;  // above the root, in half-tones

  // The note of a scale step as a bass player counts them: 1, 3, 5, 7, and 8 for the octave.
  int Step(int number) const;
};
Chord ParseChord(const std::string& name);  // "Dmaj9", "F#m7", "G/A"

// Four notes near the middle of the keyboard that lie as close as possible to those played before.
std::vector<int> Voicing(const Chord& chord, const std::vector<int>& before);

/*
 * Turns the text of a recipe into timed notes, line by line. Voices and sections are gathered
 * first; notes come only from "at" lines and from "play", so both must stand below what they name.
 * Playing goes through a section's bars of chords and has every part sing or follow its pattern
 * for that bar. recipe_.length is also the clock: each played bar starts there and then moves it
 * on. Tempo and swing count for the sections played below them.
 */
#include "recipe.h"

#include <sstream>

#include "instrument.h"
#include "pitch.h"

namespace {
using Lines = std::vector<std::string>;

Lines Split(const std::string& text, char separator) {
  Lines parts;
  std::istringstream stream(text);
  for (std::string part; std::getline(stream, part, separator);) parts.push_back(part);
  return parts;
}

Lines Words(const std::string& text) {
  Lines words;
  std::istringstream stream(text);
  for (std::string word; stream >> word;) words.push_back(word);
  return words;
}

double Number(const std::string& word) {
  char* end = nullptr;
  const double value = std::strtod(word.c_str(), &end);
  // strtod stops at the first sign it can't use, so "12x" leaves end at the x. An empty word would
  // pass that test and is asked for by itself; this also catches a number missing from a line,
  // since word() then gives "".
  if (word.empty() || *end) throw std::runtime_error("\"" + word + "\" is not a number");
  return value;
}

struct Voice {
  std::string instrument;
  double volume = 1, pan = 0, room = 0.2;
};

// What one voice does in a section: "sings", "strums", ... and the bars.
struct Part {
  std::string voice, manner;
  Lines bars;
};

struct Section {
  Lines chords;  // one text a bar; two chords share a bar evenly
  std::vector<Part> parts;
};

class Reader {
 public:
  Recipe Read(const std::string& text) {
    int number = 0;
    for (const std::string& line : Split(text, '\n')) {
      number++;
      try {
        // The space counts: the sharp in "F#m7" has a letter behind it and stays.
        ReadLine(line.substr(0, line.find("# ")));
      } catch (const std::exception& error) {
        throw std::runtime_error("line " + std::to_string(number) + ": " + error.what());
      }
    }
    if (recipe_.length <= 0) throw std::runtime_error("neither \"length\" nor \"play\" says how long it is");
    return std::move(recipe_);
  }

 private:
  static constexpr int BeatsInBar = 4;

  void ReadLine(const std::string& line) {
    const Lines words = Words(line);
    if (words.empty() || words[0] == "#") return;
    const std::string& first = words[0];
    const auto word = [&](size_t i) { return i < words.size() ? words[i] : ""; };
    if (first == "tempo") {
      // From beats a minute to seconds a beat: 120 gives 0.5, the same as the default.
      beat_ = 60 / Number(word(1));
    } else if (first == "swing") {
      swing_ = Number(word(1));
    } else if (first == "length") {
      recipe_.length = Number(word(1));
    } else if (first == "loudness") {
      recipe_.loudness = Number(word(1));
    } else if (first == "loop") {
      recipe_.loops = true;
    } else if (first == "voice") {
      ReadVoice(words);
    } else if (first == "at") {
      ReadSingle(words);
    } else if (first == "section") {
      // A std::map leaves its elements where they are, so the pointer holds while more sections
      // are added. A name used before goes on with that section.
      section_ = &sections_[word(1)];
    } else if (first == "play") {
      for (size_t i = 1; i < words.size(); i++) Play(words[i]);
    } else if (!section_) {
      throw std::runtime_error("unknown word \"" + first + "\"");
    } else {
      ReadPart(first, word(1), line);
    }
  }

  // voice NAME INSTRUMENT volume V pan P room R
  void ReadVoice(const Lines& words) {
    if (words.size() < 3) throw std::runtime_error("a voice has a name and an instrument");
    // Naming a voice again changes what the line gives; volume, pan or room left out stay as they
    // were.
    Voice& voice = voices_[words[1]];
    voice.instrument = words[2];
    FindInstrument(voice.instrument);  // a wrong name is told with this line
    for (size_t i = 3; i + 1 < words.size(); i += 2) {
      const double value = Number(words[i + 1]);
      if (words[i] == "volume") {
        voice.volume = value;
      } else if (words[i] == "pan") {
        voice.pan = value;
      } else if (words[i] == "room") {
        voice.room = value;
      } else {
        throw std::runtime_error("a voice has no \"" + words[i] + "\"");
      }
    }
  }

  // at SECONDS VOICE PITCH SECONDS VOLUME; the pitch may glide: E5>B5, 400>2000
  void ReadSingle(const Lines& words) {
    if (words.size() != 6) throw std::runtime_error("at: start, voice, pitch, length, volume");
    const auto frequency = [](const std::string& pitch) {
      return std::isdigit(pitch[0]) ? Number(pitch) : Frequency(ParsePitch(pitch));
    };
    const Lines pitches = Split(words[3], '>');
    Add(words[2], Number(words[1]), Number(words[4]), frequency(pitches.front()), Number(words[5]),
        frequency(pitches.back()));
  }

  void ReadPart(const std::string& name, const std::string& manner, const std::string& line) {
    if (name == "chords") {
      const Lines bars = Split(line.substr(line.find("chords") + 6), '|');
      section_->chords.insert(section_->chords.end(), bars.begin(), bars.end());
      return;
    }
    if (!voices_.contains(name)) throw std::runtime_error("no voice is called \"" + name + "\"");
    const Lines bars = Split(line.substr(line.find(manner) + manner.size()), '|');
    if (manner == "sings") {
      // Checked while reading, so that an error names the line of the melody and not that of
      // "play". Sing relies on this and takes note[1] unasked.
      for (const std::string& bar : bars) CheckMelody(bar);
    } else if (manner != "strums" && manner != "picks" && manner != "walks" && manner != "beats") {
      throw std::runtime_error("a voice sings, strums, picks, walks or beats");
    }
    // A longer melody goes on in the next line.
    for (Part& part : section_->parts) {
      if (part.voice == name && part.manner == manner) {
        part.bars.insert(part.bars.end(), bars.begin(), bars.end());
        return;
      }
    }
    section_->parts.push_back({name, manner, bars});
  }

  static void CheckMelody(const std::string& bar) {
    double beats = 0;
    for (const std::string& word : Words(bar)) {
      const Lines note = Split(word, ':');
      if (note.size() != 2) throw std::runtime_error("\"" + word + "\": a note is written PITCH:BEATS");
      if (note[0] != "-" && note[0] != "_") ParsePitch(note[0]);
      beats += Number(note[1]);
    }
    // Leaves room for thirds: three notes of 0.3333 and one of 3 make 3.9999, which passes. An
    // empty bar has 0 beats and fails.
    if (std::abs(beats - BeatsInBar) > 0.001) {
      std::ostringstream message;
      message << "a bar has " << beats << " beats:" << bar;
      throw std::runtime_error(message.str());
    }
  }

  void Play(const std::string& name) {
    const auto section = sections_.find(name);
    if (section == sections_.end()) throw std::runtime_error("no section is called \"" + name + "\"");
    const Lines& bars = section->second.chords;
    for (size_t bar = 0; bar < bars.size(); bar++) {
      std::vector<Chord> chords;
      for (const std::string& chord : Words(bars[bar])) chords.push_back(ParseChord(chord));
      if (chords.empty()) throw std::runtime_error("a bar without a chord");
      std::vector<std::vector<int>> voicings;
      // The last voicing is carried from chord to chord, also over bars and sections.
      for (const Chord& chord : chords) voicings.push_back(voicing_ = Voicing(chord, voicing_));

      for (const Part& part : section->second.parts) {
        // A short part starts again: two bars under eight bars of chords are heard four times. The
        // chords set the length, so bars beyond theirs stay silent.
        const std::string& text = part.bars[bar % part.bars.size()];
        if (part.manner == "sings") {
          Sing(part.voice, text);
        } else {
          PlayPattern(part, text, chords, voicings);
        }
      }
      // Only after all parts of the bar, as Time counts from here: at 0.5 seconds a beat the next
      // bar starts 2 seconds later.
      recipe_.length += BeatsInBar * beat_;
    }
  }

  void Sing(const std::string& voice, const std::string& bar) {
    double beat = 0;
    for (const std::string& word : Words(bar)) {
      const Lines note = Split(word, ':');
      const double beats = Number(note[1]);
      // The note is kept by its index, which stays right while more are pushed. At 0.5 seconds a
      // beat, "A4:4" and then "_:2" in the next bar make one note of 3 seconds.
      if (note[0] == "_") {
        // The note before, perhaps of the bar before, is held on.
        if (sung_[voice] < recipe_.notes.size()) recipe_.notes[sung_[voice]].length += beats * beat_;
      } else if (note[0] != "-") {
        sung_[voice] = recipe_.notes.size();
        const double weight = std::fmod(beat, 2) == 0 ? 1 : 0.88;
        Add(voice, Time(beat), beats * beat_, Frequency(ParsePitch(note[0])), weight);
      }
      beat += beats;
    }
  }

  // One sign a step, evenly over the bar: . silence, - held on, x a stroke, o a soft one, digits for tones.
  void PlayPattern(const Part& part, const std::string& text, const std::vector<Chord>& chords,
                   const std::vector<std::vector<int>>& voicings) {
    std::string steps;
    for (const char sign : text) {
      if (!std::isspace(sign)) steps += sign;
    }
    // Spaces are gone by now and only group the signs for the eye. Eight signs make steps of half
    // a beat, sixteen of a quarter.
    const double step = double(BeatsInBar) / double(steps.size());
    for (size_t i = 0; i < steps.size(); i++) {
      if (steps[i] == '.' || steps[i] == '-') continue;
      // "x--." sounds for three steps. A - at the start of a bar has no stroke before it there and
      // is passed over like silence.
      size_t end = i + 1;
      while (end < steps.size() && steps[end] == '-') end++;
      const double start = Time(double(i) * step), length = double(end - i) * step * beat_;
      const double volume = steps[i] == 'o' ? 0.55 : 1;
      // Rounds down, which keeps it below chords.size(): with two chords and eight signs, 0 to 3
      // take the first and 4 to 7 the second.
      const size_t which = i * chords.size() / steps.size();
      if (part.manner == "beats") {
        Add(part.voice, start, length, 0, volume);
      } else if (part.manner == "strums") {
        // From the lowest to the highest string, a little apart.
        double delay = 0;
        for (const int pitch : voicings[which]) {
          Add(part.voice, start + delay, length, Frequency(pitch), volume);
          delay += 0.007;
        }
      } else if (part.manner == "picks") {
        // Digits beyond the voicing go on an octave higher: of four notes, 5 is the first again,
        // plus 12 half-tones.
        const int tone = steps[i] - '1', size = int(voicings[which].size());
        Add(part.voice, start, length, Frequency(voicings[which][tone % size] + 12 * (tone / size)), volume);
      } else {
        // Upwards from G1, the lowest that a phone lets one hear.
        const int lowest = 31, bass = lowest + (chords[which].bass - lowest % 12 + 12) % 12;
        Add(part.voice, start, length, Frequency(bass + chords[which].Step(steps[i] - '0')), 1);
      }
    }
  }

  // Off-beat eighths come late by the swing.
  double Time(double beat) const {
    // With swing 0.2 and 0.5 seconds a beat, beat 0.5 sounds as 0.6, which is 0.3 seconds into the
    // bar instead of 0.25. Quarter steps such as 0.25 and 0.75 stay in place.
    const double late = std::abs(std::fmod(beat, 1) - 0.5) < 0.01 ? swing_ / 2 : 0;
    return recipe_.length + (beat + late) * beat_;
  }

  void Add(const std::string& name, double start, double length, double frequency, double volume,
           double glidesTo = 0) {
    const auto voice = voices_.find(name);
    if (voice == voices_.end()) throw std::runtime_error("no voice is called \"" + name + "\"");
    const Voice& v = voice->second;
    recipe_.notes.push_back({v.instrument, start, length, frequency, glidesTo ? glidesTo : frequency,
                             volume * v.volume, v.pan, v.room});
  }

  Recipe recipe_;
  double beat_ = 0.5, swing_ = 0;
  std::map<std::string, Voice> voices_;
  std::map<std::string, Section> sections_;
  Section* section_ = nullptr;
  std::vector<int> voicing_;
  std::map<std::string, size_t> sung_;
};
}  // namespace

Recipe ReadRecipe(const std::string& text) { return Reader().Read(text); }

/*
 * Reads places, ways and movements from three text files and looks up ways and movements by name.
 * MovementReader takes line after line: one that begins with a space adds a key to the latest
 * movement, any other begins something new, and ReadWords turns the words of keys and ways into a
 * Said. The order of the files matters, because a hand's place is looked up as soon as it is
 * named. A mistake in a line goes up as an exception to ReadFile, which adds path and line.
 */
#include <algorithm>
#include <iomanip>
#include <sstream>
#include <stdexcept>

#include "engine/device/files.h"
#include "game/characters/figure/movement.h"

namespace {

// A word fills count neighbouring channels from first on, so it relies on their order in Channel:
// look=4,0,5 sets LookSide, LookUp and Tilt.
struct ChannelWord {
  const char* name;
  int first, count;
};
constexpr ChannelWord channelWords[] = {{"weight", Weight, 1}, {"turn", Turn, 1},   {"down", Down, 1},
                                        {"toes", Toes, 1},     {"hips", Sway, 1},   {"bend", Bow, 1},
                                        {"lean", Lean, 1},     {"twist", Twist, 1}, {"shrug", Shrug, 1},
                                        {"look", LookSide, 3}, {"tilt", Tilt, 1},   {"footL", StepL, 3},
                                        {"footR", StepR, 3}};

struct Word {  // name=value
  std::string name, value;
  explicit Word(const std::string& text) : name(text.substr(0, text.find('='))) {
    if (name.size() < text.size()) value = text.substr(name.size() + 1);
  }
};

float ToNumber(const std::string& text) {
  std::size_t end = 0;
  float number = 0;
  try {
    number = std::stof(text, &end);
  } catch (const std::exception&) {
  }
  // What stof refuses leaves end at 0 and fails here, as does 2x, of which only one character was
  // read. nan must fail too, since that value means unsaid.
  if (text.empty() || end != text.size() || !std::isfinite(number))
    throw std::runtime_error("\"" + text + "\" is no number");
  return number;
}

// Returns how many parts it went through, at most count. An empty part counts but leaves its
// number as it was: ",5" keeps the first, sets the second to 5 and returns 2.
int ReadNumbers(const std::string& text, float* to, int count) {
  std::istringstream in(text);
  int i = 0;
  for (std::string number; i < count && std::getline(in, number, ','); ++i)
    if (!number.empty()) to[i] = ToNumber(number);
  return i;
}
Vector3 ReadVector(const std::string& text) {
  float v[3] = {};
  ReadNumbers(text, v, 3);
  return {v[0], v[1], v[2]};
}

}  // namespace

class MovementReader {
 public:
  explicit MovementReader(Movements& into) : into_(into) {
    // A way starts from these values, so none of its channels is unsaid; a key starts from a fresh
    // Said, where whatever isn't named stays unsaid.
    plain_.value.fill(0);
    plain_.value[StepL] = plain_.value[StepR] = 44;
    plain_.value[StepL + 2] = plain_.value[StepR + 2] = 8;
    plain_.mood = "smile";
  }

  void ReadFile(const std::string& path) {
    std::string text, error;
    if (!Files::Read(path, text, &error)) throw std::runtime_error(error);
    std::istringstream lines(text);
    int number = 0;
    try {
      for (std::string line; std::getline(lines, line);) {
        ++number;
        ReadLine(line.substr(0, line.find('#')));
      }
      // The last movement has no line after it that would finish it.
      FinishMovement();
    } catch (const std::exception& mistake) {
      throw std::runtime_error(path + ":" + std::to_string(number) + ": " + mistake.what());
    }
  }

 private:
  void ReadLine(const std::string& line) {
    std::istringstream in(line);
    std::string first;
    if (!(in >> std::quoted(first))) return;
    if (line[0] == ' ') {
      if (into_.movements_.empty()) throw std::runtime_error("no movement has begun");
      Said key;
      key.time = ToNumber(first);
      into_.movements_.back().keys.push_back(ReadWords(in, key));
      return;
    }
    // Only now are all keys of the movement before this line known, which mirroring needs.
    FinishMovement();
    if (first == "place") return ReadPlace(in);
    if (first == "way") {
      std::string name;
      in >> name;
      into_.ways_.emplace_back(name, ReadWords(in, plain_));
      return;
    }
    ReadMovement(first, in);
  }

  void ReadPlace(std::istringstream& in) {
    auto place = std::make_unique<HandPlace>();
    in >> place->name;
    for (std::string text; in >> text;) {
      const Word word(text);
      if (word.name == "on") {
        place->on = FindBone(word.value);
        if (place->on < 0) throw std::runtime_error("she has no bone " + word.value);
      } else if (word.name == "at") {
        place->at = ReadVector(word.value);
      } else if (word.name == "fingers") {
        place->fingers = ReadVector(word.value);
      } else if (word.name == "palm") {
        place->palm = ReadVector(word.value);
      } else if (word.name == "elbow") {
        place->elbow = ReadVector(word.value);
      } else if (word.name == "curl") {
        ReadNumbers(word.value, place->curl, 4);
      } else if (word.name == "touches") {
        place->touches = true;
      } else {
        throw std::runtime_error("a place knows no " + word.name);
      }
    }
    // Each place lies on the heap by itself, so the pointers in grips stay good while the vector
    // grows.
    into_.places_.push_back(std::move(place));
    const HandPlace* side = into_.places_[0].get();  // the first place: where hands hang
    plain_.hand[0] = plain_.hand[1] = {side, {}};
  }

  void ReadMovement(const std::string& name, std::istringstream& in) {
    Movement movement;
    movement.name = name;
    std::string length, rest;
    in >> length;
    movement.length = ToNumber(length);
    if (movement.length <= 0) throw std::runtime_error("it takes no time");
    for (std::string text; in >> text;) {
      const Word word(text);
      // Words about the movement as a whole are taken out here, the rest is gathered for
      // ReadWords. Its own key lines come later, so mirror only leaves a mark for FinishMovement.
      if (word.name == "loop")
        movement.loops = true;
      else if (word.name == "stay")
        movement.stays = true;
      else if (word.name == "mirror")
        mirrors_ = true;
      else if (word.name == "of")
        movement.of = word.value;
      else if (word.name == "go")
        movement.go = ToNumber(word.value);
      else
        rest += text + " ";
    }
    if (!rest.empty()) {  // words beside the name hold all the time
      std::istringstream all(rest);
      Said key = ReadWords(all, {});
      // A movement of 2.4 seconds gets two equal keys, at .45 and 1.8; a loop needs only one, at
      // its start.
      key.time = movement.loops ? 0 : .45f;
      movement.keys.push_back(key);
      key.time = movement.length - .6f;
      if (!movement.loops) movement.keys.push_back(key);
    }
    into_.movements_.push_back(std::move(movement));
  }

  // `mirror`: the second half is the first with sides exchanged.
  void FinishMovement() {
    if (!mirrors_) return;
    mirrors_ = false;
    Movement& last = into_.movements_.back();
    // count is fixed beforehand, as the loop adds to the same list. With length 2 and go 100, a
    // key at .5 gives one at 1.5 with its feet 50 further forward; unsaid values stay unsaid
    // through the sum.
    for (std::size_t i = 0, count = last.keys.size(); i < count; ++i) {
      Said other = last.keys[i].Mirrored();
      other.time += last.length / 2;
      for (const int foot : {StepL, StepR}) other.value[std::size_t(foot) + 1] += last.go / 2;
      last.keys.push_back(other);
    }
  }

  Said ReadWords(std::istringstream& in, Said said) const {
    for (std::string text; in >> text;) {
      Word word(text);
      const bool adds = word.name.ends_with('+');
      if (adds) word.name.pop_back();
      const auto channel = std::ranges::find(channelWords, word.name, &ChannelWord::name);
      if (channel != std::end(channelWords)) {
        const int count = ReadNumbers(word.value, &said.value[std::size_t(channel->first)], channel->count);
        for (int i = 0; i < count; ++i) said.adds[std::size_t(channel->first + i)] = adds;
      } else if (word.name == "feet") {
        for (const int foot : {StepL, StepR}) ReadNumbers(word.value, &said.value[std::size_t(foot)], 3);
      } else if (word.name == "handL" || word.name == "handR" || word.name == "hands") {
        const Grip grip = ReadGrip(word.value);
        // hand[0] is her left one; the word "hands" passes both tests.
        if (word.name != "handR") said.hand[0] = grip;
        if (word.name != "handL") said.hand[1] = grip;
      } else if (word.name == "legs") {
        said.legs = word.value == "other" ? Said::Other : Said::Own;
      } else if (word.name == "mood") {
        said.mood = word.value;
      } else if (word.name == "in") {
        said.in = ToNumber(word.value);
      } else if (word.name == "breath") {
        said.breath = ToNumber(word.value);
      } else {
        throw std::runtime_error("what is " + text + "?");
      }
    }
    return said;
  }

  // "hip,0,20" means the place hip with a shift of (0, 20, 0). Of two places with the same name
  // the first is taken.
  Grip ReadGrip(const std::string& value) const {
    const std::size_t comma = value.find(',');
    const std::string name = value.substr(0, comma);
    for (const auto& place : into_.places_)
      if (place->name == name)
        return {place.get(), comma == value.npos ? Vector3() : ReadVector(value.substr(comma + 1))};
    throw std::runtime_error("no hand knows the place " + name);
  }

  Movements& into_;
  Said plain_;
  bool mirrors_ = false;
};

// Channels with a side change their sign; feet and hands are exchanged without that, since
// outwards is positive for both. weight=-.7 handL=high becomes weight=.7 handR=high.
Said Said::Mirrored() const {
  Said other = *this;
  for (const int i : {Weight, Turn, Sway, Lean, Twist, LookSide, Tilt})
    other.value[std::size_t(i)] = -value[std::size_t(i)];
  std::swap_ranges(&other.value[StepL], &other.value[StepL] + 3, &other.value[StepR]);
  std::swap_ranges(&other.adds[StepL], &other.adds[StepL] + 3, &other.adds[StepR]);
  std::swap(other.hand[0], other.hand[1]);
  return other;
}

Movements::Movements(const std::string& folder) {
  MovementReader reader(*this);
  for (const char* file : {"places", "ways", "movements"}) reader.ReadFile(folder + "/" + file + ".txt");
  // WayOf falls back on the first way and relies on there being one.
  if (ways_.empty()) throw std::runtime_error(folder + "/ways.txt: nobody knows how to stand");
}

// Her own version wins wherever it stands, so the search goes on past a usual one; of several
// usual ones the last counts. Versions of other women are passed over.
const Movement* Movements::Find(std::string_view name, std::string_view person) const {
  const Movement* usual = nullptr;
  for (const Movement& movement : movements_) {
    if (movement.name != name) continue;
    if (!movement.of.empty() && movement.of == person) return &movement;
    if (movement.of.empty()) usual = &movement;
  }
  return usual;
}

const Said& Movements::WayOf(std::string_view person) const {
  for (const auto& [name, way] : ways_)
    if (name == person) return way;
  return ways_[0].second;
}

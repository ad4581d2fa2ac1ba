/*
 * Turns a list of key poses into a step of a play, and holds the arithmetic that steps and plays
 * share. Spot changes places between the room and the ground as the cat sees it. Through draws a
 * smooth curve through timed keys; Move runs it once for each channel of a pose, and Play uses it
 * for the thing's way.
 */
#include "tools/pets/steps.h"

// Heading 0 looks along the room's second axis, 90 along its first.
vec2 Spot::Ahead() const { return {std::sin(glm::radians(heading)), std::cos(glm::radians(heading))}; }
vec2 Spot::ToRoom(vec2 place) const {
  const vec2 ahead = Ahead(), left(ahead.y, -ahead.x);
  return at + left * place.x + ahead * place.y;
}
// Undoes ToRoom. Two dot products are enough, as both axes have length 1 and stand at a right
// angle.
vec2 Spot::FromRoom(vec2 place) const {
  const vec2 ahead = Ahead(), left(ahead.y, -ahead.x), away = place - at;
  return {glm::dot(away, left), glm::dot(away, ahead)};
}

// Needs at least one time, in rising order. Before the first and after the last key the value
// stands still.
float Through(const std::vector<float>& times, float time, const std::function<float(size_t)>& get) {
  const size_t last = times.size() - 1;
  if (last == 0 || time <= times[0]) return get(0);
  if (time >= times[last]) return get(last);
  size_t i = 0;
  while (time > times[i + 1]) ++i;
  // Two keys at the same time would otherwise divide by zero.
  const auto span = [&](size_t k) { return std::max(times[k + 1] - times[k], .001f); };
  // The slope at a key is 0 at both ends and wherever the value turns back, else the harmonic mean
  // of its neighbours: 1 and 3 give 1.5. This keeps the curve from swinging beyond its keys.
  const auto slope = [&](size_t k) {
    if (k == 0 || k == last) return 0.f;
    const float before = (get(k) - get(k - 1)) / span(k - 1), after = (get(k + 1) - get(k)) / span(k);
    return before * after <= 0 ? 0 : 2 * before * after / (before + after);
  };
  const float t = (time - times[i]) / span(i), t2 = t * t, t3 = t2 * t;
  return (2 * t3 - 3 * t2 + 1) * get(i) + (t3 - 2 * t2 + t) * span(i) * slope(i) +
         (3 * t2 - 2 * t3) * get(i + 1) + (t3 - t2) * span(i) * slope(i + 1);
}

namespace {

// A movement on one spot. The spot stays at the start throughout, and the poses themselves carry
// the body to where the next step begins.
class Move : public Step {
 public:
  Move(const Description& move, const Words& words, const Spot& from, const Repertoire& repertoire)
      : from_(from) {
    for (const Piece& key : move.pieces) {
      // A key's kind is the number of seconds since the key before it.
      const float wait = std::stof(key.kind);
      // A key starts from the pose before it; a known pose replaces that, and the key's own words
      // are read last.
      Pose pose = poses_.empty() ? Pose() : poses_.back();
      for (const auto& [name, known] : repertoire.poses)
        if (key.words.Has(name)) pose = known;
      pose.Read(key.words);
      Add(wait, pose);
      // Needs two keys before it. A at 0 and B at .4 with again=1 add A at .8 and B at 1.2.
      for (int again = int(key.words.Number("again", 0)); again > 0; --again) {  // the last two, once more
        const size_t n = times_.size();
        const float between = times_[n - 1] - times_[n - 2];
        // These are copies, as the first Add may move the poses elsewhere in memory.
        const Pose first = poses_[n - 2], second = poses_[n - 1];
        Add(between, first);
        Add(between, second);
      }
    }
    // A longer `time` holds the last pose; a shorter one cuts nothing off.
    length = std::max(times_.back(), words.Number("time", 0));
    shift = vec2(0, move.words.Number("go", 0));
    end = {from.ToRoom(shift), from.heading};
  }

  Spot SpotAt(float) const override { return from_; }
  bool Plants(int, float) const override { return false; }
  Pose PoseAt(float seconds) const override {
    const auto value = [&](int channel, float when) {
      return Through(times_, when, [&](size_t key) { return poses_[key][channel]; });
    };
    Pose now;
    for (int i = 0; i < ChannelCount; ++i) now[i] = value(i, seconds);
    // Compares the paw's place .02 seconds before and after. One unit between them lifts it by 3,
    // three or more by 9, unless the pose already holds it higher.
    for (int paw = ForeL; paw < ChannelCount; paw += 4) {  // whoever shifts a paw lifts it a little
      const vec2 moved(value(paw, seconds + .02f) - value(paw, seconds - .02f),
                       value(paw + 2, seconds + .02f) - value(paw + 2, seconds - .02f));
      now[paw + 1] = std::max(now[paw + 1], std::min(glm::length(moved) * 3, 9.f));
    }
    return now;
  }

 private:
  void Add(float wait, const Pose& pose) {
    times_.push_back(times_.empty() ? wait : times_.back() + wait);
    poses_.push_back(pose);
  }
  Spot from_;
  std::vector<float> times_;
  std::vector<Pose> poses_;
};

}  // namespace

std::unique_ptr<Step> MakeMove(const Description& move, const Words& words, const Spot& from,
                               const Repertoire& repertoire) {
  return std::make_unique<Move>(move, words, from, repertoire);
}

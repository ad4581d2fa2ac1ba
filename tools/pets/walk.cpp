/*
 * Walks a cat along a curve in a whole number of strides. The constructor lays out the path and
 * derives strides and times from its length; then SpotAt gives the body's place, and PoseAt adds
 * paws and a sway to the gait pose. Paws are worked out in the room and then seen from the moving
 * body, which keeps them still while it passes over them.
 */
#include "tools/pets/steps.h"

namespace {

constexpr float inTheAir = .36f;                  // the share of a stride that a paw flies
// The share of a stride at which a paw first lifts. Hind left flies from 0 to .36 and fore left
// from .28 to .64, so at most two are up at once.
constexpr float phases[] = {.28f, .78f, 0, .5f};  // fore left, fore right, hind left, hind right
constexpr vec2 paws[] = {{25, 62}, {-25, 62}, {28, -42}, {-28, -42}};

// The same direction, moved by whole turns to within 180 of the other: 350 near 10 is -10.
float Near(float angle, float to) { return angle - 360 * std::round((angle - to) / 360); }

class Walk : public Step {
 public:
  Walk(const Words& words, const Spot& from, const Repertoire& repertoire) : from_(from) {
    const std::vector<float> to = words.Numbers("to");
    end = {{to.at(0), to.at(1)}, to.at(2)};
    end.heading = words.Has("round") ? end.heading : Near(end.heading, from.heading);
    // Measure reads from_ and end, so both are set before. A path of 300 with the default stride
    // and pace gives 3 strides in 2.04 seconds.
    const float far = Measure(glm::distance(end.at, from.at) * words.Number("bend", .9f));
    strides_ = std::max(1, int(std::lround(far / words.Number("stride", 88))));
    length = float(strides_) * words.Number("pace", .68f);
    // The extra .16 lets the last paw land: fore right lifts at .78 and flies .36, so it is down
    // at 1.14 strides.
    stride_ = length / (float(strides_) + .16f);
    gait_ = repertoire.poses.at("stride");
    gait_.Read(words);
    lift_ = words.Number("lift", 17);
    narrow_ = words.Number("narrow", 0);
  }

  Spot SpotAt(float seconds) const override {
    const float t = glm::clamp(seconds / length, 0.f, 1.f);
    // The body speeds up over one stride and slows down likewise; the limit of .45 keeps the two
    // from overlapping on a short walk.
    const float soft = std::min(1 / (float(strides_) + .16f), .45f);
    // An even pace with soft ends.
    float gone = t < soft       ? t * t / (2 * soft)
                 : t > 1 - soft ? 1 - soft - (1 - t) * (1 - t) / (2 * soft)
                                : t - soft / 2;
    // The soft ends cost that much of the way, so it is stretched back to 1: with soft at .3, half
    // the time gives .35 / .7 = .5.
    gone /= 1 - soft;
    const vec2 ahead = PathAt(gone + .02f) - PathAt(gone - .02f);
    const float along =
        Near(glm::degrees(std::atan2(ahead.x, ahead.y)), glm::mix(from_.heading, end.heading, gone));
    const float heading = glm::mix(from_.heading, along, Ramp(0, .1f, gone));
    return {PathAt(gone), glm::mix(heading, end.heading, Ramp(.9f, 1, gone))};
  }

  Pose PoseAt(float seconds) const override {
    Pose now = gait_;
    const Spot here = SpotAt(seconds);
    for (int leg = 0; leg < 4; ++leg) PlacePaw(leg, seconds, here, now);
    const float wave = seconds / stride_ * 6.28318f;
    const float going = Ramp(0, stride_ * .5f, seconds) * Ramp(length, length - stride_ * .5f, seconds);
    now[Y] += going * (-6 + 2.4f * std::cos(wave * 2 + .6f));
    now[Roll] += going * 3.2f * std::sin(wave + .9f);
    now[Twist] += going * 7 * std::sin(wave + .3f);
    now[Turn] -= going * 4 * std::sin(wave + .3f);
    now[Nod] += going * 2.5f * std::sin(wave * 2 + 1.4f);
    now[Sweep] += going * 22 * std::sin(wave - .6f);
    return now;
  }

  bool Plants(int leg, float seconds) const override {
    const float at = seconds / stride_ - phases[leg];
    // The last test is for hind left, which would otherwise count as flying in the final .16 of a
    // stride.
    return at < 0 || at - std::floor(at) > inTheAir || at > float(strides_);
  }

 private:
  // Lays the path out by equal lengths; `far` says how far it swings ahead at its ends.
  float Measure(float far) {
    constexpr int fine = 200, steps = 100;
    std::vector<vec2> places;
    std::vector<float> lengths;
    for (int i = 0; i <= fine; ++i) {
      const float t = float(i) / fine, t2 = t * t, t3 = t2 * t;
      places.push_back((2 * t3 - 3 * t2 + 1) * from_.at + (t3 - 2 * t2 + t) * far * from_.Ahead() +
                       (3 * t2 - 2 * t3) * end.at + (t3 - t2) * far * end.Ahead());
      lengths.push_back(i == 0 ? 0
                               : lengths.back() + glm::distance(places[size_t(i)], places[size_t(i) - 1]));
    }
    for (size_t i = 0, k = 0; i <= steps; ++i) {
      const float at = lengths.back() * float(i) / steps;
      while (k + 2 < lengths.size() && lengths[k + 1] < at) ++k;
      const float share = (at - lengths[k]) / std::max(lengths[k + 1] - lengths[k], .001f);
      path_.push_back(glm::mix(places[k], places[k + 1], glm::clamp(share, 0.f, 1.f)));
    }
    return lengths.back();
  }

  vec2 PathAt(float share) const {
    const float place = glm::clamp(share, 0.f, 1.f) * float(path_.size() - 1);
    const size_t i = std::min(size_t(place), path_.size() - 2);
    return glm::mix(path_[i], path_[i + 1], place - float(i));
  }

  // Each paw stands still until its turn, then flies to where the body will need it.
  void PlacePaw(int leg, float seconds, const Spot& here, Pose& now) const {
    vec2 paw = from_.ToRoom(paws[leg]);
    float high = 0, bend = 0;
    for (int k = 0; k < strides_; ++k) {
      const float start = (float(k) + phases[leg]) * stride_, land = start + inTheAir * stride_;
      if (seconds < start) break;
      const bool isLast = k + 1 == strides_;
      // Aims at the body's place halfway through the coming stand, so the paw lands ahead of its
      // home place and lifts behind it. The last flight goes home at the end spot.
      const Spot under = isLast ? end : SpotAt(land + (1 - inTheAir) * stride_ / 2);
      const vec2 next = under.ToRoom(paws[leg] * vec2(isLast ? 1 : 1 - narrow_, 1));
      const float t = glm::clamp((seconds - start) / (land - start), 0.f, 1.f);
      paw = glm::mix(paw, next, Ramp(0, 1, t));
      high = t < 1 ? std::sin(3.14159f * t) * lift_ : 0;
      // The bend is gone at t = .8, so the paw is flat before it lands.
      bend = t < 1 ? std::sin(3.14159f * std::min(t * 1.25f, 1.f)) * (leg < 2 ? 62.f : 38.f) : 0;
    }
    const vec2 place = here.FromRoom(paw) - paws[leg];
    const int channel = ForeL + leg * 4;
    now[channel] = place.x, now[channel + 1] = high, now[channel + 2] = place.y, now[channel + 3] = bend;
  }

  Spot from_;
  std::vector<vec2> path_;
  int strides_;
  float stride_, lift_, narrow_;
  Pose gait_;
};

}  // namespace

std::unique_ptr<Step> MakeWalk(const Words& words, const Spot& from, const Repertoire& repertoire) {
  return std::make_unique<Walk>(words, from, repertoire);
}

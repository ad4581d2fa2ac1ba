/*
 * Reads the keys of a movement at one moment and makes a posture of them. For a channel,
 * KeysAround finds the keys before and after, ChangeOf gives them values, and Read mixes these;
 * feet are handled apart, since they step in turn. Fade joins two finished postures, Breathe adds
 * to one in place, and Travel compares the feet of successive postures to tell how far she went.
 */
#include "game/characters/figure/posture.h"

#include "game/characters/figure/blend.h"

namespace {

// Hips lead, the rest of her follows: in seconds.
float DelayOf(std::size_t channel) {
  if (channel >= StepL || channel <= Sway) return 0;
  return channel == Tilt ? .08f : channel == Bow || channel >= LookSide ? .03f : .06f;
}

// Quick to go, slow to arrive; a touch beyond, and back.
float Eased(float share) {
  // Arrives at .86 of the time. The sine carries it up to .035 too far at about .81 and is back at
  // zero in the end, so a share of 1 gives 1.
  const float t = 1 - std::pow(1 - std::min(1.f, share / .86f), 1.25f);
  const float beyond = .035f * std::sin(pi * std::clamp((share - .62f) / .38f, 0.f, 1.f));
  return t * t * t * (t * (6 * t - 15) + 10) + beyond;
}

struct Between {
  const Said *from = nullptr, *to = nullptr;  // null: her own way
  float way = 0;
  int fromRound = 0, toRound = 0;
};

// The keys before and after a moment that say something; a loop is looked at with the rounds around it.
template <class IsSaid>
Between KeysAround(const Movement& movement, float time, IsSaid isSaid) {
  constexpr float never = 1e9f;
  Between found;
  // Without a loop she starts from her own way at 0 and is back in it at the end, within the last
  // .6 seconds. If the movement stays, `after` is so far off that the last key holds.
  float before = movement.loops ? -never : 0,
        after = movement.loops || movement.stays ? never : movement.length, in = .6f;
  for (int round = movement.loops ? -1 : 0; round <= (movement.loops ? 1 : 0); ++round) {
    for (const Said& key : movement.keys) {
      if (!isSaid(key)) continue;
      const float at = key.time + float(round) * movement.length;
      if (at <= time && at >= before) {
        before = at;
        found.from = &key;
        found.fromRound = round;
      } else if (at > time && at < after) {
        after = at;
        found.to = &key;
        found.toRound = round;
        in = key.in;
      }
    }
  }
  if (movement.loops && !found.from) return found;
  // She holds the earlier key until `in` seconds before the next: keys at 1 and 3 with .6 hold
  // until 2.4 and are half way at 2.7. If they lie closer, she starts at the earlier one.
  const float start = std::max(before, after - in);
  found.way = std::clamp((time - start) / std::max(.001f, after - start), 0.f, 1.f);
  return found;
}

// What a line says of a hand.
const Grip& GripOf(const Said& said, std::size_t side, bool hasBag) {
  constexpr float breast = 900;
  const HandPlace* left = said.hand[0].place;
  const bool isAtFace = left && (left->on == Head || (left->touches && left->at.y > breast));
  return said.hand[hasBag && isAtFace ? 1 - side : side];
}

struct Change {  // of one number, between two keys
  float from, to, way;
  const Said* next;
};

class Moment {
 public:
  Moment(const Movement& movement, const Said& way, float time, bool hasBag)
      : movement_(movement),
        way_(way),
        otherWay_(way.Mirrored()),
        time_(time),
        now_(Wrapped(time)),
        hasBag_(hasBag) {}

  Posture Read() {
    posture_.strides = movement_.go != 0;
    // MoveFeet takes this off the feet, so it must be set first and cover the present round only;
    // whole rounds are added after that.
    posture_.forward = movement_.go * now_ / movement_.length;
    for (std::size_t i = 0; i < StepL; ++i) {
      const Change change = ChangeOf(i);
      posture_.value[i] = Mix(change.from, change.to, Eased(change.way));
    }
    TurnFeet(ChangeOf(Turn));
    MoveFeet();
    for (const std::size_t side : {0, 1}) {
      posture_.hand[side] = HandAt(side, .02f);
      posture_.wrist[side] = HandAt(side, .09f);
    }
    posture_.mood = way_.mood;
    for (const Said& key : movement_.keys)
      if (!key.mood.empty() && key.time <= now_ + .01f) posture_.mood = key.mood;
    if (!movement_.loops && !movement_.stays && now_ > movement_.length - .2f) posture_.mood = way_.mood;
    if (movement_.loops) posture_.forward += movement_.go * std::floor(time_ / movement_.length);
    return posture_;
  }

 private:
  float Wrapped(float time) const {
    if (!movement_.loops) return std::clamp(time, 0.f, movement_.length);
    // Floor also brings delayed times below zero round: -.06 in a loop of 2 seconds becomes 1.94,
    // the end of the round before.
    return time - movement_.length * std::floor(time / movement_.length);
  }
  static bool IsOfLegs(std::size_t channel) {
    return channel == Weight || channel == Sway || channel >= StepL;
  }

  Change ChangeOf(std::size_t i) const {
    const bool ofLegs = IsOfLegs(i), isAhead = i == StepL + 1 || i == StepR + 1;
    // A key that names the legs speaks for all leg channels; where it gives no number, her own
    // stance counts, mirrored for Said::Other.
    const Between found = KeysAround(movement_, Wrapped(time_ - DelayOf(i)), [&](const Said& key) {
      return !std::isnan(key.value[i]) || (ofLegs && key.legs != Said::Any);
    });
    const auto valueOf = [&](const Said* key, int round) {
      const float own = (ofLegs && key && key->legs == Said::Other ? otherWay_ : way_).value[i];
      const float said = !key || std::isnan(key->value[i]) ? own : key->value[i] + (key->adds[i] ? own : 0);
      // Each round lies `go` further ahead: with 120, a foot at 60 is next set down at 180. Less
      // the 120 she has gone by then, that is 60 again, and the loop closes.
      return said + (isAhead ? movement_.go * float(round) : 0);
    };
    Change change{valueOf(found.from, found.fromRound), valueOf(found.to, found.toRound), found.way,
                  found.to};
    // Coming from 350 with her own way at 0, the target becomes 360: she turns 10 further instead
    // of 350 back.
    if (i == Turn && !found.to)
      change.to += 360 * std::round((change.from - change.to) / 360);  // no spin back
    return change;
  }

  void Step(std::size_t side, float way, float length) {
    if (way <= 0 || way >= 1 || length < .5f) return;
    posture_.step[side] = way;
    posture_.stride[side] = std::max(posture_.stride[side], length);
  }

  void TurnFeet(const Change& turn) {  // one after the other; a spin takes both along
    const float by = turn.to - turn.from;
    for (const std::size_t side : {0, 1}) {
      posture_.turned[side] = posture_.value[Turn];
      // Otherwise the first foot turns from 0 to .58 of the way and the second from .42 to 1: at
      // .5 they are about .86 and .14 through.
      if (std::abs(by) < 1 || std::abs(by) > 150 || turn.way <= 0) continue;
      const bool isSecond = (side == 0) == (by < 0);
      const float way = std::clamp((turn.way - (isSecond ? .42f : 0)) / .58f, 0.f, 1.f);
      posture_.turned[side] = Mix(turn.from, turn.to, Ramp(0, 1, way));
      Step(side, way, std::abs(by));
    }
  }

  void MoveFeet() {
    Change feet[2][3];
    for (const std::size_t side : {0, 1})
      for (const std::size_t k : {0, 1, 2}) feet[side][k] = ChangeOf((side ? StepR : StepL) + k);
    const auto moves = [](const Change(&foot)[3]) {
      return foot[0].way > 0 && (foot[0].from != foot[0].to || foot[1].from != foot[1].to);
    };
    const bool both = moves(feet[0]) && moves(feet[1]) && feet[0][0].next == feet[1][0].next;
    // Weight above zero rests on the left. Then the right foot has the first .45 and the left one
    // waits until .55, so at .5 both stand.
    const bool leftStands = ChangeOf(Weight).from > 0;
    for (const std::size_t side : {0, 1}) {
      for (const std::size_t k : {0, 1, 2}) {
        Change& change = feet[side][k];
        // The free foot steps first, then the weight goes over, then the other one steps.
        if (both)
          change.way = std::clamp((change.way - ((side == 0) == leftStands ? .55f : 0)) / .45f, 0.f, 1.f);
        // With forward taken off, a foot planted on the floor moves back under her as she goes on,
        // which is what Travel::Step measures.
        posture_.value[(side ? StepR : StepL) + k] =
            Mix(change.from, change.to, Ramp(0, 1, change.way)) - (k == 1 ? posture_.forward : 0);
        Step(side, change.way, std::abs(change.to - change.from));
      }
    }
  }

  Posture::Hand HandAt(std::size_t side, float delay) const {
    const Between found = KeysAround(movement_, Wrapped(time_ - delay),
                                     [&](const Said& key) { return GripOf(key, side, hasBag_).place; });
    const auto grip = [&](const Said* key) { return GripOf(key ? *key : way_, side, hasBag_); };
    return {grip(found.from), grip(found.to), Eased(found.way)};
  }

  // Members are set up in the order they stand here: now_ comes from Wrapped, which reads
  // movement_, so movement_ must stay above it.
  const Movement& movement_;
  const Said& way_;
  const Said otherWay_;
  const float time_, now_;
  const bool hasBag_;
  Posture posture_;
};

}  // namespace

Posture PostureAt(const Movement& movement, const Said& way, float time, bool hasBag) {
  return Moment(movement, way, time, hasBag).Read();
}

Posture Fade(const Posture& from, const Posture& to, float share) {
  // What isn't mixed below, such as hands and mood, is that of `to` from the start.
  Posture posture = to;
  const float s = Ramp(0, 1, share);
  for (std::size_t i = 0; i < ChannelCount; ++i) posture.value[i] = Mix(from.value[i], to.value[i], s);
  posture.strides = Mix(from.strides, to.strides, s);
  // She stops on the foot in front, while the other one closes up. A walk that begins lifts its foot softly.
  const bool stops = from.strides > 0 && to.strides == 0;
  const int front = from.value[StepL + 1] < from.value[StepR + 1];
  for (const int side : {0, 1}) {
    posture.turned[side] = Mix(from.turned[side], to.turned[side], s);
    if (to.strides > 0) {
      posture.stride[side] *= s;
      continue;
    }
    const auto first = std::size_t(side ? StepR : StepL);
    const float *a = &from.value[first], *b = &to.value[first];
    const float way = std::hypot(a[0] - b[0], a[1] - b[1]);
    if (way < 4 || to.step[side] > 0 || (stops && side == front)) continue;
    // One foot after the other, or she would hop.
    const float step = stops ? share : std::clamp(share * 2 - float(side), 0.f, 1.f);
    // When she stops, the rear foot has the whole fade. Otherwise the left one goes in the first
    // half and the right one in the second: at a share of .75 the left has arrived and the right
    // is half way.
    for (std::size_t i = 0; i < 3; ++i) posture.value[first + i] = Mix(a[i], b[i], Ramp(0, 1, step));
    // A foot that has arrived goes back to 0, which Travel::Step reads as standing.
    posture.step[side] = step < 1 ? step : 0;
    posture.stride[side] = way;
  }
  return posture;
}

// Adds to what it is given, so pass a fresh copy each time or the waves pile up. The root keeps
// deep breaths from racing: a breath of 4 is four times as deep but only twice as quick.
void Breathe(Posture& posture, const Said& way, float clock) {
  const float pace = 1.65f * std::sqrt(way.breath),
              in = std::sin(clock * pace) + .18f * std::sin(2 * clock * pace + .6f);
  const auto add = [&](int channel, float by) { posture.value[std::size_t(channel)] += by; };
  add(Bow, -.9f * way.breath * in);
  add(Shrug, 1.5f * way.breath * in);
  add(LookUp, .5f * way.breath * in);
  // Slow waves that never meet in the same way twice.
  add(Weight, .05f * std::sin(clock * .73f) + .03f * std::sin(clock * 1.31f));
  add(Lean, .5f * std::sin(clock * .61f + 1));
  add(LookSide, 1.6f * std::sin(clock * .47f) + .8f * std::sin(clock * 1.13f));
  add(Tilt, .9f * std::sin(clock * .39f + 2));
}

float Travel::Step(const Posture& posture) {
  float way = 0;
  const int carries = posture.value[Weight] < 0;
  // The foot with the weight is asked first, the other only if that one can't tell. A foot counts
  // if it stands now and stood last time: from 30 to 22 under her means she went 8. The first call
  // gives 0.
  for (const int side : {carries, 1 - carries}) {
    if (posture.step[side] > 0 || !stood_[side]) continue;
    way = last_[side] - posture.value[std::size_t(side ? StepR : StepL) + 1];
    break;
  }
  // Both feet are remembered, whichever was used, since the weight may have changed sides by the
  // next call.
  for (const int side : {0, 1}) {
    last_[side] = posture.value[std::size_t(side ? StepR : StepL) + 1];
    stood_[side] = posture.step[side] <= 0;
  }
  return way;
}

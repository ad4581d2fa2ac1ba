/*
 * Joins steps into one timeline and answers what the cat and its thing do at a given second. The
 * constructor chains the steps, each starting at the spot where the last one ended, and then ties
 * the thing's way to their names. At gathers the rest: PartAt finds the step, PoseAt blends it
 * with the one before, and WatchedAt says where the cat looks.
 */
#include "tools/pets/play.h"

#include <stdexcept>

constexpr float fade = .22f;  // seconds from one step into the next

Play::Play(const Description& line, const std::vector<Description>& ways, const Repertoire& repertoire) {
  const std::vector<float> from = line.words.Numbers("from");
  Spot spot;
  // Place and heading count only when all three numbers are there; else the play starts at a
  // default spot.
  if (from.size() == 3) spot = {{from[0], from[1]}, from[2]};
  for (const Piece& piece : line.pieces) {
    std::shared_ptr<Step> step;
    if (piece.kind == "walk") {
      step = MakeWalk(piece.words, spot, repertoire);
    } else {
      const auto move = repertoire.moves.find(piece.kind);
      if (move == repertoire.moves.end()) throw std::runtime_error(line.id + ": no move " + piece.kind);
      step = MakeMove(move->second, piece.words, spot, repertoire);
    }
    parts_.push_back({piece.words.Text("name", piece.kind), piece.words.Text("watch", ""), length_, step});
    spot = step->end;
    length_ += step->length;
  }
  // `time` can lengthen a play beyond its steps but not shorten it.
  length_ = std::max(length_, line.words.Number("time", 0));
  // Comes after the steps, since the ways name them and StartOf searches the finished list.
  for (const Description& way : ways)
    if (way.words.Text("in", "") == line.id) AddWay(way);
}

// "sit+0.5" is half a second after the first step named "sit" begins; "start+1" counts from the
// beginning of the play.
float Play::StartOf(const std::string& moment) const {
  const size_t plus = moment.find('+');
  const std::string name = moment.substr(0, plus);
  const float later = plus == std::string::npos ? 0 : std::stof(moment.substr(plus + 1));
  if (name == "start") return later;
  for (const Part& part : parts_)
    if (part.name == name) return part.start + later;
  throw std::runtime_error("no step " + name);
}

void Play::AddWay(const Description& way) {
  constexpr float radius = 30;  // of what rolls
  prop_ = way.id;
  PropMoment now;
  // Place and turn carry over from one key to the next, but `held` falls back to 0 where a key
  // doesn't name it.
  for (const Piece& piece : way.pieces) {
    const vec3 before = now.at;
    now.at = piece.words.Vector("at", now.at);
    now.turn = piece.words.Number("turn", now.turn);
    now.held = piece.words.Number("held", 0);
    // Height doesn't count, only the way over the floor. 30 units at a radius of 30 are one
    // radian, so about 57 degrees. The first key sets the thing down and rolls nothing.
    const float far = glm::distance(vec2(before.x, before.z), vec2(now.at.x, now.at.z));
    if (!ways_.empty()) now.roll += glm::degrees(far / radius);
    times_.push_back(StartOf(piece.kind));
    ways_.push_back(now);
  }
}

// The last step that has begun. Times before 0 give the first step, times past the end the last;
// there must be at least one.
const Play::Part& Play::PartAt(float seconds) const {
  size_t i = 0;
  while (i + 1 < parts_.size() && seconds >= parts_[i + 1].start) ++i;
  return parts_[i];
}

Pose Play::PoseAt(float seconds) const {
  // At also asks for a moment slightly earlier, which lies before 0 at the start.
  seconds = glm::clamp(seconds, 0.f, length_);
  const auto within = [](const Part& part, float local) {
    Pose now = part.step->PoseAt(local);
    if (!part.watch.empty()) now[Look] = std::max(now[Look], 1.f);
    return now;
  };
  const Part& part = PartAt(seconds);
  const float local = seconds - part.start;
  const Pose now = within(part, local);
  if (&part == &parts_.front() || local >= fade) return now;
  // Works because PartAt returns a reference into `parts_`, and the first step has already left
  // above.
  const Part& before = *(&part - 1);
  Pose last = within(before, before.step->length);
  // The old pose counts from the old spot, the new one from where that step ended. After a shift
  // of 40 ahead, a Z of 40 becomes 0, and the paws follow in the same way. Without this the cat
  // would jump back during the fade.
  last[X] -= before.step->shift.x;
  last[Z] -= before.step->shift.y;
  for (int paw = ForeL; paw < ChannelCount; paw += 4) {
    last[paw] -= before.step->shift.x;
    last[paw + 2] -= before.step->shift.y;
  }
  Pose mixed = Mix(last, now, Ramp(0, 1, local / fade));
  // Blending would drag paws that already stand on the floor, so all leg channels come from the
  // new step at once.
  if (part.step->Plants(0, 0))  // paws are where a walk plants them
    for (int i = ForeL; i < ChannelCount; ++i) mixed[i] = now[i];
  return mixed;
}

// Each value runs on its own curve through the keys. It needs at least one key, so callers first
// ask whether there is a thing.
PropMoment Play::PropAt(float seconds) const {
  const auto value = [&](auto member) {
    return Through(times_, seconds, [&](size_t key) { return member(ways_[key]); });
  };
  PropMoment now;
  for (int i = 0; i < 3; ++i) now.at[i] = value([i](const PropMoment& way) { return way.at[i]; });
  now.turn = value([](const PropMoment& way) { return way.turn; });
  now.held = value([](const PropMoment& way) { return way.held; });
  now.roll = value([](const PropMoment& way) { return way.roll; });
  return now;
}

vec3 Play::WatchedAt(float seconds) const {
  const bool isThing = !prop_.empty() && PartAt(seconds).watch == prop_;
  return isThing ? PropAt(seconds).at + vec3(0, 20, 0) : vec3(0, 330, 1100);  // the player before the screen
}

Moment Play::At(float seconds) const {
  const Part& part = PartAt(seconds);
  const Spot spot = part.step->SpotAt(seconds - part.start);
  vec3 late(0);
  // The mean of six looks back, from .05 to .3 seconds, trails what is watched by about .175
  // seconds and softens sudden changes of it.
  for (int i = 1; i <= 6; ++i) late += WatchedAt(seconds - float(i) * .05f) / 6.f;
  // Rigs get watched points as seen from the cat's spot; the height stays that of the room.
  const auto fromThere = [&](vec3 p) {
    const vec2 flat = spot.FromRoom({p.x, p.z});
    return vec3(flat.x, p.y, flat.y);
  };
  return {.at = spot.at,
          .heading = spot.heading,
          .now = PoseAt(seconds),
          .late = PoseAt(seconds - .09f),
          .watched = fromThere(WatchedAt(seconds)),
          .watchedLate = fromThere(late),
          .time = seconds};
}

bool Play::Plants(int leg, float seconds) const {
  const Part& part = PartAt(seconds);
  return part.step->Plants(leg, seconds - part.start);
}

std::string Play::Times() const {
  std::string all;
  for (const Part& part : parts_) {
    // Holds 63 characters of a step; a longer name is cut.
    char text[64];
    std::snprintf(text, sizeof text, "%s%.2f %s", all.empty() ? "" : ", ", double(part.start),
                  part.name.c_str());
    all += text;
  }
  return all;
}

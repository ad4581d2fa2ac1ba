// What a cat does, in steps: moves, which are lists of poses with the seconds between them, and walks.
#pragma once
#include <map>
#include <memory>

#include "tools/pets/rig.h"

struct Spot {  // where it stands; heading 0 looks at the viewer, 90 to the viewer's right
  vec2 at{0};
  float heading = 0;
  vec2 Ahead() const;
  vec2 ToRoom(vec2 place) const;  // from its left and ahead
  vec2 FromRoom(vec2 place) const;
};

struct Repertoire {
  std::map<std::string, Pose> poses;
  std::map<std::string, Description> moves;
};

class Step {
 public:
  virtual ~Step() = default;
  virtual Spot SpotAt(float seconds) const = 0;
  virtual Pose PoseAt(float seconds) const = 0;
  virtual bool Plants(int leg, float seconds) const = 0;  // that paw must not move in the room

  float length = 0;  // seconds
  Spot end;          // where the next step begins
  vec2 shift{0};     // how far the poses at its end lie from there
};

std::unique_ptr<Step> MakeMove(const Description& move, const Words& words, const Spot& from,
                               const Repertoire& repertoire);
// To x,z,heading, along a curve. Paws stand still in the room until their turn.
std::unique_ptr<Step> MakeWalk(const Words& words, const Spot& from, const Repertoire& repertoire);

// Passes through all keys, slow at turning points, never beyond them. `get(i)` is the value of a key.
float Through(const std::vector<float>& times, float time, const std::function<float(size_t)>& get);

// A play: steps of a cat one after the other, and the ways of the thing that it plays with.
#pragma once
#include "tools/pets/steps.h"

struct PropMoment {
  vec3 at{0};
  float turn = 0;  // to its left; 0 looks at the viewer
  float held = 0;  // 1: the cat's mouth or nose has it
  float roll = 0;  // how far it has rolled, in degrees
};

class Play {
 public:
  // `ways`: the descriptions with in=ITS NAME tell of its thing, the others are left alone.
  Play(const Description& line, const std::vector<Description>& ways, const Repertoire& repertoire);

  float Length() const { return length_; }
  const std::string& Prop() const { return prop_; }  // "": it has none
  Moment At(float seconds) const;
  PropMoment PropAt(float seconds) const;
  bool Plants(int leg, float seconds) const;
  std::string Times() const;  // when each step begins

 private:
  struct Part {
    std::string name, watch;
    float start;
    std::shared_ptr<const Step> step;
  };
  const Part& PartAt(float seconds) const;
  float StartOf(const std::string& moment) const;  // "sit+0.5"
  void AddWay(const Description& way);
  Pose PoseAt(float seconds) const;
  vec3 WatchedAt(float seconds) const;

  std::vector<Part> parts_;
  std::string prop_;
  std::vector<float> times_;
  std::vector<PropMoment> ways_;
  float length_ = 0;
};

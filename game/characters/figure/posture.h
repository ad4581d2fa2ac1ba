// What a movement makes of her at one moment, before any bone is turned.
#pragma once
#include "game/characters/figure/movement.h"

struct Posture {
  std::array<float, ChannelCount> value;
  float step[2] = {}, stride[2] = {};  // how far through its step a foot is, and how long the step
  float turned[2] = {};                // how far each foot has turned with her
  struct Hand {
    Grip from, to;
    float way;
  } hand[2], wrist[2];  // wrists and fingers follow a little later
  std::string mood;
  float forward = 0;  // where she has gone
  float strides = 0;  // 1: her hips go on evenly, whatever her feet do
};

// Who has a bag in her left hand lifts the other one to her face and her heart.
Posture PostureAt(const Movement& movement, const Said& way, float time, bool hasBag = false);
void Breathe(Posture& posture, const Said& way, float clock);  // and never quite still

// One movement fades into another: feet that must go elsewhere step there. Give `from` to Stand, too.
Posture Fade(const Posture& from, const Posture& to, float share);

// She travels by what the foot that carries her moves back under her: so it can't slide, at any speed and in any
// fade.
class Travel {
 public:
  float Step(const Posture& posture);  // how far she has gone since the last posture

 private:
  float last_[2] = {};
  bool stood_[2] = {};
};

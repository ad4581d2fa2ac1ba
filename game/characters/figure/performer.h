// Performer: plays movements one after the other. Each fades into the next, with steps where her feet must go
// elsewhere; she breathes all the while.
#pragma once
#include "game/characters/figure/stand.h"

class Performer {
 public:
  // Both must outlive her. `person` has her own way of standing in content/movement/ways.txt.
  Performer(const Movements& movements, std::string_view person);

  const Movement* Find(std::string_view movement) const { return movements_.Find(movement, person_); }
  // False when nobody knows that movement: she goes on with the last one. It begins `start` seconds in.
  bool Play(std::string_view movement, float fade = 0.3f, float start = 0);
  void Step(float seconds, const Stature& stature = {});

  FigurePose Pose(const Stature& stature) const;
  const Movement* Current() const { return movement_; }
  float Time() const { return time_; }       // within the movement; a loop goes on counting
  float Travelled() const { return gone_; }  // in the last step, along the way she looks, in drawing units
  float Turned() const { return posture_.value[Turn]; }
  float Gaze() const;  // her eyes turn first, her head follows: as materials have it
  const std::string& Mood() const { return posture_.mood; }

 private:
  struct Wish {
    const Movement* movement = nullptr;
    float fade = 0, start = 0;
  };
  void Begin(const Wish& wish);
  void Look();

  const Movements& movements_;
  const std::string person_;
  const Said& way_;
  const Movement* movement_ = nullptr;
  Wish next_;  // asked for while another one was fading in: it follows that
  bool hasBag_ = false;
  float time_ = 0, clock_ = 0, faded_ = 1, fade_ = 0, gone_ = 0;
  Posture before_, posture_;  // what fades out, and what shows
  Travel travel_;
};

// FingerGroup: exactly so many fingers that are down together. It begins when their number is reached and ends
// when one of them goes up or another one joins.
#pragma once
#include <vector>

#include "engine/input/input.h"

class FingerGroup {
 public:
  explicit FingerGroup(std::size_t count) : count_(count) {}

  void Update(const std::vector<Finger>& fingers);  // once a frame
  void Cut();                                       // ends it at once, as if the fingers were lost

  bool isHeld = false;     // also in the frame in which it ends
  bool hasEnded = false;   // in this frame
  bool isComplete = true;  // from the first touch to the last release: nobody joined or stayed, none was lost

  // The middle between the fingers.
  Vector2 start, position, movement;
  // Of two fingers: how far they are apart, and the direction from one to the other in degrees.
  float startDistance = 0, distance = 0, distanceChange = 0;
  float turned = 0;  // degrees since the start

 private:
  void Begin(const std::vector<Finger>& fingers);
  void Measure();

  std::size_t count_;
  std::vector<Finger> own_;
  float angle_ = 0;
};

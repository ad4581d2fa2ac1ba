// GestureRecognizer: what the fingers do, as gestures. Several are recognised side by side; who may act on
// which is for others to decide.
//
// Taps have a limit of movement but none of time. A drag, pinch or turn that has started always ends: when the
// number of fingers changes, when the window loses the focus, and by Cut.
#pragma once
#include <vector>

#include "engine/input/finger_group.h"

enum class GestureKind { Tap, Drag, Swipe, Pinch, TwoFingerDrag, Twist, FingerDown, FingerUp };

struct Gesture {
  GestureKind kind;
  enum Phase { Once, Started, Updated, Ended } phase = Once;
  Vector2 position, start;  // in pixels; of two fingers the middle
  Vector2 movement;         // since the last frame; of a swipe all of it
  float amount = 0;         // of a pinch: the change of the fingers' distance; of a swipe: pixels a second
  int finger = -1;          // of gestures of one finger
};

class GestureRecognizer {
 public:
  // The gestures of this frame, in their order. A unit is the smallest distance that a finger can mean.
  std::vector<Gesture> Process(const std::vector<Finger>& fingers, double time, float unit);
  std::vector<Gesture> Cut();  // ends what has started

 private:
  void Follow(GestureKind kind, const FingerGroup& group, bool hasBegun, float amount = 0);
  void ReadSingle(double time, float unit);
  void ReadPair(float unit);

  FingerGroup single_{1}, pair_{2};
  bool isStarted_[8] = {};
  bool hasMoved_ = false;  // too far for a tap
  int finger_ = -1;
  double pressTime_ = 0;
  std::vector<Gesture> found_;
};

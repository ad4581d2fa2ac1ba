/*
 * Reads the frame's fingers through a group of one and a group of two and lists the gestures they
 * make. Process reports touches first, then gestures of the pair, releases, and last what a single
 * finger did. Follow gives lasting gestures their Started, Updated and Ended phases, while Tap and
 * Swipe come once, on release. The list collects in found_ and is handed over empty for the next
 * call.
 */
#include "engine/input/gesture.h"

#include <utility>

namespace {

// In units of a finger's smallest distance.
constexpr float swipeDistance = 6;
// With a unit of 10 pixels, a swipe must exceed 60 pixels and 400 pixels a second.
constexpr float swipeSpeed = 40;  // a second
constexpr float twistDegrees = 5;

}  // namespace

std::vector<Gesture> GestureRecognizer::Process(const std::vector<Finger>& fingers, double time, float unit) {
  const auto addFingers = [&](GestureKind kind, bool Finger::*happened) {
    for (const Finger& finger : fingers)
      if (finger.*happened)
        found_.push_back({kind, Gesture::Once, finger.position, finger.position, {}, 0, finger.id});
  };
  addFingers(GestureKind::FingerDown, &Finger::wentDown);
  // Must be read before Update. A group that ended in the last frame counts as not held, so one
  // that begins right now is seen as a new press.
  const bool wasHeld = single_.isHeld && !single_.hasEnded;
  single_.Update(fingers);
  if (single_.isHeld && !wasHeld) {
    hasMoved_ = false;
    pressTime_ = time;
    for (const Finger& finger : fingers)
      if (!finger.wentUp || finger.wentDown) finger_ = finger.id;
  }
  pair_.Update(fingers);
  ReadPair(unit);
  addFingers(GestureKind::FingerUp, &Finger::wentUp);
  if (single_.isHeld) ReadSingle(time, unit);
  return std::exchange(found_, {});
}

void GestureRecognizer::ReadSingle(double time, float unit) {
  const Vector2 whole = single_.position - single_.start;
  // Stays set until the next press: a finger that wanders off and returns makes no tap.
  hasMoved_ |= Length(whole) > unit;
  // Comes before the check for completeness, so that a drag also ends when a second finger joins.
  Follow(GestureKind::Drag, single_, hasMoved_);
  if (!single_.hasEnded || !single_.isComplete) return;
  if (!hasMoved_)
    found_.push_back({GestureKind::Tap, Gesture::Once, single_.position, single_.start, {}, 0, finger_});
  // The press and the release of a quick swipe may come in one frame.
  const float speed = Length(whole) / static_cast<float>(std::max(time - pressTime_, 1.0 / 60));
  if (Length(whole) > swipeDistance * unit && speed > swipeSpeed * unit)
    found_.push_back(
        {GestureKind::Swipe, Gesture::Once, single_.position, single_.start, whole, speed, finger_});
}

void GestureRecognizer::ReadPair(float unit) {
  if (!pair_.isHeld) return;
  Follow(GestureKind::Pinch, pair_, std::abs(pair_.distance - pair_.startDistance) > unit,
         pair_.distanceChange);
  Follow(GestureKind::TwoFingerDrag, pair_, Length(pair_.position - pair_.start) > unit);
  Follow(GestureKind::Twist, pair_, std::abs(pair_.turned) > twistDegrees);
}

void GestureRecognizer::Follow(GestureKind kind, const FingerGroup& group, bool hasBegun, float amount) {
  bool& isStarted = isStarted_[static_cast<int>(kind)];
  Gesture gesture{kind,
                  Gesture::Updated,
                  group.position,
                  group.start,
                  group.movement,
                  amount,
                  &group == &single_ ? finger_ : -1};
  if (!isStarted) {
    // A group that ends before passing its limit reports nothing.
    if (!hasBegun || !group.isHeld) return;
    isStarted = true;
    gesture.phase = Gesture::Started;
    found_.push_back(gesture);
    // A gesture may start and end in one frame. Started has carried the movement already, so Ended
    // must carry none, or a sum over the phases would count it twice.
    gesture.movement = {};
    gesture.amount = 0;
  } else if (!group.hasEnded) {
    found_.push_back(gesture);
  }
  if (!group.hasEnded) return;
  isStarted = false;
  gesture.phase = Gesture::Ended;
  found_.push_back(gesture);
}

// Follow gets false for hasBegun, so nothing can start here and only started gestures report
// Ended. Fingers still down form an incomplete group in the next Process and can't tap.
std::vector<Gesture> GestureRecognizer::Cut() {
  single_.Cut();
  pair_.Cut();
  for (const auto& [kind, group] : {std::pair(GestureKind::Drag, &single_),
                                    {GestureKind::Pinch, &pair_},
                                    {GestureKind::TwoFingerDrag, &pair_},
                                    {GestureKind::Twist, &pair_}})
    Follow(kind, *group, false);
  return std::exchange(found_, {});
}

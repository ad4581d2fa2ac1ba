/*
 * Follows a fixed number of fingers and derives their middle, distance and turn. Update first
 * clears a group that ended in the frame before, lets Begin look for a new one, then refreshes the
 * fingers by id and start and calls Measure.
 */
#include "engine/input/finger_group.h"

#include <algorithm>
#include <cmath>

void FingerGroup::Update(const std::vector<Finger>& fingers) {
  if (hasEnded) isHeld = hasEnded = false;
  movement = {};
  distanceChange = 0;
  if (!isHeld) Begin(fingers);
  if (!isHeld) return;

  std::size_t found = 0;
  for (Finger& own : own_) {
    // A finger that went up and down again is another one.
    const auto now = std::find_if(fingers.begin(), fingers.end(), [&](const Finger& finger) {
      return finger.id == own.id && finger.start == own.start;
    });
    // A missing finger keeps its last position, so the middle doesn't jump in the final frame.
    if (now == fingers.end()) continue;
    own = *now;
    ++found;
  }
  Measure();
  const bool isLost = std::any_of(own_.begin(), own_.end(), [](const Finger& own) { return own.isLost; });
  const bool isUp = std::any_of(own_.begin(), own_.end(), [](const Finger& own) { return own.wentUp; });
  // A third finger beside a pair gives found 2 but size 3, which ends the pair.
  if (isLost || found != count_ || found != fingers.size()) isComplete = false;
  hasEnded = isUp || found != count_ || found != fingers.size();
}

void FingerGroup::Begin(const std::vector<Finger>& fingers) {
  own_.clear();
  for (const Finger& finger : fingers)
    if (!finger.wentUp || finger.wentDown) own_.push_back(finger);
  isHeld = own_.size() == count_;
  if (!isHeld) return;
  // When one of two fingers lifts, the other forms a new group of one without a fresh touch, so it
  // is incomplete.
  isComplete = std::any_of(own_.begin(), own_.end(), [](const Finger& own) { return own.wentDown; });
  // A finger that stays behind from another group begins anew where it is.
  for (Finger& own : own_)
    if (own.wentDown) own.position = own.start;
  distance = angle_ = turned = 0;
  // Sets the base values only. Update measures again in the same frame, so movement since the
  // touch still counts.
  Measure();
  start = position;
  startDistance = distance;
  movement = {};
  distanceChange = turned = 0;
}

void FingerGroup::Measure() {
  Vector2 middle;
  for (const Finger& own : own_) middle += own.position / static_cast<float>(count_);
  movement = middle - position;
  position = middle;
  if (count_ != 2) return;
  const Vector2 between = own_[1].position - own_[0].position;
  distanceChange = Length(between) - distance;
  distance += distanceChange;
  const float angle = std::atan2(between.y, between.x) * 57.29578f;
  // The remainder takes the short way round: from 170 to -170 degrees is a turn of 20, not -340.
  turned += std::remainder(angle - angle_, 360.0f);
  angle_ = angle;
}

void FingerGroup::Cut() {
  if (!isHeld) return;
  isComplete = false;
  hasEnded = true;
  movement = {};
  distanceChange = 0;
}

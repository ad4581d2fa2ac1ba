/*
 * Moves the one shared clock on by a frame.
 */
#include "engine/base/clock.h"

#include <algorithm>

constexpr double longestFrame = 1.0 / 3;  // of game time, in seconds

void FrameClock::Advance(double realSeconds) {
  // The cut comes after the scale: 0.25 real seconds at scale 2 would be 0.5 and count as a third.
  const double seconds = std::min(realSeconds * scale, longestFrame);
  ++frame;
  time += seconds;
  realTime += realSeconds;
  delta = static_cast<float>(seconds);
  realDelta = static_cast<float>(realSeconds);
}

FrameClock& FrameClock::Current() {
  static FrameClock clock;
  return clock;
}

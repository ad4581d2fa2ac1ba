// The frame clock. The frame loop advances it at the start of each frame; everything that lasts a while
// (waits, tweens, delayed calls) ends in the first frame whose clock has reached the clock of the call plus
// its duration. Nobody adds up frame lengths, so things of equal length end together.
#pragma once
#include <cstdint>

struct FrameClock {
  std::int64_t frame = 0;  // number of the frame under way; the first is 1
  double time = 0;         // seconds of game time since the start
  double realTime = 0;     // seconds since the start, whatever the scale
  float delta = 0;         // what the frame under way added to `time`
  float realDelta = 0;     // and to `realTime`
  float scale = 1;         // speed of game time; 0 stands still

  // Begins the next frame. After a stall game time goes on by a third of a second at most, so that nothing
  // jumps; real time is not cut.
  void Advance(double realSeconds);

  static FrameClock& Current();
};

// While one exists, because work outside the game (a web request) is under way, frames take their real time even
// where no display sets the pace.
class KeepsRealTime {
 public:
  KeepsRealTime() { ++count_; }
  KeepsRealTime(const KeepsRealTime&) = delete;
  ~KeepsRealTime() { --count_; }
  static bool IsWanted() { return count_ > 0; }

 private:
  static inline int count_ = 0;
};

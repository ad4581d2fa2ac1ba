// MissionExtras: what else the mission or battle that has just ended has brought her. Whoever gives it names it here, and the
// report of the mission takes it on.
#pragma once
#include <string>
#include <utility>

struct MissionExtras {
  static inline std::string name;  // "reward_dailyActivity"; empty: nothing
  static std::string Take() { return std::exchange(name, {}); }
};

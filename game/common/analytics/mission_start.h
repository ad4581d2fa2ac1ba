// MissionStart: from where the player comes to a mission, a battle or a contest. Who leads her to one names the way:
//
//   MissionStart::From("gtl_01_missioncard");
//
// Without a name it is the place that she left for it. Both hold until a mission has told them, or until she is at home again.
#pragma once
#include <string>
#include <utility>

#include "game/core/analytics/analytics_key.h"

struct MissionStart {
  static void From(std::string way) { way_ = std::move(way); }
  static std::string Take() {  // for the mission that begins
    const std::string place = Place();
    return way_.empty() ? place : std::exchange(way_, {});
  }
  static std::string Place() { return place_.empty() ? AnalyticsKey::SceneLocation() : place_; }

  // ---- only the home calls these
  static void Leave() { place_ = AnalyticsKey::SceneLocation(); }  // before its panels close
  static void Forget() { way_ = place_ = ""; }

 private:
  static inline std::string way_, place_;
};

// WalkHome: after a mode in which she was dressed, the player comes home, from a covered stage.
//
//   co_await WalkHome::Play({.look = look});   // in what she wore there, which she may keep
//
// Then she stands in her room, in her own clothes.
#pragma once
#include <functional>
#include <string>
#include <vector>

#include "engine/base/task.h"

struct WalkHome {
  std::string scene = "player_enter_home";  // in content/templates/timeline
  std::vector<std::string> look;            // empty: she has changed already
  std::string missionUuid;                  // of the attempt in which she wore it, for analytics
  std::function<Task<>()> onPause;          // where the scene pauses: it goes on afterwards

  static Task<> Play(WalkHome walk);
};

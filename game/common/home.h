// Home: what other features ask of the home screen. game/home defines it; outside the scene "Main" nothing happens.
#pragma once
#include <string>

#include "engine/base/enumeration.h"
#include "engine/base/task.h"
#include "game/core/start/game_state.h"

class Role;

// The moment at which the player gets the home back: it decides which popups may come. With None nothing comes by itself.
ENUM(TriggerTiming, int, None = 0, GameStart = 1, MissionComplete = 2, MissionExit = 3, ShopViewClose = 4,
     ActivityViewClose = 5, WardrobeViewClose = 6, DecorationViewClose = 7, MissionLost = 8)

struct Home {
  static Task<> Enter(TriggerTiming timing);  // from a feature that had the whole screen
  // What would come by itself with Enter, when something has to be seen first: Enter(None), then this.
  static Task<> Welcome(TriggerTiming timing);
  // Such a feature begins: the menu goes. Each asks before it changes anything, and begins nothing when the answer is
  // false: another has the screen, or she is on her way to another place of the menu.
  [[nodiscard]] static bool Leave();
  // What it has ended with. An error is logged, its screens close, and she gets home as if she had left.
  static TriggerTiming TimingAfter(const Task<TriggerTiming>& play, std::string_view name);
  static void Open(GameStateType place);  // as a tap on that button of the menu
  static bool IsIdle();                   // she stands in her room, and nothing else is going on

  static Role* Player();        // null while she is being made
  static Task<> DressPlayer();  // she puts on what was saved for her

  // While any key is set, nothing can be touched. A key that was set twice is freed twice.
  static void LockTouch(const std::string& key);
  static void FreeTouch(const std::string& key);
};

class TouchLock {  // for as long as it lives
 public:
  explicit TouchLock(std::string key) : key_(std::move(key)) { Home::LockTouch(key_); }
  TouchLock(const TouchLock&) = delete;
  ~TouchLock() { Home::FreeTouch(key_); }

 private:
  std::string key_;
};

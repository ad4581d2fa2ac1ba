// What the player is doing at the top level. Changes are told on the message bus:
//   GlobalEvent::AddEvent(GameStateEvent::CHANGE_STATE, ...)   with the new state and the one before it
#pragma once
#include <string_view>

#include "engine/base/enumeration.h"
#include "game/core/log/log_util.h"

ENUM(GameStateType, int, None = 0, Store = 1, Home = 2, Mission = 3, Wardrobe = 4, Dressup = 5,
     Decoration = 6)
ENUM(GameStateEvent, int, CHANGE_STATE = 0)

class GameStateMgr {
 public:
  static GameStateMgr& Instance();
  GameStateType CurState = GameStateType::None;
  GameStateType PrevState = GameStateType::None;
  void ChangeState(GameStateType state);  // nothing happens when it is the present one
};

namespace GameStateTool {
bool IsHomeOrMainMenu(GameStateType state);
bool IsMainMenu(GameStateType state);  // a panel that the home menu opens
void Log(std::string_view message, LogLevel level);
void LogError(std::string_view message);
}  // namespace GameStateTool

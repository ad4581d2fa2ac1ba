/*
 * Keeps the present and the previous top-level state, tells listeners about each change, and
 * groups the states for those who ask.
 */
#include "game/core/start/game_state.h"

#include "game/core/basics/global_event.h"
#include "game/core/start/singleton.h"

GameStateMgr& GameStateMgr::Instance() {
  static GameStateMgr manager;
  // The reset assigns a fresh value to the same object, so references from Instance stay valid.
  RuntimeResetter::Register("GameStateMgr", [] { manager = {}; });
  return manager;
}

void GameStateMgr::ChangeState(GameStateType state) {
  if (state == CurState) return;
  // Both fields are set before the event goes out, so a listener that reads them sees the new
  // state.
  PrevState = CurState;
  CurState = state;
  LogUtil::LogDebug(Format("[GameState] ChangeState : {0}  -> {1}", PrevState, CurState));
  GlobalEvent::DispatchEvent(GameStateEvent::CHANGE_STATE, CurState, PrevState);
}

bool GameStateTool::IsHomeOrMainMenu(GameStateType state) {
  return state == GameStateType::Home || IsMainMenu(state);
}

bool GameStateTool::IsMainMenu(GameStateType state) {
  return state == GameStateType::Store || state == GameStateType::Mission || state == GameStateType::Wardrobe;
}

void GameStateTool::Log(std::string_view message, LogLevel level) {
  const std::string text = "[GameState] " + std::string(message);
  // Only Error is logged as an error; every other level becomes a warning.
  level == LogLevel::Error ? LogUtil::LogError(text) : LogUtil::LogWarning(text);
}

void GameStateTool::LogError(std::string_view message) { Log(message, LogLevel::Error); }

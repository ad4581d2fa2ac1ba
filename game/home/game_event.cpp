/*
 * Gives callers short functions for switches of the home, most of which only send a global event
 * with the new state for whoever listens.
 */
#include "game/home/game_event.h"

#include "engine/scene/scene_object.h"
#include "game/core/global_event.h"
#include "game/home/game_main_manager.h"

void GameEvent::SetEnvActive(bool active) { GlobalEvent::DispatchEvent("Key_EnvActive", active); }
// GameMainManager answers this by switching the character's own object, and does nothing while
// there is no character.
void GameEvent::SetRoleActive(bool active) { GlobalEvent::DispatchEvent("Key_RoleActive", active); }

void GameEvent::SetRoleIconActive(bool active) {
  const GameMainManager* home = GameMainManager::Instance();
  if (home && home->roleSettings) home->roleSettings->SetActive(active);
}

void GameEvent::SetCurrencyTopLayer(SceneObject* panel, bool isTop) {
  GlobalEvent::DispatchEvent("Key_CurrencyLayer", panel, isTop);
}

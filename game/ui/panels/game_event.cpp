/*
 * Passes requests on as global events, so the sender needs no link to whoever listens. The
 * settings part is switched directly instead.
 */
#include "game/ui/panels/game_event.h"

#include "engine/scene/scene_object.h"
#include "game/core/basics/global_event.h"
#include "game/ui/panels/home_scene.h"

void GameEvent::SetEnvActive(bool active) { GlobalEvent::DispatchEvent("Key_EnvActive", active); }
void GameEvent::SetRoleActive(bool active) { GlobalEvent::DispatchEvent("Key_RoleActive", active); }

void GameEvent::SetRoleIconActive(bool active) {
  // Without a home scene the reference is empty and the request is lost.
  if (SceneObject* settings = HomeScene::Current().roleSettings.Get()) settings->SetActive(active);
}

void GameEvent::SetCurrencyTopLayer(SceneObject* panel, bool isTop) {
  GlobalEvent::DispatchEvent("Key_CurrencyLayer", panel, isTop);
}

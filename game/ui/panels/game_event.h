// GameEvent: what other parts of the game ask of the home scene.
#pragma once

class SceneObject;

struct GameEvent {
  static void SetEnvActive(bool active);                            // its rooms and things
  static void SetRoleActive(bool active);                           // the player's character
  static void SetRoleIconActive(bool active);                       // the settings part of the bar at the top
  static void SetCurrencyTopLayer(SceneObject* panel, bool isTop);  // the currency bar above that panel
};

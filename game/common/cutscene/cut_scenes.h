// CutScenes: people come and go before the player's eyes. content/templates/timeline says how.
//
//   co_await CutScenes::Play("accept_mission_dialog");   // a tap jumps to its end; an unknown one has ended already
//
//   const Ref<CutScene> scene = CutScenes::Load("gallery");   // or lead it yourself, and destroy its object
//   scene->Play();
//
// Its tracks find the stage by their names: "client" and "player" are the people, "clientPlace" and "playerPlace" where
// they stand, "views" the views of the scene, "light" its light, "curtain" the one before the podium.
#pragma once
#include "engine/base/task.h"
#include "engine/motion/cut_scene.h"

struct CutScenes {
  static Ref<CutScene> Load(const std::string& name);  // null when there is no such scene, or no stage
  static Task<> Play(std::string name);
  static void Clear();  // everybody and everything is where it belongs
};

// CutScenes: people come and go before the player's eyes. content/animations/stage says how, by the name of each scene.
//
//   co_await CutScenes::Play("accept_mission_dialog");   // a tap jumps to its end; an unknown one has ended already
#pragma once
#include "engine/base/task.h"
#include "engine/scene/component.h"
#include "game/core/device/touch_gesture.h"

class CutScenes : public Component {
 public:
  static Task<> Play(std::string name);
  static void Clear();  // everybody's place is where it belongs

  // ---- what the animation calls
  void LetClient(std::string movement);
  void LetPlayer(std::string movement);
  void PlaySfx(std::string clip);
  void Tell(std::string message);  // on the message bus: the scene has come so far
  COMPONENT(Component)

 private:
  void Skip(const FGTapGesture&) { isSkipped_ = true; }
  bool isSkipped_ = false;
};

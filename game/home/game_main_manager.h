// GameMainManager: the home scene. There is one while that scene is loaded.
#pragma once
#include "game/ui/panels/ui_back_service.h"

class Camera;
class CanvasGroup;

class GameMainManager : public BackKeyBehaviour {
 public:
  Ref<Camera> sceneCamera;
  Ref<CanvasGroup> m_BgCanvas;    // the scene behind all panels
  Ref<SceneObject> roleSettings;  // of the bar at the top

  static GameMainManager* Instance();  // null outside the home scene

  bool HandleBackButtonPress() override;  // nobody else wanted the key: the game ends
  COMPONENT(BackKeyBehaviour, sceneCamera, m_BgCanvas, roleSettings)

 protected:
  void OnCreated() override;
  void OnStart() override;
};

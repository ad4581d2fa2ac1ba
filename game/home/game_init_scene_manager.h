// GameInitSceneManager: leads from the first picture into the home scene, once everything has started.
#pragma once
#include "engine/base/task.h"
#include "engine/scene/component.h"

class GameInitSceneManager : public Component {
 public:
  COMPONENT(Component)

 protected:
  void OnStart() override;

 private:
  Task<> Boot();
};

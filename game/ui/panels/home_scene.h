// What panels need of the home scene. It registers itself here while it is loaded; without it all is absent.
#pragma once
#include "engine/base/ref.h"

class Camera;
class CanvasGroup;
class SceneObject;

struct HomeScene {
  Ref<Camera> camera;
  Ref<CanvasGroup> background;    // behind all panels and the room
  Ref<SceneObject> roleSettings;  // of the bar at the top
  static HomeScene& Current();
};

// UIInspector: the root of all that shows on the screen, authored in the first scene. It outlives scene
// changes with its camera, its event system and the open panels.
#pragma once
#include <vector>

#include "engine/scene/component.h"

class Camera;
class Canvas;
class RectTransform;

class UIInspector : public Component {
 public:
  Ref<Camera> _uiCamera;
  Ref<Canvas> _uiCanvas;
  std::vector<Ref<RectTransform>> _layers;       // from back to front; a root's name is the layer's name
  Ref<RectTransform> _defaultLayers;             // for panels whose layer has no root
  std::vector<Ref<RectTransform>> _popupLayers;  // those of _layers whose panels count as popups
  Ref<SceneObject> topMask;                      // while it is on, the home screen isn't idle

  bool TopMaskActive() const;
  void AssignUICamera(Camera* camera);
  COMPONENT(Component, _uiCamera, _uiCanvas, _layers, _defaultLayers, _popupLayers, topMask)

 protected:
  void OnCreated() override;
};

/*
 * Keeps the UI root alive across scene changes and passes its camera on to the canvas.
 */
#include "game/ui/panels/ui_inspector.h"

#include "engine/base/type_info.h"
#include "engine/scene/camera.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/canvas.h"

REGISTER_TYPE(UIInspector)

void UIInspector::OnCreated() { Owner()->Root()->SurviveSceneChanges(); }

bool UIInspector::TopMaskActive() const { return topMask && topMask->IsActive(); }

// The camera is remembered even when there is no canvas to give it to.
void UIInspector::AssignUICamera(Camera* camera) {
  _uiCamera = camera;
  if (!_uiCanvas) return;
  _uiCanvas->camera = camera;
  _uiCanvas->planeDistance = 0;
}

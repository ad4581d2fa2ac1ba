/*
 * Keeps the running virtual cameras in a list and picks from it the one that counts. Shot and
 * SetShot carry a view between a CameraShot and the camera's object and fields.
 */
#include "engine/space/virtual_camera.h"

#include "engine/base/type_info.h"
#include "engine/scene/scene_object.h"

REGISTER_TYPE(VirtualCamera)

// In the order in which they were switched on.
static std::vector<VirtualCamera*>& Running() {
  static std::vector<VirtualCamera*> running;
  return running;
}
void VirtualCamera::OnEnabled() { Running().push_back(this); }
void VirtualCamera::OnDisabled() { std::erase(Running(), this); }

VirtualCamera* VirtualCamera::First(std::uint32_t layers) {
  VirtualCamera* first = nullptr;
  for (VirtualCamera* camera : Running()) {
    // A bit for each layer: an object on layer 3 needs the bit worth 8.
    if (camera->IsDying() || !(layers >> camera->Owner()->layer & 1)) continue;
    // With >= a later one wins a tie: priorities 5, 7, 7 give the third.
    if (!first || camera->priority >= first->priority) first = camera;
  }
  return first;
}

CameraShot VirtualCamera::Shot() const {
  return {Owner()->Position(), Owner()->Rotation(), fieldOfView, nearPlane, farPlane, shift};
}

void VirtualCamera::SetShot(const CameraShot& shot) {
  Owner()->SetPosition(shot.position);
  Owner()->SetRotation(shot.rotation);
  fieldOfView = shot.fieldOfView;
  nearPlane = shot.nearPlane;
  farPlane = shot.farPlane;
  shift = shot.shift;
}

// RunwayCamera: one shot of the runway. It moves from one place to another while its cut-scene plays, and may go along with her.
// Places are metres from where she stops, or from her; the viewer is at +z. What the button at the lower edge covers doesn't
// count as picture.
#pragma once
#include "engine/space/virtual_camera.h"

class CutScene;

class RunwayCamera : public VirtualCamera {
 public:
  float start = 0, seconds = 1;  // of the cut-scene
  Vector3 eye, eyeEnd, at, atEnd;
  float lens = 33, lensEnd = 33;  // degrees, from the upper edge to the button
  bool isWithHer = false;

  CameraShot Shot() const override;
  COMPONENT(VirtualCamera, start, seconds, eye, eyeEnd, at, atEnd, lens, lensEnd, isWithHer)
};

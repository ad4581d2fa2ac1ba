// StageView: one way to look at the stage, authored in the scene. Its object is the eye, which looks straight ahead;
// `tall` and `foot` say what it shows where people stand, so that head and shoes are in sight on every screen.
#pragma once
#include "engine/space/virtual_camera.h"

class StageView : public VirtualCamera {
 public:
  float tall = 2.54f;       // metres that the free part of the screen shows
  float foot = -0.4f;       // the lowest of them, against the floor
  float aside = 0;          // so far to the right of the middle she stands
  float covered = 0;        // by a sheet at the lower edge, in units of the interface
  float leastFree = 0;      // above that sheet: on low screens it covers less
  float coveredAbove = 0;   // by a card at the upper edge
  Ref<SceneObject> room;    // that shows with it
  bool isMovable = false;   // a finger may move it sideways
  bool isZoomable = false;  // two fingers bring her nearer, one moves it up and down

  float Covered() const;  // in units of the interface, on this screen
  float HeightAt(
      float y) const;  // of her, in metres above the floor, behind a height on the screen in pixels
  CameraShot Shot() const override;
  COMPONENT(VirtualCamera, tall, foot, aside, covered, leastFree, coveredAbove, room, isMovable, isZoomable)
};

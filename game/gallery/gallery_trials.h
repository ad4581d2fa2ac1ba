// GalleryTrials: the log of gestures, and what happens when she can't pay: ten costs to try with ten purses.
#pragma once
#include "game/core/device/touch_gesture.h"
#include "game/gallery/gallery_panel.h"

class GalleryTrials : public GallerySample {
 public:
  Ref<SceneObject> costs, cost;  // cost: the original of a button
  Ref<Text> gestures;
  COMPONENT(GallerySample, costs, cost, gestures)

 protected:
  void OnCreated() override;
  void OnDestroyed() override;

 private:
  void OnFingerDown(const FGFingerDownGesture& gesture);
  void OnDrag(const FGDragGesture& gesture);
  void OnTwoFingerDrag(const FGTwoFingerDragGesture& gesture);
  void Tell(const std::string& line);
};

// BrowseTarget: what the player looks around in: a rectangle of a studio, and the camera that must never show more than it.
//
// All places are in the space of `view`: the rectangle lies in its plane z = 0, the camera stands on the side of +z and
// looks back at it. The further away it is, the less room it has to the sides.
#pragma once
#include "engine/base/math.h"
#include "engine/scene/component.h"

class Camera;
class VirtualCamera;

enum BrowsableFlags {
  BrowsableNone = 0,
  BrowsableLeft = 1,
  BrowsableRight = 2,
  BrowsableUp = 4,
  BrowsableDown = 8
};
constexpr bool IsBrowseable(int flags, int wanted) { return (flags & wanted) == wanted; }

struct BrowseBounds {  // where the camera may be, at one depth
  Vector3 center;
  Vector2 size;
  Vector3 OffsetOf(Vector3 position) const;  // what brings it back inside; z is always 0
  int FlagsOf(Vector3 position) const;       // where it can still go
};

class BrowseTarget : public Component {
 public:
  Ref<SceneObject> view;
  Vector2 viewCorner, viewSize;  // of the rectangle, its corner at the lower left
  Ref<Camera> camera;
  Ref<VirtualCamera> virtualCamera;  // counts when it is set
  Vector2 cameraDistance{1, 8};      // nearest and furthest, where the rectangle allows it

  bool Init();       // false while something is missing
  void OnChanged();  // after any of the above was set
  void ResetPosition();

  Vector3 Center() const { return {viewCorner.x + viewSize.x / 2, viewCorner.y + viewSize.y / 2, 0}; }
  Vector3 HorizontalOrigin() const { return horizontal_; }  // from here its whole width fills the screen
  Vector3 VerticalOrigin() const { return vertical_; }      // and from here its whole height
  Vector2 DistanceRange() const { return range_; }
  BrowseBounds BoundsAt(float depth) const;
  float OffsetOfDepth(float depth) const;

  Vector3 Position() const;
  Vector3 Direction() const;
  void SetPosition(Vector3 position);  // moves the camera
  COMPONENT(Component, view, viewCorner, viewSize, camera, virtualCamera, cameraDistance)

 protected:
  void OnStart() override { Init(); }
  void OnDestroyed() override;

 private:
  SceneObject* Eye() const;  // that is moved
  bool isReady_ = false;
  Vector3 horizontal_, vertical_;
  Vector2 range_;
  Ref<SceneObject> agent_;  // carries the camera's place in the space of the view
};

// How far beyond a bound a finger's way is taken back, so that it stretches less and less.
float RubberDelta(float overshoot, float size, float ratio);

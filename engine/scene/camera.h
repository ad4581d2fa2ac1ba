// Camera: a view of the scene in space. Overlay cameras draw over the scene's camera, in the order of its stack.
#pragma once
#include <memory>
#include <optional>
#include <vector>

#include "engine/base/enumeration.h"
#include "engine/base/event.h"
#include "engine/base/math.h"
#include "engine/scene/component.h"

class RenderTarget;

ENUM(CameraClear, int, Nothing, Color)

class Camera : public Component {
 public:
  float fieldOfView = 35;  // vertical, in degrees
  float nearPlane = 0.1f, farPlane = 100;
  Vector2 shift;  // moves the picture's middle, in halves of its size: upright lines stay upright
  int drawOrder = 0;
  std::uint32_t visibleLayers = ~0u;           // one bit a layer
  std::vector<Ref<Camera>> stack;              // that draw over this one
  CameraClear clear = CameraClear::Nothing;    // of what was in its target before
  Color ground{0, 0, 0, 0};                    // that it is cleared to
  std::shared_ptr<const RenderTarget> target;  // none: the screen. An image may show it: engine/ui/image.h

  Rect pixelRect;  // of it that this camera fills; without a size: all
  std::optional<Matrix4> ownView,
      ownProjection;  // in place of those of its object and lens, as mirrors need them

  void CopyFrom(const Camera& other);  // all but its place
  Vector2 PixelSize() const;           // of what it fills
  float Aspect() const;
  Ray ScreenRay(Vector2 pixel) const;
  Ray ViewportRay(Vector2 fraction) const;  // 0 to 1 from the lower left
  Matrix4 ViewMatrix() const;               // from the world to the camera
  Matrix4 Projection() const;
  // Shows only what lies on the side of `plane` to which its normal points; the plane is given as the camera sees it.
  Matrix4 ObliqueProjection(const Plane& plane) const;
  Vector3 WorldToScreen(Vector3 point) const;  // z: the distance before the camera, below 0 behind it
  Vector3 ScreenToWorld(Vector3 place) const;  // the way back

  static std::vector<Camera*> InDrawingOrder();  // the running ones, each followed by its stack
  static Event<const Camera&>& OnDrawing();      // before each of them draws; others may be drawn meanwhile
  static Camera* Main();  // the first of them that shows on the screen; null without one
  COMPONENT(Component, fieldOfView, nearPlane, farPlane, shift, drawOrder, visibleLayers, stack, clear,
            ground)
};

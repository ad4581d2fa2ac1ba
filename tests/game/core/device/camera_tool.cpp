/*
 * Computes the size and a corner of what a camera sees at a distance, then reaches the same corner
 * by a ray as a cross-check.
 */
#include "game/core/device/camera_tool.h"

#include <gtest/gtest.h>

#include "engine/loop/frame.h"
#include "engine/scene/camera.h"
#include "engine/scene/scene_object.h"

TEST(CameraTool, MeasuresTheViewAtADistance) {
  const Ref<SceneObject> object = SceneObject::Create("camera");
  object->SetLocalPosition({1, 2, -3});
  Camera* camera = object->Add<Camera>();
  camera->fieldOfView = 60;
  const Vector2 size = CameraTool::GetScreenSize(*camera, 10);
  // 2 * 10 * tan(30°) = 11.547: half of the 60 degrees lies on each side.
  EXPECT_NEAR(size.y, 11.547f, 0.001f);
  EXPECT_NEAR(size.x, size.y * camera->Aspect(), 0.001f);

  // The first corner is the upper left one: x is less than the camera's 1, y more than its 2.
  const Vector3 corner = CameraTool::GetCorners(*camera, 10)[0];
  EXPECT_NEAR(corner.x, 1 - size.x / 2, 0.001f);
  EXPECT_NEAR(corner.y, 2 + size.y / 2, 0.001f);
  // The camera stands at z = -3, so a distance of 10 is the plane z = 7.
  const Vector3 reached = RayUtil::GetWorldPosByZ(camera->ViewportRay({0, 1}), 7);
  EXPECT_NEAR(Length(reached - corner), 0, 0.001f);
  EndAllFrames();
}

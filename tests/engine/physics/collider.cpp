/*
 * Casts rays along z at three scaled shapes on different layers and checks which one is hit first,
 * and how far away.
 */
#include "engine/physics/collider.h"

#include <gtest/gtest.h>

#include "engine/loop/frame.h"
#include "engine/scene/scene_object.h"

TEST(Physics, FindsTheNearestShapeOnTheAskedLayers) {
  const auto make = [](ColliderShape shape, float z, int layer) {
    const Ref<SceneObject> object = SceneObject::Create("c");
    object->layer = layer;
    object->SetLocalPosition({0, 0, z});
    object->SetLocalScale({2, 2, 2});
    object->Add<Collider>()->shape = shape;
    return object;
  };
  const Ref<SceneObject> ignored = make(ColliderShape::Box, 3, 2), sphere = make(ColliderShape::Sphere, 6, 0),
                         capsule = make(ColliderShape::Capsule, 10, 1);
  // The direction is 5 long, yet distances come in units of the world. At scale 2 each shape
  // reaches 1 towards the ray, so they are met at 2, 5 and 9; layer 2 is left out unless the mask
  // asks for it.
  const Ray ray{{0, 0, 0}, {0, 0, 5}};
  RayHit hit;
  ASSERT_TRUE(Physics::Raycast(ray, hit));
  EXPECT_EQ(hit.collider->Owner(), sphere.Get());
  EXPECT_NEAR(hit.distance, 5, 1e-4);
  EXPECT_NEAR(hit.normal.z, -1, 1e-4);
  ASSERT_TRUE(Physics::Raycast(ray, hit, INFINITY, 1 << 2 | 1 << 1));
  EXPECT_NEAR(hit.distance, 2, 1e-4);
  ignored->Destroy();
  ASSERT_TRUE(Physics::Raycast(ray, hit, INFINITY, 1 << 2 | 1 << 1));
  EXPECT_NEAR(hit.distance, 9, 1e-4);
  EXPECT_FALSE(Physics::Raycast(ray, hit, 4));
  EXPECT_FALSE(Physics::Raycast({{0, 5, 0}, {0, 0, 1}}, hit));
  EndAllFrames();
}

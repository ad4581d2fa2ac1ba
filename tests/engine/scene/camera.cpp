#include "engine/scene/camera.h"

#include <gtest/gtest.h>

#include "engine/draw/gpu.h"
#include "engine/loop/frame.h"
#include "engine/scene/scene_object.h"

TEST(Camera, FindsThePlaceBehindAPixel) {
  const Ref<SceneObject> object = SceneObject::Create("camera");
  object->SetPosition({1, 2, 5});
  object->SetRotation(Quaternion::Euler({10, 170, 0}));
  Camera* camera = object->Add<Camera>();
  camera->shift = {0.3f, -0.2f};
  const Vector3 place(0.2f, 1.1f, 0.4f), seen = camera->WorldToScreen(place);
  EXPECT_LT(Length(camera->ScreenToWorld(seen) - place), 1e-4f);

  // One that draws a picture of its own has that one's size, and is never the main one.
  Camera* other = SceneObject::Create("other")->Add<Camera>();
  other->CopyFrom(*camera);
  other->drawOrder = -1;
  other->target = std::make_shared<RenderTarget>(300, 100);
  EXPECT_EQ(other->Aspect(), 3);
  EXPECT_EQ(other->shift, camera->shift);
  EXPECT_EQ(Camera::Main(), camera);
  EndAllFrames();
}

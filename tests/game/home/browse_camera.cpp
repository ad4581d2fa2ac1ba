// A studio of 8 x 4 metres is looked around in, and its paint changes for a while.
#include "game/home/studio/browse_camera.h"

#include <gtest/gtest.h>

#include "engine/device/screen.h"
#include "engine/loop/frame.h"
#include "engine/scene/camera.h"
#include "engine/scene/scene_object.h"
#include "engine/space/camera_driver.h"

namespace {

class BrowseCameraTest : public testing::Test {
 protected:
  BrowseCameraTest() {
    Screen::SetSize({500, 1000});
    Ref<SceneObject> eye = SceneObject::Create("eye");
    eye->SetPosition({0, 2, 3});
    eye->SetRotation(Quaternion::Euler({0, 180, 0}));
    target->view = SceneObject::Create("studio");
    target->viewCorner = {-4, 0};
    target->viewSize = {8, 4};
    target->camera = eye->Add<Camera>();
    target->camera->fieldOfView = 40;
    browse = target->Owner()->Add<BrowseCamera>();
    browse->onMotionBegan.Add(browse.Get(), [this] { ++began; });
    browse->onMotionEnded.Add(browse.Get(), [this] { ++ended; });
    browse->SetTarget(target.Get());
  }
  ~BrowseCameraTest() override { EndAllFrames(); }
  Vector3 Eye() const { return target->camera->Owner()->Position(); }
  void Tick(int times) {
    for (int i = 0; i < times; ++i) browse->Tick(1 / 60.f);
  }
  // Half of what it may move to the sides at its depth.
  float Reach() const { return target->BoundsAt(Eye().z).size.x / 2; }

  Ref<BrowseTarget> target = SceneObject::Create("browse")->Add<BrowseTarget>();
  Ref<BrowseCamera> browse;
  int began = 0, ended = 0;
};

TEST_F(BrowseCameraTest, ShowsNoMoreThanTheView) {
  // Straight ahead: the whole height fills the screen from here, level with the middle.
  EXPECT_NEAR(target->VerticalOrigin().z, 2 / std::tan(20 * DegreesToRadians), 0.001f);
  EXPECT_NEAR(target->VerticalOrigin().y, 2, 0.001f);
  EXPECT_EQ(target->BoundsAt(0).size, Vector2(8, 4));
  EXPECT_NEAR(target->BoundsAt(100).size.y, 0, 0.001f);
  EXPECT_EQ(browse->Flags() & (BrowsableLeft | BrowsableRight), BrowsableLeft | BrowsableRight);
  EXPECT_NEAR(browse->CorrectWorldPosition({50, 2, 3}).x, Reach(), 0.001f);
  EXPECT_TRUE(IsBrowseable(BrowsableLeft, BrowsableNone));
}

TEST_F(BrowseCameraTest, StretchesAtTheEdgeAndComesBack) {
  browse->MoveBegin();
  browse->MoveDelta({3000, 0});
  Tick(1);
  const float stretched = Eye().x;
  EXPECT_GT(stretched, Reach());
  EXPECT_LT(stretched, Reach() + 2);
  browse->MoveEnd();
  EXPECT_EQ(ended, 0);  // it still springs back
  Tick(120);
  EXPECT_NEAR(Eye().x, Reach(), 0.01f);
  EXPECT_FALSE(browse->Flags() & BrowsableLeft);
  EXPECT_EQ(began, 1);
  EXPECT_GE(ended, 1);
}

TEST_F(BrowseCameraTest, GlidesOnAndStopsByItself) {
  browse->MoveBegin();
  for (int i = 0; i < 6; ++i) {
    browse->MoveDelta({10, 0});
    Tick(1);
  }
  browse->MoveEnd();
  const float lifted = Eye().x;
  Tick(10);
  EXPECT_GT(Eye().x, lifted + 0.01f);
  Tick(600);
  EXPECT_FALSE(browse->IsMoving());
}

TEST_F(BrowseCameraTest, ComesNearerToWhatLiesBetweenTheFingers) {
  browse->MoveBegin();
  browse->ZoomBegin({400, 500});  // on the right of the screen: at -x, since the camera looks back
  EXPECT_EQ(ended, 0);            // one motion for others
  EXPECT_FALSE(browse->IsMoving());
  browse->ZoomDelta({400, 500}, 60);
  Tick(1);
  EXPECT_LT(Eye().z, 3);
  EXPECT_LT(Eye().x, -0.01f);
  browse->ZoomDelta({400, 500}, 4000);  // no nearer than it may
  Tick(1);
  browse->ZoomEnd();
  Tick(200);
  EXPECT_NEAR(Eye().z, target->DistanceRange().x, 0.01f);
  EXPECT_FALSE(browse->IsZooming());
  EXPECT_GE(ended, 1);
}

TEST_F(BrowseCameraTest, MovesTheVirtualCameraThatLeadsTheRealOne) {
  const Ref<VirtualCamera> studio = SceneObject::Create("studioCamera")->Add<VirtualCamera>();
  studio->Owner()->SetPosition({0, 2, 3});
  studio->Owner()->SetRotation(Quaternion::Euler({0, 180, 0}));
  studio->fieldOfView = 40;
  const Vector2 range = target->DistanceRange();
  target->virtualCamera = studio;
  target->OnChanged();
  EXPECT_FALSE(target->Init()) << "nothing would show it";
  target->camera->Owner()->Add<CameraDriver>();
  target->camera->fieldOfView = 10;
  target->OnChanged();
  EXPECT_EQ(target->DistanceRange(), range);
  target->SetPosition({1, 2, 3});
  EXPECT_NEAR(studio->Owner()->Position().x, 1, 1e-5f);
  EXPECT_EQ(Eye().x, 0) << "until the driver takes it there";
}

TEST_F(BrowseCameraTest, DoesNothingWithoutACamera) {
  target->camera = nullptr;
  target->OnChanged();
  browse->SetTarget(target.Get());
  browse->MoveBegin();
  Tick(1);
  EXPECT_EQ(browse->Flags(), BrowsableNone);
}

}  // namespace

/*
 * Runs a driver that moves one output camera to whichever virtual camera should be shown, and
 * reads the result as a single number, the output's x. The fixture places two disabled virtual
 * cameras at x = 1 and x = 9, so a value in between means a blend is under way. Tests enable them,
 * let frames pass and compare x. The last test checks the mixing of two shots by itself, without a
 * scene.
 */
#include "engine/space/camera_driver.h"

#include <gtest/gtest.h>

#include "engine/loop/frame.h"
#include "engine/scene/camera.h"
#include "engine/scene/scene_object.h"

class CameraDriverTest : public testing::Test {
 protected:
  CameraDriverTest() {
    camera = output->Add<Camera>();
    driver = output->Add<CameraDriver>();
    near = Make("near", 1);
    far = Make("far", 9);
  }
  ~CameraDriverTest() override { EndAllFrames(); }
  static Ref<VirtualCamera> Make(const char* name, float x) {
    const Ref<SceneObject> object = SceneObject::Create(name);
    object->SetPosition({x, 0, 0});
    VirtualCamera* made = object->Add<VirtualCamera>();
    made->SetEnabled(false);
    return made;
  }
  float X() const { return output->Position().x; }
  // A frame is 0.05 s, so Run(0.3f) makes 6 of them; rounding keeps a float error from dropping
  // one.
  static void Run(float seconds) {
    for (int i = 0; i < std::lround(seconds * 20); ++i) RunFrame(0.05);
  }
  Ref<SceneObject> output = SceneObject::Create("eye");
  Ref<Camera> camera;
  Ref<CameraDriver> driver;
  Ref<VirtualCamera> near, far;
};

TEST_F(CameraDriverTest, ShowsTheHighestThenTheLast) {
  near->SetEnabled(true);
  far->SetEnabled(true);
  Run(1);
  EXPECT_EQ(X(), 9);
  near->priority = 1;
  Run(1);
  EXPECT_EQ(X(), 1);
  near->SetEnabled(false);
  far->SetEnabled(false);
  Run(1);
  EXPECT_EQ(X(), 1) << "with none it stays";
  EXPECT_EQ(CameraDriver::Of(*near), driver.Get());
  // A mask of 1 holds layer 0 alone, so on layer 3 no driver shows it.
  near->Owner()->layer = 3;
  camera->visibleLayers = 1;
  EXPECT_EQ(CameraDriver::Of(*near), nullptr);
}

TEST_F(CameraDriverTest, GlidesFromWhatIsOnTheScreen) {
  near->SetEnabled(true);
  Run(0.1f);
  EXPECT_EQ(X(), 1) << "the first one is there at once";
  far->SetEnabled(true);
  // The blend has to go on from the place on the screen, as the camera it came from no longer
  // exists.
  near->Owner()->Destroy();
  Run(0.3f);
  const float between = X();
  EXPECT_GT(between, 1.5f);
  EXPECT_LT(between, 8.5f);
  EXPECT_TRUE(driver->IsBlending());
  EXPECT_EQ(driver->Shown(), far.Get());
  EXPECT_EQ(driver->From(), nullptr);
  near = Make("near", 1);
  near->SetEnabled(true);
  Run(0.05f);
  EXPECT_NEAR(X(), between, 0.5f) << "turning back in the middle doesn't jump";
  RunFrame(600);  // a pause of ten minutes counts as a long frame
  RunFrame(600);
  EXPECT_EQ(X(), 1);
  EXPECT_FALSE(driver->IsBlending());
}

TEST_F(CameraDriverTest, TakesTheTimeOfItsTable) {
  driver->blends = {{"near", "far", 0}, {"", "near", 2}};
  near->SetEnabled(true);
  Run(0.1f);
  far->SetEnabled(true);
  Run(0.05f);
  EXPECT_EQ(X(), 9);
  // The way back takes 2 seconds; after 1 of them x is halfway from 9 to 1, at 5.
  far->SetEnabled(false);
  Run(1);
  EXPECT_NEAR(X(), 5, 0.8f);
}

TEST_F(CameraDriverTest, LetsCodePlaceTheCamera) {
  near->SetEnabled(true);
  Run(0.1f);
  output->SetPosition({20, 0, 0});
  Run(0.05f);
  EXPECT_EQ(X(), 20);
  Run(0.7f);
  EXPECT_EQ(X(), 1);
  driver->SetEnabled(false);
  output->SetPosition({20, 0, 0});
  Run(1);
  EXPECT_EQ(X(), 20);
  driver->SetEnabled(true);
  // Cut places the output at once; no frame runs before the check.
  driver->Cut();
  EXPECT_EQ(X(), 1);
}

TEST_F(CameraDriverTest, HoldsTheShotsOfACutScene) {
  near->SetEnabled(true);
  Run(0.1f);
  // With null as its start the shot mixes from the live picture at 1: 1 + 0.25 * (9 - 1) = 3.
  driver->Hold(nullptr, far.Get(), 0.25f);
  Run(0.05f);
  EXPECT_EQ(X(), 3);
  driver->Hold(far.Get(), far.Get(), 0);
  Run(0.05f);
  EXPECT_EQ(X(), 9);
  driver->Release();
  Run(0.1f);
  EXPECT_GT(X(), 5) << "it glides back";
  Run(0.7f);
  EXPECT_EQ(X(), 1);
}

// The upper edges lie at 1.5 * tan 20° = 0.546 and 2 + tan 5° = 2.087, so the middle needs 1.317.
// Averaging angle, shift and height one by one would give 1.277.
TEST(CameraShot, MovesTheEdgesOfThePictureEvenly) {
  const CameraShot from{{0, 0, 5}, {}, 40, 0.1f, 100, {0, 0.5f}}, to{{0, 2, 5}, {}, 10, 0.1f, 100, {0.2f, 0}};
  const auto edge = [](const CameraShot& shot, float side) {  // at a distance of 1
    return shot.position.y + (side + shot.shift.y) * std::tan(shot.fieldOfView * DegreesToRadians / 2);
  };
  const CameraShot middle = Mixed(from, to, 0.5f);
  for (const float side : {-1.f, 1.f})
    EXPECT_NEAR(edge(middle, side), (edge(from, side) + edge(to, side)) / 2, 1e-4f);
}

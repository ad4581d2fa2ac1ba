/*
 * Draws small scenes into pictures and asks for the colour at chosen pixels, to check mirrored
 * views, material values, filtered passes and pixel rectangles. Each test puts plates before a
 * camera, calls DrawSpace and reads the camera's target back. They need a working GPU and are
 * skipped without one. Global values and the drawing event are shared by the whole process, so
 * what a test leaves there outlives it.
 */
#include <gtest/gtest.h>

#include "engine/base/type_info.h"
#include "engine/space/scene_pass.h"
#include "tests/engine/space/scene_picture.h"

struct GreenPass : ScenePass {
  void Draw(MeshBatch& batch) override {
    // Takes materials with a pass named Green, up to queue 2500, on layer 0, the only one in a
    // mask of 1.
    batch.DrawPass("Green", {.highestQueue = 2500, .layers = 1}, DrawState::Tested);
  }
  COMPONENT(ScenePass)
};
REGISTER_TYPE(GreenPass)

// The viewer looks along -z at the back of a mirror plane at z = 0; what stands before the mirror appears in it.
TEST_F(ScenePicture, ACameraDrawsWhatAMirrorShows) {
  if (!Gpu::IsOn()) GTEST_SKIP() << "this machine can't draw";
  // Seen in the mirror at z = 0 from z = 5: it faces the mirror from z = 2, so it turns its back to the viewer.
  ModelRenderer* before = Put({-0.6f, 0, 2}, {0.9f, 0.1f, 0.1f, 1});
  before->Owner()->SetRotation(Quaternion::Euler({0, 180, 0}));
  ModelRenderer* behind = Put({0.6f, 0, -2}, {0.1f, 0.1f, 0.9f, 1});  // hidden by the mirror
  Camera* main = Look({0, 0, 5}, 180);
  Camera* mirrored = Look({0, 0, 5}, 180);
  // Disabled, it is drawn only by the explicit call in the listener.
  mirrored->SetEnabled(false);
  const Plane mirror{{0, 0, 1}, 0};
  int notices = 0;
  Camera::OnDrawing().Add([&](const Camera& camera) {
    // Drawing the mirrored camera below can raise the same event; without this check the listener
    // would call itself again and again.
    if (&camera != main) return;
    ++notices;
    // The reflection acts first: the red plate moves from z = 2 to z = -2, and then the main
    // camera's view applies.
    mirrored->ownView = main->ViewMatrix() * Matrix4::Reflection(mirror);
    // The mirror plane is needed in view space. The world's origin lies on it, so the moved origin
    // gives its distance. The reflection turns the normal away from the viewer, which makes the
    // far side the one that is kept.
    const Vector3 normal = mirrored->ownView->Direction(mirror.normal), point = mirrored->ownView->Point({});
    mirrored->ownProjection = main->ObliqueProjection({normal, -Dot(normal, point)});
    DrawSpace(*mirrored, FullQuality());
  });
  DrawSpace(*main, FullQuality());
  EXPECT_EQ(notices, 1);
  const Picture direct = main->target->Read(), reflection = mirrored->target->Read();
  EXPECT_EQ(Seen(direct, 65, 50), '.') << "one looks at its back";
  EXPECT_EQ(Seen(direct, 38, 50), 'b');
  EXPECT_EQ(Seen(reflection, 65, 50), 'r') << "straight behind the glass, as far as it stands before it";
  EXPECT_EQ(Seen(reflection, 38, 50), '.') << "what lies behind the glass is cut off";
  // The listener refers to locals of this test and must not outlive them.
  Camera::OnDrawing().Clear();
  behind->Owner()->Destroy();
}

TEST_F(ScenePicture, MaterialsReadTheirOwnAndGlobalValues) {
  if (!Gpu::IsOn()) GTEST_SKIP() << "this machine can't draw";
  const auto shader = std::make_shared<MaterialShader>("test", R"(
uniform vec4 _Left, _Right;
vec4 Finish(vec4 paint) { return OnScreen().x < 0.5 ? _Left : _Right; })");
  ModelRenderer* plate = Put({}, {1, 1, 1, 1}, shader);
  const auto shared = plate->Materials()[0];
  MaterialValues::Global().Set("_Left", Color{1, 0, 0, 1});
  MaterialValues::Global().Set("_Right", Color{1, 0, 0, 1});
  // A value of the material wins over the global one, so the right half turns blue; _Left isn't
  // set here and stays the global red.
  plate->OwnMaterial(0)->Set("_Right", Color{0, 0, 1, 1});
  Camera* camera = Look({0, 0, 3}, 180);
  DrawSpace(*camera, FullQuality());
  const Picture picture = camera->target->Read();
  EXPECT_EQ(Seen(picture, 40, 50), 'r');
  EXPECT_EQ(Seen(picture, 60, 50), 'b');
}

// Names, layers and queues decide what a pass draws; nobody else draws those things.
TEST_F(ScenePicture, PassesDrawWhatTheyFilter) {
  if (!Gpu::IsOn()) GTEST_SKIP() << "this machine can't draw";
  struct Case {
    float x;
    const char* pass;
    int layer, queue;
    char seen;
  };
  // Each of the last three fails by one thing only: the name, the layer outside the mask, the
  // queue above 2500.
  const Case cases[] = {{-0.9f, "Green", 0, 0, 'g'},
                        {-0.3f, "Other", 0, 0, '.'},
                        {0.3f, "Green", 1, 0, '.'},
                        {0.9f, "Green", 0, 2600, '.'}};
  for (const Case& is : cases) {
    ModelRenderer* plate = Put({is.x, 0, 0}, {0.1f, 0.9f, 0.1f, 1});
    // Plates 0.4 wide that stand 0.6 apart leave gaps, so a pixel belongs to one case.
    plate->Owner()->SetLocalScale({0.4f, 1, 1});
    plate->Owner()->layer = is.layer;
    plate->OwnMaterial(0)->passes = {is.pass};
    plate->OwnMaterial(0)->queue = is.queue;
  }
  Camera* camera = Look({0, 0, 4}, 180);
  const Ref<SceneObject> features = SceneObject::Create("features");
  features->Add<GreenPass>();
  DrawSpace(*camera, FullQuality());
  const Picture picture = camera->target->Read();
  for (const Case& is : cases) {
    // The camera looks along -z, which swaps left and right, so the pixel is asked of the camera.
    const Vector3 at = camera->WorldToScreen({is.x, 0, 0});
    EXPECT_EQ(Seen(picture, int(at.x), int(at.y)), is.seen) << is.pass << " " << is.x;
  }
}

TEST_F(ScenePicture, ACameraFillsItsPixelsOnly) {
  if (!Gpu::IsOn()) GTEST_SKIP() << "this machine can't draw";
  Put({}, {0.9f, 0.1f, 0.1f, 1});
  Camera* camera = Look({0, 0, 3}, 180);
  camera->ground = {0, 0, 1, 1};
  DrawSpace(*camera, FullQuality());
  // The second drawing covers the pixels 50 to 100 both ways: (5, 5) keeps the blue of the first,
  // and the plate is now centred on (75, 75).
  camera->pixelRect = {50, 50, 50, 50};
  camera->ground = {0, 1, 0, 1};
  DrawSpace(*camera, FullQuality());
  const Picture picture = camera->target->Read();
  EXPECT_EQ(Seen(picture, 5, 5), 'b');
  EXPECT_EQ(Seen(picture, 95, 95), 'g');
  EXPECT_EQ(Seen(picture, 75, 75), 'r');
}

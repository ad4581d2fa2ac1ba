// A mirror and a polished floor show what stands before them; fur is drawn in shells.
#include "engine/device/screen.h"
#include "game/home/reflections/fur_render_feature.h"
#include "game/home/reflections/mirror.h"
#include "game/home/reflections/planar_reflection.h"
#include "tests/engine/space/scene_picture.h"

namespace {

// Far enough apart for Seen() to tell them by a letter, 'r' or 'b'; '.' means nothing was drawn
// there.
const Color red{0.9f, 0.05f, 0.05f, 1}, blue{0.05f, 0.05f, 0.9f, 1};

struct ReflectionPicture : ScenePicture {
  // The same size as the target in DrawScreen, so pixel 50, 50 is the middle of the view.
  ReflectionPicture() { Screen::SetSize({100, 100}); }
  static Camera* MainCamera(Vector3 from, Vector3 turn) {
    Camera* camera = Look(from, 0);
    camera->Owner()->SetRotation(Quaternion::Euler(turn));
    camera->target = nullptr;  // it shows on the screen
    return camera;
  }
  // Sends what would go to the screen into a target of its own and puts the former target back
  // before reading, so that later drawing isn't caught in it.
  static Picture DrawScreen(const Camera& camera) {
    const RenderTarget screen(100, 100, {24, 0});
    const RenderTarget* before = Gpu::DrawInto(&screen);
    DrawSpace(camera, FullQuality());
    Gpu::DrawInto(before);
    return screen.Read();
  }
  // Faces the glass from behind the viewer.
  static void PutBehindHer(Vector3 place, Vector3 turn) {
    Put(place, red)->Owner()->SetRotation(Quaternion::Euler(turn));
  }
};

TEST_F(ReflectionPicture, AMirrorShowsWhatStandsBeforeIt) {
  if (!Gpu::IsOn()) GTEST_SKIP() << "this machine can't draw";
  ModelRenderer* glass = Put({}, blue);
  // The eye stands at z = 5 and looks towards the glass at 0, so this red plate at z = 6 is behind
  // it. Red in the picture can come only from a reflection.
  PutBehindHer({0, 0, 6}, {0, 180, 0});
  const Camera* eye = MainCamera({0, 0, 5}, {0, 180, 0});
  EXPECT_EQ(Seen(DrawScreen(*eye), 50, 50), 'b');

  const Ref<SceneObject> plane = SceneObject::Create("plane");
  // A quarter turn about x lays the plane's up axis along z, towards the eye.
  plane->SetRotation(Quaternion::Euler({90, 0, 0}));
  Mirror* mirror = plane->Add<Mirror>();
  mirror->mirror = glass;
  mirror->plane = plane;
  EXPECT_EQ(Seen(DrawScreen(*eye), 50, 50), 'r');
  // The corner lies beside the glass and has to stay empty: the reflection must not spill over its
  // edge.
  EXPECT_EQ(Seen(DrawScreen(*eye), 5, 5), '.');
}

TEST_F(ReflectionPicture, AFloorShowsMoreOfThemTheNearerOneLooks) {
  if (!Gpu::IsOn()) GTEST_SKIP() << "this machine can't draw";
  const Ref<SceneObject> floor = SceneObject::Create("floor");
  ModelRenderer* boards = floor->Add<ModelRenderer>();
  Model model = Plate();
  for (ModelVertex& vertex : model.vertices) {
    // Lays the upright plate flat. The old y goes to z with its sign turned and y becomes 0, so a
    // corner at y = 0.5 ends at z = -0.5. Swapping the same two parts of the normal makes the
    // plate face up.
    vertex.position[2] = -std::exchange(vertex.position[1], 0.0f);
    std::swap(vertex.normal[1], vertex.normal[2]);
  }
  auto paint = std::make_shared<MeshMaterial>(model.parts[0]);
  paint->color = blue;
  boards->Show(std::make_shared<Mesh>(model), {paint});
  PutBehindHer({0, 6, 0}, {90, 0, 0});
  Camera* eye = MainCamera({0, 5, 0}, {90, 0, 0});
  floor->Add<PlanarReflection>()->_targetPlaneRenderer = boards;
  int before = 0;
  // The eye stays where it is; a narrower view has the effect of coming nearer. Redness must grow
  // by at least 16 from step to step, so 40 would have to be followed by 56 or more.
  for (const float fieldOfView : {46.0f, 38.0f, 20.0f}) {  // from far: hardly anything
    eye->fieldOfView = fieldOfView;
    const int redness = DrawScreen(*eye).At(50, 50)[0];
    EXPECT_GT(redness, before + 15) << fieldOfView;
    before = redness;
  }
}

TEST_F(ReflectionPicture, FurIsDrawnInShells) {
  if (!Gpu::IsOn()) GTEST_SKIP() << "this machine can't draw";
  ModelRenderer* skin = Put({-0.6f, 0, 0}, red);
  // With a single pass left, the material is drawn by whoever asks for that pass by name, which is
  // the fur feature here.
  skin->OwnMaterial(0)->passes = {"FurRendererBase"};
  ModelRenderer* hair = Put({0.6f, 0, 0}, blue);
  hair->OwnMaterial(0)->passes = {"FurRendererLayer"};
  const Camera* eye = MainCamera({0, 0, 5}, {0, 180, 0});
  FurRenderFeature* fur = SceneObject::Create("fur")->Add<FurRenderFeature>();
  const Picture drawn = DrawScreen(*eye);
  // The eye is turned by 180 degrees, so left and right change places: the skin at x = -0.6 shows
  // up right of the middle.
  EXPECT_EQ(Seen(drawn, 65, 50), 'r');
  EXPECT_EQ(Seen(drawn, 35, 50), 'b');
  // Without the last pass name nobody draws the skin any more, which shows that it came from the
  // feature.
  fur->PassNames.pop_back();
  EXPECT_EQ(Seen(DrawScreen(*eye), 65, 50), '.');
}

}  // namespace

/*
 * Checks that a canvas tied to a camera is drawn behind that camera's scene, while otherwise it
 * covers it. A green backdrop fills the screen and a red plate stands in the middle, so the middle
 * pixel tells which of them was drawn last.
 */
#include "engine/base/type_info.h"
#include "engine/draw/batch_2d.h"
#include "engine/draw/drawing.h"
#include "engine/scene/rect_transform.h"
#include "engine/ui/canvas.h"
#include "engine/ui/graphic.h"
#include "tests/engine/space/scene_picture.h"
#include "tests/source_folder.h"

namespace {
class Backdrop : public Graphic {
 public:
  void Draw(Batch2D& batch, const DisplayItem&) override {
    batch.Fill(Owner()->Rect()->LocalRect(), {0, 0.9f, 0, 1});
  }
  COMPONENT(Graphic)
};
REGISTER_TYPE(Backdrop)
}  // namespace

TEST_F(ScenePicture, ACanvasOfItsCameraLiesBehindIt) {
  if (!Gpu::IsOn()) GTEST_SKIP() << "this machine can't draw";
  Drawing::Open(SourceFile("/build/content"));
  Camera* camera = Look({0, 0, 5}, 180);
  camera->target = nullptr;
  // Clearing would wipe out the canvas that is drawn before the scene.
  camera->clear = CameraClear::Nothing;
  Put({}, {0.9f, 0.1f, 0.1f, 1});
  const Ref<SceneObject> screen = SceneObject::Create("screen");
  screen->Add<RectTransform>();
  auto* canvas = screen->Add<Canvas>();
  screen->Add<Backdrop>();
  // The pixel near the edge must be green in both modes, which shows that the backdrop was drawn
  // at all.
  const auto middle = [] {
    RunFrame(0.02);
    const Picture picture = Drawing::Target().Read();
    EXPECT_EQ(Seen(picture, 5, 50), 'g');
    return Seen(picture, 50, 50);
  };
  EXPECT_EQ(middle(), 'g');
  canvas->mode = CanvasMode::Camera;
  canvas->camera = camera;
  EXPECT_EQ(middle(), 'r');
  Drawing::Close();
}

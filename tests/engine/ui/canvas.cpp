/*
 * Checks in which order graphics are drawn and how the layout follows the size of the screen.
 * Order is read from the display list as a line of names from back to front, so one comparison
 * covers a whole scene. Canvases come either from a scene text or from AddCanvas, which lets a
 * test set the camera and mode in code.
 */
#include "engine/ui/canvas.h"

#include "engine/scene/camera.h"
#include "engine/ui/display_list.h"
#include "engine/ui/graphic.h"
#include "tests/engine/ui/screen_test.h"

namespace {

class CanvasTest : public ScreenTest {
 protected:
  // All that shows, from back to front.
  static std::string Shown() {
    // Tests change orders and cameras without running a frame, so the list must be built anew
    // before it is read.
    DisplayList::Current().MarkStale();
    std::string names;
    for (const DisplayItem& item : DisplayList::Current().Items()) names += item.graphic->Owner()->name + " ";
    return names;
  }
  static Canvas& AddCanvas(const char* name) {
    const Ref<SceneObject> object = SceneObject::Create(name);
    object->Add<RectTransform>();
    object->Add<TouchArea>();
    return *object->Add<Canvas>();
  }
};

TEST_F(CanvasTest, ShowsWhatHasAnOrderInItsPlace) {
  Show(R"(
    <Object><component type="Canvas" overrideSorting="true" order="200"/><TouchArea name="popup"/>
      <Object><component type="Canvas" order="900"/><TouchArea name="label"/></Object>
      <Object><component type="Canvas" overrideSorting="true" order="201"/><TouchArea name="badge"/></Object>
    </Object>
    <Object><component type="Canvas" overrideSorting="true" order="100"/><TouchArea name="panel"/>
      <ParticleEmitter name="sparks" order="150"/><ParticleEmitter name="dust"/><TouchArea name="button"/></Object>
    <TouchArea name="ground"/>
    <Object><component type="Canvas" overrideSorting="true" order="-5"/><TouchArea name="back"/></Object>)");
  // The label's 900 has no effect without overrideSorting, so it stays with popup at 200. Dust has
  // no order and keeps its place within the panel, while sparks rise to 150, above the button but
  // below 200.
  EXPECT_EQ(Shown(), "back ground panel dust button sparks popup label badge ");
}

TEST_F(CanvasTest, ShowsWithItsCameraAndBelowOverlays) {
  const Ref<Camera> scene = SceneObject::Create("scene")->Add<Camera>(),
                    ui = SceneObject::Create("ui")->Add<Camera>();
  scene->stack = {ui};
  AddCanvas("overlay").order = -100;
  Canvas& panels = AddCanvas("panels");
  Canvas& backdrop = AddCanvas("backdrop");
  backdrop.order = 500;
  for (Canvas* canvas : {&panels, &backdrop}) canvas->mode = CanvasMode::Camera;
  panels.camera = ui;
  backdrop.camera = scene;
  EXPECT_EQ(Camera::Main(), scene.Get());
  // The camera counts before the order: backdrop has 500 but belongs to the lower camera of the
  // stack. The overlay comes last in spite of its -100.
  EXPECT_EQ(Shown(), "backdrop panels overlay ");
  scene->Owner()->Destroy();  // then the other one draws by itself
  EXPECT_EQ(Camera::Main(), ui.Get());
}

TEST_F(CanvasTest, FollowsTheScreensSize) {
  Show(R"(<Area name="corner" anchor="topRight" size="100, 100"/>)");
  EXPECT_EQ(PlaceOf("corner"), (Rect{786, 1475, 100, 100}));
  Screen::SetSize({1772, 3150});  // twice as large
  Frames(1);
  EXPECT_EQ(PlaceOf("corner"), (Rect{1572, 2950, 200, 200}));
  // The screen was 886 x 1575 at first. Its width has grown by 1.35 and its height by 1; the
  // smaller factor wins, so the corner stays 100 wide.
  Screen::SetSize({1200, 1575});  // a tablet: the height decides
  Frames(1);
  EXPECT_EQ(PlaceOf("corner"), (Rect{1100, 1475, 100, 100}));
}

}  // namespace

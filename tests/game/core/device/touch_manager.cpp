/*
 * Feeds finger events into the input and reads back which gestures reach a listening object. The
 * events of one Frame call are all queued before a single engine frame runs, so a finger can go
 * down and up within it. The camera writes down what it hears, and Heard empties that record, so
 * each expectation covers only what came since the last one.
 */
#include "game/core/device/input_module.h"

#include "engine/device/screen.h"
#include "engine/loop/frame.h"
#include "engine/scene/template.h"
#include "engine/ui/button.h"
#include "tests/game/core/core_test.h"

namespace {

struct Camera : Object {
  std::string heard;
  void OnTap(const FGTapGesture&) { heard += "tap "; }
  void OnDrag(const FGDragGesture& drag) { heard += Format("drag {0} ", drag.Phase); }
  void OnPinch(const FGPinchGesture& pinch) { heard += Format("pinch {0} ", pinch.Phase); }
  std::string Heard() { return std::exchange(heard, {}); }
};

struct TouchManagerTest : CoreTest {
  TouchManagerTest() {
    InputModule::ListenGesture<&Camera::OnTap>(camera);
    InputModule::ListenGesture<&Camera::OnDrag>(camera);
    InputModule::ListenGesture<&Camera::OnPinch>(camera);
    InputModule::SetGestureExclusion(GestureType::Pinch, {GestureType::Drag});
    RunFrame(0.02);
  }
  // The camera is a member and still alive here, so the frames can end before the listeners that
  // point to it are reset.
  ~TouchManagerTest() override {
    EndAllFrames();
    RuntimeResetter::InitOnLoad();
  }
  void Frame(std::vector<InputEvent> events, const FrameNotices& notices = {}) {
    for (const InputEvent& event : events) Input::Feed(event);
    RunFrame(0.02, notices);
  }
  static InputEvent Down(int finger, Vector2 at) { return {InputEvent::FingerDown, finger, at}; }
  static InputEvent Move(int finger, Vector2 at) { return {InputEvent::FingerMove, finger, at}; }
  static InputEvent Up(int finger, Vector2 at) { return {InputEvent::FingerUp, finger, at}; }

  const Ref<Camera> keptCamera = MakeRef<Camera>();
  // Taken from keptCamera, which therefore has to be declared first; both are ready before the
  // constructor registers the listeners.
  Camera* const camera = keptCamera.Get();
};

TEST_F(TouchManagerTest, APinchCancelsADragAndKeepsItFromStarting) {
  Frame({Down(0, {100, 100})});
  Frame({Move(0, {200, 100})});
  EXPECT_EQ(camera->Heard(), "drag Started ");
  // The second finger turns the drag into a pinch. The drag has to report its end before the pinch
  // reports its start.
  Frame({Down(1, {400, 100})});
  Frame({Move(1, {500, 100})});
  EXPECT_EQ(camera->Heard(), "drag Ended pinch Started ");
  // Losing focus ends the pinch although no finger was lifted. Finger 0 can then go down afresh
  // and drag again.
  Frame({}, {.lostFocus = true});
  EXPECT_EQ(camera->Heard(), "pinch Ended ");
  Frame({Down(0, {100, 100})}, {.gainedFocus = true});
  Frame({Move(0, {200, 100})});
  EXPECT_EQ(camera->Heard(), "drag Started ");
}

TEST_F(TouchManagerTest, AGestureWhoseHandlerLeavesBlocksNothing) {
  InputModule::SetGestureExclusion(GestureType::Drag, {GestureType::Tap});
  Frame({Down(0, {100, 100})});
  Frame({Move(0, {200, 100})});
  // The listener leaves in the middle of its drag, while drags still exclude taps. That exclusion
  // must not outlive the drag.
  InputModule::UnListenGesture<&Camera::OnDrag>(camera);
  Frame({Up(0, {200, 100})});
  // Throws away what was heard so far, so that only the next tap is judged.
  camera->Heard();
  Frame({Down(0, {100, 100}), Up(0, {100, 100})});
  EXPECT_EQ(camera->Heard(), "tap ");
}

TEST_F(TouchManagerTest, TheTapThatClosesAPopupDoesNotReachTheScene) {
  Screen::SetSize({886, 1920});
  Files::Write(folder + "/templates/root.xml", R"(<Object name="UIRoot" size="886, 1920">
    <component type="Canvas"/><component type="EventSystem"/>
    <Image name="popup" size="200, 200"><component type="Button"/></Image></Object>)");
  const Ref<SceneObject> root = Instantiate("root", nullptr);
  const Ref<SceneObject> popup = root->Find("popup");
  popup->Get<Button>()->onClick.Add([&] { popup->SetActive(false); });
  RunFrame(0.02);
  // Half of 886 by 1920 is 443, 960, a point that the popup covers.
  const Vector2 middle = Screen::Size() / 2;
  Frame({Down(0, middle)});
  // Lifting the finger clicks the button, which hides the popup at once. The camera must not get
  // this tap, even though nothing covers the point any longer.
  Frame({Up(0, middle)});
  EXPECT_FALSE(popup->IsActive());
  EXPECT_EQ(camera->Heard(), "");
  Frame({Down(0, middle), Up(0, middle)});
  EXPECT_EQ(camera->Heard(), "tap ");
}

}  // namespace

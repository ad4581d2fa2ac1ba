#include "engine/loop/frame.h"

#include "engine/assets/asset_store.h"
#include "engine/base/background.h"
#include "engine/base/clock.h"
#include "engine/base/date_time.h"
#include "engine/base/log.h"
#include "engine/base/named_color.h"
#include "engine/base/task_loop.h"
#include "engine/device/disk_writer.h"
#include "engine/device/web.h"
#include "engine/device/window.h"
#include "engine/draw/drawing.h"
#include "engine/input/input.h"
#include "engine/loop/drive.h"
#include "engine/loop/run_options.h"
#include "engine/motion/animator.h"
#include "engine/motion/cut_scene.h"
#include "engine/motion/tween.h"
#include "engine/scene/camera.h"
#include "engine/scene/template.h"
#include "engine/scene/world.h"
#include "engine/sound/mixer.h"
#include "engine/space/camera_driver.h"
#include "engine/space/swing.h"
#include "engine/space/visible.h"
#include "engine/ui/display_list.h"
#include "engine/ui/draw_ui.h"
#include "engine/ui/event_system.h"
#include "engine/ui/input_field.h"
#include "engine/ui/layout.h"

constexpr double fixedStep = 0.02;
static double untilFixedStep = 0;

static void ReadInput() {
  Input::Sample();
  // The UI comes before gestures: a tap on the scene must see that a button took the same release.
  if (EventSystem* events = EventSystem::Current()) Guarded("pointer events", [&] { events->Process(); });
  InputField::ProcessTyping();
}

// Before the updates, which see what physics made of the last step.
static void RunFixedSteps() {
  untilFixedStep += FrameClock::Current().delta;
  while (untilFixedStep >= fixedStep) {
    untilFixedStep -= fixedStep;
    Input::BeginFixedStep();
    World::Instance().RunFixedUpdates();
    Input::EndFixedStep();
  }
}

static void Draw() {
  if (Window::Mode() == WindowMode::None) return;
  // One frame a second is drawn all the same, for what the game itself reads back.
  if (Options().isForPictures && !Drive::IsTakingPicture() && FrameClock::Current().frame % 60 != 0) return;
  Color background{1, 1, 1, 1};
  FindNamedColor("wall", background);
  Batch2D& batch = Drawing::BeginFrame(background);
  if (HasUiBehindScene()) {
    Guarded("the interface", [&] { DrawUi(batch, true); });
    Drawing::EndLayer();
  }
  for (const Camera* camera : Camera::InDrawingOrder())
    if (camera->visibleLayers) Guarded("the scene", [&] { DrawSpace(*camera, Drawing::FrameQuality()); });
  Guarded("the interface", [&] { DrawUi(batch); });
  Drawing::EndFrame();
}

void RunFrame(double realSeconds, const FrameNotices& notices) {
  World& world = World::Instance();
  FrameClock::Current().Advance(realSeconds);
  if (notices.lostFocus) {
    Input::Cancel();
    world.NotifyFocus(false);
    world.NotifyPause(true);
    Mixer::SetPaused(true);
  }
  if (notices.gainedFocus) {
    Mixer::SetPaused(false);
    world.NotifyPause(false);
    DateTime::ReadZone();
    world.NotifyFocus(true);
  }
  if (notices.quit) world.NotifyQuit();

  world.RunSceneOperations();  // a whole replacement happens in one step
  world.RunStartHooks();  // a frame after creation, so after a panel's first OnShow; buttons are wired before
                          // they can be pressed
  ReadInput();
  RunFixedSteps();
  world.RunUpdates();  // the entry object updates the modules
  Mixer::Advance(FrameClock::Current().realDelta);
  Tween::AdvanceAll();  // before routines: a finished fade clears the music, then the routine sets the next
  RunRoutines();
  RunContinuations();  // waits that ended just now resume their tasks in the same frame
  CutScene::AdvanceAll();
  Animator::AdvanceAll();
  world.RunLateUpdates();  // read and correct the pose
  Swing::AdvanceAll();
  CameraDriver::AdvanceAll();  // then what follows points of the scene on the screen
  Guarded("layout", &Layout::RebuildAll);
  DisplayList::Current().MarkStale();
  if (!notices.quit) Draw();  // nobody sees the last one
  RunEndOfFrame();  // after drawing: pictures are read back here
  world.FinishDestroyed();
}

void EndAllFrames() {
  World::Instance().Clear();
  Web::Close();
  WaitForBackground();
  DiskWriter::Wait();  // it answers as a task does
  ShutDownTasks();
  Tween::Clear();
  DisplayList::Current().Clear();
  Input::Clear();
  AssetStore::Forget();
  Template::Forget();
  AnimatorController::Forget();
  FrameClock::Current() = {};
  untilFixedStep = 0;
}

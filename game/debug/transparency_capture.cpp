/*
 * Draws the scene a second time through a short-lived copy of the main camera, with the rooms
 * switched off, and saves the result as a PNG. It all happens within one call, so the rooms are
 * back before anything else runs.
 */
#include "game/debug/transparency_capture.h"

#include "engine/base/date_time.h"
#include "engine/base/log.h"
#include "engine/device/files.h"
#include "engine/draw/gpu.h"
#include "engine/draw/picture.h"
#include "engine/scene/camera.h"
#include "engine/scene/scene_object.h"
#include "engine/space/visible.h"
#include "game/common/stage/stage.h"
#include "game/core/log/log_util.h"
#include "game/core/start/game_entry.h"
#include "game/debug/debug_layer.h"

bool TransparencyCapture::Capture(const std::string& category, const std::string& fileName) {
  const Camera* main = Camera::Main();
  Stage* stage = Stage::Current();
  if (!main || !stage || !Gpu::IsOn()) return false;
  const Ref<SceneObject> eye = SceneObject::Create("TemCamera", main->Owner());
  Camera& camera = *eye->Add<Camera>();
  // Stays off, because DrawSpace below draws it by hand.
  camera.SetEnabled(false);
  camera.CopyFrom(*main);
  // After CopyFrom, which would otherwise bring back the main camera's own way to clear.
  camera.clear = CameraClear::Color;
  const Vector2 size = main->PixelSize();
  const auto target =
      std::make_shared<RenderTarget>(int(size.x), int(size.y), TargetFormat{24, FullQuality().samples});
  camera.target = target;
  stage->rooms->SetActive(false);
  DrawSpace(camera, FullQuality());
  stage->rooms->SetActive(true);
  eye->Destroy();

  Picture picture = target->Read();
  // Drawing over clear ground leaves colours multiplied by alpha, while PNG wants them plain: red
  // 0.4 at alpha 0.5 becomes 0.8.
  DivideAlpha(picture);
  const std::string folder = GameFolders().persistent + "/" + category, path = folder + "/" + fileName;
  LogUtil::LogInfo("capture path = " + path);
  std::string error;
  // Without the folder no file is tried.
  if (Files::MakeFolder(folder) && Files::Write(path, EncodePng(picture), &error)) return true;
  LogWarning("No picture: {0}", error);
  return false;
}

START_UP_STEP("TransparencyCapture.AddDebug", [] {
  DebugLayer::Config()
      .GetTab(GameDebugTabs::Home)
      ->AddDefaultPrefabs("Capture")
      ->AddButton("On clear ground", [] {
        TransparencyCapture::Capture("capture", std::to_string(DateTime::Now().ticks) + ".png");
      });
})

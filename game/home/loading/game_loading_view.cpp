/*
 * Shows a full-screen picture with a progress bar, filled either over a fixed time or by a scene's
 * loading. Opening reuses a view that already exists and otherwise puts a new one into the loading
 * layer. The picture is decoded in the background and appears when it is ready, while the bar can
 * move without it. Both ways of playing share the slider's value as their lower limit, so they can
 * follow each other without a jump back.
 */
#include "game/home/loading/game_loading_view.h"

#include <algorithm>

#include "engine/base/background.h"
#include "engine/base/task_wait.h"
#include "engine/base/type_info.h"
#include "engine/device/files.h"
#include "engine/draw/gpu.h"
#include "engine/draw/picture.h"
#include "engine/motion/tween.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/scene.h"
#include "engine/scene/template.h"
#include "engine/ui/canvas.h"
#include "engine/ui/image.h"
#include "engine/ui/slider.h"
#include "engine/ui/text.h"
#include "game/core/saving/storage_manager.h"
#include "game/core/start/app_version.h"
#include "game/core/start/game_entry.h"
#include "game/core/tables/multilingual_module.h"
#include "game/ui/panels/ui_inspector.h"

REGISTER_TYPE(GameLoadingView)

Ref<GameLoadingView> GameLoadingView::Open() {
  for (GameLoadingView* first : Scenes::FindComponents<GameLoadingView>()) return first;
  for (const UIInspector* root : Scenes::FindComponents<UIInspector>())
    for (const Ref<RectTransform>& layer : root->_layers)
      if (layer->Owner()->name == "LoadingLayer")
        return Instantiate<GameLoadingView>("parts/LoadingScreen", layer->Owner());
  return nullptr;
}

void GameLoadingView::OnCreated() { ShowPicture().Forget(); }

// The asset system hasn't started yet, so it is read from its file, beside the game's own start.
Task<> GameLoadingView::ShowPicture() {
  // Hidden until there are pixels, so a missing or unreadable file leaves the view without a
  // picture.
  picture->Owner()->SetActive(false);
  if (!Gpu::IsOn()) co_return;
  const auto ground = std::make_shared<Picture>();
  // The lambda holds its own share of the picture, which therefore outlives the view if that is
  // destroyed during decoding.
  co_await RunInBackground([ground] {
    std::string file;
    if (Files::Read(GameFolders().readOnly + "/pictures/loading.png", file)) DecodePng(file, *ground);
  });
  // Back from the wait, the view may be dying; empty pixels mean that reading or decoding gave
  // nothing.
  if (IsDying() || ground->pixels.empty()) co_return;
  const auto texture = std::make_shared<Texture>(ground->width, ground->height);
  texture->Write(0, 0, 0, ground->width, ground->height, ground->pixels.data(), ground->width);
  picture->texture = texture;
  picture->Owner()->SetActive(true);
}

void GameLoadingView::Leave() {
  // Touches pass through from the start of the fade, not from its end.
  Owner()->Get<CanvasGroup>()->blocksInput = false;
  Tween::Fade(Owner(), 0, 0.2f).OnDone([this] { Owner()->Destroy(); });
}

void GameLoadingView::ShowFacts() {
  const std::string id = GameEntry::GetModule<StorageManager>().UserID().substr(0, 12);
  userIdTxt->SetText(GameMultilingualModule::GetLocalizationText("txt_Settings_UserId", id));
  versionTxt->SetText(GameMultilingualModule::GetLocalizationText("v") + " " + appVersion);
}

Task<> GameLoadingView::Play(float toValue, float time) {
  // From 0.3 to 0.8 in 2 seconds the rate is 0.25, so the bar stands at 0.55 after one second. A
  // target below the present value gives rate 0.
  const float from = progress->value, rate = std::max(0.0f, toValue - from) / time;
  for (float elapsed = 0; elapsed < time && !IsDying();) {
    co_await EndOfFrame();
    elapsed += float(FrameClock::Current().delta);
    // The inner limit cuts off what a long last frame would overshoot; the outer one keeps a bar
    // that is already further on.
    progress->SetValue(std::max(progress->value, std::min(from + elapsed * rate, toValue)));
  }
}

Task<> GameLoadingView::Play(Ref<SceneOperation> operation) {
  float shown = 0;
  co_await Seconds(0.2f);
  // Being loaded isn't enough: the shown value must also have caught up to 1.
  while (!IsDying() && (!operation->IsDone() || shown < 1)) {
    const float step = progressAnimationMultiplier * float(FrameClock::Current().delta);
    // Counts from 0 whatever the bar shows, so a bar at 0.5 rests until this passes 0.5. At 2.4
    // and a frame of 0.05 seconds, a step is at most 0.12.
    shown = std::min(operation->Progress(), shown + step);
    progress->SetValue(std::max(progress->value, shown));
    co_await Frames(1);
  }
}

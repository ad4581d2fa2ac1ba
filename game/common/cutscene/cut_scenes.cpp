#include "game/common/cutscene/cut_scenes.h"

#include "engine/base/task_wait.h"
#include "engine/base/type_info.h"
#include "engine/motion/animator.h"
#include "engine/scene/operation.h"
#include "game/common/stage/stage.h"
#include "game/core/basics/global_event.h"
#include "game/core/device/input_module.h"
#include "game/sound/ui_sound.h"

REGISTER_TYPE(CutScenes)
OPERATIONS(CutScenes, LetClient, LetPlayer, PlaySfx, Tell)

Task<> CutScenes::Play(std::string name) {
  const Ref<Stage> stage = Stage::Current();
  const Ref<CutScenes> scenes = stage ? stage->Owner()->Get<CutScenes>() : nullptr;
  const Ref<Animator> animator = scenes ? scenes->Owner()->Get<Animator>() : nullptr;
  if (!animator) co_return;
  scenes->isSkipped_ = false;
  InputModule::ListenGesture<&CutScenes::Skip>(scenes.Get());
  animator->Play(name);
  animator->Advance(0);  // nobody is seen where she stood before
  co_await Until([=] { return !animator || scenes->isSkipped_ || !animator->IsPlaying(name); });
  if (!animator) co_return;
  InputModule::UnListenGesture<&CutScenes::Skip>(scenes.Get());
  animator->Play(name, -1, 1);
  animator->Advance(0);
}

void CutScenes::Clear() {
  if (Stage* stage = Stage::Current()) stage->Owner()->Get<Animator>()->Play("rest");
}

void CutScenes::LetClient(std::string movement) {
  if (Role* client = Stage::Current()->Who(Stage::Client)) client->Play(movement);
}
void CutScenes::LetPlayer(std::string movement) {
  if (Role* player = Stage::Current()->Who(Stage::Player)) player->Play(movement);
}
void CutScenes::PlaySfx(std::string clip) { UISound::PlaySfx(clip); }
void CutScenes::Tell(std::string message) { GlobalEvent::DispatchEvent(message); }

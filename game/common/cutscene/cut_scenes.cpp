/*
 * Brings a timeline template onto the current stage, ties its named tracks to the people and
 * objects there, and runs it to its end. Play builds on Load: it starts the scene, lets a tap move
 * it to its last moment, waits until it no longer plays, then stops it and destroys its object.
 * Clear stands apart and puts the two places, the curtain and the main light back.
 */
#include "game/common/cutscene/cut_scenes.h"

#include "engine/base/task_wait.h"
#include "engine/motion/animator.h"
#include "engine/scene/template.h"
#include "engine/space/light.h"
#include "game/common/stage/stage.h"
#include "game/core/device/input_module.h"

Ref<CutScene> CutScenes::Load(const std::string& name) {
  Stage* stage = Stage::Current();
  const Ref<CutScene> scene = stage ? Instantiate<CutScene>("timeline/" + name, stage->Owner()) : nullptr;
  if (!scene) return nullptr;
  scene->Owner()->name = name;
  // A place where nobody stands leaves its track unbound.
  const auto bindPerson = [&](const char* track, Stage::Place place) {
    if (Role* role = stage->Who(place)) scene->Bind(track, role->Owner());
  };
  bindPerson("client", Stage::Client);
  bindPerson("player", Stage::Player);
  scene->Bind("clientPlace", stage->clientRoot.Get());
  scene->Bind("playerPlace", stage->playerRoot.Get());
  scene->Bind("views", stage->views.Get());
  scene->Bind("curtain", stage->curtain.Get());
  if (Light* light = Light::Main()) scene->Bind("light", light->Owner());
  return scene;
}

namespace {

class SkippedByTap : public Object {
 public:
  explicit SkippedByTap(Ref<CutScene> scene) : scene_(std::move(scene)) {
    InputModule::ListenGesture<&SkippedByTap::Skip>(this);
  }
  ~SkippedByTap() override { InputModule::UnListenGesture<&SkippedByTap::Skip>(this); }

 private:
  void Skip(const FGTapGesture&) {
    if (scene_) scene_->SetTime(scene_->Length());
  }
  Ref<CutScene> scene_;
};

}  // namespace

Task<> CutScenes::Play(std::string name) {
  const Ref<CutScene> scene = Load(name);
  if (!scene) co_return;
  // Lives as long as this coroutine, so the tap is let go on each way out.
  const SkippedByTap skips(scene);
  scene->Play();
  // The scene can also be destroyed by others during the wait, hence the test for null here and
  // after it.
  co_await Until([scene] { return !scene || !scene->IsPlaying(); });
  if (!scene) co_return;
  scene->Stop();
  scene->Owner()->Destroy();
}

void CutScenes::Clear() {
  Stage* stage = Stage::Current();
  if (!stage) return;
  for (const Ref<SceneObject>& place : {stage->clientRoot, stage->playerRoot}) {
    // Only x and z go back to zero; the height stays.
    place->SetLocalPosition({0, place->LocalPosition().y, 0});
    place->SetLocalRotation({});
  }
  stage->curtain->Get<Animator>()->Play("open_standby");
  if (Light* light = Light::Main()) {
    light->Owner()->SetLocalRotation({});
    light->shadowDistance = Light::usualShadowDistance;
  }
}

/*
 * Works through a queue of scene tasks with a machine of two states. SceneIdle waits until the
 * queue holds something; SceneLoading takes one task, starts its operation and returns to idle
 * when that is done. So a second operation never starts while one is running. SceneManager passes
 * its calls to a SceneLoader that lives from InitModule to Shutdown.
 */
#include "game/core/start/scene_manager.h"

#include <algorithm>

#include "engine/scene/scene.h"
#include "game/core/start/game_entry.h"

GAME_MODULE(SceneManager)

namespace {

class SceneLoading : public FsmState<SceneLoader> {
  void OnEnter(Fsm<SceneLoader>& fsm) override;
  void OnUpdate(Fsm<SceneLoader>& fsm, float, float) override;
  SceneLoadTask task_;
  Ref<SceneOperation> operation_;
};

class SceneIdle : public FsmState<SceneLoader> {
  void OnUpdate(Fsm<SceneLoader>& fsm, float, float) override {
    if (fsm.GetOwner().TaskCount() > 0) ChangeState<SceneLoading>(fsm);
  }
};

void SceneLoading::OnEnter(Fsm<SceneLoader>& fsm) {
  task_ = fsm.GetOwner().GetTask();
  operation_ =
      task_.isUnload ? Scenes::Unload(task_.sceneName) : Scenes::Load(task_.sceneName, task_.isAdditive);
}

void SceneLoading::OnUpdate(Fsm<SceneLoader>& fsm, float, float) {
  // A null operation counts as done, so the queue moves on instead of waiting forever.
  if (operation_ && !operation_->IsDone()) return;
  // A scene loaded additively becomes the active one as well. After an unload there is no scene to
  // activate.
  if (!task_.isUnload) Scenes::SetActive(Scenes::Find(task_.sceneName));
  ChangeState<SceneIdle>(fsm);
}

}  // namespace

SceneLoader::SceneLoader() {
  Fsm<SceneLoader>::States states;
  states.push_back(std::make_unique<SceneIdle>());
  states.push_back(std::make_unique<SceneLoading>());
  fsm_ = Fsm<SceneLoader>::Create("SceneLoader", *this, std::move(states));
  fsm_->Start<SceneIdle>();
}

void SceneLoader::LoadScene(std::string sceneAssetName, bool isAdditive) {
  tasks_.push_back({std::move(sceneAssetName), false, isAdditive});
}

void SceneLoader::UnloadScene(std::string sceneAssetName) {
  // With unload A and load B waiting, a new unload C goes between them: A, C, B. Unloads keep
  // their own order, and the running task is already off the queue, so nothing overtakes it.
  const auto firstLoad =
      std::find_if(tasks_.begin(), tasks_.end(), [](const auto& task) { return !task.isUnload; });
  tasks_.insert(firstLoad, {std::move(sceneAssetName), true, false});
}

SceneLoadTask SceneLoader::GetTask() {
  // The queue must not be empty here; SceneIdle checks TaskCount before it changes to
  // SceneLoading.
  SceneLoadTask task = std::move(tasks_.front());
  tasks_.pop_front();
  return task;
}

void SceneLoader::Update(float elapseSeconds, float realElapseSeconds) {
  fsm_->Update(elapseSeconds, realElapseSeconds);
}

// Until this has run there is no loader, so scenes can be requested only afterwards.
void SceneManager::InitModule() { loader_ = std::make_unique<SceneLoader>(); }
void SceneManager::Update(float elapseSeconds, float realElapseSeconds) {
  loader_->Update(elapseSeconds, realElapseSeconds);
}
void SceneManager::LoadScene(std::string sceneAssetName, bool isAdditive) {
  loader_->LoadScene(std::move(sceneAssetName), isAdditive);
}
void SceneManager::UnloadScene(std::string sceneAssetName) {
  loader_->UnloadScene(std::move(sceneAssetName));
}

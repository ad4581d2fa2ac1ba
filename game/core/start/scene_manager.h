// SceneManager: loads and unloads scenes one at a time, from a queue in which unloads come first.
#pragma once
#include <deque>
#include <string>

#include "game/core/start/framework_module.h"
#include "game/core/start/fsm.h"

struct SceneLoadTask {
  std::string sceneName;
  bool isUnload = false;
  bool isAdditive = false;  // the other scenes stay
};

class SceneLoader {
 public:
  SceneLoader();
  void LoadScene(std::string sceneAssetName, bool isAdditive);
  void UnloadScene(std::string sceneAssetName);
  int TaskCount() const { return static_cast<int>(tasks_.size()); }
  SceneLoadTask GetTask();  // the next one, off the queue
  void Update(float elapseSeconds, float realElapseSeconds);

 private:
  std::deque<SceneLoadTask> tasks_;
  Pooled<Fsm<SceneLoader>> fsm_;
};

class SceneManager : public FrameworkModule {
 public:
  bool IsBuildIn() const override { return true; }
  int Priority() const override { return 1; }
  void InitModule() override;
  void Update(float elapseSeconds, float realElapseSeconds) override;
  void Shutdown() override { loader_.reset(); }

  void LoadScene(std::string sceneAssetName, bool isAdditive = false);
  void UnloadScene(std::string sceneAssetName);

 private:
  std::unique_ptr<SceneLoader> loader_;
};

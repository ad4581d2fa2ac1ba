// World: everything that lives between two starts of the game in one process: the loaded scenes, the running
// components and what waits to be destroyed. The frame (engine/loop/frame.h) calls its steps.
#pragma once
#include <deque>
#include <string>
#include <vector>

#include "engine/scene/scene.h"

class World {
 public:
  static World& Instance();
  void Clear();  // ends every object, with its hooks; the next start begins clean

  // ---- steps of the frame, in this order
  void RunSceneOperations();
  void RunStartHooks();
  void RunFixedUpdates();
  void RunUpdates();
  void RunLateUpdates();
  void FinishDestroyed();

  void NotifyFocus(bool hasFocus);
  void NotifyPause(bool isPaused);
  void NotifyQuit();

  // ---- for scene objects
  void AddRunning(Component* component);
  void RemoveRunning(Component* component);
  void DestroyLater(SceneObject* object);
  void DestroyLater(Component* component);
  void Bury(Object* object) { buried_.push_back(object); }  // its memory goes when no step runs any more

  Ref<SceneOperation> QueueOperation(std::string_view sceneName, bool replaces, bool unloads);

  std::vector<Ref<Scene>> scenes;
  Ref<Scene> kept{new Scene("Kept")};  // objects that survive scene changes
  Ref<Scene> active;
  Event<const std::string&> onLoaded, onUnloaded;
  std::deque<Ref<SceneOperation>> operations;

 private:
  template <class Call>
  void NotifyAll(std::string_view step, Call call);
  void FreeBuried();
  void EndScene(Scene& scene);
  void BeginScene(SceneOperation& operation);

  // In the order in which they were enabled; places of ended ones are null until the frame is over.
  std::vector<Component*> running_;
  std::vector<Ref<Component>> toStart_;
  std::vector<Ref<SceneObject>> dyingObjects_;
  std::vector<Ref<Component>> dyingComponents_;
  std::vector<Object*> buried_;
  int steps_ = 0;  // walks over running_ that are under way
};

/*
 * Carries scenes and their components through each frame and ends them in stages. Scene operations
 * are queued and run later; a component that is switched on joins running_ and gets its start hook
 * before any update. Destroyed things wait in two lists until FinishDestroyed runs their last
 * hooks, and buried memory is freed only when no walk over running_ is under way. Hooks may add,
 * remove or destroy things in the middle of a step, so lists are copied, swapped out or walked by
 * index.
 */
#include "engine/scene/world.h"

#include <algorithm>

#include "engine/base/log.h"
#include "engine/base/type_info.h"
#include "engine/scene/template.h"

World& World::Instance() {
  static World world;
  return world;
}

// ---- running components

void World::AddRunning(Component* component) {
  component->place_ = static_cast<int>(running_.size());
  running_.push_back(component);
  if (!component->started_) toStart_.push_back(component);
}

// The slot is emptied, not erased, because a walk in NotifyAll may be at a later index; FreeBuried
// closes the gap. A place of -1 makes a second call do nothing.
void World::RemoveRunning(Component* component) {
  if (component->place_ >= 0) running_[component->place_] = nullptr;
  component->place_ = -1;
}

void World::RunStartHooks() {
  // Taken out first, because a start hook may switch on further components; those land in the
  // emptied list and start at the next call.
  const std::vector<Ref<Component>> toStart = std::move(toStart_);
  toStart_.clear();
  for (const Ref<Component>& component : toStart) {
    // One switched on, off and on again before this step is listed twice; started_ stops the
    // second start. One that is off now is queued again by AddRunning when it returns.
    if (!component || component->started_ || !component->running_ || component->dying_) continue;
    component->started_ = true;
    Guarded(component->Type().name, [&] { component->OnStart(); });
  }
}

// Components that join during a step wait for the next frame; those that left are skipped.
template <class Call>
void World::NotifyAll(std::string_view step, Call call) {
  ++steps_;
  // A hook may push to running_ and move its storage, so the walk goes by index up to the old
  // size.
  const std::size_t count = running_.size();
  for (std::size_t i = 0; i < count; ++i) {
    const Ref<Component> component = running_[i];
    if (!component || component->dying_ || !component->started_) continue;
    Guarded(step, [&] { call(*component); });
  }
  --steps_;
}

void World::RunFixedUpdates() {
  NotifyAll("fixed update", [](Component& c) { c.OnFixedUpdate(); });
}
void World::RunUpdates() {
  NotifyAll("update", [](Component& c) { c.OnUpdate(); });
}
void World::RunLateUpdates() {
  NotifyAll("late update", [](Component& c) { c.OnLateUpdate(); });
}
void World::NotifyFocus(bool hasFocus) {
  NotifyAll("focus", [=](Component& c) { c.OnFocus(hasFocus); });
}
void World::NotifyPause(bool isPaused) {
  NotifyAll("pause", [=](Component& c) { c.OnPause(isPaused); });
}
void World::NotifyQuit() {
  NotifyAll("quit", [](Component& c) { c.OnQuit(); });
}

// ---- destruction

void World::DestroyLater(SceneObject* object) { dyingObjects_.push_back(object); }
void World::DestroyLater(Component* component) { dyingComponents_.push_back(component); }

void World::FinishDestroyed() {
  while (!dyingObjects_.empty() || !dyingComponents_.empty()) {  // hooks may destroy more
    for (const Ref<Component>& component : std::exchange(dyingComponents_, {})) {
      if (!component) continue;  // it went with its object
      SceneObject* owner = component->owner_;
      component->FinishDestroy();
      std::erase_if(owner->components_,
                    [&](const Ref<Component>& c) { return c.Identity() == component.Identity(); });
    }
    for (const Ref<SceneObject>& object : std::exchange(dyingObjects_, {})) {
      if (!object) continue;
      object->Detach();
      object->FinishDestroy();
    }
  }
  FreeBuried();
}

void World::FreeBuried() {
  // Inside a step, a hook of a buried component may still be running, so nothing is freed until
  // steps_ is back to 0.
  if (steps_ > 0) return;
  std::erase(running_, nullptr);
  // Example: A, null, C shrinks to A, C, and C's place_ goes from 2 to 1. Otherwise RemoveRunning
  // would clear the wrong slot.
  for (std::size_t i = 0; i < running_.size(); ++i) running_[i]->place_ = static_cast<int>(i);
  for (Object* object : std::exchange(buried_, {})) {
    if (auto* component = dynamic_cast<Component*>(object))
      component->StopLiving();
    else
      static_cast<SceneObject*>(object)->StopLiving();
  }
}

// Listeners are dropped last, after the hooks of the ended objects have run. Waiting operations
// vanish without done_ or onDone, and onUnloaded isn't raised.
void World::Clear() {
  for (const Ref<Scene>& scene : std::exchange(scenes, {})) EndScene(*scene);
  EndScene(*kept);
  FinishDestroyed();
  active = nullptr;
  operations.clear();
  toStart_.clear();
  onLoaded.Clear();
  onUnloaded.Clear();
}

// ---- scenes

void World::EndScene(Scene& scene) {
  // A root has to leave roots_ in this body, or the loop would never end; roots that a hook adds
  // meanwhile are ended too.
  while (!scene.roots_.empty()) {
    SceneObject* root = scene.roots_.back().Get();
    if (!root->dying_) root->MarkDying();
    root->Detach();
    root->FinishDestroy();
  }
  if (&scene != kept.Get()) scene.Destroy();
}

void World::BeginScene(SceneOperation& operation) {
  const Ref<Scene> scene(new Scene(operation.sceneName));
  scenes.push_back(scene);
  if (operation.replaces_ || !active) active = scene;
  const Template* description = Template::Load("scenes/" + operation.sceneName);
  if (!description) {
    LogError("There is no scene {0}", operation.sceneName);
    return;
  }
  const std::vector<Ref<SceneObject>> roots = description->CopyRoots();
  // The roots all join the scene before the first is activated, so hooks can already find their
  // neighbours through it.
  for (const Ref<SceneObject>& root : roots) {
    root->scene_ = scene.Get();
    scene->roots_.push_back(root);
  }
  // Hooks may have moved one below another.
  for (const Ref<SceneObject>& root : roots)
    if (root && !root->parent_) root->SetActiveInScene(true);
}

void World::RunSceneOperations() {
  // Operations that hooks or listeners queue meanwhile wait for the next call.
  const std::deque<Ref<SceneOperation>> ready = std::exchange(operations, {});
  for (const Ref<SceneOperation>& operation : ready) {
    const std::string name = operation->sceneName;
    if (operation->unloads_ || operation->replaces_) {
      // Walked as a copy, because scenes shrinks below. Unloading A from A, B, A ends both A and
      // leaves B.
      const std::vector<Ref<Scene>> loaded = scenes;
      for (const Ref<Scene>& scene : loaded) {
        if (operation->unloads_ && scene->name != name) continue;
        std::erase(scenes, scene);
        const std::string ended = scene->name;
        if (active == scene) active = scenes.empty() ? Ref<Scene>() : scenes.back();
        EndScene(*scene);
        Guarded("scene unloaded", [&] { onUnloaded(ended); });
      }
    }
    if (!operation->unloads_) {
      BeginScene(*operation);
      Guarded("scene loaded", [&] { onLoaded(name); });
    }
    operation->done_ = true;
    Guarded("scene operation", [&] { operation->onDone(); });
  }
}

Ref<SceneOperation> World::QueueOperation(std::string_view sceneName, bool replaces, bool unloads) {
  Ref<SceneOperation> operation(new SceneOperation);
  operation->sceneName = sceneName;
  operation->replaces_ = replaces;
  operation->unloads_ = unloads;
  operations.push_back(operation);
  return operation;
}

namespace Scenes {

Ref<SceneOperation> Load(std::string_view name, bool add) {
  return World::Instance().QueueOperation(name, !add, false);
}
Ref<SceneOperation> Unload(std::string_view name) {
  return World::Instance().QueueOperation(name, false, true);
}
Scene* Active() { return World::Instance().active.Get(); }
void SetActive(Scene* scene) { World::Instance().active = scene; }
const std::vector<Ref<Scene>>& Loaded() { return World::Instance().scenes; }
Event<const std::string&>& OnLoaded() { return World::Instance().onLoaded; }
Event<const std::string&>& OnUnloaded() { return World::Instance().onUnloaded; }

Scene* Find(std::string_view name) {
  for (const Ref<Scene>& scene : Loaded())
    if (scene->name == name) return scene.Get();
  return nullptr;
}

std::vector<SceneObject*> AllRoots() {
  std::vector<SceneObject*> roots;
  const auto add = [&](const Scene& scene) {
    for (const Ref<SceneObject>& root : scene.Roots())
      if (!root->IsDying()) roots.push_back(root.Get());
  };
  add(*World::Instance().kept);
  for (const Ref<Scene>& scene : Loaded()) add(*scene);
  return roots;
}

// Goes root by root, kept objects first, and looks below a root before it tries the next; so a
// kept root wins over a namesake in a loaded scene.
SceneObject* FindObject(std::string_view name) {
  for (SceneObject* root : AllRoots()) {
    if (root->name == name) return root;
    if (SceneObject* found = root->Find(name)) return found;
  }
  return nullptr;
}

}  // namespace Scenes

// Scene: a set of root objects that come and go together. Scenes are described by templates ("scenes/Main").
//
// Loading takes effect at the start of a frame. When a scene replaces the others: disabled and destroyed hooks
// of all old objects, the "unloaded" notice, the new scene becomes active, created and enabled hooks of all its
// objects in hierarchy order, the "loaded" notice, and then the operation is done. Objects that survive scene
// changes stay out of this.
#pragma once
#include <string>
#include <vector>

#include "engine/base/event.h"
#include "engine/scene/scene_object.h"

class Scene : public Object {
 public:
  const std::string name;
  const std::vector<Ref<SceneObject>>& Roots() const { return roots_; }
  explicit Scene(std::string name) : name(std::move(name)) {}

 private:
  friend class SceneObject;
  friend class World;
  std::vector<Ref<SceneObject>> roots_;
};

class SceneOperation : public Object {
 public:
  std::string sceneName;
  float Progress() const { return done_ ? 1.0f : progress_; }  // exactly 1 only when done
  bool IsDone() const { return done_; }
  Event<> onDone;

 private:
  friend class World;
  float progress_ = 0;
  bool done_ = false;
  bool replaces_ = false, unloads_ = false;
};

namespace Scenes {
Ref<SceneOperation> Load(std::string_view name, bool add = false);  // at the next frame's start
Ref<SceneOperation> Unload(std::string_view name);
Scene* Active();
void SetActive(Scene* scene);
Scene* Find(std::string_view name);
const std::vector<Ref<Scene>>& Loaded();
Event<const std::string&>& OnLoaded();
Event<const std::string&>& OnUnloaded();

// The first component of a type in all loaded scenes; inactive objects only on request.
std::vector<SceneObject*> AllRoots();
template <class T>
T* FindComponent(bool withInactive = false) {
  for (SceneObject* root : AllRoots())
    if (T* found = root->GetInChildren<T>(withInactive)) return found;
  return nullptr;
}
template <class T>
std::vector<T*> FindComponents(bool withInactive = false) {
  std::vector<T*> all;
  for (SceneObject* root : AllRoots()) root->CollectInChildren(all, withInactive);
  return all;
}
SceneObject* FindObject(std::string_view name);
}  // namespace Scenes

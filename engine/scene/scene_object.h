// SceneObject: a named place in a scene, with a parent, children in order, and components.
//
// Position, rotation and scale are relative to the parent; the world's values are computed when asked for.
// An object with a RectTransform is placed by its anchors instead. Layers 0 to 31 sort objects for cameras
// and ray casts.
#pragma once
#include <span>
#include <string>
#include <vector>

#include "engine/base/enumeration.h"
#include "engine/base/math.h"
#include "engine/base/ref.h"
#include "engine/scene/component.h"

class RectTransform;
class Scene;
struct AuthoredCall;

// Objects lie on one of 32 layers; these have names: layer="UI" in templates.
ENUM(SceneLayer, int, Default = 0, TransparentFX = 1, IgnoreRaycast = 2, UI = 5)

enum class Reparent {
  KeepLocal,  // the values relative to the parent stay
  KeepWorld,  // the place in the world stays
  Reset       // position and rotation 0, scale 1
};

class SceneObject final : public Object {
 public:
  std::string name;
  int layer = 0;

  // A new object in the active scene, or below a parent.
  static Ref<SceneObject> Create(std::string name, SceneObject* parent = nullptr);

  // ---- place in the tree
  SceneObject* Parent() const { return parent_; }
  void SetParent(SceneObject* parent, Reparent how = Reparent::KeepWorld);
  const std::vector<Ref<SceneObject>>& Children() const { return children_; }  // dying ones included
  int SiblingIndex() const;
  void SetSiblingIndex(int index);
  void SetAsLastSibling();
  SceneObject* Root();
  bool IsBelow(const SceneObject* ancestor) const;       // or the same
  SceneObject* Find(std::string_view descendant) const;  // by name; the nearest level first
  SceneObject* FindPath(std::string_view path) const;    // "a/b/c", child by child
  std::string Path() const;                              // for messages
  Scene* InScene() const;
  void SetLayerWithChildren(int newLayer);

  // ---- life
  bool IsActiveSelf() const { return activeSelf_; }
  bool IsActive() const { return active_; }  // with all its ancestors, in a loaded scene
  void SetActive(bool active);
  void Destroy() override;  // at the end of the frame; at once nothing finds, draws or updates it any more
  bool IsDying() const { return dying_; }
  void SurviveSceneChanges();  // with its children

  // ---- transform
  Vector3 LocalPosition() const;
  Quaternion LocalRotation() const { return rotation_; }
  Vector3 LocalScale() const { return scale_; }
  void SetLocalPosition(Vector3 position);
  void SetLocalRotation(Quaternion rotation) { rotation_ = rotation; }
  void SetLocalScale(Vector3 scale) { scale_ = scale; }
  Vector3 Position() const;
  Quaternion Rotation() const;
  Vector3 WorldScale() const;
  void SetPosition(Vector3 position);
  void SetRotation(Quaternion rotation);
  Matrix4 LocalMatrix() const;
  Matrix4 WorldMatrix() const;
  Vector3 Forward() const { return Rotation() * Vector3(0, 0, 1); }
  Vector3 Right() const { return Rotation() * Vector3(1, 0, 0); }
  Vector3 Up() const { return Rotation() * Vector3(0, 1, 0); }
  Vector3 ToWorld(Vector3 localPoint) const { return WorldMatrix().Point(localPoint); }
  Vector3 ToLocal(Vector3 worldPoint) const { return WorldMatrix().Inverse().Point(worldPoint); }
  RectTransform* Rect() const { return rect_; }  // null for objects outside the UI

  // ---- components
  const std::vector<Ref<Component>>& Components() const { return components_; }
  Component* Add(const TypeInfo& type);
  Component* Get(const TypeInfo& type) const;
  template <class T>
  T* Add() {
    return static_cast<T*>(Add(T::Info()));
  }
  // One that is taken away isn't found any more, unless all of its object goes: until then it serves.
  template <class T>
  T* Get() const {
    for (const Ref<Component>& component : components_)
      if (T* found = component->IsDying() && !dying_ ? nullptr : As<T>(component.Get())) return found;
    return nullptr;
  }
  template <class T>
  T* GetOrAdd() {
    T* found = Get<T>();
    return found ? found : Add<T>();
  }
  template <class T>
  T* GetInParents() const {  // on the object itself first
    for (const SceneObject* object = this; object; object = object->parent_)
      if (T* found = object->Get<T>()) return found;
    return nullptr;
  }
  // On the object and below, in hierarchy order.
  template <class T>
  void CollectInChildren(std::vector<T*>& out, bool withInactive = false) const {
    if (dying_ || (!withInactive && !activeSelf_)) return;
    for (const Ref<Component>& component : components_)
      if (T* found = component->IsDying() ? nullptr : As<T>(component.Get())) out.push_back(found);
    for (const Ref<SceneObject>& child : children_) child->CollectInChildren(out, withInactive);
  }
  template <class T>
  std::vector<T*> GetAllInChildren(bool withInactive = false) const {
    std::vector<T*> all;
    CollectInChildren(all, withInactive);
    return all;
  }
  template <class T>
  T* GetInChildren(bool withInactive = false) const {
    if (dying_ || (!withInactive && !activeSelf_)) return nullptr;
    if (T* own = Get<T>()) return own;
    for (const Ref<SceneObject>& child : children_)
      if (T* found = child->GetInChildren<T>(withInactive)) return found;
    return nullptr;
  }

 private:
  friend class Component;
  friend class RectTransform;
  friend class Scene;
  friend class World;
  friend class Template;
  friend class TemplateReader;
  friend class ObjectCopier;

  explicit SceneObject(std::string name);
  ~SceneObject() override;
  std::vector<Ref<SceneObject>>* Siblings() const;  // with itself; null while it is in no tree
  void ResetTransform();
  void Attach(Component* component);
  void SetActiveInScene(bool active);  // runs the hooks of the whole subtree
  void MarkDying();
  void FinishDestroy();  // runs the last hooks of the whole subtree
  void Discard();        // frees the subtree of a template, which never lived
  void Detach();
  void RectChanged();

  SceneObject* parent_ = nullptr;
  Scene* scene_ = nullptr;  // of a root
  std::vector<Ref<SceneObject>> children_;
  std::vector<Ref<Component>> components_;
  std::vector<AuthoredCall> calls_;
  Vector3 position_;
  Quaternion rotation_;
  Vector3 scale_{1, 1, 1};
  RectTransform* rect_ = nullptr;
  bool activeSelf_ = true;
  bool active_ = false;
  bool dying_ = false;
};

// Copies object trees: fields first, then the references that point inside the tree are turned to the copy.
#pragma once
#include <string>
#include <unordered_map>

#include "engine/scene/scene_object.h"

struct TypeInfo;

// An event of a component that a template connects to an operation.
struct AuthoredCall {
  Ref<Component> source;
  std::string event;
  Ref<Component> target;
  std::string operation, argument;
  void Connect() const;
};

class ObjectCopier {
 public:
  Ref<SceneObject> Copy(const SceneObject& source);  // without parent, outside any scene

 private:
  Ref<SceneObject> CopyTree(const SceneObject& source);
  void PointIntoCopy(void* place, const TypeInfo& type);
  Object* CopyOf(const Object* original) const;

  std::unordered_map<const Object*, Object*> copies_;
  std::vector<Component*> components_;
  std::vector<const SceneObject*> withCalls_;
};

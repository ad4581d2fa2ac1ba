// Template: a tree of objects with components, described by a file, of which copies are made.
//
//   <Image sprite="ui/popup" size="760, 420">               an object with an Image component
//     <component type="ConfirmPopup" _layerName="PopupLayer"/>     a further component of the same object
//     <Text name="question" anchor="fill" margin="40" type="body"/>
//     <MainButton name="yesButton" label.key="txt_Yes" onClick="Close"/>   a copy of templates/parts/MainButton
//   </Image>
//
// An element's attributes are the object's own (name, active, layer, position, rotation, scale), its
// rectangle's (anchor, pivot, size, width, height, offset, margin), or fields of its components. "label.key"
// reaches the field of an object below. References are filled from the object that bears the field's name, or
// from the named one; events name an operation: onClick="Close" of the nearest component above that has it,
// onClick="title.SetText:Hello" of a named one. Records and lists of them are written as JSON.
//
// What is wrong in a file is logged with its line, and the rest of the tree is made all the same.
#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "engine/scene/scene_object.h"

class Template : public Object {
 public:
  std::string path;
  std::vector<std::string> errors;  // "ui/ConfirmPopup.xml:12: ..."

  ~Template() override;
  // From the read-only folder "templates", kept once loaded. Null when there is none.
  static const Template* Load(const std::string& path);
  static Ref<Template> Parse(std::string path, std::string_view text);
  static std::vector<std::string> All();  // the paths of all that ship
  static void Forget();                   // files are read anew: for edits while the game runs

  const std::vector<Ref<SceneObject>>& Roots() const { return roots_; }
  std::vector<Ref<SceneObject>> CopyRoots() const;  // not in a scene yet

 private:
  friend class TemplateReader;
  std::vector<Ref<SceneObject>> roots_;
};

// A copy of an object with all below it, in its present state; references inside it point into the copy.
// Routines, tweens and handlers added by code are not copied. Null when there is nothing to copy.
Ref<SceneObject> Instantiate(const SceneObject* source, SceneObject* parent,
                             Reparent how = Reparent::KeepLocal);
Ref<SceneObject> Instantiate(const std::string& path, SceneObject* parent,
                             Reparent how = Reparent::KeepLocal);

template <class T>
Ref<T> Instantiate(const T* source, SceneObject* parent,
                   Reparent how = Reparent::KeepLocal) requires std::is_base_of_v<Component, T> {
  const Ref<SceneObject> copy = source ? Instantiate(source->Owner(), parent, how) : nullptr;
  return copy ? copy->Get<T>() : nullptr;
}
template <class T>
Ref<T> Instantiate(const std::string& path, SceneObject* parent, Reparent how = Reparent::KeepLocal) {
  const Ref<SceneObject> copy = Instantiate(path, parent, how);
  return copy ? copy->GetInChildren<T>(true) : nullptr;
}

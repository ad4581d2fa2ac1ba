/*
 * Keeps objects in a tree, passes activity down through it and ends whole subtrees in two steps.
 * The parent's list, or the scene's for a root, holds a counted reference to the object, while
 * parent_ and scene_ point back up; a child leaves scene_ null. Create, SetParent and SetActive
 * lead to SetActiveInScene, which refreshes the components of a subtree. Destroy marks the subtree
 * at once, and FinishDestroy later runs the last hooks and empties it. World values are computed
 * by climbing the parents at each call, so nothing has to be updated when an ancestor moves.
 */
#include "engine/scene/scene_object.h"

#include <algorithm>

#include "engine/base/log.h"
#include "engine/base/type_info.h"
#include "engine/scene/object_copier.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/world.h"

SceneObject::SceneObject(std::string name) : Object(LivesInScene()), name(std::move(name)) {}
SceneObject::~SceneObject() = default;

Ref<SceneObject> SceneObject::Create(std::string name, SceneObject* parent) {
  Ref<SceneObject> object(new SceneObject(std::move(name)));
  if (parent) {
    object->layer = parent->layer;
    object->SetParent(parent, Reparent::KeepLocal);
    return object;
  }
  Scene* scene = Scenes::Active() ? Scenes::Active() : World::Instance().kept.Get();
  scene->roots_.push_back(object);
  object->scene_ = scene;
  // The object has no components yet, so this only sets active_; Add refreshes later components
  // because of it.
  object->SetActiveInScene(true);
  return object;
}

// ---- place in the tree

std::vector<Ref<SceneObject>>* SceneObject::Siblings() const {
  if (parent_) return &parent_->children_;
  return scene_ ? &scene_->roots_ : nullptr;
}

// The caller must hold a reference: erasing the list's entry may drop the last one, and the
// members are written after that.
void SceneObject::Detach() {
  if (std::vector<Ref<SceneObject>>* siblings = Siblings())
    std::erase_if(*siblings, [&](const Ref<SceneObject>& o) { return o.Get() == this; });
  parent_ = nullptr;
  scene_ = nullptr;
}

void SceneObject::ResetTransform() {
  SetLocalPosition({});
  rotation_ = {};
  scale_ = {1, 1, 1};
}

void SceneObject::SetParent(SceneObject* parent, Reparent how) {
  // A null parent counts as no change only for an object that already is a root. One that is in no
  // tree yet goes on and joins the active scene.
  if (parent == parent_ && (parent || scene_)) {
    if (how == Reparent::Reset) ResetTransform();
    return;
  }
  // IsBelow is also true for the object itself. A cycle would make every climb through parent_
  // endless.
  if (parent && parent->IsBelow(this))
    throw std::logic_error("An object can't be moved below itself: " + Path());
  if (dying_) World::Instance().DestroyLater(this);  // it leaves the tree that would have taken it along
  const Ref<SceneObject> alive(this);
  // The world's values are read before Detach, as they depend on the old parent.
  const Vector3 position = Position(), worldScale = WorldScale();
  const Quaternion rotation = Rotation();
  Detach();
  if (parent) {
    parent->children_.push_back(alive);
    parent_ = parent;
  } else {
    scene_ = Scenes::Active() ? Scenes::Active() : World::Instance().kept.Get();
    scene_->roots_.push_back(alive);
  }
  if (how == Reparent::Reset) {
    ResetTransform();
  } else if (how == Reparent::KeepWorld) {
    const Vector3 outer = parent ? parent->WorldScale() : Vector3(1, 1, 1);
    // The wanted world scale is divided by that of the new parent: 3 in the world below a parent
    // of 2 becomes 1.5. Where the parent's scale is 0 no quotient exists, and the local scale
    // becomes 1.
    scale_ = {outer.x ? worldScale.x / outer.x : 1, outer.y ? worldScale.y / outer.y : 1,
              outer.z ? worldScale.z / outer.z : 1};
    SetRotation(rotation);
    SetPosition(position);
  }
  // Comes last, so that hooks find the object at its new place with its final transform.
  SetActiveInScene(parent ? parent->active_ : true);
}

int SceneObject::SiblingIndex() const {
  const std::vector<Ref<SceneObject>>* siblings = Siblings();
  for (std::size_t i = 0; siblings && i < siblings->size(); ++i)
    if ((*siblings)[i].Get() == this) return static_cast<int>(i);
  return -1;
}

void SceneObject::SetSiblingIndex(int index) {
  std::vector<Ref<SceneObject>>* siblings = Siblings();
  const int from = SiblingIndex();
  if (from < 0) return;
  // The index is that after the move, and too large or negative ones end at the edges;
  // SetAsLastSibling relies on this.
  const int to = std::clamp(index, 0, static_cast<int>(siblings->size()) - 1);
  // Rotating only the span between both places keeps the order of the others. In a, b, c, d moving
  // 0 to 2 gives b, c, a, d, and moving 3 to 1 gives a, d, b, c.
  const auto first = siblings->begin();
  if (to > from)
    std::rotate(first + from, first + from + 1, first + to + 1);
  else
    std::rotate(first + to, first + from, first + from + 1);
}
void SceneObject::SetAsLastSibling() { SetSiblingIndex(1 << 30); }

SceneObject* SceneObject::Root() {
  SceneObject* object = this;
  while (object->parent_) object = object->parent_;
  return object;
}

// Climbs from the object to the root; a null ancestor gives false.
bool SceneObject::IsBelow(const SceneObject* ancestor) const {
  const SceneObject* object = this;
  while (object && object != ancestor) object = object->parent_;
  return object != nullptr;
}

// Compares all direct children first, then searches each child's subtree completely before the
// next one. Dying children are skipped together with all below them.
SceneObject* SceneObject::Find(std::string_view descendant) const {
  for (const Ref<SceneObject>& child : children_)
    if (!child->dying_ && child->name == descendant) return child.Get();
  for (const Ref<SceneObject>& child : children_)
    if (SceneObject* found = child->dying_ ? nullptr : child->Find(descendant)) return found;
  return nullptr;
}

SceneObject* SceneObject::FindPath(std::string_view path) const {
  // "a/b/c" looks for the child "a" and hands "b/c" to it. Only the first living child of that
  // name is followed, even if a later one of the same name has the rest of the path.
  const std::size_t slash = path.find('/');
  for (const Ref<SceneObject>& child : children_)
    if (!child->dying_ && child->name == path.substr(0, slash))
      return slash == path.npos ? child.Get() : child->FindPath(path.substr(slash + 1));
  return nullptr;
}

std::string SceneObject::Path() const { return parent_ ? parent_->Path() + "/" + name : name; }

Scene* SceneObject::InScene() const { return parent_ ? parent_->InScene() : scene_; }

void SceneObject::SetLayerWithChildren(int newLayer) {
  layer = newLayer;
  for (const Ref<SceneObject>& child : children_) child->SetLayerWithChildren(newLayer);
}

// ---- life

void SceneObject::SetActive(bool active) {
  if (activeSelf_ == active) return;
  activeSelf_ = active;
  // Below an inactive parent, or in no scene, only the own flag changes; it takes effect when
  // SetActiveInScene comes down from above.
  const bool outside = parent_ ? parent_->active_ : scene_ != nullptr;
  if (!dying_ && outside) SetActiveInScene(true);
}

// `outside` tells whether everything above is active in a scene. Hooks may change the tree while it is walked.
void SceneObject::SetActiveInScene(bool outside) {
  const bool active = outside && activeSelf_ && !dying_;
  if (active == active_) return;
  active_ = active;
  const Ref<SceneObject> alive(this);
  // The list is walked by index because a hook may add components. If a hook switches the object
  // back, the nested call has done the work for the new state, and this walk stops.
  for (std::size_t i = 0; i < components_.size() && active_ == active; ++i) {
    const Ref<Component> component = components_[i];
    if (!active) component->StopAllRoutines();
    if (!component->dying_) component->Refresh();
  }
  // A copy is walked, as hooks may change the list; a child that has moved elsewhere meanwhile is
  // left out.
  const std::vector<Ref<SceneObject>> children = children_;
  for (const Ref<SceneObject>& child : children)
    if (active_ == active && child && child->parent_ == this) child->SetActiveInScene(active);
}

void SceneObject::Destroy() {
  if (dying_) return;
  MarkDying();
  World::Instance().DestroyLater(this);
}

// Flags the whole subtree before any last hook runs, so that searches skip it from now on. active_
// stays as it is until FinishDestroy.
void SceneObject::MarkDying() {
  dying_ = true;
  for (const Ref<Component>& component : components_) {
    component->dying_ = true;
    component->StopAllRoutines();
  }
  const std::vector<Ref<SceneObject>> children = children_;
  for (const Ref<SceneObject>& child : children)
    if (!child->dying_) child->MarkDying();
}

void SceneObject::FinishDestroy() {
  dying_ = true;
  const SceneObject* const above = parent_;
  // The list is emptied before its components end, and the loop repeats for those that a hook adds
  // meanwhile.
  while (!components_.empty())  // their last hooks find none of the others any more
    for (const Ref<Component>& component : std::exchange(components_, {}))
      if (component) component->FinishDestroy();
  while (!children_.empty())  // last hooks may leave something new here
    for (const Ref<SceneObject>& child : std::exchange(children_, {}))
      if (child && child->parent_ == this) child->FinishDestroy();
  if (parent_ != above || scene_) Detach();  // a last hook has moved it
  active_ = false;
  Object::Destroy();
  parent_ = nullptr;
  rect_ = nullptr;
  World::Instance().Bury(this);
}

void SceneObject::Discard() {
  for (const Ref<Component>& component : std::exchange(components_, {})) component->StopLiving();
  for (const Ref<SceneObject>& child : std::exchange(children_, {})) child->Discard();
  StopLiving();
}

// Moves the whole tree that the object belongs to, since only its root is listed in a scene. The
// activity doesn't change, so no hooks run.
void SceneObject::SurviveSceneChanges() {
  SceneObject* root = Root();
  Scene* kept = World::Instance().kept.Get();
  if (root->scene_ == kept) return;
  const Ref<SceneObject> alive(root);
  if (root->scene_)
    std::erase_if(root->scene_->roots_, [&](const Ref<SceneObject>& o) { return o.Get() == root; });
  root->scene_ = kept;
  kept->roots_.push_back(alive);
}

// ---- transform

Vector3 SceneObject::LocalPosition() const { return rect_ ? rect_->PositionInParent() : position_; }
void SceneObject::SetLocalPosition(Vector3 position) {
  // With a rectangle, LocalPosition asks the rectangle and not position_, so both are set.
  position_ = position;
  if (rect_) rect_->SetPositionInParent(position);
}

Matrix4 SceneObject::LocalMatrix() const { return Matrix4::Placement(LocalPosition(), rotation_, scale_); }
Matrix4 SceneObject::WorldMatrix() const {
  // The parent's matrix stands on the left: a point passes through the local placement first and
  // then through each ancestor's.
  return parent_ ? parent_->WorldMatrix() * LocalMatrix() : LocalMatrix();
}
Vector3 SceneObject::Position() const {
  return parent_ ? parent_->ToWorld(LocalPosition()) : LocalPosition();
}
Quaternion SceneObject::Rotation() const { return parent_ ? parent_->Rotation() * rotation_ : rotation_; }
Vector3 SceneObject::WorldScale() const { return parent_ ? parent_->WorldScale() * scale_ : scale_; }
void SceneObject::SetPosition(Vector3 position) {
  SetLocalPosition(parent_ ? parent_->ToLocal(position) : position);
}
void SceneObject::SetRotation(Quaternion rotation) {
  // Undoes the parent's part of Rotation(), which multiplies the parent's rotation by the local
  // one.
  rotation_ = parent_ ? parent_->Rotation().Inverse() * rotation : rotation;
}

// ---- components

void SceneObject::Attach(Component* component) {
  component->owner_ = this;
  component->ownerMemory_ = KeptObject(this);
  components_.push_back(component);
  if (auto* rect = dynamic_cast<RectTransform*>(component)) rect_ = rect;
}

Component* SceneObject::Add(const TypeInfo& type) {
  if (!type.createObject || !type.Is(Component::Info()))
    throw std::logic_error(type.name + " is no component");
  // An object has at most one rectangle through Add, so asking for another gives the present one.
  if (type.Is(RectTransform::Info()) && rect_) return rect_;
  auto* component = static_cast<Component*>(type.createObject());
  Attach(component);
  // On an inactive object the component waits: SetActiveInScene refreshes it once the object
  // becomes active.
  if (dying_)
    component->dying_ = true;
  else if (active_)
    component->Refresh();
  return component;
}

// Gives the first match in the order of adding; a derived type matches too. Dying components are
// found only while the object itself is dying, so that its last hooks can still reach them.
Component* SceneObject::Get(const TypeInfo& type) const {
  for (const Ref<Component>& component : components_)
    if ((!component->dying_ || dying_) && component->Type().Is(type)) return component.Get();
  return nullptr;
}

void SceneObject::RectChanged() {
  // Walked by index with a counted reference, as a handler may change the list.
  for (std::size_t i = 0; i < components_.size(); ++i) {
    const Ref<Component> component = components_[i];
    if (component->running_) Guarded(component->Type().name, [&] { component->OnRectChanged(); });
  }
}

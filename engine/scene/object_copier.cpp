/*
 * Builds an independent copy of an object tree in two passes. CopyTree creates objects and
 * components, fills their fields and notes each original with its copy; then Copy turns references
 * and authored calls to the copies by that table. Instantiate puts the result under a parent only
 * when all this is done, so that the references are in place before the copy joins it.
 */
#include "engine/scene/object_copier.h"

#include "engine/base/log.h"
#include "engine/base/type_info.h"
#include "engine/scene/operation.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/template.h"

namespace {

struct OperationOnEvent : EventCall {
  Ref<Component> target;
  OperationCall call;
  OperationArgument argument;
  void Run() override {
    if (target) call(*target, argument);
  }
};

// Tells whether a value of the type can contain a reference, so that PointIntoCopy skips the rest.
// The answer is remembered per type; the entry made before the fields are visited ends the
// recursion for a type that contains itself.
bool HoldsReferences(const TypeInfo& type) {
  static std::unordered_map<const TypeInfo*, bool> known;
  const auto [place, isNew] = known.try_emplace(&type, false);
  if (!isNew) return place->second;
  bool holds = type.kind == TypeInfo::Reference;
  if (type.element) holds = HoldsReferences(type.element());
  for (const TypeInfo::Field& field : type.fields) holds = holds || HoldsReferences(field.type());
  // Looks the entry up again, because the recursive calls may have grown the map and made `place`
  // invalid.
  return known[&type] = holds;
}

}  // namespace

void AuthoredCall::Connect() const {
  const TypeInfo::Field* field = source->Type().FindField(event);
  const OperationCall call = FindOperation(target->Type(), operation);
  if (!field || !call) return;  // reported when the template was read
  auto* onEvent = new OperationOnEvent;
  onEvent->target = target;
  onEvent->call = call;
  // Kept as text; the operation's parameter type decides at the call how it is read.
  onEvent->argument = std::string_view(argument);
  field->type().connect(field->In(source.Get()), target.Get(), onEvent);
}

Object* ObjectCopier::CopyOf(const Object* original) const {
  const auto found = copies_.find(original);
  return found == copies_.end() ? nullptr : found->second;
}

Ref<SceneObject> ObjectCopier::CopyTree(const SceneObject& source) {
  Ref<SceneObject> copy(new SceneObject(source.name));
  copies_[&source] = copy.Get();
  copy->layer = source.layer;
  copy->position_ = source.position_;
  copy->rotation_ = source.rotation_;
  copy->scale_ = source.scale_;
  copy->activeSelf_ = source.activeSelf_;
  // Calls can only be connected once both their ends are copied, so the object is just noted here.
  if (!source.calls_.empty()) withCalls_.push_back(&source);
  copy->components_.reserve(source.components_.size());
  for (const Ref<Component>& original : source.components_) {
    // Dying components, like dying children below, get no copy and no entry in copies_.
    if (original->dying_) continue;
    const TypeInfo& type = original->Type();
    auto* component = static_cast<Component*>(type.createObject());
    component->enabled_ = original->enabled_;
    for (const TypeInfo::Field& field : type.fields) {
      const TypeInfo& fieldType = field.type();
      // Events are left out, so the copy does not take over the listeners of the original; Copy
      // connects the authored ones anew.
      if (fieldType.copy && fieldType.kind != TypeInfo::Event)
        fieldType.copy(field.In(component), field.In(original.Get()));
    }
    copy->Attach(component);
    copies_[original.Get()] = component;
    components_.push_back(component);
  }
  copy->children_.reserve(source.children_.size());
  for (const Ref<SceneObject>& child : source.children_) {
    if (child->dying_) continue;
    const Ref<SceneObject> childCopy = CopyTree(*child);
    childCopy->parent_ = copy.Get();
    copy->children_.push_back(childCopy);
  }
  return copy;
}

// Turns the references in a value, at whatever depth, to the copies. One that leads out of the
// tree has no entry and stays: a panel's reference to its own label moves to the new label, one to
// a camera elsewhere still means that camera.
void ObjectCopier::PointIntoCopy(void* place, const TypeInfo& type) {
  if (!HoldsReferences(type)) return;
  if (type.kind == TypeInfo::Reference) {
    Object* target = type.target ? type.target(place) : nullptr;
    if (Object* copy = target ? CopyOf(target) : nullptr) type.assign(place, copy);
    return;
  }
  for (const TypeInfo::Field& field : type.fields) PointIntoCopy(field.In(place), field.type());
  if (!type.each) return;
  struct Context {
    ObjectCopier* copier;
    const TypeInfo& element;
  } context{this, type.element()};
  // The callback is a plain function pointer and cannot capture, hence the context. Elements come
  // as const but belong to the copy's own field, so they are changed in place.
  type.each(place, &context, [](void* c, std::string_view, const void* element) {
    const Context& at = *static_cast<Context*>(c);
    at.copier->PointIntoCopy(const_cast<void*>(element), at.element);
  });
}

Ref<SceneObject> ObjectCopier::Copy(const SceneObject& source) {
  const Ref<SceneObject> copy = CopyTree(source);
  // Waits for the whole tree, since a field may refer to an object that is copied later than its
  // holder.
  for (Component* component : components_) PointIntoCopy(component, component->Type());
  for (const SceneObject* original : withCalls_) {
    auto* object = static_cast<SceneObject*>(CopyOf(original));
    // By value, so that the original's calls keep their own ends.
    for (AuthoredCall call : original->calls_) {
      if (!call.source || !call.target) continue;
      call.source = static_cast<Component*>(CopyOf(call.source.Get()));
      if (Object* inside = CopyOf(call.target.Get())) call.target = static_cast<Component*>(inside);
      call.Connect();
      // Kept on the copy as well, so that copying the copy connects them again.
      object->calls_.push_back(call);
    }
  }
  return copy;
}

Ref<SceneObject> Instantiate(const SceneObject* source, SceneObject* parent, Reparent how) {
  if (!source || source->IsDying() || source->IsDestroyed()) return nullptr;
  const Ref<SceneObject> copy = ObjectCopier().Copy(*source);
  copy->SetParent(parent, how);
  return copy;
}

Ref<SceneObject> Instantiate(const std::string& path, SceneObject* parent, Reparent how) {
  const Template* description = Template::Load(path);
  if (!description || description->Roots().empty()) return nullptr;
  // Only the first root is copied, even if the template has more.
  return Instantiate(description->Roots().front().Get(), parent, how);
}

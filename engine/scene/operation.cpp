/*
 * Keeps a list of operations by type and name, and calls them on components with an argument given
 * as text. OPERATIONS lines fill the list during static initialization; after that it is searched
 * by FindOperation.
 */
#include "engine/scene/operation.h"

#include "engine/base/log.h"
#include "engine/base/type_info.h"
#include "engine/scene/scene_object.h"

struct NamedOperation {
  std::string type, name;
  OperationCall call;
};
// Made at first use, because registrations from other files may run before this file's own statics
// are set up.
static std::vector<NamedOperation>& Operations() {
  static std::vector<NamedOperation> all;
  return all;
}

OperationArgument::operator int() const {
  std::int64_t value = 0;
  ParseInt(text, value);
  return static_cast<int>(value);
}
OperationArgument::operator float() const {
  float value = 0;
  ParseFloat(text, value);
  return value;
}

bool RegisterOperation(std::string_view typeName, std::string_view name, OperationCall call) {
  Operations().push_back({PointedName(typeName), std::string(name), call});
  // True lets the && chain of OPERATIONS go on to its next name.
  return true;
}

OperationCall FindOperation(const TypeInfo& type, std::string_view name) {
  // Starts at the type itself, so its own operation wins over one of the same name in a base.
  for (const TypeInfo* at = &type; at; at = at->base)
    for (const NamedOperation& operation : Operations())
      if (operation.name == name && operation.type == at->name) return operation.call;
  return nullptr;
}

void CallOperation(SceneObject& object, std::string_view name, const OperationArgument& argument) {
  bool found = false;
  // A copy of the list: an operation may add or remove components while the loop runs.
  const std::vector<Ref<Component>> components = object.Components();
  for (const Ref<Component>& component : components) {
    const OperationCall call = component->IsDying() ? nullptr : FindOperation(component->Type(), name);
    if (!call) continue;
    found = true;
    Guarded(name, [&] { call(*component, argument); });
  }
  if (!found) LogWarning("{0} has no operation {1}", object.Path(), name);
}

// Operations that templates, clip events and native call-backs may call by name on a component.
//
//   OPERATIONS(CurtainSound, PlayOpenSound, SetVolume)    // in the .cpp file, after REGISTER_TYPE
//
// An operation takes nothing, or one text, whole number or float.
#pragma once
#include <string>
#include <string_view>

#include "engine/base/record.h"
#include "engine/scene/component.h"

struct OperationArgument {
  std::string text;
  OperationArgument() = default;
  OperationArgument(std::string_view text) : text(text) {}
  operator std::string() const { return text; }
  operator int() const;
  operator float() const;
};

using OperationCall = void (*)(Component& component, const OperationArgument& argument);

bool RegisterOperation(std::string_view typeName, std::string_view name, OperationCall call);
OperationCall FindOperation(const TypeInfo& type, std::string_view name);  // also of the types it extends

// Calls it on every component of the object that has it. Without one there is only a warning.
void CallOperation(SceneObject& object, std::string_view name, const OperationArgument& argument = {});

template <auto Method, class T>
void CallMethod(Component& component, const OperationArgument& argument) {
  T& target = static_cast<T&>(component);
  if constexpr (requires { (target.*Method)(); })
    (target.*Method)();
  else if constexpr (requires { (target.*Method)(std::string()); })
    (target.*Method)(std::string(argument));
  else if constexpr (requires(int&& value) { (target.*Method)({value}); })
    (target.*Method)(int(argument));
  else
    (target.*Method)(float(argument));
}

// Applies a macro to a type and each of the names behind it.
#define EXPAND_4(...) __VA_ARGS__
#define EXPAND_3(...) EXPAND_4(EXPAND_4(EXPAND_4(EXPAND_4(__VA_ARGS__))))
#define EXPAND_2(...) EXPAND_3(EXPAND_3(EXPAND_3(EXPAND_3(__VA_ARGS__))))
#define EXPAND(...) EXPAND_2(EXPAND_2(EXPAND_2(EXPAND_2(__VA_ARGS__))))
#define FOR_EACH_AGAIN() FOR_EACH_STEP
#define FOR_EACH_PARENS ()
#define FOR_EACH_STEP(macro, Type, name, ...) \
  macro(Type, name) __VA_OPT__(FOR_EACH_AGAIN FOR_EACH_PARENS(macro, Type, __VA_ARGS__))

#define OPERATION(Type, name) RegisterOperation(TypeName<Type>(), #name, &CallMethod<&Type::name, Type>)&&
#define OPERATIONS(Type, ...)                                              \
  [[maybe_unused]] static const bool REGISTER_NAME(operations, __LINE__) = \
      EXPAND(FOR_EACH_STEP(OPERATION, Type, __VA_ARGS__)) true;

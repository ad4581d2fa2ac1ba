// AnimatedField: one thing that clips move: a value of an object or of a component, or the turn or place of a bone.
#pragma once
#include <string>
#include <string_view>

#include "engine/base/math.h"
#include "engine/base/ref.h"

class Component;
class SceneObject;
struct TypeInfo;

class AnimatedField {
 public:
  enum Kind {
    Number,  // in x
    Switch,  // in x: on from a half; it changes at once
    Turn,    // a quaternion; between two it takes the shortest way
    Place    // x, y, z, against its parent
  };

  AnimatedField() = default;
  // `of` names an object below, or leads there as "a/b"; nothing means the object itself. What is there but has no
  // such field is told once.
  AnimatedField(SceneObject& top, std::string_view of, std::string_view field);

  bool IsThere() const;  // an object that comes later must be looked for again
  Kind KindOfValue() const { return kind_; }
  Vector4 Read() const;
  void Write(const Vector4& value) const;

 private:
  void FindInObject(std::string_view field);
  void FindInComponent(std::string_view field);

  Ref<SceneObject> object_;
  Ref<Component> component_;
  Kind kind_ = Number;
  int own_ = -1;                    // which field of the object
  const TypeInfo* type_ = nullptr;  // of a component's field
  std::size_t offset_ = 0;
  int part_ = -1;      // of a colour
  std::string shape_;  // of a model
};

Vector4 MixValues(AnimatedField::Kind kind, const Vector4& from, const Vector4& to, float share);
// What leads from one value to another, and a value with a share of that laid over it.
Vector4 ValueBetween(AnimatedField::Kind kind, const Vector4& from, const Vector4& to);
Vector4 AddValue(AnimatedField::Kind kind, const Vector4& value, const Vector4& added, float share);

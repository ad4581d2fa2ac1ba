/*
 * Binds a name used by an animation to one value in the scene, then reads and writes that value as
 * a Vector4. The constructor finds the object, after which FindInObject or FindInComponent settles
 * which value is meant and of what kind it is. Read and Write branch in the same order: a model's
 * shape first, then a component's field, then a field of the object itself. The free functions at
 * the end blend such values and need the kind to know how the four numbers are to be taken.
 */
#include "engine/motion/animated_field.h"

#include <algorithm>
#include <array>

#include "engine/base/log.h"
#include "engine/base/type_info.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/scene_object.h"
#include "engine/space/model_renderer.h"
#include "engine/ui/graphic.h"

// Each value is the index of its name in ownFields, so both lists must keep one order. Active,
// BoneTurn and BonePlace must stay last, because FindInObject takes everything from Active on as
// something other than a plain number.
enum OwnField {
  X,
  Y,
  Z,
  Rotation,
  RotationX,
  RotationY,
  Scale,
  ScaleX,
  ScaleY,
  Width,
  Height,
  Alpha,
  Active,
  BoneTurn,
  BonePlace
};
static constexpr std::array<std::string_view, 15> ownFields{
    "x",      "y",     "z",      "rotation", "rotationX", "rotationY", "scale", "scaleX",
    "scaleY", "width", "height", "alpha",    "active",    "turn",      "place"};

// A bone of the rig wins; otherwise an empty `of` means `top`, a name with a slash goes through
// FindPath and any other through Find. When nothing is found the field stays unbound without a log
// line, and IsThere answers false.
AnimatedField::AnimatedField(SceneObject& top, std::string_view of, std::string_view field) {
  // Other things may bear the name of a bone: the shadow that lies under it.
  const Rig* rig = field == "turn" || field == "place" ? top.GetInChildren<Rig>(true) : nullptr;
  object_ = rig ? rig->Bone(of) : nullptr;
  if (!object_) object_ = of.empty() ? &top : of.find('/') == of.npos ? top.Find(of) : top.FindPath(of);
  if (!object_) return;
  if (field.find('.') == field.npos)
    FindInObject(field);
  else
    FindInComponent(field);
}

// An unknown name leaves own_ at -1, for which Read gives zeros and Write does nothing. object_
// stays set, so IsThere still answers true.
void AnimatedField::FindInObject(std::string_view field) {
  const auto own = std::ranges::find(ownFields, field);
  if (own == ownFields.end()) return LogWarning("{0}: an animation finds no {1}", object_->Path(), field);
  own_ = int(own - ownFields.begin());
  if (own_ >= Active) kind_ = own_ == Active ? Switch : own_ == BoneTurn ? Turn : Place;
}

// "Image.color.a" becomes the type Image, the field color and part 3, the index of a in "rgba".
// "ModelRenderer.shape.smile" only puts "smile" into shape_ and needs no field of the type.
void AnimatedField::FindInComponent(std::string_view text) {
  const std::size_t point = text.find('.');
  const TypeInfo* type = TypeInfo::Find(text.substr(0, point));
  component_ = type ? object_->Get(*type) : nullptr;
  std::string_view name = text.substr(point + 1);
  constexpr std::string_view shape = "shape.";
  // shape_ is filled only after the component has proved to be a ModelRenderer; Read and Write
  // rely on that when they cast without a check.
  if (dynamic_cast<ModelRenderer*>(component_.Get()) && name.starts_with(shape)) {
    shape_ = name.substr(shape.size());
    return;
  }
  if (const std::size_t second = name.find('.'); second != name.npos) {
    part_ = static_cast<int>(std::string_view("rgba").find(name.substr(second + 1)));
    name = name.substr(0, second);
  }
  // An unknown type, an object without that component and a type without that field all end in the
  // same warning.
  const TypeInfo::Field* field = component_ ? component_->Type().FindField(name) : nullptr;
  if (!field) return LogWarning("{0}: an animation finds no {1}", object_->Path(), text);
  // Set only on success: a type_ that is not null is what sends Read and Write to the component's
  // memory.
  type_ = &field->type();
  offset_ = field->offset;
  if (type_->kind == TypeInfo::Bool) kind_ = Switch;
}

bool AnimatedField::IsThere() const { return object_ && !object_->IsDying(); }

static Vector4 Wide(Vector3 v) { return {v.x, v.y, v.z, 0}; }
static Quaternion AsTurn(const Vector4& v) { return {v.x, v.y, v.z, v.w}; }
static Vector4 AsValue(Quaternion q) { return {q.x, q.y, q.z, q.w}; }

Vector4 AnimatedField::Read() const {
  if (!shape_.empty()) return {component_ ? static_cast<ModelRenderer&>(*component_).ShapeWeight(shape_) : 0};
  if (type_) {
    if (!component_) return {};
    const char* place = reinterpret_cast<const char*>(component_.Get()) + offset_;
    // A part is an index into floats that lie side by side, so part 3 is the fourth float from the
    // start of the field.
    if (part_ >= 0) return {reinterpret_cast<const float*>(place)[part_]};
    if (type_->kind == TypeInfo::Bool) return {*reinterpret_cast<const bool*>(place) ? 1.f : 0.f};
    // Only a plain float is read as a number. A floating value of another size, or a field of
    // another kind, reads as 0, and Write leaves it as it is.
    return {type_->kind == TypeInfo::Float && type_->size == sizeof(float)
                ? *reinterpret_cast<const float*>(place)
                : 0};
  }
  const SceneObject& object = *object_;
  // An object with a Rect is placed by its anchoredPosition, any other by its local position.
  // Write makes the same choice, so a value read can be written back.
  const Vector3 place = object.Rect() ? Vector3(object.Rect()->anchoredPosition) : object.LocalPosition();
  switch (own_) {
    case X:
      return {place.x};
    case Y:
      return {place.y};
    case Z:
      return {place.z};
    case Rotation:
      return {object.LocalRotation().EulerAngles().z};
    case RotationX:
      return {object.LocalRotation().EulerAngles().x};
    case RotationY:
      return {object.LocalRotation().EulerAngles().y};
    // One number stands for the whole scale, so x speaks for all three axes here, while Write sets
    // all three.
    case Scale:
    case ScaleX:
      return {object.LocalScale().x};
    case ScaleY:
      return {object.LocalScale().y};
    case Width:
      return {object.Rect() ? object.Rect()->Size().x : 0};
    case Height:
      return {object.Rect() ? object.Rect()->Size().y : 0};
    // Without an alpha to find, the object counts as fully opaque, and Write has nothing to
    // change.
    case Alpha: {
      const float* alpha = FindAlpha(object);
      return {alpha ? *alpha : 1};
    }
    case Active:
      return {object.IsActiveSelf() ? 1.f : 0.f};
    case BoneTurn:
      return AsValue(object.LocalRotation());
    case BonePlace:
      // A bone's place is the local position even if the object has a Rect, unlike x, y and z
      // above.
      return Wide(object.LocalPosition());
    default:
      return {};
  }
}

void AnimatedField::Write(const Vector4& value) const {
  if (!shape_.empty()) {
    if (component_) static_cast<ModelRenderer&>(*component_).SetShapeWeight(shape_, value.x);
    return;
  }
  if (type_) {
    if (!component_) return;
    char* place = reinterpret_cast<char*>(component_.Get()) + offset_;
    if (part_ >= 0)
      reinterpret_cast<float*>(place)[part_] = value.x;
    else if (type_->kind == TypeInfo::Float && type_->size == sizeof(float))
      *reinterpret_cast<float*>(place) = value.x;
    else if (type_->kind == TypeInfo::Bool)
      *reinterpret_cast<bool*>(place) = value.x >= 0.5f;
    return;
  }
  SceneObject& object = *object_;
  // Reads the whole position and replaces one axis, so that tracks for x and y of the same object
  // don't undo each other.
  const auto move = [&](float Vector3::* axis) {
    Vector3 position = object.Rect() ? Vector3(object.Rect()->anchoredPosition) : object.LocalPosition();
    position.*axis = value.x;
    if (object.Rect())
      object.Rect()->anchoredPosition = position;
    else
      object.SetLocalPosition(position);
  };
  // As with move, the two angles that aren't animated are read back and kept.
  const auto turn = [&](float Vector3::* axis) {
    Vector3 angles = object.LocalRotation().EulerAngles();
    angles.*axis = value.x;
    object.SetLocalRotation(Quaternion::Euler(angles));
  };
  const Vector3 scale = object.LocalScale();
  switch (own_) {
    case X:
      return move(&Vector3::x);
    case Y:
      return move(&Vector3::y);
    case Z:
      return move(&Vector3::z);
    case Rotation:
      return turn(&Vector3::z);
    case RotationX:
      return turn(&Vector3::x);
    case RotationY:
      return turn(&Vector3::y);
    case Scale:
      return object.SetLocalScale({value.x, value.x, value.x});
    case ScaleX:
      return object.SetLocalScale({value.x, scale.y, scale.z});
    case ScaleY:
      return object.SetLocalScale({scale.x, value.x, scale.z});
    case Width:
      if (object.Rect()) object.Rect()->SetWidth(value.x);
      return;
    case Height:
      if (object.Rect()) object.Rect()->SetHeight(value.x);
      return;
    case Alpha:
      if (float* alpha = FindAlpha(object)) *alpha = value.x;
      return;
    case Active:
      return object.SetActive(value.x >= 0.5f);
    case BoneTurn:
      return object.SetLocalRotation(AsTurn(value));
    case BonePlace:
      return object.SetLocalPosition({value.x, value.y, value.z});
    default:
      return;
  }
}

static Vector4 Mixed(const Vector4& a, const Vector4& b, float t) {
  return {a.x + (b.x - a.x) * t, a.y + (b.y - a.y) * t, a.z + (b.z - a.z) * t, a.w + (b.w - a.w) * t};
}

Vector4 MixValues(AnimatedField::Kind kind, const Vector4& from, const Vector4& to, float share) {
  // A full share gives `to` exactly, and a share above 1 doesn't overshoot. A switch has nothing
  // in between: it takes `to` even at a share of 0.1. A number from 10 to 20 at 0.25 gives 12.5.
  if (share >= 1 || kind == AnimatedField::Switch) return to;
  if (kind == AnimatedField::Turn) return AsValue(Slerp(AsTurn(from), AsTurn(to), share));
  return Mixed(from, to, share);
}

Vector4 ValueBetween(AnimatedField::Kind kind, const Vector4& from, const Vector4& to) {
  // The turn that, multiplied on the right of `from`, gives `to`. AddValue multiplies on the same
  // side; changing the order in one of them alone would turn about the wrong axes.
  if (kind == AnimatedField::Turn) return AsValue(AsTurn(from).Inverse() * AsTurn(to));
  return {to.x - from.x, to.y - from.y, to.z - from.z, 0};
}

// A switch can't be added to and stays as it is. For the other kinds `share` scales the difference
// first: 5 with 4 added at 0.5 gives 7.
Vector4 AddValue(AnimatedField::Kind kind, const Vector4& value, const Vector4& added, float share) {
  if (kind == AnimatedField::Switch) return value;
  if (kind == AnimatedField::Turn) return AsValue(AsTurn(value) * Slerp(Quaternion(), AsTurn(added), share));
  return {value.x + added.x * share, value.y + added.y * share, value.z + added.z * share, value.w};
}

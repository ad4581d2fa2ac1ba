/*
 * Changes one coordinate of an object by reading the whole position, replacing one axis and
 * writing it back. The public setters only choose the axis and whether the position is the world's
 * or the local one; the child functions pass a call on to each direct child.
 */
#include "game/core/basics/transform_util.h"

namespace TransformUtil {

// The axis is a pointer to a member of Vector3, so one body serves x, y and z.
static void SetPos(SceneObject& object, float Vector3::* axis, float value) {
  Vector3 position = object.Position();
  position.*axis = value;
  object.SetPosition(position);
}
static void SetLocalPos(SceneObject& object, float Vector3::* axis, float value) {
  Vector3 position = object.LocalPosition();
  position.*axis = value;
  object.SetLocalPosition(position);
}

void SetPosX(SceneObject& object, float value) { SetPos(object, &Vector3::x, value); }
void SetPosY(SceneObject& object, float value) { SetPos(object, &Vector3::y, value); }
void SetPosZ(SceneObject& object, float value) { SetPos(object, &Vector3::z, value); }
void SetLocalPosX(SceneObject& object, float value) { SetLocalPos(object, &Vector3::x, value); }
void SetLocalPosY(SceneObject& object, float value) { SetLocalPos(object, &Vector3::y, value); }
void SetLocalPosZ(SceneObject& object, float value) { SetLocalPos(object, &Vector3::z, value); }
void AddPos(SceneObject& object, Vector3 distance) { object.SetPosition(object.Position() + distance); }
void AddLocalPos(SceneObject& object, Vector3 distance) {
  object.SetLocalPosition(object.LocalPosition() + distance);
}

void RemoveAllChildren(SceneObject& object) {
  // Destroyed children stay listed until the frame ends, so the list doesn't shrink under this
  // loop.
  for (const Ref<SceneObject>& child : object.Children()) child->Destroy();
}

void SetChildLayer(SceneObject& object, int layer) {
  for (const Ref<SceneObject>& child : object.Children()) child->SetLayerWithChildren(layer);
}

}  // namespace TransformUtil

// Single coordinates of an object's place, and its children.
#pragma once
#include "engine/scene/scene_object.h"

namespace TransformUtil {

void SetPosX(SceneObject& object, float value);
void SetPosY(SceneObject& object, float value);
void SetPosZ(SceneObject& object, float value);
void SetLocalPosX(SceneObject& object, float value);
void SetLocalPosY(SceneObject& object, float value);
void SetLocalPosZ(SceneObject& object, float value);
void AddPos(SceneObject& object, Vector3 distance);
void AddLocalPos(SceneObject& object, Vector3 distance);

void RemoveAllChildren(SceneObject& object);         // they end with the frame; until then they are listed
void SetChildLayer(SceneObject& object, int layer);  // of all below it, not its own

}  // namespace TransformUtil

/*
 * Changes bones on top of the animation to give a morph its shape. At creation it remembers the
 * place of its object and of those below; SwitchMorph returns them there and looks up the bones of
 * the new mix, which OnLateUpdate then applies.
 */
#include "game/role_kit/morph_mixer.h"

#include "engine/base/log.h"
#include "engine/base/type_info.h"
#include "engine/scene/scene_object.h"
#include "engine/space/rig.h"

REGISTER_TYPE(MorphMixValueInfo)
REGISTER_TYPE(MorphMixTransformInfo)
REGISTER_TYPE(MorphMixer)

void MorphMixer::OnCreated() { Remember(*Owner()); }

void MorphMixer::Remember(SceneObject& object) {
  original_.push_back({&object, object.LocalPosition(), object.LocalScale(), object.LocalRotation()});
  for (const Ref<SceneObject>& child : object.Children()) Remember(*child);
}

void MorphMixer::SwitchMorph(const std::vector<MorphMixTransformInfo>& mix) {
  // Put back first, so that nothing the last mix wrote remains under the new one.
  for (const Place& place : original_) {
    if (!place.bone) continue;
    place.bone->SetLocalPosition(place.position);
    place.bone->SetLocalRotation(place.rotation);
    place.bone->SetLocalScale(place.scale);
  }
  mix_.clear();
  // Lets the Override values of the new mix be written once.
  isOverridden_ = false;
  for (const MorphMixTransformInfo& info : mix) {
    if (SceneObject* bone = Owner()->FindPath(info.path))
      mix_.push_back({bone, info});
    else
      LogWarning("[{0}] has no bone {1}", Owner()->name, info.path);
  }
}

static void Set(SceneObject& bone, MorphMixValueType type, Vector3 to) {
  if (type == MorphMixValueType::Position) bone.SetLocalPosition(to);
  if (type == MorphMixValueType::Rotation) bone.SetLocalRotation(Quaternion::Euler(to));
  if (type == MorphMixValueType::Scale) bone.SetLocalScale(to);
}

static void Add(SceneObject& bone, MorphMixValueType type, Vector3 offset) {
  if (type == MorphMixValueType::Position) bone.SetLocalPosition(bone.LocalPosition() + offset);
  // Added angle by angle: a turn of (0, 30, 0) with the offset (0, 15, 0) becomes (0, 45, 0).
  if (type == MorphMixValueType::Rotation)
    bone.SetLocalRotation(Quaternion::Euler(bone.LocalRotation().EulerAngles() + offset));
  if (type == MorphMixValueType::Scale) bone.SetLocalScale(bone.LocalScale() + offset);
}

void MorphMixer::OnLateUpdate() {
  for (const auto& [bone, info] : mix_) {
    // Override entries are written once after a switch, unless overrideContinuously is set. The
    // others add to what the bone holds in each update, so something must set it anew in between:
    // an offset of 0.1 would otherwise be 0.3 after three.
    if (!bone || (info.mode == MorphMixMode::Override && isOverridden_ && !overrideContinuously)) continue;
    for (const MorphMixValueInfo& value : info.valueInfos)
      info.mode == MorphMixMode::Override ? Set(*bone, value.type, value.to)
                                          : Add(*bone, value.type, value.offset);
  }
  isOverridden_ = true;
  // Told once, after the bones have their final places; an object without a rig is fine.
  if (Rig* rig = Owner()->Get<Rig>()) rig->BonesMoved();
}

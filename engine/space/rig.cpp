/*
 * Keeps a skeleton as a tree of scene objects and turns their poses into what bends the meshes.
 * Build makes the objects and sets the bind pose, SetPose and SetLocalPose move them, and Bent
 * reads them back, once a frame. Who moves a bone directly after Bent was asked in the same frame
 * must call BonesMoved, or the old result stays in use. The loops go through the bones once, so a
 * parent must come before its children in the skeleton.
 */
#include "engine/space/rig.h"

#include "engine/base/clock.h"
#include "engine/base/type_info.h"
#include "engine/scene/scene_object.h"

REGISTER_TYPE(Rig)

void Rig::Build(const Skeleton& skeleton) {
  for (const Ref<SceneObject>& bone : bones_)
    if (bone && bone->Parent() == Owner()) bone->Destroy();
  skeleton_ = skeleton;
  bones_.clear();
  for (int i = 0; i < skeleton.Count(); ++i) {
    // Bones without a parent hang on the figure's own object; for the others the parent was made
    // earlier in this loop.
    SceneObject* parent = skeleton.Parent(i) < 0 ? Owner() : bones_[std::size_t(skeleton.Parent(i))].Get();
    bones_.push_back(SceneObject::Create(skeleton.Name(i), parent));
    bones_.back()->layer = Owner()->layer;
  }
  std::vector<BonePose> rest;
  for (int i = 0; i < skeleton.Count(); ++i) rest.push_back(skeleton.BindPose(i));
  SetPose(rest);
}

SceneObject* Rig::Bone(std::string_view name) const {
  const int bone = skeleton_.Find(name);
  return bone < 0 ? nullptr : bones_[std::size_t(bone)].Get();
}

void Rig::SetPose(std::span<const BonePose> poses) {
  for (std::size_t i = 0; i < bones_.size() && i < poses.size(); ++i) {
    SceneObject* bone = bones_[i].Get();
    if (!bone) continue;
    const int parent = skeleton_.Parent(int(i));
    const BonePose above = parent < 0 ? BonePose() : poses[std::size_t(parent)];
    const Quaternion back = above.rotation.Inverse();
    // Takes the parent's pose out of the child's, as both are given in the figure's space: a
    // parent at height 1, not turned, and a child at 1.5 leave 0.5.
    bone->SetLocalPosition(back * (poses[i].position - above.position));
    bone->SetLocalRotation(back * poses[i].rotation);
  }
  // Makes the next Bent work anew, even when it was already asked in this frame.
  bentIn_ = -1;
}

void Rig::SetLocalPose(std::span<const BonePose> poses) {
  for (std::size_t i = 0; i < bones_.size() && i < poses.size(); ++i) {
    SceneObject* bone = bones_[i].Get();
    if (!bone) continue;
    bone->SetLocalPosition(poses[i].position);
    bone->SetLocalRotation(poses[i].rotation);
  }
  bentIn_ = -1;
}

const std::vector<Vector4>& Rig::Bent() {
  const std::int64_t frame = FrameClock::Current().frame;
  if (bentIn_ == frame) return bent_;
  // Noted before the work is done; later calls in this frame return the same vector, which stays
  // valid as a reference but changes its content in a later frame.
  bentIn_ = frame;
  std::vector<BonePose> poses(bones_.size());
  for (std::size_t i = 0; i < bones_.size(); ++i) {
    const int parent = skeleton_.Parent(int(i));
    const BonePose above = parent < 0 ? BonePose() : poses[std::size_t(parent)];
    const SceneObject* bone = bones_[i].Get();
    if (!bone) {
      // A destroyed bone takes its parent's pose, so that the vertices on it and the bones after
      // it still have something to go by.
      poses[i] = above;
      continue;
    }
    poses[i] = {above.position + above.rotation * bone->LocalPosition(),
                above.rotation * bone->LocalRotation()};
  }
  bent_ = skeleton_.Bend(poses);
  return bent_;
}

std::vector<Vector4> Rig::Bent(std::span<SceneObject* const> bones) const {
  // The bones may belong to another figure, so their world poses are brought into the space of
  // this rig's object before the skeleton bends by them. A missing one stands in its bind pose.
  const Matrix4 back = Owner()->WorldMatrix().Inverse();
  const Quaternion turnedBack = Owner()->Rotation().Inverse();
  std::vector<BonePose> poses;
  for (std::size_t i = 0; i < bones.size(); ++i) {
    if (bones[i])
      poses.push_back({back.Point(bones[i]->Position()), turnedBack * bones[i]->Rotation()});
    else
      poses.push_back(skeleton_.BindPose(int(i)));
  }
  return skeleton_.Bend(poses);
}

Bounds Rig::WorldBounds() const {
  Bounds bounds;
  const Matrix4 place = Owner()->WorldMatrix();
  // Worked out from the bones as they stand now, without touching the result that Bent keeps for
  // the frame.
  std::vector<BonePose> poses(bones_.size());
  for (std::size_t i = 0; i < bones_.size(); ++i) {
    const int parent = skeleton_.Parent(int(i));
    const BonePose above = parent < 0 ? BonePose() : poses[std::size_t(parent)];
    if (const SceneObject* bone = bones_[i].Get())
      poses[i] = {above.position + above.rotation * bone->LocalPosition(),
                  above.rotation * bone->LocalRotation()};
    bounds.Add(place.Point(poses[i].position));
  }
  return bounds;
}

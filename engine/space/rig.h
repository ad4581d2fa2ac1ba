// Rig: the bones of a figure as scene objects below it. Things hang on them, late updates correct them, and all
// meshes of the figure are bent by them.
#pragma once
#include "engine/draw/mesh.h"
#include "engine/scene/component.h"

class Rig : public Component {
 public:
  // Makes the bones, in their bind pose.
  void Build(const Skeleton& skeleton);
  const Skeleton& Bones() const { return skeleton_; }
  SceneObject* Bone(std::string_view name) const;  // null when there is none

  void SetPose(std::span<const BonePose> poses);       // in the space of the figure, one for each bone
  void SetLocalPose(std::span<const BonePose> poses);  // the same, each against its parent
  void BonesMoved() { bentIn_ = -1; }                  // by somebody else, in this frame

  // As shaders need them; worked out once a frame, when something is drawn.
  const std::vector<Vector4>& Bent();
  std::vector<Vector4> Bent(std::span<SceneObject* const> bones) const;  // by others, wherever they stand
  Bounds WorldBounds() const;                                            // of all bones
  COMPONENT(Component)

 private:
  Skeleton skeleton_;
  std::vector<Ref<SceneObject>> bones_;
  std::vector<Vector4> bent_;
  std::int64_t bentIn_ = -1;  // the frame
};

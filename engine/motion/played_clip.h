// PlayedClip: a clip at work, with the slots of a mixer that it moves.
#pragma once
#include "engine/motion/animation_clip.h"
#include "engine/motion/pose_mixer.h"

class PoseSolver;
class Rig;

struct PlayedClip {
  Ref<AnimationClip> clip;
  std::vector<int> slots;
  std::vector<Vector4> first;  // its values at its start, slot by slot

  PlayedClip() = default;
  // Without names of bones, all that the clip moves.
  PlayedClip(Ref<AnimationClip> clip, PoseMixer& mixer, SceneObject& top,
             const std::vector<std::string>& bones = {});
  bool IsSolved() const { return clip && !clip->text.empty(); }

  void Sample(float time, const PoseSolver* solver, std::vector<Vector4>& out) const;
  Vector3 PlaceOf(int slot, float time) const;  // of one of its slots; at rest when it doesn't move it
};

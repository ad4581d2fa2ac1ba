// PetFigure: an animal, or what it plays with, in movements that were worked out before.
//
// The ground shadows below its object follow the bones that they are named after.
#pragma once
#include "engine/base/task.h"
#include "engine/motion/bone_clips.h"
#include "engine/scene/component.h"

class Rig;

class PetFigure : public Component {
 public:
  std::string model;  // "Cat"
  Task<bool> Load();  // false when it can't be had

  void Play(const BoneClip& clip, float from = 0);  // passes softly into it
  void Step(float seconds);
  float Left() const { return clip_ ? clip_->Length() - time_ : 0; }
  SceneObject* Bone(std::string_view name) const;  // null before it is loaded
  COMPONENT(Component, model)

 private:
  Ref<Rig> rig_;
  const BoneClip* clip_ = nullptr;
  float time_ = 0, faded_ = 0;  // faded_: the share of the new movement
  std::vector<BonePose> pose_, before_;
};

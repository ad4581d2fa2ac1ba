// PetFigure: an animal, or what it plays with, in movements that were worked out before.
//
// The ground shadows below its object follow the bones that they are named after.
#pragma once
#include "engine/base/task.h"
#include "engine/motion/animator.h"

struct BoneClips;
class Rig;

class PetFigure : public Component {
 public:
  std::string model;                                            // "Cat"
  Task<bool> Load(std::shared_ptr<const BoneClips> movements);  // false when it can't be had

  void Play(const std::string& movement, float from = 0);  // passes softly into it, from a second on
  void SetPause(bool isPaused) { motion_->speed = isPaused ? 0 : 1; }
  bool IsDone() const { return motion_->HasEnded(); }
  SceneObject* Bone(std::string_view name) const;  // null before it is loaded
  COMPONENT(Component, model)

 private:
  Ref<Rig> rig_;
  Ref<Animator> motion_;
};

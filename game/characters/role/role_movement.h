// RoleMovement: plays the movements of content/movement on a role, as states of her animator.
#pragma once
#include "engine/motion/animation_clip.h"
#include "engine/motion/pose_solver.h"
#include "game/characters/figure/performer.h"

class RoleMovement : public PoseSolver {
 public:
  static Ref<AnimatorController> Controller();  // a state for each movement, "standby" first

  void SetPerson(std::string_view person);  // who stands and breathes in her own way
  const Performer& Performance() const { return *performer_; }
  Stature stature;  // of what she wears

  void Begin(const std::string& text, float fadeSeconds, float start) override;
  float Length(const std::string& text) const override;
  void Advance(float seconds) override;
  std::vector<BonePose> Pose() const override;
  Vector3 Way() const override;
  COMPONENT(PoseSolver)

 private:
  std::optional<Performer> performer_;
};

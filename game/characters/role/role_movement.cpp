/*
 * Lets an animator drive the movements: each general movement becomes a state with a clip that
 * carries just its name, and the performer works out the poses. The movements are read once and,
 * like the controller, shared by all roles. SetPerson has to come before Begin, Advance, Pose and
 * Way, which use the performer without a test.
 */
#include "game/characters/role/role_movement.h"

#include "engine/base/type_info.h"
#include "engine/device/files.h"

REGISTER_TYPE(RoleMovement)

static const Movements& AllMovements() {
  static const Movements movements(GameFolders().readOnly + "/movement");
  return movements;
}

static Ref<AnimatorController> MakeController() {
  Ref<AnimatorController> controller(new AnimatorController);
  for (const Movement& movement : AllMovements().All()) {
    if (!movement.of.empty()) continue;  // the same state, done in her own way
    const Ref<AnimationClip> clip(new AnimationClip);
    clip->name = clip->text = movement.name;
    controller->clips.push_back(clip);
    controller->states.push_back({movement.name, clip, 0, movement.loops, 1});
  }
  // Stable, so the other states keep the order of the movements.
  std::ranges::stable_partition(controller->states,
                                [](const AnimationState& state) { return state.name == "standby"; });
  return controller;
}

Ref<AnimatorController> RoleMovement::Controller() {
  static const Ref<AnimatorController> controller = MakeController();
  return controller;
}

void RoleMovement::SetPerson(std::string_view person) { performer_.emplace(AllMovements(), person); }

void RoleMovement::Begin(const std::string& text, float fadeSeconds, float start) {
  performer_->Play(text, fadeSeconds, start);
}

float RoleMovement::Length(const std::string& text) const {
  // Before a person is set, the general movements answer.
  const Movement* movement = performer_ ? performer_->Find(text) : AllMovements().Find(text);
  return movement ? movement->length : 0;
}

void RoleMovement::Advance(float seconds) { performer_->Step(seconds, stature); }

std::vector<BonePose> RoleMovement::Pose() const {
  const std::vector<BonePose> poses = performer_->Pose(stature).InScene();
  std::vector<BonePose> local = poses;
  for (std::size_t i = 0; i < poses.size(); ++i) {
    if (BoneAt(int(i)).parent < 0) continue;
    // Parents are read from the untouched scene poses, so the order of the bones doesn't matter.
    // An unrotated parent at height 1 and a child at 1.5 give a local height of 0.5.
    const BonePose& above = poses[std::size_t(BoneAt(int(i)).parent)];
    const Quaternion back = above.rotation.Inverse();
    local[i] = {back * (poses[i].position - above.position), back * poses[i].rotation};
  }
  return local;
}

Vector3 RoleMovement::Way() const { return {0, 0, performer_->Travelled() * modelUnit}; }

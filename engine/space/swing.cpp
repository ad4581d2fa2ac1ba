/*
 * Lets something swing behind its carrier. AdvanceAll steps the running ones, and each feeds its
 * carrier's place and yaw to a LooseSpring, then keeps the end out of the colliders. Nothing moves
 * before Build has succeeded. Colliders and radius work through copies, so a change to them counts
 * only after ApplyChanges.
 */
#include "engine/space/swing.h"

#include <algorithm>

#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "engine/base/type_info.h"
#include "engine/physics/collider.h"
#include "engine/scene/scene_object.h"

REGISTER_TYPE(Swing)

static std::vector<Swing*>& Running() {
  static std::vector<Swing*> running;
  return running;
}
void Swing::OnEnabled() { Running().push_back(this); }
void Swing::OnDisabled() {
  std::erase(Running(), this);
  Rest();
}

void Swing::AdvanceAll() {
  const std::vector<Swing*> running = Running();  // who hears that one is built may add or end others
  // A swing destroyed on the way leaves an empty Ref and is skipped; one that is added waits for
  // the next call.
  const std::vector<Ref<Swing>> all(running.begin(), running.end());
  for (const Ref<Swing>& swing : all)
    if (swing && swing->IsRunning())
      Guarded("what swings", [&] { swing->Advance(FrameClock::Current().delta); });
}

bool Swing::Build() {
  // A carrier that was never set is accepted; one that was set and is gone makes the build fail.
  isBuilt_ = IsRunning() && !IsDying() && (carrier || !carrier.Identity());
  ApplyChanges();
  Rest();
  onBuilt(isBuilt_);
  return isBuilt_;
}

void Swing::ApplyChanges() {
  held_ = colliders;
  off_ = std::max(0.f, radius);
}

void Swing::ReplaceBones(const std::function<SceneObject*(const std::string& name)>& find) {
  // Without a match the old carrier stays. The spring rests either way.
  if (SceneObject* other = carrier ? find(carrier->name) : nullptr) carrier = other;
  Rest();
}

// To which side it faces, in degrees.
static float YawOf(const SceneObject& object) {
  const Vector3 forward = object.Forward();
  // Facing +z gives 0 degrees, +x gives 90.
  return std::atan2(forward.x, forward.z) / DegreesToRadians;
}

void Swing::Advance(float seconds) {
  // The exchange clears the wish, so it tries to build itself only once, even if that fails.
  if (!isBuilt_ && (!std::exchange(buildsItself, false) || !Build())) return;
  if (!carrier && carrier.Identity()) return Rest();  // it is gone
  spring_.Step(Carrier().Position(), YawOf(Carrier()), seconds);
  if (!held_.empty()) spring_.StayOut(Carrier().ToWorld(end), Obstacles());
}

std::vector<LooseSpring::Obstacle> Swing::Obstacles() const {
  std::vector<LooseSpring::Obstacle> obstacles;
  for (const Ref<Collider>& collider : held_) {
    if (!collider || !collider->IsRunning() || collider->shape == ColliderShape::Box) continue;
    const Matrix4 place = collider->Owner()->WorldMatrix();
    const float wide = collider->size.x / 2, scale = Length(place.Direction({1, 0, 0}));
    // Half the length between the centres of the round ends: a capsule 0.2 wide and 1 high gives
    // 0.5 - 0.1 = 0.4. One that is no higher than wide becomes a sphere.
    const float straight =
        collider->shape == ColliderShape::Capsule ? std::max(0.f, collider->size.y / 2 - wide) : 0;
    // The radius grows with the collider's scale, measured along its x axis; the extra distance is
    // added unscaled.
    obstacles.push_back({place.Point(collider->center - Vector3(0, straight, 0)),
                         place.Point(collider->center + Vector3(0, straight, 0)), wide * scale + off_});
  }
  return obstacles;
}

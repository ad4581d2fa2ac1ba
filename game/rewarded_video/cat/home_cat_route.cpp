/*
 * Moves the cat along bent paths at a given speed, apart from the clips of its visits. Move places
 * the cat by a tween and, unless FollowRotate is turning it, points it along the path. While walk_
 * is set, the late update holds the root bone in place, so only the tween carries the cat. Init
 * stops the walk and puts the cat back on its seat.
 */
#include "game/rewarded_video/cat/home_cat_route.h"

#include <algorithm>

#include "engine/base/type_info.h"
#include "engine/motion/tween.h"
#include "engine/scene/scene_object.h"
#include "game/rewarded_video/cat/pet_figure.h"

REGISTER_TYPE(HomeCatRoute)
REGISTER_TYPE(HomeCatMoveControl)

BezierPath HomeCatRoute::Path() const {
  // Both bends keep the height of the start. From (0, 0, 0) to (3, 0, 2) the default shares put
  // them at (0.99, 0, 0) and (2.01, 0, 2): the cat sets out along x and arrives along x.
  const Vector3 start = m_StartTrans->Position(), end = m_EndTrans->Position();
  const auto bend = [&](Vector2 share) {
    return Vector3(start.x + (end.x - start.x) * share.x, start.y, start.z + (end.z - start.z) * share.y);
  };
  return {start, bend(EdgeToCenterValue1), bend(EdgeToCenterValue2), end};
}

void HomeCatMoveControl::Init() {
  // A walk_ of 0 also makes the late update leave the root bone to the clips again.
  Tween::Cancel(std::exchange(walk_, 0));
  isTurning_ = false;
  moveTarget->Owner()->SetLocalPosition({});
  moveTarget->Owner()->SetLocalRotation({});
}

// Looks a hundredth of the way ahead. At the very end both points are the same and give no
// direction, so the callers stay below a share of 1.
static Quaternion Ahead(const BezierPath& path, float share) {
  return Quaternion::LookRotation(path.AtDistance(std::min(1.0f, share + 0.01f)) - path.AtDistance(share));
}

static float Heading(Quaternion rotation) { return rotation.EulerAngles().y; }

// What has to be added to a heading so that the way to the goal leads to the right.
static float FullTurns(float from, float goal) {
  return from < goal ? 360 * std::ceil((goal - from) / 360) : 0;
}

void HomeCatMoveControl::FollowRotate(const HomeCatRoute& route, float seconds) {
  isTurning_ = true;
  SceneObject* const cat = moveTarget->Owner();
  // The goal moves on with the walk, so each step reads it anew from walked_ and closes a share of
  // the gap that is left. At a share of 1 the cat faces exactly along its way, and Move can take
  // over the steering without a jump.
  Tween::Value(cat, 0.0f, 1.0f, seconds, [this, cat, path = route.Path()](float share) {
    const float goal = Heading(Ahead(path, std::min(walked_, 0.98f))), now = Heading(cat->Rotation());
    const float from = now + FullTurns(now, goal);
    cat->SetRotation(Quaternion::Euler({0, from + Clamp01(share) * (goal - from), 0}));
  }).OnDone([this] { isTurning_ = false; });
}

// The goal is read once, at the start. It doesn't set isTurning_, so it suits a cat that stands:
// on a walk Move sets the rotation too.
void HomeCatMoveControl::RotateTarget(const SceneObject& end, float seconds) {
  SceneObject* const cat = moveTarget->Owner();
  const float goal = Heading(end.Rotation()), now = Heading(cat->Rotation());
  Tween::Value(cat, now + FullTurns(now, goal), goal, seconds, [cat](float heading) {
    cat->SetRotation(Quaternion::Euler({0, heading, 0}));
  }).Easing(Ease::SineInOut);
}

float HomeCatMoveControl::Move(const HomeCatRoute& route) {
  Tween::Cancel(walk_);
  // The tween keeps its own copy of the path, so a route changed later doesn't bend a walk under
  // way. A path of 3 metres at a speed of 1.5 takes 2 seconds; the speed must not be 0.
  const BezierPath path = route.Path();
  const float seconds = path.Length() / moveSpeed;
  SceneObject* const cat = moveTarget->Owner();
  moveTarget->Play("normal_in");
  walk_ = Tween::Value(cat, 0.0f, 1.0f, seconds, [this, cat, path](float share) {
            walked_ = share;
            cat->SetPosition(path.AtDistance(share));
            if (!isTurning_ && share < 1) cat->SetRotation(Ahead(path, share));
          }).OnDone([this, cat, end = route.m_EndTrans] {
    // From here on the root bone belongs to the clip again.
    walk_ = 0;
    cat->SetRotation(end->Rotation());
    moveTarget->Play("normal_stay");
  });
  return seconds;
}

// Moves the start of the chosen route to the cat, so the path begins where it stands. The route
// keeps that start afterwards.
float HomeCatMoveControl::MoveBack() {
  constexpr float near = 1.32f;
  const SceneObject& cat = *moveTarget->Owner();
  const bool isNear = Length(cat.Position() - centerTransform->Position()) <= near;
  const HomeCatRoute& route = isNear ? *routeMoveBackNear : *routeMoveBack;
  route.m_StartTrans->SetPosition(cat.Position());
  route.m_StartTrans->SetRotation(cat.Rotation());
  return Move(route);
}

// Its steps alone count: where they would lead it doesn't.
void HomeCatMoveControl::OnLateUpdate() {
  SceneObject* const root = walk_ ? moveTarget->Bone("Root") : nullptr;
  if (!root) return;
  // The walking clip moves the root as well, and both ways would add up. Its height stays, for the
  // bounce of the steps.
  root->SetLocalPosition({0, root->LocalPosition().y, 0});
  root->SetLocalRotation({});
}

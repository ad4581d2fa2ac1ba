#include "game/rewarded_video/cat/home_cat_route.h"

#include <algorithm>

#include "engine/base/type_info.h"
#include "engine/motion/tween.h"
#include "engine/scene/scene_object.h"
#include "game/rewarded_video/cat/pet_figure.h"

REGISTER_TYPE(HomeCatRoute)
REGISTER_TYPE(HomeCatMoveControl)

BezierPath HomeCatRoute::Path() const {
  const Vector3 start = m_StartTrans->Position(), end = m_EndTrans->Position();
  const auto bend = [&](Vector2 share) {
    return Vector3(start.x + (end.x - start.x) * share.x, start.y, start.z + (end.z - start.z) * share.y);
  };
  return {start, bend(EdgeToCenterValue1), bend(EdgeToCenterValue2), end};
}

void HomeCatMoveControl::Init() {
  Tween::Cancel(std::exchange(walk_, 0));
  moveTarget->Owner()->SetLocalPosition({});
  moveTarget->Owner()->SetLocalRotation({});
}

float HomeCatMoveControl::Move(const HomeCatRoute& route) {
  Tween::Cancel(walk_);
  const BezierPath path = route.Path();
  const float seconds = path.Length() / moveSpeed;
  SceneObject* const cat = moveTarget->Owner();
  moveTarget->Play("normal_in");
  walk_ = Tween::Value(cat, 0.0f, 1.0f, seconds, [cat, path](float share) {
            cat->SetPosition(path.AtDistance(share));
            const Vector3 ahead = path.AtDistance(std::min(1.0f, share + 0.01f)) - cat->Position();
            if (Length(ahead) > 1e-4f) cat->SetRotation(Quaternion::LookRotation(ahead));
          }).OnDone([this, cat, end = route.m_EndTrans] {
    walk_ = 0;
    cat->SetRotation(end->Rotation());
    moveTarget->Play("normal_stay");
  });
  return seconds;
}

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
  root->SetLocalPosition({0, root->LocalPosition().y, 0});
  root->SetLocalRotation({});
}

// HomeCatRoute: a bent way through the room. HomeCatMoveControl lets the cat walk one, to try ways in the debug panel: on
// its visits it goes by its own movements.
#pragma once
#include "engine/motion/bezier_path.h"
#include "engine/scene/component.h"

class PetFigure;

class HomeCatRoute : public Component {
 public:
  Ref<SceneObject> m_StartTrans, m_EndTrans;
  // Where its two bends lie, as shares of the way along x and along z.
  Vector2 EdgeToCenterValue1{0.33f, 0}, EdgeToCenterValue2{0.67f, 1};
  BezierPath Path() const;
  COMPONENT(Component, m_StartTrans, m_EndTrans, EdgeToCenterValue1, EdgeToCenterValue2)
};

class HomeCatMoveControl : public Component {
 public:
  Ref<PetFigure> moveTarget;
  Ref<SceneObject> centerTransform;
  Ref<HomeCatRoute> routeMoveIn, routeMoveOut, routeMoveBack, routeMoveBackNear;
  float moveSpeed = 100;  // metres a second

  void Init();  // it goes by its own movements again

  // Each answers how many seconds it takes.
  float MoveIn() { return Move(*routeMoveIn); }
  float MoveOut() { return Move(*routeMoveOut); }
  float MoveBack();  // from wherever it is

  // Always to its right. The first one follows the way that it walks on.
  void FollowRotate(const HomeCatRoute& route, float seconds);
  void RotateTarget(const SceneObject& end, float seconds);
  COMPONENT(Component, moveTarget, centerTransform, routeMoveIn, routeMoveOut, routeMoveBack,
            routeMoveBackNear, moveSpeed)

 protected:
  void OnLateUpdate() override;

 private:
  float Move(const HomeCatRoute& route);
  int walk_ = 0;
  float walked_ = 0;        // share of the way
  bool isTurning_ = false;  // its way doesn't steer it meanwhile
};

// Endless movements for things that decorate a screen.
#pragma once
#include "engine/base/curve.h"
#include "engine/base/math.h"
#include "engine/motion/ease.h"
#include "engine/scene/component.h"

// Drifts from its place to another, again and again.
class CCMovePosition : public Component {
 public:
  float duration = 2, delay = 0.5f;
  Vector3 toPosition;  // beside its parent
  Curve aniCurve;
  COMPONENT(Component, duration, delay, toPosition, aniCurve)

 protected:
  void OnCreated() override;
  void OnEnabled() override;

 private:
  Vector3 _originPos;
};

// Turns, by degrees a second. With all three axes it turns about z alone.
class CCRotate : public Component {
 public:
  float speed = 2;
  bool m_Rotate_X = false, m_Rotate_Y = false, m_Rotate_Z = false;
  COMPONENT(Component, speed, m_Rotate_X, m_Rotate_Y, m_Rotate_Z)

 protected:
  void OnUpdate() override;
};

// Swells and shrinks.
class CCScale : public Component {
 public:
  Vector3 from{1, 1, 1}, to{1.1f, 1.1f, 1.1f};
  float time = 0.5f;
  Ease easeType = Ease::Linear;
  COMPONENT(Component, from, to, time, easeType)

 protected:
  void OnEnabled() override;
  void OnDisabled() override;

 private:
  int scaleId = 0;
};

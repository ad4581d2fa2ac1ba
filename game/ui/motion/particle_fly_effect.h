// ParticleFlyEffect: particles burst, hang for a moment, and are then drawn to a target one after the other.
#pragma once
#include "engine/base/math.h"
#include "engine/scene/component.h"

class ParticleEmitter;

class ParticleFlyEffect : public Component {
 public:
  int _particleCount = 100;
  float _delayTime = 0.5f;  // before they are drawn
  float _flyTime = 0.8f;
  float _duration = 0.02f;  // from one particle to the next
  Vector2 _centerOffset;    // each way is raised in its middle by an amount between the two
  Ref<SceneObject> _target;

  void Play();
  void FlyEnd();
  COMPONENT(Component, _particleCount, _delayTime, _flyTime, _duration, _centerOffset, _target)

 protected:
  void OnCreated() override;

 private:
  Routine Fly();
  Ref<ParticleEmitter> _particleSystem;  // the one beside it
};

// StarBarEffect: stars that glitter over the wardrobe's bar while it fills. A copy of it lives as long as one filling.
#pragma once
#include <vector>

#include "engine/scene/component.h"

class ParticleEmitter;

class StarBarEffect : public Component {
 public:
  std::vector<Ref<ParticleEmitter>> particles;
  void Init();
  void PlayParticles();
  void PlayDestroy();  // fades and goes
  COMPONENT(Component, particles)
};

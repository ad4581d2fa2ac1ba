// ParticleImagePlay: one reward on its way to a counter.
#pragma once
#include <functional>

#include "engine/ui/particle_emitter.h"
#include "game/items/flights/fly_targets.h"
#include "game/items/flights/reward_collect_parameter.h"

class ParticleImagePlay : public Object {
 public:
  using Action = std::function<void(ParticleImagePlay&)>;

  Ref<ParticleEmitter> particleImage;  // its own copy
  Ref<IBarItemBase> bar;               // none: nothing counts up
  int count = 0;
  ParticleImageParameter parameter;
  Action OnFirstAction, OnItemAction, OnFinishAction;

  ParticleImagePlay(Ref<ParticleEmitter> emitter, Ref<IBarItemBase> counter, int amount);
  void Play();
  void Clear();

 private:
  void OnFirstParticleFinish();
  void OnParticleFinish();
  void OnLastParticleFinish();
};

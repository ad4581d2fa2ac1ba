/*
 * Lets an emitter burst, then takes over the positions of its particles and leads each along a
 * curve to the target. Play starts the routine Fly, which waits, notes where the particles are,
 * runs one tween for all of them and stops the emitter at the end.
 */
#include "game/ui/motion/particle_fly_effect.h"

#include "engine/base/random.h"
#include "engine/base/task_wait.h"
#include "engine/base/type_info.h"
#include "engine/motion/tween.h"
#include "engine/scene/operation.h"
#include "engine/ui/particle_emitter.h"
#include "game/ui/motion/path_tool.h"

REGISTER_TYPE(ParticleFlyEffect)
OPERATIONS(ParticleFlyEffect, Play, FlyEnd)

void ParticleFlyEffect::OnCreated() {
  _particleSystem = Owner()->Get<ParticleEmitter>();
  if (_particleSystem) _particleSystem->Stop();
}

void ParticleFlyEffect::Play() {
  if (!_particleSystem || !_target) return;
  // An earlier flight must end first, or its tween would go on setting positions and its FlyEnd
  // would stop the new burst.
  StopAllRoutines();
  Tween::CancelAll(Owner());
  _particleSystem->count = _particleCount;
  _particleSystem->Play();
  StartRoutine(Fly());
}

void ParticleFlyEffect::FlyEnd() {
  if (_particleSystem) _particleSystem->Stop();
}

Routine ParticleFlyEffect::Fly() {
  co_await Seconds(_delayTime);
  const std::vector<Vector2> starts = _particleSystem->Positions();
  std::vector<float> raised;
  for (std::size_t i = 0; i < starts.size(); ++i)
    raised.push_back(GameRandom().Range(_centerOffset.x, _centerOffset.y));
  Tween::Value(Owner(), 0, 2, _flyTime, [self = Ref<ParticleFlyEffect>(this), starts, raised](float time) {
    if (!self || !self->_target || !self->_particleSystem) return;
    // Worked out at every step, so the curves follow a target that moves.
    const Vector2 target = self->Owner()->ToLocal(self->_target->Position());
    std::vector<Vector2> places;
    for (std::size_t i = 0; i < starts.size(); ++i) {
      const Vector2 middle = (starts[i] + target) * 0.5f + Vector2{0, raised[i]};
      // _duration counts in the tween's value, which runs from 0 to 2. With 0.02, particle 10 sets
      // out at 0.2 and arrives at 1.2.
      const float way = Clamp01(time - self->_duration * static_cast<float>(i));
      places.push_back(PathTool::Bezier2(starts[i], middle, target, way));
    }
    self->_particleSystem->SetPositions(places);
  });
  co_await Seconds(_flyTime);
  FlyEnd();
}

/*
 * Fades a glitter object in, plays its emitters, and fades it out again before destroying it.
 */
#include "game/wardrobe/star_bar_effect.h"

#include "engine/base/type_info.h"
#include "engine/motion/tween.h"
#include "engine/ui/canvas.h"
#include "engine/ui/particle_emitter.h"

REGISTER_TYPE(StarBarEffect)

void StarBarEffect::Init() {
  Owner()->Get<CanvasGroup>()->alpha = 0;
  Tween::Fade(Owner(), 1, 0.15f);
}

void StarBarEffect::PlayParticles() {
  for (const Ref<ParticleEmitter>& emitter : particles) emitter->Play();
}

void StarBarEffect::PlayDestroy() {
  // The object is destroyed only after the half second of fading, so it doesn't vanish at once.
  Tween::Fade(Owner(), 0, 0.5f).OnDone([self = Ref<SceneObject>(Owner())] { self->Destroy(); });
}

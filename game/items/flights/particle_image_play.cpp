/*
 * Connects a particle emitter to a counter: the constructor aims the particles at the counter's
 * icon and subscribes to the emitter's three finish events. The first arrival starts the count for
 * the whole amount, each arrival plays the counter's own effect, and the last only calls
 * OnFinishAction. Where both are present, the caller's action runs before the counter's.
 */
#include "game/items/flights/particle_image_play.h"

#include "engine/scene/scene_object.h"

ParticleImagePlay::ParticleImagePlay(Ref<ParticleEmitter> emitter, Ref<IBarItemBase> counter, int amount)
    : particleImage(std::move(emitter)), bar(std::move(counter)), count(amount) {
  // Without an emitter nothing is subscribed, so Play does nothing and none of the three actions
  // is called.
  if (!particleImage) return;
  if (bar) particleImage->attractor = bar->rewardIcon();
  particleImage->onFirstFinished.Add<&ParticleImagePlay::OnFirstParticleFinish>(this);
  particleImage->onEachFinished.Add<&ParticleImagePlay::OnParticleFinish>(this);
  particleImage->onLastFinished.Add<&ParticleImagePlay::OnLastParticleFinish>(this);
}

void ParticleImagePlay::Play() {
  if (particleImage) particleImage->Play();
}

void ParticleImagePlay::Clear() {
  if (particleImage) particleImage->Owner()->Destroy();
  particleImage = nullptr;
}

void ParticleImagePlay::OnFirstParticleFinish() {
  if (OnFirstAction) OnFirstAction(*this);
  if (bar) bar->PlayCountAnimation(count);
}
void ParticleImagePlay::OnParticleFinish() {
  if (OnItemAction) OnItemAction(*this);
  if (bar) bar->PlayParticle();
}
void ParticleImagePlay::OnLastParticleFinish() {
  if (OnFinishAction) OnFinishAction(*this);
}

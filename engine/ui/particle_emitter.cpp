/*
 * Plays a burst of sprites as a counted run: Play starts it, OnUpdate sends particles out by the
 * clock, moves them and hands the number that ended to Finish, which raises the events. The run is
 * over when as many have finished as count says, and Stop gets there at once by finishing the
 * rest. Positions are kept in the coordinates of Space, so Emit converts into them and Draw
 * converts back out.
 */
#include "engine/ui/particle_emitter.h"

#include <algorithm>

#include "engine/base/clock.h"
#include "engine/base/type_info.h"
#include "engine/draw/batch_2d.h"
#include "engine/scene/operation.h"
#include "engine/ui/display_list.h"

REGISTER_TYPE(ParticleEmitter)
OPERATIONS(ParticleEmitter, Play, Stop)

// Whatever glitters, the game's own luck stays the same.
static float Draw(Vector2 range) {
  static Random dice(1);
  return dice.Range(range.x, range.y);
}
static float OverLife(const Curve& curve, float t) { return curve.keys.empty() ? 1 : curve.At(t); }

void ParticleEmitter::OnEnabled() {
  if (playOnEnable) Play();
}
void ParticleEmitter::OnDisabled() { Stop(); }

void ParticleEmitter::Play() {
  Stop();
  playing_ = true;
  ++run_;
  emitted_ = finished_ = 0;
  elapsed_ = 0;
}

void ParticleEmitter::Stop() {
  if (!playing_) return;
  // With a count of 8 and 3 finished, Finish is asked for the other 5, so onLastFinished still
  // comes. It is asked for at least one, or a count of 0 would leave the run open.
  particles_.clear();
  emitted_ = count;
  Finish(std::max(1, count - finished_));
}

void ParticleEmitter::Finish(int particles) {
  // A listener may call Stop or Play from inside an event. Either makes the loop's condition fail,
  // so what is left of the old run isn't counted into the new one.
  const int run = run_;
  for (int i = 0; i < particles && playing_ && run == run_; ++i) {
    if (++finished_ == 1) onFirstFinished();
    onEachFinished();
    if (!playing_ || run != run_ || finished_ < count) continue;
    playing_ = false;
    onLastFinished();
  }
}

void ParticleEmitter::Emit() {
  const float angle = ::Draw(direction) * DegreesToRadians, speed = ::Draw(startSpeed);
  const Matrix4 toSpace = Space().WorldMatrix().Inverse() * Owner()->WorldMatrix();
  Particle particle;
  particle.start = particle.position = toSpace.Point({});
  particle.velocity = toSpace.Direction({std::cos(angle) * speed, std::sin(angle) * speed});
  particle.life = std::max(0.01f, ::Draw(lifetime));
  particle.size = ::Draw(particleSize);
  particle.spin = ::Draw(spin);
  particles_.push_back(particle);
  ++emitted_;
}

void ParticleEmitter::OnUpdate() {
  if (!playing_) return;
  // Particle n is due at n * interval, and a slow frame catches up: at 0.1 seconds with an
  // interval of 0.04, numbers 0, 1 and 2 are out.
  const float delta = FrameClock::Current().delta;
  while (emitted_ < count && elapsed_ >= interval * static_cast<float>(emitted_)) Emit();
  elapsed_ += delta;
  const Vector2 target = attractor ? Vector2(Space().ToLocal(attractor->Position())) : Vector2();
  int ended = count <= 0 ? 1 : 0;
  for (Particle& particle : particles_) {
    particle.age += delta;
    particle.velocity.y -= gravity * delta;
    particle.start += particle.velocity * delta;
    particle.angle += particle.spin * delta;
    const float t = Clamp01(particle.age / particle.life);
    particle.position = attractor ? Lerp(particle.start, target, t * t * (3 - 2 * t)) : particle.start;
    if (t >= 1) ++ended;
  }
  std::erase_if(particles_, [](const Particle& particle) { return particle.age >= particle.life; });
  // Comes after the loop and the erasing, since a listener may call Stop or Play, which empty
  // particles_.
  if (ended > 0) Finish(ended);
}

std::vector<Vector2> ParticleEmitter::Positions() const {
  std::vector<Vector2> positions;
  for (const Particle& particle : particles_) positions.push_back(particle.position);
  return positions;
}

void ParticleEmitter::SetPositions(const std::vector<Vector2>& positions) {
  for (std::size_t i = 0; i < std::min(positions.size(), particles_.size()); ++i) {
    // OnUpdate works out each position from start, so a new position alone would be lost in the
    // next frame.
    particles_[i].position = particles_[i].start = positions[i];
    particles_[i].velocity = {};
  }
}

void ParticleEmitter::Display(DisplayNode& node) {
  Graphic::Display(node);
  if (order != 0) node.sortKey = order;
}

void ParticleEmitter::Draw(Batch2D& batch, const DisplayItem& item) {
  if (!sprite) return;
  const Matrix4 world = space ? space->WorldMatrix() : item.world;
  const Vector2 whole = sprite.sprite->Size();
  // A sprite of 200 by 100 gives 1 by 0.5, so a particle of size 60 is drawn 60 by 30.
  const Vector2 shape = whole / std::max({1.f, whole.x, whole.y});  // of a particle of size 1
  for (const Particle& particle : particles_) {
    const float t = particle.age / particle.life, size = particle.size * OverLife(sizeOverLife, t);
    Color shown = ShownColor(item);
    shown.a *= OverLife(alphaOverLife, t);
    batch.SetPlace(
        world * Matrix4::Placement(particle.position, Quaternion::Euler({0, 0, particle.angle}), {1, 1, 1}));
    batch.Image({-shape.x * size / 2, -shape.y * size / 2, shape.x * size, shape.y * size}, *sprite.sprite,
                shown);
  }
}

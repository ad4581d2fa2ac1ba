// ParticleEmitter: sprites that burst out of a point of the UI and fade, or fly to a target: coins to a counter.
#pragma once
#include <vector>

#include "engine/base/curve.h"
#include "engine/base/random.h"
#include "engine/ui/graphic.h"
#include "engine/ui/image.h"

class ParticleEmitter : public Graphic {
 public:
  ParticleEmitter() { takesInput = false; }

  SpriteName sprite;
  int count = 8;
  float interval = 0.04f;        // between one particle and the next
  Vector2 lifetime{0.5f, 0.6f};  // each draws between the two, as all that follows
  Vector2 startSpeed{200, 400};  // units a second
  Vector2 direction{0, 360};     // degrees, 90 is up
  Vector2 particleSize{40, 60};
  Vector2 spin;                       // degrees a second
  float gravity = 0;                  // downward, units a second for each second
  Curve sizeOverLife, alphaOverLife;  // without keys they stay at 1
  Ref<SceneObject> attractor;         // when there is one, every particle ends there
  Ref<SceneObject> space;             // what the particles move with; none: the emitter itself
  bool playOnEnable = false;
  int order = 0;  // 0: drawn where it stands, else in its own place among the canvases

  Event<> onFirstFinished, onEachFinished;
  Event<> onLastFinished;  // always comes, also when the emitter is switched off or destroyed

  void Play();
  void Stop();  // lets the particles end at once
  bool IsPlaying() const { return playing_; }
  float ElapsedTime() const { return elapsed_; }
  // For effects that lead the particles by themselves: where those in the air are, and where they rest from now on.
  std::vector<Vector2> Positions() const;
  void SetPositions(const std::vector<Vector2>& positions);
  void Display(DisplayNode& node) override;
  void Draw(Batch2D& batch, const DisplayItem& item) override;
  COMPONENT(Graphic, sprite, count, interval, lifetime, startSpeed, direction, particleSize, spin, gravity,
            sizeOverLife, alphaOverLife, attractor, space, playOnEnable, order, onFirstFinished,
            onEachFinished, onLastFinished)

 protected:
  void OnEnabled() override;
  void OnDisabled() override;
  void OnUpdate() override;

 private:
  struct Particle {
    Vector2 position, velocity, start;  // in the space that they move with
    float age = 0, life = 1, size = 1, angle = 0, spin = 0;
  };
  const SceneObject& Space() const { return space ? *space : *Owner(); }
  void Emit();
  void Finish(int particles);

  std::vector<Particle> particles_;
  int emitted_ = 0, finished_ = 0;
  int run_ = 0;  // a listener may play it anew while the last ones finish
  float elapsed_ = 0;
  bool playing_ = false;
};

// Swing: lets a piece that hangs loosely lag behind the bone that carries it: hair, a skirt, a curtain. A damped spring
// follows that bone, and each vertex of the piece's ModelRenderer follows the spring as far as it is loose.
//
//   Swing* hem = piece->Add<Swing>();   // the renderer on the same object shows it
//   hem->carrier = rig->Bone("Hips");
//   hem->colliders = {thigh};           // spheres and capsules on other bones hold the hem off
//   hem->Build();                       // or by itself, in its first frame
#pragma once
#include <functional>
#include <string>
#include <vector>

#include "engine/base/math.h"
#include "engine/scene/component.h"
#include "engine/space/loose_spring.h"

class Collider;

class Swing : public Component {
 public:
  std::string tag;                       // a free word, by which others find it
  Ref<SceneObject> carrier;              // none: its own object
  Vector3 end{0, -0.5f, 0};              // where the loose end hangs at rest, as the carrier sees it
  std::vector<Ref<Collider>> colliders;  // that the end stays out of
  float radius = 0;                      // how far it stays off them
  bool buildsItself = true;

  bool Build();         // begins to swing, from rest; false when it is switched off or its carrier is gone
  Event<bool> onBuilt;  // with the same answer
  void ApplyChanges();  // of `radius` and `colliders`, which may be written while it swings
  void Rest() { spring_.Rest(); }  // at once, as after it was put somewhere else
  // Other bones of the same names, as when it moves over to another figure. Those that are not found stay.
  void ReplaceBones(const std::function<SceneObject*(const std::string& name)>& find);

  Vector4 Lag() const {
    return spring_.Lag();
  }  // of the loose end, in the world: metres, and radians around the carrier
  static void AdvanceAll();  // the frame's step
  COMPONENT(Component, tag, carrier, end, colliders, radius, buildsItself)

 protected:
  void OnEnabled() override;
  void OnDisabled() override;

 private:
  const SceneObject& Carrier() const { return carrier ? *carrier : *Owner(); }
  void Advance(float seconds);
  std::vector<LooseSpring::Obstacle> Obstacles() const;

  LooseSpring spring_;
  std::vector<Ref<Collider>> held_;  // as applied
  float off_ = 0;
  bool isBuilt_ = false;
};

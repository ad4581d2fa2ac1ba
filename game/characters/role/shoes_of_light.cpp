/*
 * Shows a glowing pair of shoes on a role's figure. The pair is loaded at the first glow, kept as
 * a piece of the figure and afterwards only switched on and off. A tween drives the alpha of its
 * materials, and a new glow or HideFrom cancels the one that runs.
 */
#include "game/characters/role/shoes_of_light.h"

#include "engine/base/type_info.h"
#include "engine/draw/mesh.h"
#include "engine/motion/tween.h"
#include "engine/scene/scene_object.h"
#include "engine/space/model_renderer.h"
#include "game/characters/role/role_figure.h"
#include "game/characters/role/role_model.h"

REGISTER_TYPE(ShoesOfLight)

void ShoesOfLight::ShowOn(const Role& role) {
  if (const RoleFigure* figure = role.Owner()->GetInChildren<RoleFigure>())
    figure->Owner()->GetOrAdd<ShoesOfLight>()->Glow().Forget();
}

void ShoesOfLight::HideFrom(const Role& role) {
  const ShoesOfLight* light = role.Owner()->GetInChildren<ShoesOfLight>();
  if (!light || !light->shoes_) return;
  Tween::CancelAll(light->shoes_->Owner());
  light->shoes_->Owner()->SetActive(false);
}

Task<> ShoesOfLight::Glow() {
  if (!shoes_) {
    const std::shared_ptr<const RoleModel> model = co_await RoleModel::Load("shoes_prompt_01");
    // During the load the component may have died, or another Glow may have made the pair.
    if (!model || IsDying() || shoes_) co_return;
    constexpr float around = 4;  // her whole feet, which no fit has made way for
    Model wide = model->Content();
    // Pushes each vertex 4 model units out along its normal, in a copy, since the loaded model is
    // const.
    for (ModelVertex& vertex : wide.vertices)
      for (int i = 0; i < 3; ++i) vertex.position[i] += vertex.normal[i] * around;
    shoes_ = Owner()->Get<RoleFigure>()->Add(*model, std::make_shared<Mesh>(wide));
    shoes_->castsShadow = false;
  }
  SceneObject* const object = shoes_->Owner();
  object->SetActive(true);
  Tween::CancelAll(object);
  constexpr float brightest = 0.9f, seconds = 0.75f;
  Tween::Value(object, 0, brightest, seconds,
               [this, shoes = shoes_](float strength) {
                 // Asked at each step, so the glow goes dark as soon as shoes cover her feet.
                 if (Owner()->GetInParents<Role>()->Covered().shoes) strength = 0;  // she has found some
                 for (std::size_t i = 0; i < shoes->Materials().size(); ++i)
                   shoes->OwnMaterial(i)->color.a = strength;
               })
      .BackAndForth(4)
      .OnDone([object] { object->SetActive(false); });
}

// ShoesOfLight: a pair that glows a few times at her bare feet, where shoes are missing.
#pragma once
#include "engine/base/task.h"
#include "game/characters/role/role.h"

class ShoesOfLight : public Component {  // on the object of her RoleFigure
 public:
  static void ShowOn(const Role& role);
  static void HideFrom(const Role& role);
  COMPONENT(Component)

 private:
  Task<> Glow();
  Ref<ModelRenderer> shoes_;  // none before the first time
};

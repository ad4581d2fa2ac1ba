// ContestBoyRole: Nico, who runs the show, alive on the screen of her phone. Until he is there, and also when he can't be made,
// his picture stands in for him.
#pragma once
#include "game/characters/role/role.h"

class ContestBoyRole : public Component {
 public:
  const Ref<Role>& Himself() const { return himself_; }
  COMPONENT(Component)

 protected:
  void OnStart() override;
  void OnLateUpdate() override;
  void OnDestroyed() override;

 private:
  Task<> Come();
  Ref<Role> himself_;
  float untilPicture_ = 0;  // seconds
};

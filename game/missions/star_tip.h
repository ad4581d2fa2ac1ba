// StarTip: on the page of the missions. Once in a player's life it says that a client who was helped has more to give.
#pragma once
#include "engine/base/routine.h"
#include "engine/scene/component.h"

class DressupPurchaseTip;
class MissionList;

class StarTip : public Component {
 public:
  Ref<MissionList> list;
  Ref<DressupPurchaseTip> starTip;
  COMPONENT(Component, list, starTip)

 protected:
  void OnEnabled() override { StartRoutine(Show()); }

 private:
  Routine Show();
  SceneObject* StarsToWin() const;  // of the latest client in sight who has any; null: there is none
};

// PiggyBankMapBtnView: the piggy on her button at home. Gems fall into her there, and she wobbles.
#pragma once
#include "game/events/piggy_bank/piggy_bank_views.h"

class PiggyBankMapBtnView : public Component {
 public:
  Ref<SceneObject> iconRoot;
  float iconScale = 1;

  static PiggyBankMapBtnView* Current();  // null while there is no such button
  void ShowStatus();                      // the sash
  Task<> PlayGem(int gems);               // "+45"
  Task<> Shake();
  COMPONENT(Component, iconRoot, iconScale)

 protected:
  void OnCreated() override;

 private:
  Ref<PiggyBankIcon> icon_;
};

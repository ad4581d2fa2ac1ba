// HomeTips: while the player rests at home, bubbles point in turn at what is worth doing: a present that waits, the shop's
// free gift, her own look, the next client.
#pragma once
#include "engine/base/routine.h"
#include "game/ui/panels/ui_panel.h"

class HomeTips : public UIPanel {
 public:
  Ref<SceneObject> present, shop, herself, missions;
  COMPONENT(UIPanel, present, shop, herself, missions)

 protected:
  void OnCreated() override;
  void OnUpdate() override;
  bool OnBackButtonPress() override { return false; }

 private:
  Routine TakeTurns();
  void Rest();
  void HideAll();
  void FollowHer();

  float rested_ = 0;  // seconds
  std::size_t next_ = 0;
  RoutineHandle turns_;
};

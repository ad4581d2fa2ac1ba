// MissionInfoViewPopup: the card of a mission whose prize is missing in the look that is being made for another one.
#pragma once
#include "engine/base/task.h"
#include "game/ui/panels/ui_panel.h"

class ClientMission;
class MissionInfoView;

class MissionInfoViewPopup : public AnsweredPanel<> {
 public:
  Ref<MissionInfoView> card;
  static Task<bool> Ask(ClientMission& mission);  // true: she wants to play it now
  COMPONENT(AnsweredPanel<>, card)

 protected:
  void OnCreated() override;
};

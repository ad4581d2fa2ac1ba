// MissionTalk: what client and player say to each other before and after a mission. Both stand on the stage, and stay
// there; a mission without words goes on at once.
#pragma once
#include "game/characters/role/role.h"
#include "game/common/dialogue/dialog_play_control.h"
#include "game/missions/client_mission.h"

class MissionTalk {
 public:
  MissionTalk(const ClientMission& mission, Ref<Role> client)
      : mission_(mission), client_(std::move(client)) {}

  Task<> Before();
  Task<bool> After(bool isWin);  // true: she tries once more

 private:
  Task<DialogEnd> Play(std::string dialogue, bool isBefore);

  const ClientMission& mission_;
  Ref<Role> client_;
  bool isAutoPlay_ = false;  // chosen at the beginning, it holds for the end
  int ends_ = 0;
};

#include "game/missions/missions_dot.h"

#include "engine/base/type_info.h"
#include "engine/scene/scene_object.h"
#include "game/core/start/game_entry.h"
#include "game/missions/clients/client_manager.h"
#include "game/missions/mission_manager.h"

REGISTER_TYPE(MissionsDot)

void MissionsDot::OnUpdate() {
  dot->SetActive(GameEntry::MissionManager().IsAnyNew() || GameEntry::ClientManager().IsAnyNew());
}

/*
 * Prepares and lights the backgrounds on the current stage, the same way for each MissionGround
 * below its rooms.
 */
#include "game/missions/results/mission_ground.h"

#include <vector>

#include "engine/base/type_info.h"
#include "engine/scene/scene_object.h"
#include "game/common/stage/stage.h"
#include "game/missions/client_mission_config.h"
#include "game/ui/widgets/loadable_picture.h"

REGISTER_TYPE(MissionGround)

// One behind talks, one behind results.
static std::vector<MissionGround*> OfStage() {
  const Stage* stage = Stage::Current();
  // With no stage both Prepare and Shine simply do nothing.
  if (!stage || !stage->rooms) return {};
  return stage->rooms->GetAllInChildren<MissionGround>(true);
}

void MissionGround::Prepare(const ClientMissionConfig& mission) {
  for (const MissionGround* ground : OfStage()) {
    // An earlier win may have left the light on, so it is put out before the next picture.
    ground->shine->SetActive(false);
    ground->place->Show(mission.backgroundImage.empty() ? "" : "pictures/" + mission.backgroundImage);
  }
}

void MissionGround::Shine(bool isShown) {
  for (const MissionGround* ground : OfStage()) ground->shine->SetActive(isShown);
}

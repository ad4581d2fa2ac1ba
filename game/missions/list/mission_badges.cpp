#include "game/missions/list/mission_badges.h"

#include "engine/scene/scene_object.h"
#include "game/missions/client_mission.h"

void ShowBadges(const SceneObject& badges, const ClientMission& mission) {
  const MissionDifficulty difficulty = mission.Config().missionDifficulty;
  const MissionState state = mission.Data().MissionState;
  badges.Find("hard")->SetActive(difficulty == MissionDifficulty::Hard);
  badges.Find("veryHard")->SetActive(difficulty == MissionDifficulty::VeryHard);
  badges.Find("begun")->SetActive(state == MissionState::Incomplete);
  badges.Find("isNew")->SetActive(state == MissionState::Ready);
}

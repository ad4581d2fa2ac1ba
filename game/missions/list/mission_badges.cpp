/*
 * Sets the kind, difficulty and state badges of a mission's picture from its config and saved
 * data, switching each one on or off so that nothing remains from a mission shown before.
 */
#include "game/missions/list/mission_badges.h"

#include "engine/scene/scene_object.h"
#include "game/missions/client_mission.h"
#include "game/ui/widgets/game_multilingual_view.h"

void ShowBadges(const SceneObject& badges, const ClientMission& mission) {
  const MissionDifficulty difficulty = mission.Config().missionDifficulty;
  const MissionState state = mission.Data().MissionState;
  const MissionType type = mission.Config().missionType;
  GameMultilingualView& kind = *badges.Find("kind")->GetInChildren<GameMultilingualView>(true);
  // Every type other than Normal shares the second text.
  kind.key =
      type == MissionType::Normal ? "txt_Activity_MissionContent_001" : "txt_eventSpecialSelfie_info_type";
  // The new key is applied by hand, right after it is set.
  kind.OnLocalize();
  // At most one of these two is on; other difficulties show neither. The same holds for begun and
  // isNew below, which stay off in other states.
  badges.Find("hard")->SetActive(difficulty == MissionDifficulty::Hard);
  badges.Find("veryHard")->SetActive(difficulty == MissionDifficulty::VeryHard);
  badges.Find("begun")->SetActive(state == MissionState::Incomplete);
  badges.Find("isNew")->SetActive(state == MissionState::Ready);
}

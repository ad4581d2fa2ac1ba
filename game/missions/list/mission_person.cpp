/*
 * Shows a mission's client from a picture file, or a portrait drawn of the player when the
 * mission's type is not Normal.
 */
#include "game/missions/list/mission_person.h"

#include "engine/scene/scene_object.h"
#include "game/characters/role/role_portrait.h"
#include "game/common/home.h"
#include "game/missions/client_mission.h"
#include "game/ui/widgets/loadable_picture.h"

void ShowPerson(LoadablePicture& picture, const ClientMission& mission) {
  constexpr PortraitFrame half{.middle = 1.3f, .half = 0.45f, .turn = 0, .width = 640, .height = 640};
  // Without a player object the client's picture is used, so DrawPortrait is not reached with
  // null.
  const bool isHerself = mission.Config().missionType != MissionType::Normal && Home::Player();
  picture.Show(isHerself ? "" : "pictures/" + mission.Client() + "_half");
  if (isHerself) picture.Owner()->Get<Picture2D>()->texture = DrawPortrait(*Home::Player(), half);
}

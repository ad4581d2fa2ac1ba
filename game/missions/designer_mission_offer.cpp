// Designer pieces are dear. Whoever comes home from a mission that asks for one, and has not won it, is offered a little
// help: once for each mission.
#include <algorithm>

#include "game/common/home_popups.h"
#include "game/common/shop.h"
#include "game/core/start/game_entry.h"
#include "game/missions/mission_manager.h"

static bool AsksForDesigner(const ClientMissionConfig& mission) {
  return std::ranges::any_of(mission.Requirements(), [](const RequirementConfig& wish) {
    return wish.tag == DressTag2::Designer || wish.tag2 == DressTag2::Designer;
  });
}

static Task<PopupShowResult> OfferHelp() {
  MissionManager& missions = GameEntry::GetModule<MissionManager>();
  const ClientMission* mission = missions.LastPlayed();
  if (!mission || mission->Data().MissionState != MissionState::Incomplete ||
      !AsksForDesigner(mission->Config()) || missions.IsPopedMission(mission->Config().id))
    co_return PopupShowResult::NotShow;
  missions.AddPopedMission(mission->Config().id);
  const bool isOffered = co_await Shop::OfferOnce(
      "txt_one_time_offer_001", {"oneTimeOffer_001", "oneTimeOffer_002"}, mission->Config().id);
  co_return isOffered ? PopupShowResult::Ended : PopupShowResult::NotShow;
}
HOME_POPUP("DesignerMissionIncomplete", OfferHelp)

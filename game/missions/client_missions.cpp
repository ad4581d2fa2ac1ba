/*
 * Answers questions about missions by id, for code that needn't know MissionManager. An id that it
 * doesn't find gives false or 0 rather than an error.
 */
#include "game/common/mission/client_missions.h"

#include "game/core/start/game_entry.h"
#include "game/missions/list/activity_main_view.h"
#include "game/missions/list/mission_info_view.h"
#include "game/missions/mission_manager.h"
#include "game/ui/panels/ui_manager.h"
#include "game/ui/widgets/qz_button.h"

static const ClientMission* Find(std::string_view id) {
  return GameEntry::GetModule<MissionManager>().Find(id);
}

bool ClientMissions::IsPassed(std::string_view id) { return Find(id) && Find(id)->IsComplete(); }
// Not the opposite of IsPassed: both are false for a mission that can't be found.
bool ClientMissions::IsInPlay(std::string_view id) { return Find(id) && !Find(id)->IsComplete(); }
bool ClientMissions::IsAnyWaiting() { return !GameEntry::GetModule<MissionManager>().IsAllMissionComplete(); }
bool ClientMissions::IsOnCard(std::string_view id) {
  const ActivityMainView* panel = GameEntry::GetModule<UIManager>().GetUIByType<ActivityMainView>();
  // Each step may come up empty: panel closed, no card in it, or no mission on the card. All of
  // them end as false.
  const MissionInfoView* card = panel ? panel->Owner()->GetInChildren<MissionInfoView>() : nullptr;
  const ClientMission* shown = card ? card->Mission() : nullptr;
  return shown && shown->Config().id == id && card->accept->Owner()->IsActive();
}
int ClientMissions::IndexOf(std::string_view id) { return Find(id) ? Find(id)->Config().missionIndex : 0; }
int ClientMissions::ScoreFor(std::string_view id, int star) {
  const ClientMission* mission = Find(id);
  // Capped at the stars the mission has: asking for star 3 where stars are ignored gives the score
  // of star 1.
  return mission ? mission->Config().ScoreOf(std::min(star, mission->Config().MostStars())) : 0;
}

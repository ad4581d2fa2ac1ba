#include "game/common/mission/client_missions.h"

#include "game/core/start/game_entry.h"
#include "game/missions/mission_manager.h"

static const ClientMission* Find(std::string_view id) { return GameEntry::MissionManager().Find(id); }

bool ClientMissions::IsPassed(std::string_view id) { return Find(id) && Find(id)->IsComplete(); }
bool ClientMissions::IsInPlay(std::string_view id) { return Find(id) && !Find(id)->IsComplete(); }
int ClientMissions::IndexOf(std::string_view id) { return Find(id) ? Find(id)->Config().missionIndex : 0; }
int ClientMissions::ScoreFor(std::string_view id) { return Find(id) ? Find(id)->Config().requireScore : 0; }

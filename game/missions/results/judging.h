// Judges what a client wears: the score is revealed part by part. When it has just missed a star, the player may improve a piece.
#pragma once
#include "game/characters/role/role.h"
#include "game/missions/client_mission_config.h"

// `panel` shows it, a GameRewardView. Answers the final score.
Task<int> Judge(ClientMissionConfig mission, std::vector<std::string> dressIds, Ref<Role> client,
                std::string panel = "ui/MissionResultView");

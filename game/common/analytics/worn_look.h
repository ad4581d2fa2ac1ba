// What somebody wears, as analytics want to know it: clothes, accessories, hair and makeup, each with the event that
// tells of it, "look_submitted".
#pragma once
#include "game/core/analytics/game_analytics.h"

class Role;

Dict<std::string, GameAnalytics::Parameters> DescribeLook(const Role& role);

struct SubmittedLook {
  std::string mission, missionType;  // mission: its uuid
  std::string location;              // empty: the present scene
  bool isApproved = false;           // all wishes are met; told of clients only
  bool isHerself = false;            // the player, not a client: "avatar_look_submitted"
};
void SendSubmittedLook(const Role& role, const SubmittedLook& look);

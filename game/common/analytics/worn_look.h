// What somebody wears, as analytics want to know it: clothes, accessories, hair and makeup, each with the event that
// tells of it, "look_submitted".
#pragma once
#include "game/core/analytics/game_analytics.h"

class Role;

Dict<std::string, GameAnalytics::Parameters> DescribeLook(const Role& role);

// What the rounds of a day take: a part of what the player has shown that she can, and never more than the wardrobe allows.
#pragma once
#include <vector>

#include "game/photo/zurizada/zurizada_config.h"

struct ZurizadaTargets {
  static std::vector<int> Of(const ZurizadaTheme& rounds);
  static int BaseScore();  // her best in a very hard mission, or what every new player can do
  static int Target(float wanted, int most);  // in tens
};

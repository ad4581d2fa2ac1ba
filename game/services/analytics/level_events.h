// What analytics learn about the stylist's level. The level's way to the next one counts as a mission there.
#pragma once

struct AnalyticsStylistXP {
  static void SendLevelUp(int levelBefore);
  static void SendLevelUpToOne();  // a new player has begun
};

// The game's experiments, and what each group of players sees. Before the groups are known, and for players in none,
// everything is as usual.
#pragma once
#include <string>

#include "engine/base/enumeration.h"

class GameABTestModule;

ENUM(ABTestGroup, int, None = 0, A = 1, B = 2, C = 3, D = 4, E = 5, F = 6, G = 7, H = 8, I = 9, J = 10,
     Z = 99)

struct ABTestValue {
  static inline bool IsGroupZ = false;  // plays without the tutorial and sees all packs
  static inline ABTestGroup Result_S43 = ABTestGroup::None;
  static void Take(const GameABTestModule& module);  // the groups of this run
};

struct S41_AADownloadStrategy {
  // Background downloads wait while a new player doesn't need them yet.
  static inline bool UseLevelPauseStrategy = false;
};

struct S43_ABTest {
  static ABTestGroup CurrentTestGroup() { return ABTestValue::Result_S43; }
  static std::string GetCurrentTestGroupName();

  // ---- pieces at a store price among those of the dress-up
  static int GetIAPOfferUnlockLevel();   // the stylist's level from which on they appear
  static int GetMaxIAPOfferCount();      // in one list
  static int GetHairMaxIAPOfferCount();  // in a list of looks

  // ---- daily quests, in place of the daily activity rewards
  static bool IsDailyQuestEnabled();
  static bool IsDailyQuestUnlocked(int level, int days);  // days: on which she has played

  // ---- missions with several requirements have tables of their own: a suffix of their names, else empty
  static std::string GetMissionConfigJsonSuffix();
};

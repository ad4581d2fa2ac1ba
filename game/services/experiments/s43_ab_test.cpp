/*
 * Turns the text values of three experiments into static flags and a group, and answers what the
 * game asks about that group. Take fetches each value through the module's Find, trims it and
 * stores the outcome. The S43_ABTest functions then look at Result_S43 at each call, so before
 * Take they answer as for None. Levels, days and counts that differ by group come from the general
 * table, under names that begin with S43_ABTEST_.
 */
#include "game/services/experiments/s43_ab_test.h"

#include "engine/base/dict.h"
#include "engine/base/text.h"
#include "game/core/start/singleton.h"
#include "game/core/tables/general_data.h"
#include "game/services/experiments/game_ab_test_module.h"

using enum ABTestGroup;

static std::string ValueOf(const GameABTestModule& module, std::string_view key) {
  const TestTermInfo* info = module.Find(key);
  std::string value(info ? Trim(info->testValue) : "");
  return value;
}

// Works on its own copy, lowered in place, so "TRUE" and "True" count as well. Anything else,
// empty text included, is a no.
static bool IsYes(std::string value) {
  for (char& letter : value) letter = static_cast<char>(std::tolower(letter));
  return value == "1" || value == "true";
}

// Looks the text up exactly as it stands, without lowering it: "2", "B" and "b" all give B, but
// "True" isn't listed and gives None, as does empty text.
static ABTestGroup GroupOf(const std::string& value) {
  static const Dict<std::string, ABTestGroup> groups{
      {"1", A}, {"A", A}, {"a", A}, {"true", A}, {"2", B}, {"B", B}, {"b", B}, {"3", C}, {"C", C}, {"c", C},
      {"4", D}, {"D", D}, {"d", D}, {"5", E},    {"E", E}, {"e", E}, {"7", G}, {"G", G}, {"g", G}};
  const ABTestGroup* group = groups.Find(value);
  return group ? *group : None;
}

void ABTestValue::Take(const GameABTestModule& module) {
  // These are statics and would outlast a reset of the runtime, so they are put back to their
  // defaults there. A flag added to Take needs its line here too.
  RuntimeResetter::Register("ABTestValue", [] {
    IsGroupZ = S41_AADownloadStrategy::UseLevelPauseStrategy = false;
    Result_S43 = None;
  });
  // Stricter than the next line: "true" doesn't count here.
  IsGroupZ = ValueOf(module, "tiska_ios_all_packs") == "1";
  S41_AADownloadStrategy::UseLevelPauseStrategy = IsYes(ValueOf(module, "tiska_s41_param"));
  Result_S43 = GroupOf(ValueOf(module, "tiska_s43_param"));
}

std::string S43_ABTest::GetCurrentTestGroupName() {
  switch (CurrentTestGroup()) {
    case A:
      return "Sorting_IAP_Lvl6";
    case B:
      return "Sorting_IAP_Lvl10";
    case C:
      return "Sorting_IAP_Max3";
    case D:
      return "Daily_Activity_Reward_V2_LVL10";
    case E:
      return "Daily_Activity_Reward_V2_DAY7";
    case F:
      return "Mission_item";
    case G:
      return "Multi_Requirements";
    default:
      return "None";
  }
}

// Read when they are asked for: this run's changes to the general table should count.
static int Number(std::string_view name) { return GeneralDataMgr::GetInt("S43_ABTEST_" + std::string(name)); }

int S43_ABTest::GetIAPOfferUnlockLevel() {
  const ABTestGroup group = CurrentTestGroup();
  // Groups without a row of their own share one: B reads S43_ABTEST_Sorting_Unlock_Level_B, D
  // reads S43_ABTEST_Sorting_Unlock_Level_DEFAULT.
  const bool hasOwn = group == A || group == B || group == C;
  return Number("Sorting_Unlock_Level_" + (hasOwn ? NameOf(group) : "DEFAULT"));
}
int S43_ABTest::GetMaxIAPOfferCount() {
  return CurrentTestGroup() == C ? Number("Sorting_Max_Iap_Offer_Count") : 1;
}
int S43_ABTest::GetHairMaxIAPOfferCount() {
  return CurrentTestGroup() == C ? Number("Sorting_Max_Iap_Offer_Count") : 2;
}

bool S43_ABTest::IsDailyQuestEnabled() { return CurrentTestGroup() == D || CurrentTestGroup() == E; }
// D unlocks by level and E by days; each ignores the other number. For the other groups it is
// false without a look at the table.
bool S43_ABTest::IsDailyQuestUnlocked(int level, int days) {
  if (CurrentTestGroup() == D) return level >= Number("Daily_Activity_Unlock_Level");
  return CurrentTestGroup() == E && days >= Number("Daily_Activity_Unlock_Days");
}

std::string S43_ABTest::GetMissionConfigJsonSuffix() { return CurrentTestGroup() == G ? "_S43_G" : ""; }

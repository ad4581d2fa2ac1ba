// Rows that the rules look up by name. Without one a rule answers 0, or nothing, and says no word.
#include <gtest/gtest.h>

#include <set>

#include "engine/base/text.h"
#include "tables.h"

TEST(Rules, FindTheirRows) {
  // Ids are parted by one space. The compiler joins neighbouring strings without adding anything,
  // so each piece but the last must end with a space, or two ids would become one that no table
  // has.
  const std::vector<std::pair<std::string, std::string>> needed = {
      {"propConfig",
       "SoftCurrency HardCurrency SkipAds StylistPoint WardrobePoint ContestCurrency Energy FWButton "
       "MazeCoin Brush "
       "Spinner HalloweenCoin FestivalCoin_A FestivalCoin_B RoomDecoKey RoomDecoKey_1 SortingPiece "
       "ZodiacCoin_A "
       "ZodiacCoin_B Feature_Hidden Feature_FortuneWheel Feature_OOTD Feature_Sorting Feature_Halloween"},
      {"propConfigRewardGroup", "Mystery_Item MysteryBooster"},
      {"rewardGroupConfig", "FTUE_BuyDress_001 FTUE_StarUpgrade_001"},
      {"shopItemConfigs", "hardCurrencyPack_007 hardCurrencyPack_007_StoreSale"},
      {"generalDataConfig",
       "ScoreValue_DressRarity_None ScoreValue_DressRarity_1 ScoreValue_DressRarity_2 "
       "ScoreValue_DressRarity_3 "
       "ScoreValue_DressRarity_4 ScoreValue_DressRarity_5"},
      {"enumData",
       "DressColor_Black DressColor_Blue DressColor_Brown DressColor_Gold DressColor_Green DressColor_Grey "
       "DressColor_Orange DressColor_Pink DressColor_Purple DressColor_Red DressColor_Silver "
       "DressColor_White "
       "DressColor_Yellow DressColor_Burgundy DressColor_Copper DressColor_Coral DressColor_Cream "
       "DressColor_Lavender "
       "DressColor_Rose DressColor_Turquoise DressColor_Multicolor DressTag1_Trendy DressTag1_Simple "
       "DressTag1_Fresh "
       "DressTag1_Cute DressTag1_Sexy DressTag2_Romantic DressTag2_Glam DressTag2_Sparkle DressTag2_Street "
       "DressTag2_Casual DressTag2_Party DressTag2_Denim DressTag2_Sporty DressTag2_Elegant "
       "DressTag2_Designer "
       "DressTag2_Fantasy"},
  };
  for (const auto& [table, ids] : needed) {
    for (const std::string& id : Split(ids, ' ')) EXPECT_TRUE(Has(table, id)) << table << " " << id;
  }
  // A kind needs its booster twice, under the same id: as an item, and with a weight for the draw.
  for (const std::string& kind : upgradableKinds) {
    const std::string booster = "Booster_" + kind;
    EXPECT_TRUE(Has("propConfig", booster) && Has("rewardBoosterWeightConfig", booster)) << booster;
  }
}

// The first row of a kind counts, whatever its id is.
static const Row* FindBy(const std::string& table, const std::string& field, const std::string& value) {
  // Goes through the rows in the order of the table. The result points into the table itself, so
  // it is good only as long as ReadTable keeps it; nullptr means that no row has the value.
  for (const auto& [id, row] : ReadTable(table)) {
    if (row.Text(field) == value) return &row;
  }
  return nullptr;
}

TEST(Rules, EveryKindThatIsWornHasItsRows) {
  // The kinds are taken from the clothes themselves, so a new one is checked as soon as a row uses
  // it.
  for (const auto& [id, row] : ReadTable("propConfigDress")) {
    const std::string kind = row.Text("clothesType");
    EXPECT_TRUE(FindBy("itemPowerConfig", "category", kind)) << kind << " scores nothing";
    EXPECT_TRUE(Has("enumData", "DressCategory_" + kind)) << kind;
  }
  // Being drawn is asked only of kinds that can be upgraded, not of everything that is worn.
  for (const std::string& kind : upgradableKinds) {
    EXPECT_TRUE(FindBy("rewardItemCategoryWeightConfig", "_itemCategory", kind)) << kind << " is never drawn";
  }
}

static const Row* TagRow(const std::string& first, const std::string& second) {
  for (const auto& [id, row] : ReadTable("itemPowerTagConfig")) {
    // Both tags must match, each in its own place.
    if (row.Text("tag1") == first && row.Text("tag2") == second) return &row;
  }
  return nullptr;
}

// The pair is looked up in its order: an item (Cute, Trendy) finds no row (Trendy, Cute).
TEST(Rules, EveryPairOfStylesHasItsRow) {
  const std::vector<std::string> styles = {"None", "Trendy", "Simple", "Fresh", "Cute", "Sexy"};
  for (const std::string& first : styles) {
    for (const std::string& second : styles) {
      // "None" can come first only with itself. Each of the five other styles goes with every
      // style but itself, "None" included: 1 + 5 * 5 = 26 rows. (None, Cute) is not asked for.
      if (first == second ? first == "None" : first != "None")
        EXPECT_TRUE(TagRow(first, second)) << first << " " << second;
    }
  }
}

TEST(Rules, TheShopCanHelpOut) {
  // True if some pack marked with useNoEnough gives this currency, even as one reward among
  // several.
  const auto offered = [](const std::string& currency) {
    for (const auto& [id, row] : ReadTable("shopItemConfigs")) {
      // The mark is compared as text, so it has to be spelled "true".
      if (row.json.Find("useNoEnough")->text != "true") continue;
      const Row& group = ReadTable("rewardGroupConfig").at(row.Text("rewardGroupId"));
      for (const JsonValue& reward : group.json.Find("rewards")->items) {
        if (reward.Find("rewardId")->text == currency) return true;
      }
    }
    return false;
  };
  EXPECT_TRUE(offered("SoftCurrency"));
  for (const std::string& kind : upgradableKinds) EXPECT_TRUE(offered("Booster_" + kind)) << kind;
  // FindBy gives the first row of the group, so the order of the rows matters: a pack of another
  // activity put before the others fails below.
  const Row* gems = FindBy("shopItemConfigs", "groupId", "Gems");
  ASSERT_TRUE(gems);
  EXPECT_EQ(gems->Text("activityId"), "Default");
}

// The first missions ask for 300, 450 and 650 points. What the player owns on the first day must reach them.
TEST(Rules, TheFirstDayReachesTheFirstStars) {
  // The kind must be a category of itemPowerConfig, as the result of the search is used directly.
  const auto power = [](const std::string& kind) {
    return FindBy("itemPowerConfig", "category", kind)->Number("defaultPower");
  };
  // The sums are compared exactly, so whoever changes a default power has to work out the numbers
  // here again.
  double outfit = 0;
  for (const char* kind :
       {"Dress", "Shoes", "HairColor", "HairStyle", "EyeColor", "Lipstick", "EyeMakeup", "Blush", "Nails"}) {
    outfit += power(kind);
  }
  // Enough for the 300 of the first mission.
  EXPECT_EQ(outfit, 330);
  // Clothes are added up apart, because only they count for the bonus at the end; hair and makeup
  // are left out.
  double clothes = power("Dress") + power("Shoes");
  for (const char* kind : {"Bag", "Earrings", "Necklace", "Ring", "Bracelet", "Shades"}) {
    outfit += power(kind), clothes += power(kind);
  }
  // The six accessories bring 140 more, which passes 450.
  EXPECT_EQ(outfit, 470);
  outfit += power("Coat"), clothes += power("Coat");
  // The coat adds 80. That is still 100 short of 650, so the third mission needs the bonus for a
  // tag.
  EXPECT_EQ(outfit, 550);
  // The bonus multiplies the clothes alone and has to bring 240: 550 + 240 = 790.
  EXPECT_EQ(outfit + clothes * TagRow("Cute", "None")->Number("cute"), 790);
}

// Each guide of the first days waits for a level, which the mission before it has to bring.
TEST(Rules, TheFirstMissionsLeadFromGuideToGuide) {
  // The order is that of play, since points add up from one mission to the next. "0007" brings
  // points but need not bring a level.
  const std::pair<const char*, int> levelsAfter[] = {{"FTUE", 2}, {"0001", 3}, {"0002", 4},
                                                     {"0007", 4}, {"0003", 5}, {"0008", 6}};
  double points = 0;
  for (const auto& [mission, expected] : levelsAfter) {
    // Only the rewards of the first star count, so the levels are reached even by a player who
    // never wins more.
    for (const JsonValue& reward :
         ReadTable("clientMissionRewardConfig").at(mission).json.Find("star1")->items)
      if (reward.Find("rewardId")->text == "StylistPoint") points += reward.Find("count")->NumberOr(0);
    int level = 0;
    for (const auto& [id, row] : ReadTable("stylistXpConfig"))
      if (row.Number("cumulativeXp") <= points) level = std::max(level, int(row.Number("level")));
    EXPECT_EQ(level, expected) << mission;
  }
}

// A step without a row is never told, and not tried again.
TEST(Rules, EveryStepOfTheTutorialHasItsRow) {
  // Both ends are included: from(1, 3) is 1, 2, 3.
  const auto from = [](int first, int last) {
    std::vector<int> steps;
    for (int step = first; step <= last; ++step) steps.push_back(step);
    return steps;
  };
  std::vector<int> initial = from(4, 16), looks = from(9, 16);
  // Some steps are left out: initial becomes 1, 2 and 4 to 16, and looks becomes 1 to 3 and 9 to
  // 16.
  initial.insert(initial.begin(), {1, 2});
  looks.insert(looks.begin(), {1, 2, 3});
  // Each name must be written exactly as in the column tutorialName.
  const std::pair<const char*, std::vector<int>> tutorials[] = {
      {"Tutorial step Initial Start", initial},
      {"Tutorial step XP, First Client, First Mission", from(1, 23)},
      {"Tutorial step Gift pack and Starter Pack", from(1, 6)},
      {"Tutorial step New Mission, Activity feed, DressUP UI scoring, bonus tag", from(1, 23)},
      {"Tutorial step New Client Buy Item", from(1, 23)},
      {"Tutorial step Shop", from(1, 16)},
      {"Tutorial step Accesories", looks},
      {"Tutorial step Booster Upgrade", from(1, 19)},
      {"Tutorial step Designer", from(1, 12)},
      {"Tutorial step Multi requirements", from(1, 7)},
      {"Tutorial step OOTD", {1}}};
  // Name and step are looked up together, as the same step number occurs in many tutorials.
  std::set<std::pair<std::string, int>> rows;
  for (const auto& [id, row] : ReadTable("FTUEEventConfig"))
    rows.emplace(row.Text("tutorialName"), int(row.Number("stepId")));
  for (const auto& [name, steps] : tutorials)
    for (const int step : steps) EXPECT_TRUE(rows.contains({name, step})) << name << " " << step;
}

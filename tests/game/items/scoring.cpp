/*
 * Checks the power of single pieces, the score of outfits with their style bonus, the scores of
 * the first missions, the printed table and the rating. The fixture turns the results of
 * ScoreManager into short strings, so that one comparison covers a whole score. Each test of the
 * fixture calls Start itself, because the last one has to choose another content folder before the
 * tables are read. The rating is plain arithmetic and needs no fixture.
 */
#include "game/items/scoring/score_command.h"
#include "game/items/scoring/score_util.h"
#include "tests/game/items/items_test.h"
#include "tests/source_folder.h"

namespace {

class Scoring : public ItemsTest {
 protected:
  static const ScoreManager& Scores() { return GameEntry::GetModule<ScoreManager>(); }
  // The id must be in the dress table, since the config is used without a check.
  static ScoreManager::ItemPowerDetail Power(const std::string& id, int star) {
    return Scores().GetItemPowerData(*Props().GetDressConfigById(id), star);
  }
  // Lines without a score category are left out of the text, though their points can still be in
  // the total.
  static std::string Describe(const MissionScore& score) {
    std::string text = Format("{0}:", score.totalScore);
    for (const ScoreCategoryData& line : score.datas)
      if (line.scoreCategory != ScoreCategoryType::None)
        text += Format(" {0} {1} ({2})", line.scoreCategory, line.score, line.des);
    return text;
  }
};

TEST_F(Scoring, APieceIsWorthItsKindTimesStarsTimesRarity) {
  Start();
  // 100 for a dress times 1.2 for the rarity is 120, which adds 20; times 1.25 for the second star
  // is 150, which adds 30.
  const auto blue = Power("Dress_Blue", 2);
  EXPECT_EQ(blue.totalPower, 150);
  EXPECT_EQ(blue.rarityPower, 20);
  EXPECT_EQ(blue.upgradePower, 30);
  // Halves go to the even neighbour: 68.5 becomes 68, and 37.5 below becomes 38.
  EXPECT_EQ(Power("Bag_Straw", 1).totalPower, 68);    // 68.5
  EXPECT_EQ(Power("Shoes_Party", 1).totalPower, 38);  // 37.5
  EXPECT_EQ(Power("Dress_Red", 9).totalPower, 100);   // there is no such star
  // The table gives hair a star factor of 9 and this piece has rarity 5, so a factor applied by
  // mistake would show.
  EXPECT_EQ(Power("Hair_Long", 1).totalPower, 10);    // hair knows neither stars nor rarity
  EXPECT_EQ(Power("Coat_Wool", 1).totalPower, 0);     // its kind has no row
}

TEST_F(Scoring, AnOutfitAddsUpWithTheBonusOfItsStyles) {
  Start();
  Props().AddItem("Dress_Blue", 1, 2);
  const auto score = [](std::vector<std::string> ids, std::vector<DressTag1> bonus) {
    return Describe(Scores().GetCalculateTotalPower(ids, bonus));
  };
  using enum DressTag1;
  // Underwear has no line of its own, but its 7 points are in the 117.
  EXPECT_EQ(score({"Dress_Red", "Hair_Long", "Underwear_White"}, {}),
            "117: Dress 100 (Dress) Hair_Makeup 10 (HairStyle)");
  // A style that the mission names twice counts once. Dress_Blue is 150 at its two stars.
  EXPECT_EQ(score({"Dress_Blue", "Bag_Straw", "Hair_Long"}, {Cute, Cute, Simple}),
            "338: Dress 150 (Dress) Accessories 68 (Bag) Bonus 110 (None) Hair_Makeup 10 (HairStyle)");
  // A mission that names a style gets a bonus line even when it is worth 0; without a named style
  // there is no such line.
  EXPECT_EQ(score({"Dress_Red"}, {Sexy}), "100: Dress 100 (Dress) Bonus 0 (None)");
  EXPECT_FALSE(log.Has("Cute"));  // scoring is normal work
  // An unknown piece is logged and passed over, and the rest of the outfit still counts.
  EXPECT_EQ(score({"Dress_Nobody", "Dress_Red"}, {}), "100: Dress 100 (Dress)");
  EXPECT_TRUE(log.Has("config is null"));
}

TEST_F(Scoring, TheFirstMissionsCountWhatIsWorn) {
  Start();
  // Scores returns a const reference, but these calls change the manager: it keeps the last score
  // until ClearScoreData, after which CurClientMisScore is null.
  ScoreManager& scores = GameEntry::GetModule<ScoreManager>();
  EXPECT_EQ(Describe(scores.CalculateFTUETotalPower({"Dress_Red", "Dress_Blue", "Shoes_Party", "Hair_Long"})),
            "2700: Dress 1000 (Dress) Shoes 300 (Shoes) Bonus 300 (Shoes) Hair_Makeup 100 (HairStyle)");
  EXPECT_EQ(scores.CalculateFTUETotalPower({"Bag_Straw", "Bag_Straw"}).totalScore, 300);
  EXPECT_EQ(scores.CurClientMisScore()->totalScore, 300);
  scores.ClearScoreData();
  EXPECT_EQ(scores.CurClientMisScore(), nullptr);
}

TEST_F(Scoring, TheCommandPrintsAnOutfitItemByItem) {
  Start();
  std::string error;
  // Names that cannot be used are reported in error and do not stop the table. Hair_Long has the
  // style Cute and still gets 0 for it.
  EXPECT_EQ(DescribeOutfit({"Bag_Straw", "SoftCurrency", "dress_r", "Hair_Long"}, {"Cute", "Nice"}, error),
            "item                                             power      tags     total\n"
            "Bag_Straw (Bag, Rarity_1)                           68        20        88\n"
            "Hair_Long (HairStyle, Rarity_5)                     10         0        10\n"
            "total                                               78        20        98\n");
  // The unknown style comes first, then the items in the order given. The suggestion is found
  // although dress_r is written in lower case.
  EXPECT_EQ(error,
            "There is no style Nice, only Trendy, Simple, Fresh, Cute, Sexy.\n"
            "There is nothing to wear called SoftCurrency.\n"
            "There is nothing to wear called dress_r. Similar: Dress_Red\n");
}

TEST(ScoreUtil, RatesAScoreByWhatWasRequired) {
  // Each case is a score and what was required. Meeting the requirement exactly gives C, and one
  // point less gives None. With 0 required there is nothing to divide by: one point is already S,
  // while no points are None.
  const std::pair<std::pair<int, int>, ScoreRate> cases[] = {
      {{250, 100}, ScoreRate::S}, {{199, 100}, ScoreRate::A},   {{120, 100}, ScoreRate::B},
      {{100, 100}, ScoreRate::C}, {{99, 100}, ScoreRate::None}, {{1, 0}, ScoreRate::S},
      {{0, 0}, ScoreRate::None}};
  for (const auto& [scores, rate] : cases)
    EXPECT_EQ(ScoreUtil::GetScoreRate(scores.first, scores.second), rate) << scores.first;
}

// The first missions ask for 300, 450 and 650 points: the shipped tables must reach them as they were
// balanced.
TEST_F(Scoring, TheShippedPowersKeepTheirBalance) {
  // Has to come before Start, which reads the tables.
  GameFolders().readOnly = SourceFile("/build/content");
  Start();
  // The outfit keeps pointers to the entries, and these point to the pieces. A deque does not move
  // its elements when it grows at the end, as a vector would.
  std::deque<PropItemConfig_Dress> pieces;
  std::deque<PropBagData> entries;
  std::vector<PropBagData*> outfit;
  // Adds to what is already worn, so each call scores the whole outfit so far: 330, then 140 more,
  // then 80 more.
  const auto wear = [&](std::initializer_list<DressCategory> kinds) {
    for (const DressCategory kind : kinds) {
      PropItemConfig_Dress& piece = pieces.emplace_back();
      piece.clothesType = kind;
      piece.rarity = DressRarity::Rarity_1;
      piece.tagA1 = DressTag1::Cute;
      outfit.push_back(&entries.emplace_back(&piece, nullptr));
    }
    return Scores().GetCalculateTotalPowerByBagList(outfit, {}).totalScore;
  };
  using enum DressCategory;
  EXPECT_EQ(wear({Dress, Shoes, HairColor, HairStyle, EyeColor, Lipstick, EyeMakeup, Blush, Nails}), 330);
  EXPECT_EQ(wear({Bag, Earrings, Necklace, Ring, Bracelet, Shades}), 470);
  EXPECT_EQ(wear({Coat}), 550);
  // Without a bonus the full outfit stays at 550, below the 650 of the third mission. Every piece
  // is Cute, and the bonus of 240 lifts it above.
  EXPECT_EQ(Scores().GetCalculateTotalPowerByBagList(outfit, {DressTag1::Cute}).totalScore, 790);
}

}  // namespace

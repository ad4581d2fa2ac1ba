// Thousands of rivals, for the wishes, styles and points that occur: each looks like somebody who has dressed, and lands
// where she should.
#include "tests/game/bots/rivals_test.h"

#include <map>

#include "game/bots/nickname_generator.h"
#include "game/missions/client_mission_config.h"

// The wishes of the missions are like those of battles, but that rivals carry no bag, and never a coat above a dress.
static std::vector<std::vector<RequirementConfig>> Wishes() {
  std::vector<std::vector<RequirementConfig>> wishes;
  for (const auto& [id, mission] :
       StaticDataService<ClientMissionConfigJson>::Instance().GameData.clientMissionConfig) {
    // Keeps its own copy of the requirements, and so doesn't depend on how long the mission's
    // answer lives.
    const auto asksFor = [asked = mission.Requirements()](DressCategory kind) {
      return std::ranges::count(asked, kind, &RequirementConfig::category) > 0;
    };
    // Leaves out a mission that asks for a bag, and one that asks for a coat and a dress together.
    // A coat without a dress stays in.
    if (!asksFor(DressCategory::Bag) && !(asksFor(DressCategory::Coat) && asksFor(DressCategory::Dress)))
      wishes.push_back(mission.Requirements());
  }
  return wishes;
}

class Rivals : public RivalsTest {
 protected:
  // Two pieces of one kind become one entry here, so a set smaller than the list of items means
  // that something is worn twice.
  static std::set<DressCategory> KindsOf(const OOTDBotResult& rival) {
    std::set<DressCategory> kinds;
    for (const OOTDBotResult::Item& item : rival.items) kinds.insert(Piece(item.itemId).clothesType);
    return kinds;
  }

  // What the player would get for the same pieces.
  static int Worth(const OOTDBotResult& rival, const std::vector<DressTag1>& styles) {
    const ScoreManager& scores = GameEntry::GetModule<ScoreManager>();
    MissionScore score;
    for (const OOTDBotResult::Item& item : rival.items) {
      const PropItemConfig_Dress& dress = Piece(item.itemId);
      // The rival tells the score of a piece but not its stars. They are found by going up from 1
      // until the power is no longer below that score, and stop at 5. If no star gives exactly
      // that score, the sum differs from the rival's and the test fails.
      int star = 1;
      while (star < 5 && scores.GetItemTotalPower(dress, star) < item.basicScore) ++star;
      score.Add({dress.clothesType, scores.GetItemTotalPower(dress, star), scores.TagConfigOf(dress)},
                styles);
    }
    return score.totalScore;
  }
};

TEST_F(Rivals, AreWholeAndOnTheirSide) {
  const std::vector<std::vector<RequirementConfig>> wishes = Wishes();
  std::set<std::string> outfits, worn;  // worn: by somebody else today
  std::map<std::string, int> shoes;
  constexpr int count = 4000;
  int wrong = 0, borrowed = 0;
  for (int i = 0; i < count; ++i) {
    const std::vector<RequirementConfig>& asked = wishes[GameRandom().Range(0, int(wishes.size()))];
    // Even turns want somebody above the benchmark, odd ones somebody below it.
    OOTDBotRequirement request = Request(asked, DressTag2::None, GameRandom().Range(350, 1500), i % 2 == 0);
    // Goes through all 25 pairs of styles in 25 turns, among them the same style twice: turn 7
    // takes places 2 and 1, turn 6 takes 1 and 1.
    request.bonusTags = {AllStyles[i % 5], AllStyles[i / 5 % 5]};
    request.exclude.itemIds = worn;
    const OOTDBotResult rival = generator.GenerateBot(request);
    const std::set<DressCategory> kinds = KindsOf(rival);
    const auto has = [&](DressCategory kind) { return kinds.contains(kind); };
    using enum DressCategory;
    // Shoes and hair, and either a dress or a shirt with something below it.
    const bool isWhole =
        has(Shoes) && has(HairStyle) && (has(Dress) || (has(Shirt) && (has(Skirt) || has(Pants))));
    ASSERT_TRUE(isWhole) << request.Text() << "\n" << rival.Text();
    // As many kinds as pieces: no kind is worn twice.
    ASSERT_EQ(kinds.size(), rival.items.size());
    ASSERT_FALSE(has(Bag));
    for (const RequirementConfig& wish : asked)
      ASSERT_TRUE(
          std::ranges::any_of(rival.items, [&](const auto& item) { return wish.IsFit(Piece(item.itemId)); }))
          << request.Text() << "\n"
          << rival.Text();
    ASSERT_EQ(rival.finalScore, Worth(rival, request.bonusTags)) << rival.Text();
    // Both are false at an equal score, so a tie is wrong on either side.
    const bool isHigher = rival.finalScore > request.score.benchmark,
               isLower = rival.finalScore < request.score.benchmark;
    // Missing the side is allowed now and then, but the rival has to say so herself: she must not
    // be called a success.
    if (!(i % 2 == 0 ? isHigher : isLower)) {
      ++wrong;
      ASSERT_FALSE(rival.IsSucceed()) << rival.Text();
    }

    // The outfit as a text, in the order of the rival's items. Which kinds belong to it depends on
    // the order of DressCategory: all up to Pants.
    std::string clothes;
    for (const OOTDBotResult::Item& item : rival.items) {
      // Counts pieces and not rivals. It needn't be 0, as a last try may take what was excluded.
      borrowed += worn.contains(item.itemId);
      const DressCategory kind = Piece(item.itemId).clothesType;
      if (kind <= Pants) clothes += item.itemId + " ";
      if (kind == Shoes) ++shoes[item.itemId];
    }
    outfits.insert(clothes);
    // Each tenth rival lends her pieces to the next ten turns, in place of those lent before.
    // Kinds that can't be upgraded are left free for everybody.
    if (i % 10 == 0) {
      worn.clear();
      for (const OOTDBotResult::Item& item : rival.items)
        if (IsUpgradeEnable(Piece(item.itemId).clothesType)) worn.insert(item.itemId);
    }
  }
  // There is at least one entry, since each rival that got this far wears shoes.
  const int most = std::ranges::max_element(shoes, {}, &std::pair<const std::string, int>::second)->second;
  // In numbers, for 4000 rivals: more than 3000 different outfits, the favourite shoes fewer than
  // 320 times, fewer than 40 borrowed pieces and fewer than 40 rivals on the wrong side.
  EXPECT_GT(outfits.size(), count * 3u / 4);
  EXPECT_LT(most, count * 8 / 100);  // of one pair of shoes
  EXPECT_LT(borrowed, count / 100);
  EXPECT_LT(wrong, count / 100);
}

TEST_F(Rivals, CanWearEachColourAndTheme) {
  for (const DressColor color : AllOf<DressColor>()) ExpectRivals(NameOf(color), {{.color = color}});
  // The theme is asked for twice, as the tag of a piece and as the theme of the whole, and both
  // must be met together.
  for (const DressTag2 theme : AllOf<DressTag2>()) ExpectRivals(NameOf(theme), {{.tag = theme}}, theme);
}

TEST_F(Rivals, HaveNamesOfTheirOwn) {
  // The o becomes 0 and the s becomes $, while the other letters and the digits stay.
  EXPECT_EQ(NicknameGenerator::ReplaceSpecialChars("posh42"), "p0$h42");
  std::set<std::string> names;
  for (int i = 0; i < 100; ++i) names.insert(NicknameGenerator::GenerateNickname());
  // A few repeats among the hundred are allowed, but fewer than ten.
  EXPECT_GT(names.size(), 90u);
  for (const std::string& name : names) EXPECT_GT(name.size(), 4u) << name;
}

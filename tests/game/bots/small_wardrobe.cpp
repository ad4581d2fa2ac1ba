// Rivals from a handful of pieces, with scores that can be counted by hand.
#include "engine/base/random.h"
#include "game/bots/contest_bot_generator.h"
#include "game/bots/top_stylist_bot_generator.h"
#include "tests/game/core/core_test.h"

namespace {

using enum DressCategory;

// Nine pieces, few enough to work out each possible sum. The powers of a piece stand in the order
// of its stars, so Dress_Plain is worth 200 with one star and 300 with two. A dress takes the
// place of shirt and skirt, and there is one kind of hair, which is in each outfit that is counted
// below.
class SmallWardrobe : public CoreTest {
 protected:
  SmallWardrobe() {
    GameRandom().Seed(7);
    const auto piece = [](std::string id, DressCategory kind, std::vector<int> powers, DressColor color,
                          DressTag2 theme) {
      return BotItem{.id = std::move(id),
                     .category = kind,
                     .color = color,
                     .themes = {theme},
                     .powers = std::move(powers)};
    };
    constexpr auto casual = DressTag2::Casual, party = DressTag2::Party, noTheme = DressTag2::None;
    constexpr auto white = DressColor::White, red = DressColor::Red, blue = DressColor::Blue,
                   black = DressColor::Black, gold = DressColor::Gold, noColor = DressColor::None;
    std::vector<BotItem> pieces = {piece("Dress_Plain", Dress, {200, 300}, white, casual),
                                   piece("Dress_Party", Dress, {240, 360}, red, party),
                                   piece("Shirt_Blue", Shirt, {100, 150}, blue, casual),
                                   piece("Skirt_Blue", Skirt, {100, 150}, blue, party),
                                   piece("Shoes_Black", Shoes, {60, 90}, black, party),
                                   piece("Shoes_White", Shoes, {60, 90}, white, casual),
                                   piece("Hair_Long", HairStyle, {10}, noColor, noTheme),
                                   piece("Earrings_Gold", Earrings, {20, 30}, gold, party),
                                   piece("Skin_Fair", SkinColor, {0}, noColor, noTheme)};
    // Place 1 is Dress_Party, so the order of the list matters here. Half of its power is added
    // when its style is asked for: 360 brings 180 more. Both have to be set before the list is
    // moved into the wardrobe.
    pieces[1].styles = {DressTag1::Cute};
    pieces[1].bonus[int(DressTag1::Cute)] = 0.5f;
    EXPECT_TRUE(wardrobe.Initialize(std::move(pieces)));
    generator.Initialize(wardrobe);
  }
  BotDataModel wardrobe;
  OOTDBotGenerator generator;
};

TEST_F(SmallWardrobe, DressesForTheScore) {
  // Dress_Party with two stars, 360 and 180 for its style, shoes 60 or 90, hair 10, perhaps earrings.
  const OOTDBotRequirement high{.basics = {{.tag = DressTag2::Party, .isTheme = true}},
                                .bonusTags = {DressTag1::Cute},
                                .score = {.benchmark = 625, .expectHigher = true}};
  // Dress and hair make 360 + 180 + 10 = 550. Shoes of 60 alone reach 610, which is too little, so
  // earrings must come with them: 630 or 640. Shoes of 90 reach 640 alone and at most 670 with
  // earrings. Twenty turns, because the choice among these is random.
  for (int i = 0; i < 20; ++i) {
    const OOTDBotResult rival = generator.GenerateBot(high);
    EXPECT_EQ(rival.status, BotResultStatus::Success);
    EXPECT_GT(rival.finalScore, 625);
    EXPECT_LE(rival.finalScore, 670);
  }
  // Ahead already: the plainest will do. Skin is worth nothing, and stays her own.
  const OOTDBotResult plain = generator.GenerateBot({.score = {.benchmark = 0, .expectHigher = true}});
  EXPECT_EQ(plain.status, BotResultStatus::SuccessWitchBackup);
  // Either a dress of 200 or shirt and skirt of 100 each, then shoes of 60 and hair of 10. The
  // first way takes three pieces and the second four, and the first item tells which it was.
  EXPECT_EQ(plain.finalScore, 270);
  EXPECT_EQ(plain.items.size(), plain.items.front().itemId == "Dress_Plain" ? 3u : 4u);
  // Nobody can score less than that.
  EXPECT_EQ(generator.GenerateBot({.score = {.benchmark = 200}}).status, BotResultStatus::FailedWithBackup);
}

TEST_F(SmallWardrobe, MeetsAllWishesOrSaysThatNobodyCan) {
  const BasicRequirement shirt{.category = Shirt};
  // The shirt is wished for twice, which counts as one wish: two are met, not three. One point
  // under the benchmark is the sum of the cheapest outfit, and a second star anywhere or the
  // earrings would go beyond it.
  const OOTDBotResult two = generator.GenerateBot(
      {.basics = {shirt, {.tag = DressTag2::Party}, shirt}, .score = {.benchmark = 271}});
  EXPECT_EQ(two.status, BotResultStatus::Success);
  EXPECT_EQ(two.finalScore, 270);  // shirt, skirt, shoes and hair
  EXPECT_EQ(two.tierId, "tier_0_met_2");
  // A shirt and a dress exclude each other. There is no backup for this either: the result is
  // empty, and the log tells why.
  const OOTDBotResult impossible =
      generator.GenerateBot({.basics = {shirt, {.category = Dress}}, .score = {.benchmark = 400}});
  EXPECT_EQ(impossible.status, BotResultStatus::Failed);
  EXPECT_TRUE(impossible.items.empty());
  EXPECT_TRUE(log.Has("nobody can wear this"));
}

TEST_F(SmallWardrobe, OneMoreTryMayWearWhatThePlayerWears) {
  // Both dresses of the wardrobe are excluded and yet a dress is wanted, so the first try can't
  // succeed.
  const OOTDBotRequirement request{.basics = {{.category = Dress}},
                                   .exclude = {.itemIds = {"Dress_Plain", "Dress_Party"}},
                                   .score = {.benchmark = 400}};
  EXPECT_TRUE(generator.GenerateBot(request).IsSucceed());
  // The exclusions are given up for that one try, and the caller's request keeps them.
  EXPECT_EQ(request.exclude.itemIds.size(), 2u);
  OOTDBotRequirement strict = request;
  // Without a strategy for failing there is no second try, and the same request fails.
  strict.failStrategy = FailStrategy::None;
  EXPECT_EQ(generator.GenerateBot(strict).status, BotResultStatus::Failed);
}

TEST_F(SmallWardrobe, OutfitsThatGoTogetherWin) {
  // Rates just the pieces that are named, so the outfit needn't be whole.
  const auto harmony = [&](std::initializer_list<const char*> ids, std::set<std::string> unwanted = {}) {
    BotOutfit outfit;
    for (const char* id : ids) outfit.items.push_back({.item = wardrobe.Find(id)});
    return Harmony(wardrobe, outfit, unwanted);
  };
  // 1 for the theme that dress and shoes share and 0.5 for the black. The hair has neither theme
  // nor colour and doesn't change the result.
  EXPECT_FLOAT_EQ(harmony({"Dress_Party", "Shoes_Black", "Hair_Long"}), 1.5f);  // one theme, a quiet colour
  // White is quiet too, but casual shoes don't share the theme of a party dress, so the 0.5 is
  // left alone.
  EXPECT_FLOAT_EQ(harmony({"Dress_Party", "Shoes_White"}), 0.5f);
  // Shoes 4 x 1.5, earrings and dress 1 + 0, earrings and shoes 1 + 0.5
  EXPECT_FLOAT_EQ(harmony({"Dress_Party", "Shoes_Black", "Earrings_Gold"}), (6 + 1 + 1.5f) / 6);
  // The same pair as above would be worth 1.5; an unwanted piece takes 1 away.
  EXPECT_FLOAT_EQ(harmony({"Dress_Party", "Shoes_Black"}, {"Shoes_Black"}), 0.5f);
}

TEST_F(SmallWardrobe, ARoundEndsAsPlanned) {
  TopStylistBotGenerator round;
  ASSERT_TRUE(round.Initialize(wardrobe));
  TopStylistBotRequirement request;
  // The player has 1400 and one rival should end above her. The third starts with 1500 and is
  // there before she puts anything on. The other two start with 1000 and need more than 400 from
  // their clothes; the plainest outfit, 270, leaves them at 1270.
  request.roundRequirement = {.playerFinalScore = 1400,
                              .playerExpectedRanking = 1,
                              .botInfos = {{"ann", 1000, {}}, {"bea", 1000, {}}, {"cleo", 1500, {}}}};
  for (int i = 0; i < 20; ++i) {
    const TopStylistBotResult result = round.GenerateBot(request);
    int ahead = 0;
    for (const auto& [id, bot] : result.botInfos) ahead += bot.FinalScore() > 1400;
    EXPECT_GE(ahead, 1);  // Cleo in any case, also when she is the one who may pass
    EXPECT_LE(ahead, 2);
    // More points would change nothing for her, so she gets the cheapest outfit, as in
    // DressesForTheScore.
    EXPECT_EQ(result.botInfos.Find("cleo")->botResult.finalScore, 270);
  }
  // Even with a chance of 1 only one of the two who remain goes without clothes. Both start with
  // 1000, and neither could pass 1400 undressed.
  request.roundRequirement.botNakedChance = 1;
  request.roundRequirement.botInfos.pop_back();
  int undressed = 0;
  for (const auto& [id, bot] : round.GenerateBot(request).botInfos) undressed += bot.botResult.items.empty();
  EXPECT_EQ(undressed, 1);
}

TEST_F(SmallWardrobe, AContestHasTwoDifferentLooks) {
  ContestBotGenerator contest;
  ASSERT_TRUE(contest.Initialize(wardrobe));
  // Both players need a dress, and each should also wear what there is of earrings and rings.
  const ContestBotRequirement request{.basics = {{.category = Dress}},
                                      .contests = {{2, KindsOf(Earrings, Ring)}}};
  const ContestBotResult result = contest.GenerateBot(request);
  ASSERT_EQ(result.players.size(), 2u);
  // Dress, shoes, hair and earrings. A kind that the wardrobe doesn't have is left out and doesn't
  // make the contest fail.
  for (const auto& player : result.players) EXPECT_EQ(player.size(), 4u);  // there is no ring
  const std::set<std::string> first(result.players[0].begin(), result.players[0].end());
  // There are two dresses and two pairs of shoes, so the players can differ in both. A third
  // shared piece would mean that they don't.
  int shared = 0;
  for (const std::string& id : result.players[1]) shared += first.contains(id);
  EXPECT_EQ(shared, 2);  // the only hair and earrings
  // A wish is stricter than the kinds of a contest: no coat in the wardrobe means no result.
  EXPECT_EQ(contest.GenerateBot({.basics = {{.category = Coat}}}).status, BotResultStatus::Failed);
}

}  // namespace

// Every round of the shipped battles can be played, and whoever dresses with care lands where she is meant to.
#include <algorithm>

#include "engine/base/random.h"
#include "game/core/basics/random_tool.h"
#include "game/events/top_stylist/top_stylist_record.h"
#include "game/events/top_stylist/top_stylist_rivals.h"
#include "game/items/inventory/prop_bag_data.h"
#include "tests/game/bots/rivals_test.h"
#include "tests/game/whole_game.h"

namespace {

// Checks the shipped tables and then plays whole battles on them. Owned lists what she can still
// wear, DrawLook makes a look of it, and PlayBattle submits its score, has the rivals dressed
// around a chosen place and counts a hit when PlaceOf finds her there. One list of competitors
// goes through all rounds of a battle with the player at index 0, and PlaceOf relies on that. Both
// battle tests seed the random generator first, so that their counts can be repeated.
TEST_F(RivalsTest, MeetTheWishesOfTheEveningShow) {
  for (const auto& [id, round] : TopStylistTables::Get().topStylistRoundConfig)
    ExpectRivals(id, round.Requirements());
  for (const auto& [id, battle] : TopStylistTables::Get().topStylistBattleConfig)
    EXPECT_TRUE(TopStylistTables::Get().IsPlayable(battle)) << id;
}

struct TopStylistLooks : WholeGame {
  // Pieces in her resting list are left out, so the choice for a later round can be smaller than
  // for the first.
  static std::vector<std::string> Owned(DressCategory kind, const TopStylistCompetitor& player) {
    std::vector<std::string> ids;
    for (const PropBagData* piece : GameEntry::GetModule<GamePropManager>().GetDressBagData(kind))
      if (piece->IsGained() && !player.resting.Find(piece->dress->id)) ids.push_back(piece->dress->id);
    return ids;
  }

  // At random, or the best that she has. All wishes are met: those for a theme by a garment.
  static std::vector<std::string> DrawLook(const TopStylistRoundConfig& round,
                                           const TopStylistCompetitor& player, bool takesBest,
                                           std::vector<DressCategory> kinds) {
    using enum DressCategory;
    // The list was passed by value, so it grows here without touching the caller's jewels.
    kinds.push_back(Shoes);
    const std::vector<RequirementConfig> wishes = round.Requirements();
    const auto isWished = [&](DressCategory kind) {
      return std::ranges::any_of(wishes,
                                 [kind](const RequirementConfig& wish) { return wish.category == kind; });
    };
    // A look is either separates or a dress. A wish for a coat alone gives a shirt and a skirt
    // here, and the coat itself follows in the loop below. A wish for pants puts them in the
    // skirt's place.
    if (isWished(Shirt) || isWished(Skirt) || isWished(Pants) || isWished(Coat))
      kinds.insert(kinds.end(), {Shirt, isWished(Pants) ? Pants : Skirt});
    else
      kinds.push_back(Dress);
    // The count keeps a kind from being drawn twice. A wish with category None gets no kind of its
    // own: it can only be met by a piece of another kind, through the filter below.
    for (const RequirementConfig& wish : wishes)
      if (wish.category != None && std::ranges::count(kinds, wish.category) == 0)
        kinds.push_back(wish.category);
    // Scores the piece alone, but with the bonus tags of this round, so the best piece is the best
    // for this round and not in general.
    const auto power = [&](const std::string& id) {
      return GameEntry::GetModule<ScoreManager>().GetCalculateTotalPower({id}, round.BonusTags()).totalScore;
    };
    std::vector<std::string> look;
    for (const DressCategory kind : kinds) {
      std::vector<std::string> ids = Owned(kind, player), fitting = ids;
      // A piece stays if it fits at least one wish, whichever that is. If none does, as for a kind
      // that no wish touches, the line after this takes all she owns of it.
      std::erase_if(fitting, [&](const std::string& id) {
        return std::ranges::none_of(
            wishes, [&](const RequirementConfig& wish) { return wish.IsFit(*FindDress(id)); });
      });
      if (fitting.empty()) fitting = ids;
      // std::ranges::max must not be given an empty range, so emptiness is asked first, even when
      // she takes her best.
      const std::string id = takesBest && !fitting.empty() ? std::ranges::max(fitting, {}, power)
                                                           : ListUtil::GetRandomItem(fitting);
      EXPECT_FALSE(id.empty()) << round.id << " asks for more than she owns";
      look.push_back(id);
    }
    return look;
  }

  // Places count from 0. Only a strictly higher total puts a rival before her, so a tie is hers;
  // with two rivals above her and one level she is at 2. Those who are out don't count.
  static int PlaceOf(const TopStylists& all) {
    return int(std::ranges::count_if(all, [&](const Ref<TopStylistCompetitor>& one) {
      return one->status != TopStylistCompetitor::Out && one->TotalWithRound() > all[0]->TotalWithRound();
    }));
  }

  // Only pieces of the category Clothes have to differ; others may be worn by several at once.
  static void ExpectDifferentClothes(const TopStylists& all, const std::string& round) {
    std::set<std::string> worn;
    for (const Ref<TopStylistCompetitor>& one : all)
      for (const std::string& id : one->dressIds)
        if (FindDress(id)->category == PropCategory::Clothes)
          EXPECT_TRUE(worn.insert(id).second) << "two wear " << id << " in " << round;
  }

  // Counts in which rounds she lands where she is meant to: at `places`, for which she takes her best pieces first and keeps no
  // jewels for the end, else at any.
  static void PlayBattle(const TopStylistBattleConfig& battle, const std::vector<int>& places,
                         std::vector<int>& hits) {
    const TopStylistTables::Rounds rounds = TopStylistTables::Get().RoundsOf(battle);
    // One rival fewer than the round has competitors, since she takes the place that is left.
    TopStylists all = TopStylistRivals::Invite(rounds.front()->competitors - 1);
    all.insert(all.begin(), MakeRef<TopStylistCompetitor>());
    all[0]->isPlayer = true;
    // If she is sent home early, the rounds she misses bring no hit, so a miss in one round can
    // also lower the counts of the later ones.
    for (std::size_t i = 0; i < rounds.size() && all[0]->status != TopStylistCompetitor::Out; ++i) {
      const bool isLast = i + 1 == rounds.size();
      for (const Ref<TopStylistCompetitor>& one : all) one->BeginRound();
      using enum DressCategory;
      std::vector<DressCategory> jewels{Necklace, Earrings, Bracelet};
      if (!places.empty())
        jewels = isLast ? std::vector<DressCategory>() : std::vector{Necklace, Earrings, Bracelet, Ring};
      const std::vector<std::string> look = DrawLook(*rounds[i], *all[0], !places.empty(), jewels);
      // Her score has to stand before the rivals are dressed, because the place they should leave
      // her is measured against her total.
      all[0]->SubmitRound(
          int(i) + 1,
          GameEntry::GetModule<ScoreManager>().GetCalculateTotalPower(look, rounds[i]->BonusTags()), look);
      // The upper bound is one lower in each round but the last, which keeps the last place from
      // being asked of her while she still has to go on.
      const int place =  // she goes on
          places.empty() ? GameRandom().Range(0, rounds[i]->competitors - !isLast) : places[i];
      TopStylistRivals::Dress(all, *rounds[i], int(i) + 1, place);
      hits[i] += PlaceOf(all) == place;
      ExpectDifferentClothes(all, rounds[i]->id);
      for (const Ref<TopStylistCompetitor>& one : all) one->CountRound();
      TopStylistRanking::Refresh(all);
      // After the last round there is no rounds[i + 1] to read a number of competitors from.
      if (!isLast) TopStylistRanking::SendHome(all, rounds[i + 1]->competitors);
    }
  }
};

TEST_F(TopStylistLooks, WithJewelsPay) {
  // 34 of 40 leaves room for six misses in each round.
  constexpr int runs = 40, expected = 34;
  GameRandom().Seed(11);
  for (const auto& [id, battle] : TopStylistTables::Get().topStylistBattleConfig) {
    // One count for each of three rounds. PlayBattle writes hits[i] unchecked, so a battle must
    // not have more rounds than this; with fewer, the unused count would stay 0 and fail.
    std::vector<int> hits(3);
    for (int run = 0; run < runs; ++run) PlayBattle(battle, {}, hits);
    for (std::size_t i = 0; i < hits.size(); ++i) EXPECT_GE(hits[i], expected) << id << " " << i + 1;
  }
}

// Her best pieces rest in the last round.
TEST_F(TopStylistLooks, AreGoodEnoughInTheFirstBattleWhateverComesFirst) {
  constexpr int runs = 40;
  GameRandom().Seed(11);
  std::vector<int> hits(3);
  // She is meant to come first, second and first again. The list needs one place for each round,
  // and here no run may miss.
  for (int run = 0; run < runs; ++run)
    PlayBattle(TopStylistTables::Get().topStylistBattleConfig.at("Sparkle"), {0, 1, 0}, hits);
  EXPECT_EQ(hits, std::vector<int>(3, runs));
}

}  // namespace

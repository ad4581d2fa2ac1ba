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

TEST_F(RivalsTest, MeetTheWishesOfTheEveningShow) {
  for (const auto& [id, round] : TopStylistTables::Get().topStylistRoundConfig)
    ExpectRivals(id, round.Requirements());
  for (const auto& [id, battle] : TopStylistTables::Get().topStylistBattleConfig)
    EXPECT_TRUE(TopStylistTables::Get().IsPlayable(battle)) << id;
}

struct TopStylistLooks : WholeGame {
  static std::vector<std::string> Owned(DressCategory kind, const TopStylistCompetitor& player) {
    std::vector<std::string> ids;
    for (const PropBagData* piece : GameEntry::PropManager().GetDressBagData(kind))
      if (piece->IsGained() && !player.resting.Find(piece->dress->id)) ids.push_back(piece->dress->id);
    return ids;
  }

  // At random, but all wishes are met: those for a theme by a garment.
  static std::vector<std::string> DrawLook(const TopStylistRoundConfig& round,
                                           const TopStylistCompetitor& player) {
    using enum DressCategory;
    std::vector<DressCategory> kinds{Shoes, Necklace, Earrings, Bracelet};
    const std::vector<RequirementConfig> wishes = round.Requirements();
    const auto isWished = [&](DressCategory kind) {
      return std::ranges::any_of(wishes,
                                 [kind](const RequirementConfig& wish) { return wish.category == kind; });
    };
    if (isWished(Shirt) || isWished(Skirt) || isWished(Pants) || isWished(Coat))
      kinds.insert(kinds.end(), {Shirt, isWished(Pants) ? Pants : Skirt});
    else
      kinds.push_back(Dress);
    for (const RequirementConfig& wish : wishes)
      if (wish.category != None && std::ranges::count(kinds, wish.category) == 0)
        kinds.push_back(wish.category);
    std::vector<std::string> look;
    for (const DressCategory kind : kinds) {
      std::vector<std::string> ids = Owned(kind, player), fitting = ids;
      std::erase_if(fitting, [&](const std::string& id) {
        return std::ranges::none_of(
            wishes, [&](const RequirementConfig& wish) { return wish.IsFit(*FindDress(id)); });
      });
      const std::string id = ListUtil::GetRandomItem(fitting.empty() ? ids : fitting);
      EXPECT_FALSE(id.empty()) << round.id << " asks for more than she owns";
      look.push_back(id);
    }
    return look;
  }

  static int PlaceOf(const TopStylists& all) {
    return int(std::ranges::count_if(all, [&](const Ref<TopStylistCompetitor>& one) {
      return one->status != TopStylistCompetitor::Out && one->TotalWithRound() > all[0]->TotalWithRound();
    }));
  }
};

TEST_F(TopStylistLooks, WithJewelsPay) {
  constexpr int runs = 40, expected = 34;
  GameRandom().Seed(11);
  for (const auto& [id, battle] : TopStylistTables::Get().topStylistBattleConfig) {
    const TopStylistTables::Rounds rounds = TopStylistTables::Get().RoundsOf(battle);
    std::vector<int> hits(rounds.size());
    for (int run = 0; run < runs; ++run) {
      TopStylists all = TopStylistRivals::Invite(rounds.front()->competitors - 1);
      all.insert(all.begin(), MakeRef<TopStylistCompetitor>());
      all[0]->isPlayer = true;
      for (std::size_t i = 0; i < rounds.size(); ++i) {
        const bool isLast = i + 1 == rounds.size();
        for (const Ref<TopStylistCompetitor>& one : all) one->BeginRound();
        const std::vector<std::string> look = DrawLook(*rounds[i], *all[0]);
        all[0]->SubmitRound(
            int(i) + 1, GameEntry::ScoreManager().GetCalculateTotalPower(look, rounds[i]->BonusTags()), look);
        const int place = GameRandom().Range(0, rounds[i]->competitors - !isLast);  // she goes on
        TopStylistRivals::Dress(all, *rounds[i], int(i) + 1, place);
        hits[i] += PlaceOf(all) == place;
        for (const Ref<TopStylistCompetitor>& one : all) one->CountRound();
        TopStylistRanking::Refresh(all);
        if (!isLast) TopStylistRanking::SendHome(all, rounds[i + 1]->competitors);
        if (all[0]->status == TopStylistCompetitor::Out) break;
      }
    }
    for (std::size_t i = 0; i < rounds.size(); ++i) EXPECT_GE(hits[i], expected) << rounds[i]->id;
  }
}

}  // namespace

// Every mission can be won with what a new player owns, and its stars are neither given away nor out of reach.
#include <map>

#include "engine/base/text.h"
#include "game/events/fashion_week/fashion_week_config.h"
#include "game/events/festival/festival_config.h"
#include "game/events/maze/maze_config.h"
#include "game/events/sorting/sorting_config.h"
#include "game/events/treasure/hidden_config.h"
#include "game/items/catalogue/prop_item_config_dress.h"
#include "game/items/inventory/game_prop_manager.h"
#include "game/items/inventory/price.h"
#include "game/items/scoring/score_manager.h"
#include "game/missions/client_mission_config.h"
#include "game/photo/event_selfie/event_selfie_module.h"
#include "tests/game/whole_game.h"

// The tests share one search. Of picks the pieces of a kind that may be used, Slots arranges them
// into places on the body, and Find takes one entry from each slot while keeping a single look for
// each state of the wishes. The tests then compare the total with the scores that a mission asks
// for.
class Balance : public WholeGame {
 protected:
  static constexpr int seasonFrom = 22;  // the place of 1101 in the chain
  using Pieces = std::vector<const PropItemConfig_Dress*>;
  struct Look {
    int score = 0;
    std::string ids;  // for the message
  };

  static bool IsOwned(const PropItemConfig_Dress& piece) {
    return GameEntry::GetModule<GamePropManager>().GetItemBagData(piece.id)->IsGained();
  }
  // A piece passes when she owns it, when canBuy is set and it is cheap, or when it belongs to the
  // lent collection. The bag entry of each piece is read without a check, so each dress in the
  // table needs one.
  static Pieces Of(DressCategory kind, bool canBuy, const std::string& lent) {
    Pieces pieces;
    for (const PropItemConfig_Dress* piece :
         GameEntry::GetModule<GamePropManager>().GetDressConfigData(kind)) {
      const std::optional<Price> price = PriceOf(*piece);
      // The limit is inclusive: 600 coins pass, 601 don't. Pieces without a price or with one in
      // another currency never count as cheap.
      const bool isCheap = canBuy && price && price->currency == PropID::SoftCurrency && price->count <= 600;
      // Without the test for an empty name, a mission that lends nothing would lend each piece
      // that has no collection.
      const bool isLent = !lent.empty() && piece->collectionId == lent;
      if (IsOwned(*piece) || isCheap || isLent) pieces.push_back(piece);
    }
    return pieces;
  }

  // What can be worn together: one entry of each slot.
  static std::vector<std::vector<Pieces>> Slots(const ClientMissionConfig& mission, bool canBuy) {
    // The first slot covers the body and the second the feet. Neither gets an empty entry, so a
    // look can't go without them.
    std::vector<std::vector<Pieces>> slots(2);
    for (const PropItemConfig_Dress* dress : Of(DressCategory::Dress, canBuy, mission.providedCollectionID))
      slots[0].push_back({dress});
    // A shirt and what goes below it form one entry, so that neither is worn alone or along with a
    // dress. Three shirts, two skirts and one pair of pants make 3 * 2 + 3 * 1 = 9 entries.
    for (const DressCategory lower : {DressCategory::Skirt, DressCategory::Pants})
      for (const PropItemConfig_Dress* shirt : Of(DressCategory::Shirt, canBuy, mission.providedCollectionID))
        for (const PropItemConfig_Dress* piece : Of(lower, canBuy, mission.providedCollectionID))
          slots[0].push_back({shirt, piece});
    for (const PropItemConfig_Dress* shoes : Of(DressCategory::Shoes, canBuy, mission.providedCollectionID))
      slots[1].push_back({shoes});
    // The slots grow with the place in the chain: 3 before mission 3, 9 from there on and 15 from
    // mission 6.
    std::vector<DressCategory> others = {DressCategory::Coat};
    if (mission.missionIndex >= 3)
      others.insert(others.end(), {DressCategory::Bag, DressCategory::Earrings, DressCategory::Necklace,
                                   DressCategory::Ring, DressCategory::Bracelet, DressCategory::Shades});
    if (mission.missionIndex >= 6)
      others.insert(others.end(),
                    {DressCategory::HairStyle, DressCategory::HairColor, DressCategory::Lipstick,
                     DressCategory::EyeMakeup, DressCategory::Blush, DressCategory::Nails});
    for (const DressCategory kind : others) {
      // The empty entry stands for wearing nothing of this kind, so these slots never rule out a
      // look.
      slots.push_back({{}});
      for (const PropItemConfig_Dress* piece : Of(kind, canBuy, mission.providedCollectionID))
        slots.back().push_back({piece});
    }
    return slots;
  }

  // The outfit worth most, or least, that covers her and meets all wishes; 0 when there is none.
  static Look Find(const ClientMissionConfig& mission, bool isBest, int mostBought = 0) {
    const std::vector<RequirementConfig> wishes = mission.Requirements();
    // The key has one counter for each wish and a last one for what is bought. With two wishes the
    // search starts from {0, 0, 0} and a bare look worth 0.
    std::map<std::vector<int>, Look> looks = {
        {std::vector<int>(wishes.size() + 1), {}}};  // by what is met and bought
    for (const std::vector<Pieces>& slot : Slots(mission, mostBought > 0)) {
      // Each slot builds a new map from the old one. Writing into the same map would let a look
      // take two entries of one slot.
      std::map<std::vector<int>, Look> next;
      for (const auto& [state, look] : looks) {
        for (const Pieces& pieces : slot) {
          std::vector<int> now = state;
          Look dressed = look;
          std::vector<std::string> ids;
          for (const PropItemConfig_Dress* piece : pieces) {
            // The counter stops at what the wish needs: three fitting pieces for a wish of two
            // still give 2. Looks that differ only in surplus thus share a state, which keeps the
            // map small.
            for (std::size_t i = 0; i < wishes.size(); ++i)
              if (wishes[i].IsFit(*piece)) now[i] = std::min(now[i] + 1, wishes[i].NeedCount());
            if (!IsOwned(*piece) && piece->collectionId != mission.providedCollectionID) ++now.back();
            ids.push_back(piece->id);
            dressed.ids += piece->id + " ";
          }
          // The last counter never falls, so a look above the limit can be dropped at once.
          if (now.back() > mostBought) continue;
          // Each entry is scored by itself and added up. Since no later slot changes the points of
          // an earlier one here, one look for each state is enough to find the extreme.
          dressed.score += GameEntry::GetModule<ScoreManager>()
                               .GetCalculateTotalPower(ids, mission.BonusTags())
                               .totalScore;
          const auto [place, isNew] = next.try_emplace(now, dressed);
          // For the best look 300 replaces 250, for the least 250 replaces 300. On a tie the score
          // is the same whichever stays.
          if (!isNew && (dressed.score > place->second.score) == isBest) place->second = dressed;
        }
      }
      // A slot without entries leaves this map empty, and Find then ends with a score of 0.
      looks = std::move(next);
    }
    Look found;
    for (const auto& [state, look] : looks) {
      bool isMet = true;
      for (std::size_t i = 0; i < wishes.size(); ++i) isMet &= state[i] >= wishes[i].NeedCount();
      // A score of 0 means that nothing has been found yet, so the first look that meets the
      // wishes is taken whatever it is worth.
      if (isMet && (found.score == 0 || (look.score > found.score) == isBest)) found = look;
    }
    return found;
  }
};

TEST_F(Balance, StarsAreInReachAndNotForFree) {
  for (const auto& [id, mission] :
       StaticDataService<ClientMissionConfigJson>::Instance().GameData.clientMissionConfig) {
    if (mission.missionIndex == 0) continue;
    const Look best = Find(mission, true);
    const std::string about = Format("{0}: {1}({2})", id, best.ids, best.score);
    EXPECT_GT(best.score, 0) << id << ": nothing owned meets its wishes";
    // A quarter is left as room for a weaker choice: with a best look of 1200, the first star may
    // ask for 900 at most.
    EXPECT_LE(mission.requireScore, best.score * 0.75) << about;
    if (mission.missionIndex <= 4) {  // a lost one would strand the guides
      // Even the poorest outfit that meets the wishes has to pass. If there is none, the 0 from
      // Find fails here as well, unless the mission asks for no score.
      const Look least = Find(mission, false);
      EXPECT_GE(least.score, mission.requireScore) << id << ": " << least.ids;
    }
    if (mission.ignoreStar) continue;
    // From the season on, the third star has to lie above what she owns at the start. The checks
    // below are for the missions before it.
    if (mission.missionIndex >= seasonFrom) {
      EXPECT_GT(mission.requireScore3, best.score) << about;
      continue;
    }
    EXPECT_LE(mission.requireScore2, best.score * 0.95) << about;
    if (mission.missionIndex <= 12) {
      EXPECT_LE(mission.requireScore3, best.score) << about;
    } else if (mission.requireScore3 > best.score) {
      // After mission 12 the third star may need up to two cheap pieces. This wider search runs
      // only when what she owns falls short.
      const Look bought = Find(mission, true, 2);
      EXPECT_LE(mission.requireScore3, bought.score) << id << ": " << bought.ids;
    }
  }
}

// From the first chapter on, the second and third star want stars on her clothes, too.
TEST_F(Balance, TheSeasonIsWonWithStarsOnWhatCoinsBuy) {
  // Gives one of each owned or cheap piece at the given star. The cheap ones are then owned, which
  // is why Find needs no allowance for buying below.
  const auto bringTo = [](int star) {
    for (const PropItemConfig_Dress* piece :
         GameEntry::GetModule<GamePropManager>().GetAllDressConfigList()) {
      const std::optional<Price> price = PriceOf(*piece);
      const bool isCheap = price && price->currency == PropID::SoftCurrency && price->count <= 600;
      if (IsOwned(*piece) || isCheap) GameEntry::GetModule<GamePropManager>().SetItem(piece->id, 1, star);
    }
  };
  for (const int star : {2, 3}) {
    // The second star is tried with pieces of four stars and the third with five. The second round
    // raises the same pieces again.
    bringTo(star + 2);
    for (const auto& [id, mission] :
         StaticDataService<ClientMissionConfigJson>::Instance().GameData.clientMissionConfig)
      if (mission.missionIndex >= seasonFrom) {
        const Look best = Find(mission, true);
        EXPECT_LE(mission.ScoreOf(star), best.score) << id << ": " << best.ids;
      }
  }
}

// Events lend their collection for a photo.
TEST_F(Balance, PhotosOfEventsAreWonWithWhatIsLent) {
  const auto check = [](const auto& events) {
    for (const auto& [id, event] : events) {
      const auto& missions = StaticDataService<EventSelfieMissionConfigJson>::Instance().GameData;
      const ClientMissionConfig* row = missions.eventSelfieMissionConfig.Find(id);
      if (!row) continue;
      // A copy, as the collection and the index are set for this check only and the table has to
      // stay as it ships.
      ClientMissionConfig mission = *row;
      mission.providedCollectionID = event.CollectionId;
      mission.missionIndex = 100;  // all can be worn by then
      const Look best = Find(mission, true);
      const std::string about = Format("{0}: {1}({2})", id, best.ids, best.score);
      // With a best look of 1000, the first star asks for 500 at most, the second for 550 to 750
      // and the third for 850 to 950.
      EXPECT_LE(mission.requireScore, best.score * 0.5) << about;
      EXPECT_LE(mission.requireScore2, best.score * 0.75) << about;
      EXPECT_GE(mission.requireScore2, best.score * 0.55) << about;
      EXPECT_LE(mission.requireScore3, best.score * 0.95) << about;
      EXPECT_GE(mission.requireScore3, best.score * 0.85) << about;
    }
  };
  check(StaticDataService<FashionWeekConfigJson>::Instance().GameData.fashionWeekConfig);
  check(StaticDataService<FestivalEventConfigJson>::Instance().GameData.festivalEventConfig);
  check(StaticDataService<MazeEventConfigJson>::Instance().GameData.mazeEventConfig);
  check(StaticDataService<HiddenConfigJson>::Instance().GameData.hiddenEventConfig);
  check(StaticDataService<SortingConfigJson>::Instance().GameData.sortingEventConfig);
}

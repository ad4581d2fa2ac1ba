// Who always puts on what is listed first still dresses her clients differently.
#include <map>

#include "game/core/saving/storage_manager.h"
#include "game/dressup/dressup_save_data.h"
#include "game/dressup/lists/dressup_lists.h"
#include "game/items/catalogue/prop_item_config_dress.h"
#include "game/missions/mission_manager.h"
#include "tests/game/whole_game.h"

struct FirstPiece : WholeGame {
  // Gives the id of the first piece in the recommended section, or in the owned one if the former
  // is empty or starts with something she would have to buy. No such piece gives an empty id.
  static std::string In(DressupLists& lists, DressCategory kind) {
    const DressupLists::Sections sections = lists.Of(kind);
    for (const auto* section : {&sections.recommended, &sections.owned})
      if (!section->empty() && section->front()->IsOwned()) return section->front()->dress->id;
    return "";
  }
};

TEST_F(FirstPiece, IsNotAlwaysTheSameCoat) {
  // 45 clients with at most 10 times the same coat need at least five different ones. Turns
  // without a coat are counted together under the empty id.
  constexpr int clients = 45, most = 10;
  MissionManager& missions = GameEntry::GetModule<MissionManager>();
  std::map<std::string, int> worn;
  for (int i = 0; i < clients; ++i) {
    ClientMission& next = *missions.Missions().front();
    missions.Accept(next);
    const ClientMissionConfig& wishes = next.Config();
    DressupLists lists(
        {.requirements = wishes.Requirements(), .bonusTags = wishes.BonusTags(), .lent = next.Lent()});
    const std::string coat = In(lists, DressCategory::Coat);
    ++worn[coat];
    // The outfit is remembered before the next client's lists are made, so each choice is made
    // with the earlier ones on record.
    GameEntry::GetModule<StorageManager>().Edit().dressupData->Remember(
        {In(lists, DressCategory::Dress), In(lists, DressCategory::Shoes), coat});
    // Finishing with the best score moves the missions on, so that the next turn finds another
    // client in front.
    missions.Finish(next, wishes.ScoreOf(wishes.MostStars()));
  }
  for (const auto& [coat, times] : worn) EXPECT_LE(times, most) << coat;
}

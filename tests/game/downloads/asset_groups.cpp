// What a card fetches before its mission begins.
#include "game/downloads/asset_groups.h"

#include "game/missions/mission_manager.h"
#include "tests/game/whole_game.h"

// Checks every mission in the real data both ways: a photo mission's card must bring the studio's
// pictures, and no other card may.
TEST_F(WholeGame, OnlyTheCardOfAPhotoMissionFetchesItsStudio) {
  for (const auto& [id, mission] :
       StaticDataService<ClientMissionConfigJson>::Instance().GameData.clientMissionConfig) {
    // One group among those of the card is enough.
    const auto hasStudio = [](const Ref<AssetGroup>& group) {
      return std::ranges::count(group->AssetIds, "pictures/selfie_studio") > 0;
    };
    EXPECT_EQ(std::ranges::any_of(AssetGroups::Card(id), hasStudio),
              mission.missionType == MissionType::Selfie)
        << id;
  }
}

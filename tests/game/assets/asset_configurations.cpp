/*
 * Reads small catalogues from JSON and checks what the lookups by id, key, group and label find,
 * then how an event's assets are put together and how names and priorities of generated groups are
 * made. Lookups that find nothing give an empty result and don't throw.
 */
#include "game/assets/game/asset_configurations.h"

#include <gtest/gtest.h>

#include "engine/base/json.h"
#include "game/assets/game/game_asset_util.h"

using Ids = std::vector<std::string>;

TEST(AssetConfigurations, OfTwoAssetsWithOneNameTheFirstIsFound) {
  AssetConfigurations catalogue;
  ReadJson(R"({"assets":[
    {"id":"a","guid":"1","aaGroup":"UI","labels":["x","x"]},
    {"id":"a","guid":"2","aaGroup":"Lost","labels":["lost"]},
    {"id":"","guid":"3","aaGroup":"Lost"},
    {"id":"b","priority":7,"guid":"1","aaGroup":"UI","unknown":1}]})",
           catalogue);
  // The list keeps all four entries; just the lookups leave out the second "a" and the one without
  // an id, together with their groups and labels.
  EXPECT_EQ(catalogue.assets.size(), 4u);
  EXPECT_EQ(catalogue.GetAssetById("a")->guid, "1");
  // "b" has the same guid, and here too the first one wins. It still counts in its group, which
  // therefore has two.
  EXPECT_EQ(catalogue.GetAssetByKey("1")->id, "a");
  EXPECT_FALSE(catalogue.GetAssetByKey("2"));
  EXPECT_EQ(catalogue.GetAssetsByGroupId("UI")->size(), 2u);
  // A label given twice lists its asset once.
  EXPECT_EQ(catalogue.GetAssetsByLabel("x")->size(), 1u);
  EXPECT_FALSE(catalogue.GetAssetsByLabel("lost"));
  EXPECT_EQ(catalogue.AllGroupIds(), Ids{"UI"});
  EXPECT_FALSE(AssetConfigurations().GetAssetById("a"));
}

TEST(AssetConfigurations, AnEventsEntryAlsoNeedsWhatAllNeed) {
  EventAssetConfigurations events;
  ReadJson(
      R"({"eventInfos":[{"eventId":"Maze","generalAssetIds":["g"],"entryInfos":[{"index":1,"assetIds":["a","b"]}]}]})",
      events);
  EXPECT_EQ(events.GetEventAssetIds("Maze", 1), (Ids{"a", "b", "g"}));
  // An unknown index still gets the general assets, an unknown event gets nothing.
  EXPECT_EQ(events.GetEventAssetIds("Maze", 2), Ids{"g"});
  EXPECT_EQ(events.GetEventAssetIds("Wheel", 1), Ids());
}

TEST(GameAssetUtil, NamesAndRanksPreparedGroups) {
  using namespace GameAssetUtil;
  // An empty last part leaves no underscore behind.
  EXPECT_EQ(GenerateMissionGroupAssetGroupId(3, "m", ""), "missionGroup_3_m");
  EXPECT_EQ(GenerateSingleMissionAssetGroupId(3, "m", "client"), "singleMission_3_m_client");
  EXPECT_EQ(GenerateBagDefaultConfigPriority(true, true), 111);
  EXPECT_EQ(GenerateMissionPriority(5, true, false), 45);
  EXPECT_TRUE(IsGeneratedLocalAAGroup("LevelGroup_12"));
  EXPECT_FALSE(IsGeneratedLocalAAGroup("AvatarAnimator"));
}

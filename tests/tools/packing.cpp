#include "tools/pack_assets/packing.h"

#include <gtest/gtest.h>
#include <unistd.h>

#include "engine/assets/asset_catalogue.h"
#include "engine/assets/bundle.h"
#include "engine/base/checksum.h"
#include "engine/base/json.h"
#include "engine/base/text.h"
#include "engine/base/type_info.h"
#include "engine/device/files.h"
#include "game/assets/game/asset_configurations.h"
#include "game/downloads/collect/asset_tables.h"

namespace {

class PackingTest : public testing::Test {
 protected:
  PackingTest() {
    Write("rules/groups.json", R"({"groups":[
      {"files":"sprites/sprites.json","kind":"Sprite","group":"UI"},
      {"files":"sounds/far/","kind":"AudioClip","group":"Audio_Remote","priority":3,"isRemote":true}]})");
    for (const TypeInfo::Field& table : AssetTables::Info().fields)
      Write("content/_GameData/" + std::string(table.name) + ".json", "{}");
    Write("rules/events.json", "{}");
    Write("content/sprites/sprites.json", R"({"sprites":{"ui/card":{},"icons/hat 1.5":{}}})");
    Write("content/sounds/far/sea.ogg", "waves");
  }
  ~PackingTest() override { Files::DeleteFolder(folder); }
  void Write(const std::string& path, const std::string& text) { Files::Write(folder + "/" + path, text); }
  std::string Read(const std::string& path) {
    std::string text;
    EXPECT_TRUE(Files::Read(folder + "/" + path, text)) << path;
    return text;
  }
  void Pack() { PackAssets(folder + "/rules", folder + "/content", folder + "/remote"); }
  const std::string folder = testing::TempDir() + "packing-" + std::to_string(getpid());
};

TEST_F(PackingTest, ListsWhatShipsAndBundlesTheRest) {
  Pack();
  const AssetCatalogue shipped = AssetCatalogue::Parse(Read("content/asset_system/shipped_assets.json"));
  ASSERT_EQ(shipped.assets.size(), 2u);
  EXPECT_EQ(shipped.assets[0].keys.front(), "ui/card");
  const std::string list = Read("remote/remote_assets.json");
  EXPECT_EQ(Read("remote/remote_assets.checksum"), Checksum(list));
  const AssetBundle bundle = AssetCatalogue::Parse(list).bundles.at(0);
  EXPECT_EQ(Read("remote/" + bundle.FileName() + ".bundle"), PackBundle({{"sounds/far/sea.ogg", "waves"}}));

  Write("content/sounds/far/sea.ogg", "storm");
  Pack();
  EXPECT_EQ(Files::List(folder + "/remote").size(), 3u);  // the old bundle is gone
}

TEST_F(PackingTest, ShipsTheFirstDayAndBundlesEachOtherThingAlone) {
  const std::string rules = R"({"ships":{"untilLevel":1},"groups":[
      {"files":"models/","kind":"Model","group":"GROUP","idPrefix":"models/","isRemote":true,"cut":"Things"},
      {"files":"sprites/icons/","kind":"Sprite","group":"GROUP","isRemote":true,"cut":"Things"},
      {"files":"faces/","kind":"PictureFile","group":"People","idPrefix":"faces/","isRemote":true,"cut":"Things"}]})";
  Write("rules/groups.json", Replace(rules, "GROUP", "Wardrobe"));
  Write("content/_GameData/propConfigDress.json",
        R"({"hat":{"id":"hat","clothesType":"Coat"},"gown":{"id":"gown","clothesType":"Dress"}})");
  Write("content/_GameData/bagDefaultConfig.json", R"({"hat":{"id":"hat"}})");
  Write("content/_GameData/avatarConfig.json", R"({"greta":{"id":"greta","clothes":["gown"]}})");
  Write("content/_GameData/clientConfig.json", R"({"c":{"id":"c","clientRes":"greta"}})");
  Write("content/_GameData/stylistXpConfig.json",
        R"({"1":{"id":"1","level":1},"4":{"id":"4","level":4,"cumulativeXp":10}})");
  Write("content/_GameData/clientMissionConfig.json",
        R"({"a":{"id":"a"},"b":{"id":"b","missionIndex":1,"clientId":"c"}})");
  Write("content/_GameData/clientMissionRewardConfig.json",
        R"({"a":{"id":"a","star1":[{"rewardId":"StylistPoint","count":10}]}})");
  for (const char* file : {"models/Body.model", "models/hat.model", "models/gown.model",
                           "faces/greta_smile.png", "faces/greta_sad.png", "sprites/icons/hat.sprite",
                           "sprites/icons/gown.sprite", "sprites/icons/coin.sprite"})
    Write(std::string("content/") + file, file);
  Pack();
  const AssetCatalogue shipped = AssetCatalogue::Parse(Read("content/asset_system/shipped_assets.json"));
  std::string names;
  for (const AssetEntry& asset : shipped.assets) names += asset.keys.front() + " ";
  // What belongs to nothing alone, and what she has from the start.
  EXPECT_EQ(names, "models/Body models/hat icons/coin icons/hat ");
  const AssetCatalogue remote = AssetCatalogue::Parse(Read("remote/remote_assets.json"));
  ASSERT_EQ(remote.bundles.size(), 2u);
  EXPECT_EQ(remote.bundles[0].name + " " + remote.bundles[1].name, "gown greta");
  std::string gown;
  for (const AssetEntry& asset : remote.assets)
    if (asset.bundle == 0) gown += asset.file + " ";
  EXPECT_EQ(gown, "models/gown.model sprites/icons/gown.sprite ") << "an icon travels with its piece";
  EXPECT_EQ(
      Read("content/asset_system/asset_configurations_level.json").find("models/gown") != std::string::npos,
      true);  // whom a player meets there
  EXPECT_EQ(Read("content/asset_system/asset_configurations_level_S43_G.json"),
            Read("content/asset_system/asset_configurations_level.json"));  // players of that experiment, too

  Write("rules/groups.json", Replace(rules, "GROUP", "Default Local Group"));
  EXPECT_ANY_THROW(Pack());  // every start would wait for the gown
}

TEST_F(PackingTest, BundlesEachPictureAloneThatDoesNotShip) {
  Write("rules/groups.json", R"({"ships":{"assets":["pictures/cat"]},"groups":[
      {"files":"pictures/","kind":"PictureFile","group":"Pictures","idPrefix":"pictures/","isRemote":true,"cut":"Each"}]})");
  for (const char* file : {"cat", "lake", "wool"}) Write(Format("content/pictures/{0}.png", file), file);
  Pack();
  const AssetCatalogue remote = AssetCatalogue::Parse(Read("remote/remote_assets.json"));
  ASSERT_EQ(remote.bundles.size(), 2u);
  EXPECT_EQ(remote.bundles[0].name + " " + remote.bundles[1].name, "pictures_lake pictures_wool");
}

TEST_F(PackingTest, LetsALineTakeSomeFilesOfAFolderAndTheNextOneTheRest) {
  Write("rules/events.json", R"({"eventInfos":[{"eventId":"Maze","assetIds":["lake*"]}]})");
  const std::string rules = R"({"groups":[
      {"files":"pictures/","names":["lake"],"kind":"PictureFile","group":"Sea","isRemote":true,"cut":"Each"},
      {"files":"pictures/","kind":"PictureFile","group":"Rest","isRemote":true,"cut":"Each"}]})";
  for (const char* file : {"lake", "lake_card", "wool"})
    Write(Format("content/pictures/{0}.png", file), file);
  Write("rules/groups.json", rules);
  Pack();
  AssetConfigurations catalogue;
  ReadJson(Read("content/asset_system/asset_configurations.json"), catalogue);
  std::string groups;
  for (const Asset& asset : catalogue.assets) groups += asset.aaGroup + " ";
  EXPECT_EQ(groups, "Sea Sea Rest ");
  EXPECT_NE(Read("content/asset_system/asset_configurations_event.json").find("\"lake_card\""),
            std::string::npos);
  Write("rules/groups.json", Replace(rules, "\"lake\"", "\"beach\""));
  EXPECT_ANY_THROW(Pack());  // whoever waits for that group would wait for nothing
}

TEST_F(PackingTest, RefusesListsThatCantBeTrue) {
  Write("rules/events.json", R"({"eventInfos":[{"eventId":"Maze","generalAssetIds":["far/lake"]}]})");
  EXPECT_ANY_THROW(Pack());
  Write("rules/events.json", "{}");
  Write("content/sounds/far/sea.mp3", "the same id");
  EXPECT_ANY_THROW(Pack());
}

}  // namespace

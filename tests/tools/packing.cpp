#include "tools/pack_assets/packing.h"

#include <gtest/gtest.h>
#include <unistd.h>

#include "engine/assets/asset_catalogue.h"
#include "engine/assets/bundle.h"
#include "engine/base/checksum.h"
#include "engine/device/files.h"

namespace {

class PackingTest : public testing::Test {
 protected:
  PackingTest() {
    Write("rules/groups.json", R"({"groups":[
      {"files":"sprites/sprites.json","kind":"Sprite","group":"UI"},
      {"files":"sounds/far/","kind":"AudioClip","group":"Audio_Remote","priority":3,"isRemote":true}]})");
    Write("rules/levels.json", R"({"levelInfos":[{"level":2,"assetIds":["far/sea"]}]})");
    Write("rules/events.json", "{}");
    Write("content/sprites/sprites.json", R"({"sprites":{"ui/card":{},"icons/hat 1.5":{}}})");
    Write("content/sounds/far/sea.wav", "waves");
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
  EXPECT_EQ(Read("remote/" + bundle.FileName() + ".bundle"), PackBundle({{"sounds/far/sea.wav", "waves"}}));

  Write("content/sounds/far/sea.wav", "storm");
  Pack();
  EXPECT_EQ(Files::List(folder + "/remote").size(), 3u);  // the old bundle is gone
}

TEST_F(PackingTest, RefusesListsThatCantBeTrue) {
  Write("rules/levels.json", R"({"levelInfos":[{"level":2,"assetIds":["far/lake"]}]})");
  EXPECT_ANY_THROW(Pack());
  Write("rules/levels.json", "{}");
  Write("content/sounds/far/sea.ogg", "the same id");
  EXPECT_ANY_THROW(Pack());
}

}  // namespace

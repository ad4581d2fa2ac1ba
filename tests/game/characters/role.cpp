// People: what they wear after quick changes, what is left of a look that can't be loaded whole, and how they move.
#include "game/characters/role/role.h"

#include "engine/draw/model_file.h"
#include "engine/scene/scene_object.h"
#include "game/assets/module/asset_manager.h"
#include "game/characters/role/role_factory.h"
#include "tests/game/whole_game.h"

// Starts changes of clothes, lets frames pass, and reads from Look what the role ended up with.
// The tests cover wishes that overtake one another, ids that don't exist, and a model whose
// loading fails. A task's result is read after the frames that let it finish.
TEST_F(WholeGame, TheLastOfThreeQuickTapsIsWorn) {
  Role& her = *Home::Player();
  for (const char* dress : {"dress_0001_01", "dress_0017_01", "dress_0003_01"}) her.Wear({dress}).Forget();
  for (int i = 0; i < 90; ++i) {
    Frames(1);
    // Checked after every single frame, because old clothes must stay on until the new ones can
    // take their place.
    ASSERT_TRUE(her.Covered().upper && her.Covered().lower) << "bare in frame " << i;
  }
  EXPECT_EQ(her.Look().Of(DressCategory::Dress), "dress_0003_01");
  EXPECT_EQ(her.Look().Of(DressCategory::Shirt), "");
}

TEST_F(WholeGame, WhatNoLongerExistsIsLeftOut) {
  const Task<Ref<Role>> making =
      RoleFactory::Create("mila", {"Dress_TieredBoho", "Dress_SoldLastYear"}, MorphyType::Fat);
  Frames(60);
  ASSERT_TRUE(making.IsDone());
  const Ref<Role> mila = making.Result();
  ASSERT_TRUE(mila);
  EXPECT_EQ(mila->Look().Ids(), std::vector<std::string>{"Dress_TieredBoho"});

  const Task<Ref<Role>> copying = RoleFactory::Copy(mila);
  // Runs during the same frames as the copy. Failing must give a null role and leave no object
  // behind in the scene.
  const Task<Ref<Role>> nobody = RoleFactory::Create("nobody");
  Frames(60);
  ASSERT_TRUE(copying.Result());
  EXPECT_EQ(copying.Result()->Look(), mila->Look());
  EXPECT_EQ(copying.Result()->Shape(), MorphyType::Fat);
  EXPECT_FALSE(nobody.Result());
  EXPECT_FALSE(Scenes::FindObject("nobody"));
}

TEST_F(WholeGame, HerOwnPieceTakesThePlaceOfOneThatCannotBeLoaded) {
  // Static, because the lambda below captures nothing and can still reach it that way.
  static AssetSource<Model> usual;
  usual = std::exchange(AssetSourceOf<Model>(), [](const AssetLoadHandle<Model>& load) {
    load.AssetId() == "models/Dress_SatinSlip" ? load.Finish(nullptr) : usual(load);
  });
  const Task<Ref<Role>> making =
      RoleFactory::Create("mila", {"Dress_SatinSlip", "Shoes_SatinPump"}, MorphyType::Normal);
  Frames(60);
  // Put back before anything is asserted: a failed ASSERT leaves the test at once, and later tests
  // would go on with the failing source.
  AssetSourceOf<Model>() = usual;
  ASSERT_TRUE(making.Result());
  EXPECT_EQ(making.Result()->Look().Of(DressCategory::Dress), "Dress_TieredBoho");
  EXPECT_EQ(making.Result()->Look().Of(DressCategory::Shoes), "Shoes_SatinPump");

  // The failure must not be remembered, or the dress could never be worn after one bad load.
  const Task<bool> again = making.Result()->Wear({"Dress_SatinSlip"});
  Frames(60);
  EXPECT_TRUE(again.Result()) << "the next try loads anew";
}

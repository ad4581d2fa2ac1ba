// What clothes bring along: wings that hang on her back and follow their ribbon.
#include "game/characters/extras/attachments.h"

#include "engine/scene/scene_object.h"
#include "engine/space/model_renderer.h"
#include "game/characters/extras/cloth_extra_manager.h"
#include "game/characters/role/avatar_dress_data.h"
#include "game/characters/role/role_factory.h"
#include "game/home/game_main_manager.h"
#include "tests/game/whole_game.h"

// Dresses people in pieces that bring wings, lets frames pass so that the tasks behind Wear, Copy,
// Create and CreatePlayer can finish, and then looks for the wings. The first two tests search
// below the player's chest bone, while the last asks the Attachments service of a manager that it
// starts with faulty settings of its own. Results are read after Frames because the tasks of Wear
// are forgotten and nothing else waits for them.
static const std::string tutu = "Dress_BalletTutu";

// Null when nobody sees them.
static SceneObject* WingsOf(const Role& role) {
  SceneObject* wings = role.Bones()->Bone("Chest")->Find("wings");
  // Missing wings and inactive ones give the same answer, so a false result doesn't tell whether
  // they were taken off or merely hidden.
  return wings && wings->IsActive() ? wings : nullptr;
}

TEST_F(WholeGame, WingsComeAndGoWithTheirDress) {
  Role& player = *Home::Player();
  player.Wear({tutu}).Forget();
  Frames(60);
  ASSERT_TRUE(WingsOf(player));
  EXPECT_EQ(WingsOf(player)->GetAllInChildren<ModelRenderer>().size(), 2u);
  player.Wear({"dress_0001_01"}).Forget();
  Frames(60);
  EXPECT_FALSE(WingsOf(player));
}

TEST_F(WholeGame, HiddenWingsStayHiddenOnCopiesAndAfterTheNextStart) {
  Role& player = *Home::Player();
  player.Wear({tutu}).Forget();
  Frames(60);
  // No frames run before the next check: hiding has to work at once, on wings that already hang
  // there.
  player.ShowOrnament(DressCategory::Dress, false);
  EXPECT_FALSE(WingsOf(player));
  const Task<Ref<Role>> copying = RoleFactory::Copy(&player);
  Frames(60);
  ASSERT_TRUE(copying.Result());
  EXPECT_EQ(copying.Result()->ShowsOrnament(DressCategory::Dress), false);
  EXPECT_FALSE(WingsOf(*copying.Result()));

  // Saving has to come before CreatePlayer, since the new player learns from the saved data that
  // her ornament is hidden. She is fetched anew through Home::Player() below, not through the
  // older reference.
  AvatarDressData::Save(player);
  const Task<> again = GameMainManager::Instance()->CreatePlayer();
  Frames(60);
  EXPECT_EQ(Home::Player()->ShowsOrnament(DressCategory::Dress), false);
  EXPECT_FALSE(WingsOf(*Home::Player()));
}

TEST_F(WholeGame, MistakesInTheSettingsKeepNothingElseOffHer) {
  const Ref<ClothExtraManager> extras = MakeRef<ClothExtraManager>();
  // The tutu names the bone Tail first and Chest second, yet nothing may hang on her for it. The
  // coat has room 0.1 and then 0.2, and 0.1 wins.
  extras->Start({.attachments = {{tutu, "Tail", "attachments/wings", true},
                                 {tutu, "Chest", "attachments/wings", true},
                                 {"dress_0001_01", "Hips", "attachments/wings", false}},
                 .tunings = {{"Coat_TeddyBear", {{"Skirt", 0.1f}}}, {"Coat_TeddyBear", {{"Skirt", 0.2f}}}}});
  EXPECT_EQ(extras->RoomOf("Coat_TeddyBear", {"Skirt_CityPencil"}), 0.1f) << "the first entry counts";
  const Task<Ref<Role>> making = RoleFactory::Create("mila", {tutu}, MorphyType::Normal);
  Frames(60);
  const Role& mila = *making.Result();
  const Attachments& attachments = *extras->GetService<Attachments>();
  EXPECT_FALSE(attachments.Of(mila, tutu)) << "she has no such bone";
  making.Result()->Wear({"dress_0001_01"}).Forget();
  Frames(60);
  EXPECT_TRUE(attachments.Of(mila, "dress_0001_01"));
}

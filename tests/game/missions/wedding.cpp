// The wedding leaves the stage as any farewell does: the guests go home, and the player stands where she belongs.
#include "game/missions/wedding.h"

#include "game/characters/role/role_factory.h"
#include "game/common/stage/stage.h"
#include "tests/game/whole_game.h"

TEST_F(WholeGame, TheWeddingEndsWithAnEmptyStage) {
  const Task<Ref<Role>> coming = RoleFactory::Create("mila");
  while (!coming.IsDone()) Frames(1);
  Stage::Current()->Enter(Stage::Client, coming.Result());
  Stage::Current()->Show(Stage::Client, true);
  Stage::Current()->Show(Stage::Player, false);
  const Task<> wedding = Wedding("1812_feast", coming.Result(), true);
  std::size_t most = 0;
  for (int i = 0; i < 60 * 60 && !wedding.IsDone(); ++i) {
    Frames(1);
    most = std::max(most, Scenes::FindComponents<Role>().size());
  }
  ASSERT_EQ(wedding.Status(), TaskStatus::Succeeded);
  EXPECT_EQ(most, 5u);  // the bride, the player and three friends
  Frames(60);
  EXPECT_EQ(Scenes::FindComponents<Role>().size(), 1u);  // the bride; the player is shown again at home
  EXPECT_EQ(Home::Player()->Owner()->Parent(), Stage::Current()->playerRoot.Get());
  EXPECT_TRUE(Stage::Current()->adviserRoot->IsActive());
}

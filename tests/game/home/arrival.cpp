// The home opens whatever happens to the player's character, and tries again.
#include "game/characters/role/avatar_dress_data.h"
#include "game/core/saving/storage_manager.h"
#include "game/home/game_main_manager.h"
#include "game/home/menu/game_menu_view.h"
#include "tests/game/whole_game.h"

TEST_F(WholeGame, TheHomeDoesWithoutHerUntilSheCanBeMade) {
  AvatarDressData& saved = *GameEntry::GetModule<StorageManager>().Edit().AvatarDressData;
  const std::vector<std::string> clothes = saved.clothIds;
  saved.configId = "nobody";
  GameMainManager::Instance()->ReloadMainScene();
  GameMainManager::Instance()->ReloadMainScene();  // once is enough
  int frames = 0;
  for (Frames(1); !Scenes::FindComponents<GameLoadingView>().empty() && frames < 1800; ++frames) Frames(1);
  EXPECT_LT(frames, 600);
  EXPECT_FALSE(Home::Player());
  EXPECT_TRUE(log.Has("can't be made"));
  EXPECT_EQ(saved.clothIds, clothes);
  Frames(60);
  EXPECT_TRUE(Home::IsIdle());

  saved.configId = "";
  Home::Enter(TriggerTiming::None).Forget();
  for (int i = 0; i < 600 && !Home::Player(); ++i) Frames(1);
  ASSERT_TRUE(Home::Player());
  EXPECT_EQ(Home::Player()->Person(), "player");
  EXPECT_EQ(Scenes::FindComponents<Role>().size(), 1u);
}

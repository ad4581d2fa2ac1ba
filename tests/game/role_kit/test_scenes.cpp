// The role test scenes: somebody stands in each, and the home is there again afterwards.
#include "game/role_kit/kit_role.h"
#include "game/role_kit/test_scene.h"
#include "tests/game/whole_game.h"

TEST_F(WholeGame, TestScenesLeadBackHome) {
  for (const char* scene : {"MorphTest", "ClippingTest", "MakeupTest"}) {
    TestScene::Open(scene);
    Frames(90);
    const KitRole* her = Scenes::FindComponent<KitRole>();
    ASSERT_TRUE(her && her->IsReady()) << scene;
    EXPECT_FALSE(Home::IsIdle());
    Input::Feed({.kind = InputEvent::Back});
    Frames(90);
    EXPECT_FALSE(Scenes::Find(scene));
    EXPECT_TRUE(Home::IsIdle()) << "after " << scene;
  }
}

// Whatever a cut-scene does, the mission goes on after it, and the next client finds her place.
#include "game/common/cutscene/cut_scenes.h"

#include "engine/scene/scene_object.h"
#include "game/common/stage/stage.h"
#include "tests/game/whole_game.h"

TEST_F(WholeGame, ACutSceneEndsAndLeavesTheStageInOrder) {
  EXPECT_TRUE(CutScenes::Play("nothing").IsDone());
  const Task<> leaving = CutScenes::Play("complete_mission_leave");
  Frames(120);
  EXPECT_FALSE(leaving.IsDone());
  EXPECT_LT(Stage::Current()->clientRoot->LocalPosition().x, 0);
  Frames(120);
  EXPECT_TRUE(leaving.IsDone());
  CutScenes::Clear();
  Frames(1);
  EXPECT_EQ(Stage::Current()->clientRoot->LocalPosition().x, 0);
}

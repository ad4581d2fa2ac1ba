// Guides lead by the hand, once: the first star is a present, and wishes with several conditions are explained.
#include "engine/input/input.h"
#include "engine/loop/drive.h"
#include "engine/scene/rect_transform.h"
#include "game/common/level/stylist_xp_control.h"
#include "game/core/saving/new_ftue_save_data.h"
#include "game/core/saving/storage_manager.h"
#include "game/items/inventory/game_prop_manager.h"
#include "game/items/inventory/prop_bag_data.h"
#include "game/missions/mission_manager.h"
#include "game/missions/mission_play.h"
#include "tests/game/whole_game.h"

// Plays two guides the way a new player meets them, by touches fed into the running game. Each
// test first prepares the save record and her progress, then switches guiding on, so that the
// guide starts from a complete state. A tap waits for its target to show before pressing it, so
// the tests needn't know how long the animations before it take.
class GuidedGame : public WholeGame {
 protected:
  static void Tap(const std::string& path) {
    // The wait gives up after 600 frames. What counts is the second look after 60 more, since the
    // thing may have gone again by then. A failed ASSERT leaves only this function; the test that
    // called it goes on.
    for (int i = 0; i < 600 && !Drive::FindVisible(path); ++i) Frames(1);
    Frames(60);
    SceneObject* thing = Drive::FindVisible(path);
    ASSERT_TRUE(thing) << path;
    const Vector2 place = thing->Rect()->WorldBounds().Center();
    Input::Feed({.kind = InputEvent::FingerDown, .position = place});
    Frames(2);
    Input::Feed({.kind = InputEvent::FingerUp, .position = place});
    Frames(30);
  }
};

TEST_F(GuidedGame, TheFirstStarIsAPresent) {
  GamePropManager& props = GameEntry::PropManager();
  const PropBagData* shirt = props.GetItemBagData("shirt_0026_01");
  ASSERT_TRUE(shirt && shirt->IsGained());
  // The guide must leave this count as it found it: collecting the present raises it, and the step
  // to the second star has to use up just what was given.
  const int boosters = props.GetItemCount("Booster_Shirt");
  GameEntry::StorageManager().Edit().NewFtueSaveData->_completedFtues = {
      "DirectorNode_Step1", "DirectorNode_Step2", "DirectorNode_Step4", "DirectorNode_Step6"};
  GameEntry::StylistXpControl().AddXP(150);
  GameEntry::StylistXpControl().MarkShown();
  Options().isGuided = true;
  Tap("FTUERewardsPopup/collectButton");
  EXPECT_GT(props.GetItemCount("Booster_Shirt"), boosters);
  Frames(240);
  Tap("FTUEUI/bubble");
  Tap("popup_starup/_mButtonStarUp");
  Frames(120);
  EXPECT_EQ(shirt->Star(), 2);
  EXPECT_EQ(props.GetItemCount("Booster_Shirt"), boosters);
}

TEST_F(GuidedGame, WishesWithSeveralConditionsAreExplained) {
  MissionManager& missions = GameEntry::MissionManager();
  while (!missions.Find("0010")) {
    ClientMission* next = missions.Missions().front();
    missions.Accept(*next);
    missions.Finish(*next, next->Config().requireScore);
  }
  // This refers to the list in the save record itself, so the last check sees what the guide has
  // appended to it.
  std::vector<std::string>& done = GameEntry::StorageManager().Edit().NewFtueSaveData->_completedFtues;
  done = {"DirectorNode_Step1", "DirectorNode_Step2", "DirectorNode_Step4", "DirectorNode_Step6",
          "DirectorNode_Step_BoosterUpgrade"};
  MissionManager::IsSkipMissionAni = true;
  PlayMission("0010").Forget();
  Options().isGuided = true;
  Tap("FTUEUI/bubble");
  MissionManager::IsSkipMissionAni = false;
  EXPECT_FALSE(Drive::FindVisible("wishCard/lines"));
  Tap("DressView/expand");
  EXPECT_TRUE(Drive::FindVisible("wishCard/lines"));
  Tap("FTUEUI/bubble");
  Frames(60);
  EXPECT_EQ(done.back(), "MultiRequirement");
}

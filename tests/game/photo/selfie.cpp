// The selfie by touch: she wears what is lent to her, is asked for her name once, and what she sends is her choice.
#include "engine/ui/input_field.h"
#include "game/common/stage/stage.h"
#include "game/core/saving/player_save_data.h"
#include "game/core/saving/storage_manager.h"
#include "game/dressup/panel/dressup_main_control.h"
#include "game/events/challenge_dialog_player.h"
#include "game/items/inventory/game_prop_manager.h"
#include "game/missions/mission_manager.h"
#include "game/missions/mission_play.h"
#include "game/missions/results/game_reward_view.h"
#include "game/missions/results/mission_reward_ui.h"
#include "game/photo/name_popup.h"
#include "game/photo/photo_choice.h"
#include "game/photo/photo_post.h"
#include "tests/game/whole_game.h"

class Selfie : public WholeGame {
 protected:
  static void Read() {
    while (ChallengeDialogPlayer* phone = Until<ChallengeDialogPlayer>()) {
      phone->HandleBackButtonPress();
      Frames(60);
      if (!Panels().GetUIByType<ChallengeDialogPlayer>()) return;
    }
  }
  static MissionRewardUI* DressAndSubmit() {
    DressupMainControl* view = Until<DressupMainControl>();
    if (!view) return nullptr;
    Frames(60);
    Stage::Current()->Who(Stage::Client)->Wear({"Dress_WrapMidi", "Shoes_AnkleBoot"}).Forget();
    Frames(60);
    Tap(view->submit);
    GameRewardView* score = Until<GameRewardView>();
    if (!score) return nullptr;
    Tap(score->skipBtn);
    return Until<MissionRewardUI>();
  }
};

TEST_F(Selfie, LeadsFromAMessageToAPostAndHome) {
  MissionManager& missions = GameEntry::MissionManager();
  ASSERT_TRUE(missions.Add("0281"));
  const Task<> playing = PlayMission("0281");
  Read();
  MissionRewardUI* rewards = DressAndSubmit();
  ASSERT_TRUE(rewards);
  EXPECT_EQ(missions.Find("0281")->Data().star, 1);
  EXPECT_EQ(GameEntry::PropManager().GetItemCount("Dress_WrapMidi"), 0) << "it was only lent";
  Tap(rewards->button_WinTryAgain);
  rewards = DressAndSubmit();
  ASSERT_TRUE(rewards);
  Tap(rewards->winClaimBtn);

  SettingsNamePopup* name = Until<SettingsNamePopup>();
  ASSERT_TRUE(name);
  name->input->SetValue("Amélie the Magnificent");
  Tap(name->buttonConfirm);
  EXPECT_EQ(GameEntry::StorageManager().StorageData().playerData->roleName, "Amlie the Magnif");
  SelfiePictureSelectPopup* choice = Until<SelfiePictureSelectPopup>();
  ASSERT_TRUE(choice);
  EXPECT_FALSE(choice->buttonSubmit->Owner()->IsActive());
  Tap(choice->items[2]->button);
  Tap(choice->buttonSubmit);
  SelfiePicturePostPopup* post = Until<SelfiePicturePostPopup>();
  ASSERT_TRUE(post);
  Tap(post->buttonPost);
  Frames(600);
  EXPECT_TRUE(playing.IsDone());
  EXPECT_EQ(GameStateMgr::Instance().CurState, GameStateType::Home);
  EXPECT_FALSE(GameEntry::StorageManager().StorageData().missionData->firstSelfieMission);
}

// Whoever leaves the clothes as they are gets no photos, and finds the mission as it was.
TEST_F(Selfie, IsStillThereWhenSheLeaves) {
  MissionManager& missions = GameEntry::MissionManager();
  ASSERT_TRUE(missions.Add("0281"));
  const Task<> playing = PlayMission("0281");
  Read();
  DressupMainControl* view = Until<DressupMainControl>();
  ASSERT_TRUE(view);
  Tap(view->back);
  Frames(300);
  EXPECT_TRUE(playing.IsDone());
  EXPECT_EQ(GameStateMgr::Instance().CurState, GameStateType::Home);
  EXPECT_FALSE(missions.Find("0281")->IsComplete());
  EXPECT_TRUE(GameEntry::StorageManager().StorageData().missionData->firstSelfieMission);
}

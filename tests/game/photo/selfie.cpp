// The selfie by touch: she wears what is lent to her, is asked for her name once, and what she sends is her choice.
#include "engine/ui/input_field.h"
#include "game/common/home_popups.h"
#include "game/core/saving/player_save_data.h"
#include "game/core/saving/storage_manager.h"
#include "game/events/collection_unlock/collection_unlock_single_panel.h"
#include "game/items/inventory/game_prop_manager.h"
#include "game/missions/mission_manager.h"
#include "game/missions/mission_play.h"
#include "game/missions/results/mission_reward_ui.h"
#include "game/photo/name_popup.h"
#include "tests/game/photo/photo_game.h"

// Plays mission 0281 from its messages to the return home, and a second time with the player
// leaving while she dresses. The tests follow what reaches the save on the way: the star, the
// name, and firstSelfieMission, which a finished shoot clears and an abandoned one leaves set.
class Selfie : public PhotoGame {};

// No test gives her these pieces, so a count of 0 after the shoot shows that wearing them added
// nothing.
static const std::vector<std::string> look = {"Dress_WrapMidi", "Shoes_AnkleBoot"};

TEST_F(Selfie, LeadsFromAMessageToAPostAndHome) {
  MissionManager& missions = GameEntry::GetModule<MissionManager>();
  ASSERT_TRUE(missions.Add("0281"));
  const Task<> playing = PlayMission("0281");
  Read();
  MissionRewardUI* rewards = DressAndSubmit<MissionRewardUI>(look);
  ASSERT_TRUE(rewards);
  EXPECT_EQ(missions.Find("0281")->Data().star, 1);
  EXPECT_EQ(GameEntry::GetModule<GamePropManager>().GetItemCount("Dress_WrapMidi"), 0) << "it was only lent";
  // Another try leads back to the dressing view without the messages, so there is no second Read.
  Tap(rewards->button_WinTryAgain);
  rewards = DressAndSubmit<MissionRewardUI>(look);
  ASSERT_TRUE(rewards);
  Tap(rewards->winClaimBtn);

  SettingsNamePopup* name = Until<SettingsNamePopup>();
  ASSERT_TRUE(name);
  // The é is dropped first and the rest is then cut to 16 characters. The other way round the name
  // would lose one more letter and end in "Magni".
  name->input->SetValue("Amélie the Magnificent");
  Tap(name->buttonConfirm);
  EXPECT_EQ(GameEntry::GetModule<StorageManager>().StorageData().playerData->roleName, "Amlie the Magnif");
  Post(2);
  EXPECT_TRUE(playing.IsDone());
  EXPECT_FALSE(GameEntry::GetModule<StorageManager>().StorageData().missionData->firstSelfieMission);
  const auto offer = HomePopups::RunOne("SelfieMissionOffer", SingleShowMode::Force);
  EXPECT_TRUE(Until<CollectionUnlockSinglePanel>()) << "what was lent to her can be hers";
}

// Whoever leaves the clothes as they are gets no photos, and finds the mission as it was.
TEST_F(Selfie, IsStillThereWhenSheLeaves) {
  MissionManager& missions = GameEntry::GetModule<MissionManager>();
  ASSERT_TRUE(missions.Add("0281"));
  const Task<> playing = PlayMission("0281");
  Read();
  DressupMainControl* view = Until<DressupMainControl>();
  ASSERT_TRUE(view);
  Tap(view->back);
  Frames(300);
  EXPECT_TRUE(playing.IsDone());
  EXPECT_EQ(GameStateMgr::Instance().CurState, GameStateType::Home);
  // Leaving ends the task just as posting does; only the mission and the flag tell the two apart.
  EXPECT_FALSE(missions.Find("0281")->IsComplete());
  EXPECT_TRUE(GameEntry::GetModule<StorageManager>().StorageData().missionData->firstSelfieMission);
}

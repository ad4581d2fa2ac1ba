// The road of a mission by touch: whoever loses is asked to try again, once by her client and always on the panel of
// the rewards, and gets home in the end.
#include "engine/ui/text.h"
#include "game/common/activities.h"
#include "game/common/dialogue/dialog_play_control.h"
#include "game/common/dialogue/speech_bubble.h"
#include "game/common/pieces/piece_cell.h"
#include "game/common/stage/stage.h"
#include "game/core/analytics/game_analytics.h"
#include "game/dressup/panel/dressup_main_control.h"
#include "game/dressup/panel/dressup_menu.h"
#include "game/items/inventory/prop_bag_data.h"
#include "game/missions/list/activity_main_view.h"
#include "game/missions/list/mission_info_view.h"
#include "game/missions/list/mission_info_view_popup.h"
#include "game/missions/mission_manager.h"
#include "game/missions/mission_play.h"
#include "game/missions/results/game_reward_view.h"
#include "game/missions/results/mission_reward_ui.h"
#include "tests/game/whole_game.h"

// Plays a mission the way a finger does, panel by panel. The helpers return null when a panel
// doesn't come, so a test can also check that the road ends early.
class MissionRoad : public WholeGame {
 protected:
  // Until a choice, or the end.
  static DialogPlayControl* Listen() {
    // Looks for the panel anew after each tap, as the last tap closes it. Null means that the talk
    // ended without a choice, but also that there was none, so the tests first wait for the
    // dialogue.
    while (DialogPlayControl* talk = Panels().GetUIByType<DialogPlayControl>()) {
      if (talk->bubble->button1->Owner()->IsActive()) return talk;
      Tap(talk->buttonNext);
    }
    return nullptr;
  }
  static MissionRewardUI* DressAndSubmit() {
    DressupMainControl* view = Until<DressupMainControl>();
    if (!view) return nullptr;
    Frames(60);
    // Dresses the client directly instead of through the menu: shirt, skirt and shoes cover her.
    Stage::Current()->Who(Stage::Client)->Wear({"shirt_0012_01", "skirt_0001_01", "shoes_0012_01"}).Forget();
    Frames(60);
    Tap(view->submit);
    GameRewardView* score = Until<GameRewardView>();
    if (!score) return nullptr;
    // Skips the counting of the scores, which would otherwise take many frames before the rewards
    // come.
    Tap(score->skipBtn);
    return Until<MissionRewardUI>();
  }
};

TEST_F(MissionRoad, LeadsHomeHoweverOftenSheTries) {
  // Out of reach for these clothes, so each attempt is lost.
  StaticDataService<ClientMissionConfigJson>::Instance().GameData.clientMissionConfig["0001"].requireScore =
      9999;
  std::vector<std::string> approved;
  const unsigned listening = GameAnalytics::OnEvent().Add(
      [&](const std::string& event, const GameAnalytics::Parameters& parameters) {
        // Notes the approval of each submitted look, to be compared at the end.
        if (event == "look_submitted") approved.push_back(parameters.at("submit_approved").Text());
      });
  const Task<> mission = PlayMission("0001");
  ASSERT_TRUE(Until<DialogPlayControl>());
  // The talk before dressing has no choice in it and runs to its end.
  EXPECT_FALSE(Listen());

  MissionRewardUI* rewards = DressAndSubmit();
  ASSERT_TRUE(rewards);
  // First loss: trying again from the rewards leads straight back to dressing, without a talk.
  Tap(rewards->button_LoseTryAgain);
  rewards = DressAndSubmit();
  ASSERT_TRUE(rewards);
  // Second loss: claiming brings the client, who asks whether to try again. Her first button
  // starts the third attempt.
  Tap(rewards->loseClaimBtn);
  ASSERT_TRUE(Until<DialogPlayControl>());
  DialogPlayControl* question = Listen();
  ASSERT_TRUE(question);
  Tap(question->bubble->button1);

  rewards = DressAndSubmit();
  ASSERT_TRUE(rewards);
  Tap(rewards->loseClaimBtn);
  ASSERT_TRUE(Until<DialogPlayControl>());
  EXPECT_FALSE(Listen());  // she has asked before
  Frames(600);
  EXPECT_TRUE(mission.IsDone());
  EXPECT_EQ(GameStateMgr::Instance().CurState, GameStateType::Home);
  EXPECT_EQ(Stage::Current()->LooksAt(), "home");
  EXPECT_EQ(GameEntry::GetModule<MissionManager>().Find("0001")->Data().failedCount, 3);
  // Approval says nothing about the score: all three looks were approved and still lost.
  EXPECT_EQ(approved, std::vector<std::string>(3, "true"));
  GameAnalytics::OnEvent().Remove(listening);
}

TEST_F(MissionRoad, BeginsAtTheCardOfAMissionThatWasLeft) {
  MissionManager& missions = GameEntry::GetModule<MissionManager>();
  // Accepted but never finished, as when she leaves in the middle of a mission.
  missions.Accept(*missions.Find("0001"));
  Activities::OpenMission();
  ActivityMainView* panel = Until<ActivityMainView>();
  ASSERT_TRUE(panel);
  Frames(60);
  const MissionInfoView* card = panel->Owner()->GetInChildren<MissionInfoView>();
  ASSERT_TRUE(card);
  ASSERT_TRUE(card->Mission());
  EXPECT_EQ(card->Mission()->Config().id, "0001");
}

TEST_F(MissionRoad, LeadsHomeWhenItFails) {
  StaticDataService<ClientMissionConfigJson>::Instance().GameData.clientMissionConfig["0001"].requireScore =
      9999;
  const unsigned listening =
      GameAnalytics::OnEvent().Add([](const std::string& event, const GameAnalytics::Parameters&) {
        // Throws out of the event that reports the outcome, so the mission breaks off after the
        // look has been submitted.
        if (event == "mission_completed" || event == "mission_failed") throw std::runtime_error("a test");
      });
  // Skips the talk on the way to dressing. The flag is static, so it is put back once the view is
  // there.
  MissionManager::IsSkipMissionAni = true;
  const Task<> mission = PlayMission("0001");
  ASSERT_TRUE(Until<DressupMainControl>());
  MissionManager::IsSkipMissionAni = false;
  // A Ref turns false when its object is destroyed, which shows below that the client was removed.
  const Ref<Role> client = Stage::Current()->Who(Stage::Client);
  // Another panel that stands open when the mission fails; it has to be closed on the way home.
  const Ref<UIPanel> left = Panels().OpenUI("ui/popup_selfie_picture_post").Result();
  // The exception comes before the rewards, so the wait for them ends with null.
  EXPECT_FALSE(DressAndSubmit());
  Frames(120);
  GameAnalytics::OnEvent().Remove(listening);
  EXPECT_TRUE(mission.IsDone());
  EXPECT_FALSE(client);
  EXPECT_FALSE(left) << "it would cover her home";
  EXPECT_EQ(GameStateMgr::Instance().CurState, GameStateType::Home);
}

TEST_F(MissionRoad, LeadsToAPrizeAndBackToTheSameLook) {
  MissionManager& missions = GameEntry::GetModule<MissionManager>();
  // Wins the open missions with just enough for one star until 0009 is there.
  while (!missions.Find("0009")) {
    ClientMission* next = missions.Missions().front();
    missions.Accept(*next);
    missions.Finish(*next, next->Config().requireScore);
  }
  MissionManager::IsSkipMissionAni = true;
  PlayMission("0009").Forget();
  const Ref<DressupMainControl> first = Until<DressupMainControl>();
  MissionManager::IsSkipMissionAni = false;
  ASSERT_TRUE(first);
  // Kept to check that the very same client, not a new one in the same clothes, is there after the
  // detour.
  const Ref<Role> client = Stage::Current()->Who(Stage::Client);
  client->Wear({"shirt_0012_01"}).Forget();
  Frames(30);

  first->menu->Choose(DressCategory::Dress);
  Frames(30);
  // Presses the tile of the prize and returns. Only when no tile shows that piece does the loop
  // run out and report a failure.
  const auto tapPrize = [&] {
    for (const PieceCell* cell : first->Owner()->GetAllInChildren<PieceCell>())
      if (cell->Piece() && cell->Piece()->ConfigId() == "Dress_AlpineRose")
        return cell->Owner()->Get<QzButton>()->onClick();
    ADD_FAILURE() << "the prize of 0006 isn't offered for 0009";
  };
  tapPrize();
  const Ref<MissionInfoViewPopup> card = Until<MissionInfoViewPopup>();
  ASSERT_TRUE(card);
  // A prize that she hasn't won isn't put on. The tap opens the card of the mission that gives it.
  EXPECT_FALSE(client->Look().Has("Dress_AlpineRose"));
  Tap(card->card->accept);
  Frames(120);

  // Accepting opens a second dressing view for 0006, with its own client, while the first mission
  // waits.
  const Ref<DressupMainControl> second = Until<DressupMainControl>();
  ASSERT_TRUE(second);
  EXPECT_NE(second, first);
  EXPECT_EQ(second->title->text, missions.Find("0006")->Name());
  EXPECT_NE(Stage::Current()->Who(Stage::Client), client.Get());
  // Going back leaves 0006 and returns to 0009, with its client and the shirt she wore. Going back
  // once more leads home.
  Tap(second->back);
  Frames(120);

  const Ref<DressupMainControl> again = Until<DressupMainControl>();
  ASSERT_TRUE(again);
  EXPECT_EQ(again->title->text, missions.Find("0009")->Name());
  EXPECT_EQ(Stage::Current()->Who(Stage::Client), client.Get());
  EXPECT_TRUE(client->Look().Has("shirt_0012_01"));
  Tap(again->back);
  Frames(120);
  EXPECT_EQ(GameStateMgr::Instance().CurState, GameStateType::Home);
}

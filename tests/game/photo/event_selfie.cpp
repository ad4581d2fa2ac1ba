// The photo of an event: there while it lends its clothes and stars are left, with a record that stays when the run comes back.
#include "game/common/home_popups.h"
#include "game/core/basics/game_global_util.h"
#include "game/core/saving/storage_manager.h"
#include "game/items/catalogue/wardrobe_collection_config.h"
#include "game/items/inventory/game_prop_manager.h"
#include "game/missions/list/activity_main_view.h"
#include "game/missions/mission_manager.h"
#include "game/missions/mission_play.h"
#include "game/missions/results/mission_reward_ui.h"
#include "game/photo/event_selfie/event_selfie_module.h"
#include "game/photo/event_selfie/event_selfie_views.h"
#include "tests/game/photo/photo_game.h"

// Tests the photo mission that comes with an event. A test creates a Lender, which is event and
// selfie handle in one, and that is all it does to make the event known to the module. The tests
// then look at the card, play the mission to its post, and follow the popup to the mission page,
// reading the saved record through Saved.
class EventSelfie : public PhotoGame {
 protected:
  struct Lender : IEvent, IEventSelfieHandle {
    // Bases are built in the order of their declaration, and id only after both. IEvent therefore
    // has to stand before the handle that refers to it, and the handle's constructor can't ask for
    // the event's id yet.
    explicit Lender(std::string id)
        : IEventSelfieHandle(static_cast<const IEvent&>(*this)), id(std::move(id)) {}
    std::string eventId() const override { return id; }
    GameEventType eventType() const override { return GameEventType::Maze; }
    DateTime startTime() const override { return GameGlobalUtil::Now(); }
    bool IsOpen() const override { return isOpen; }
    std::string CollectionID() const override { return "collection_131"; }
    std::string MissionBg() const override { return "pictures/bg_maze_0001"; }
    bool IsPopupShown() const override { return isPopupShown; }
    void SetPopupShown() override { isPopupShown = true; }
    std::string id;
    bool isOpen = true, isPopupShown = false;
  };
  static EventSelfieModule& Module() { return GameEntry::GetModule<EventSelfieModule>(); }
  static const GameEventSelfieMissionDBData& Saved() {
    return *GameEntry::GetModule<StorageManager>().StorageData().gameEventSelfieMissionDBData;
  }
};

TEST_F(EventSelfie, IsThereWhileThereIsSomethingToWin) {
  EXPECT_FALSE(Module().ShowMissionCard());
  {
    const Lender unknown("festival_99");
    EXPECT_FALSE(Module().ShowMissionCard()) << "it has no row";
  }
  Lender maze("maze_001");
  const Lender sign("zodiac_aries");  // came later, and has none
  // The search has to go past the newer lender to the one that has a photo.
  EXPECT_TRUE(Module().ShowMissionCard());
  EXPECT_EQ(Saved().clientMissiomList.at(0).uId, 2u);
  maze.isOpen = false;
  EXPECT_FALSE(Module().ShowMissionCard());
  maze.isOpen = true;
  EXPECT_TRUE(Module().ShowMissionCard());
  // Closing and opening the event again finds the same record and adds no second one.
  EXPECT_EQ(Saved().clientMissiomList.size(), 1u);

  GamePropManager& props = GameEntry::GetModule<GamePropManager>();
  // The mission hasn't been played here, and the event is open: owning the whole collection is
  // enough to take the card away.
  for (const std::string& id : props.GetCollectionConfigById("collection_131")->items)
    props.SetItem(id, 1, 1);
  EXPECT_FALSE(Module().ShowMissionCard()) << "all of it is hers";
}

TEST_F(EventSelfie, IsPlayedInWhatTheEventLends) {
  // Held by pointer, so that the event can end in the middle of the shoot.
  auto maze = std::make_unique<Lender>("maze_001");
  const int chain = int(GameEntry::GetModule<MissionManager>().Missions().size());
  const Task<> playing = PlayMission(*Module().CurrentMission());
  Talk();
  maze = nullptr;  // its time is up: she may finish
  MissionRewardUI* rewards = DressAndSubmit<MissionRewardUI>({"Dress_HedgeMaze", "Shoes_SecondLeft"});
  ASSERT_TRUE(rewards);
  // The star is in the record as soon as the score has been shown, before the reward is claimed.
  EXPECT_GE(Saved().clientMissiomList.at(0).star, 1);
  // The first selfie asks for the player's name before the photos. With the flag cleared, the
  // photo choice comes next, as Post expects.
  GameEntry::GetModule<StorageManager>().Edit().missionData->firstSelfieMission = false;
  Tap(rewards->winClaimBtn);
  Post(0);
  EXPECT_TRUE(playing.IsDone());
  EXPECT_EQ(int(GameEntry::GetModule<MissionManager>().Missions().size()), chain)
      << "it is none of the clients'";
}

TEST_F(EventSelfie, ItsPopupLeadsToItsPage) {
  const Lender maze("maze_001");
  const auto shown = HomePopups::RunOne("EventSelfie_NotificationPopup", SingleShowMode::Force);
  const Ref<EventSelfieNotificationPopup> popup = Until<EventSelfieNotificationPopup>();
  ASSERT_TRUE(popup);
  // The handle is marked when the popup appears, not when it is answered.
  EXPECT_TRUE(maze.isPopupShown);
  popup->_playButton->onClick();
  ActivityMainView* missions = Until<ActivityMainView>();
  ASSERT_TRUE(missions);
  Frames(120);
  EXPECT_TRUE(missions->Owner()->GetInChildren<EventSelfiePage>());
}

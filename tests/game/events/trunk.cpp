// The trunk: its tasks pay only with it, it comes once in each of its weeks, and what was begun stays until its end.
#include "game/events/trunk/trunk.h"

#include "game/characters/role/role_look.h"
#include "game/common/guides.h"
#include "game/common/home_popups.h"
#include "game/common/level/stylist_xp_control.h"
#include "game/common/wardrobe/game_wardrobe_module.h"
#include "game/core/basics/global_event.h"
#include "game/core/saving/storage_manager.h"
#include "game/events/ac_notification_item_view.h"
#include "game/events/game_event_manager.h"
#include "game/events/trunk/trunk_popup.h"
#include "game/items/inventory/game_prop_manager.h"
#include "game/items/inventory/price.h"
#include "game/missions/mission_manager.h"
#include "game/photo/zurizada/zurizada_module.h"
#include "game/shop/items/shop_item.h"
#include "game/ui/widgets/qz_button.h"
#include "tests/game/guided_by.h"
#include "tests/game/whole_game.h"

namespace {

// Plays the trunk, an offer that is filled by tasks and then bought. The fixture gives her 5000 XP
// and sets the clock to 8 January 2027 before it lets the trunk be made, so the tests begin with
// FleaMarket running. Those that need another week move the clock and call CheckGenerateEvent
// again, in this order, since that call is what swaps the event. Tasks are completed by FillIt or
// by what she does in the game, and Has reads what she owns before and after.
struct TrunkTest : WholeGame {
  EngagementOfferModule& trunk = GameEntry::GetModule<EngagementOfferModule>();
  TrunkTest() {
    GameEntry::GetModule<StylistXpControl>().AddXP(5000);
    now = DateTime(2027, 1, 8, 9);
    trunk.CheckGenerateEvent();
  }
  static int Has(std::string_view id) { return GameEntry::GetModule<GamePropManager>().GetItemCount(id); }
  // Sets each task complete and then reports it to the event manager, so that what listens for
  // progress hears of it too.
  void FillIt() {
    for (const Ref<EventMission>& task : trunk.CurEvent()->GetEventMissions()) {
      task->SetComplete();
      GameEntry::GetModule<GameEventManager>().OnEventProgressChangedAction(*task);
    }
  }
};

TEST_F(TrunkTest, ItComesInItsWeeksAndPaysOnlyWhenItIsBought) {
  ASSERT_TRUE(trunk.IsRealActive());
  EXPECT_EQ(trunk.CurEvent()->eventId(), "FleaMarket");
  ASSERT_EQ(trunk.CurEvent()->GetEventMissions().size(), 6);
  FillIt();
  const int gems = Has("HardCurrency");
  GameEntry::GetModule<GameWardrobeModule>().UpdateEvents();
  // While the trunk is there its coat has no price of its own. The price comes back once the trunk
  // has gone.
  EXPECT_FALSE(PriceOf(*FindDress("Coat_FlyingCarpet")));
  now = DateTime(2027, 1, 13);
  // She filled the trunk but never bought it, so its end gives her nothing: no shirt, and as many
  // gems as before.
  trunk.CheckGenerateEvent();
  EXPECT_FALSE(trunk.CurEvent());  // gone, with all that was found
  EXPECT_EQ(Has("Shirt_SundayTable"), 0);
  EXPECT_TRUE(PriceOf(*FindDress("Coat_FlyingCarpet"))) << "she can still have it for gems";
  EXPECT_EQ(Has("HardCurrency"), gems);

  now = DateTime(2027, 2, 18);
  trunk.CheckGenerateEvent();
  ASSERT_TRUE(trunk.CurEvent());
  EXPECT_EQ(trunk.CurEvent()->eventId(), "LostLuggage");
  now = DateTime(2027, 4, 30);
  trunk.CheckGenerateEvent();
  ASSERT_TRUE(trunk.CurEvent());
  EXPECT_EQ(trunk.CurEvent()->eventId(), "TwoSeats");
  // Back in the first week, after two other trunks have come. What she found then must have been
  // kept, or the tasks would begin anew.
  now = DateTime(2027, 1, 9);
  trunk.CheckGenerateEvent();
  ASSERT_TRUE(trunk.CurEvent());  // the clock went back
  EXPECT_EQ(trunk.CurEvent()->eventId(), "FleaMarket");
  EXPECT_TRUE(trunk.CurEvent()->IsAllComplete()) << "with what she has found";
}

TEST_F(TrunkTest, DoesNotBeginInItsLastHours) {
  // By midnight this trunk is gone, so at most fourteen hours are left. That is too little to
  // start with, even when the popup is forced, and the answer comes without a single frame.
  now = DateTime(2027, 1, 12, 10);
  const Task<PopupShowResult> preview = HomePopups::RunOne("Engagement_Preview", SingleShowMode::Force);
  ASSERT_TRUE(preview.IsDone());
  EXPECT_EQ(preview.Result(), PopupShowResult::NotShow);
}

TEST_F(TrunkTest, ABannerLeadsToTheFind) {
  // Three missions for the same client complete one task, and that gives one banner, not three.
  for (int i = 0; i < 3; ++i)
    GlobalEvent::DispatchEvent(EEventMisType::CompleteClientMission, std::string("Aiko"));
  Frames(300);
  const std::vector<AcNotificationItemView*> banners = Scenes::FindComponents<AcNotificationItemView>();
  ASSERT_EQ(banners.size(), 1);
  banners.front()->goBtn->onClick();
  Frames(300);
  ASSERT_TRUE(Panels().GetUIByType<EngagementOfferMainPanel>());
  // Following the banner is enough for the first task to count as found; she taps nothing in the
  // panel.
  EXPECT_TRUE(trunk.CurEvent()->IsFound(*trunk.CurEvent()->GetEventMissions().front()));
}

// What fills it lies in her hands on each of its days, also what opens on some weekdays only.
TEST_F(TrunkTest, LostLuggageIsFilledByPlaying) {
  GameEntry::GetModule<StylistXpControl>().AddXP(5000);
  ZurizadaModule& today = GameEntry::GetModule<ZurizadaModule>();
  // Goes through 18 to 22 February and asks each day for something to take part in. The clock
  // stays on the last of these days, and all that follows is played on it.
  for (int day = 0; day < 5; ++day) {
    now = DateTime(2027, 2, 18, 12).AddDays(day);
    trunk.CheckGenerateEvent();  // as at the start: before others ask what it wishes
    GameEntry::GetModule<GameEventManager>().CheckGenerateEvent();
    ASSERT_EQ(trunk.CurEvent()->eventId(), "LostLuggage");
    ASSERT_TRUE(today.Current()) << now.ToString();
  }
  MissionManager& missions = GameEntry::GetModule<MissionManager>();
  for (int i = 0; i < 3; ++i) {
    ClientMission& next = *missions.Missions().front();
    missions.Accept(next);
    missions.Finish(next, next.Config().ScoreOf(3));
  }
  // Only the news that the coat was used is sent, twice; nothing is put on.
  for (int i = 0; i < 2; ++i)
    GlobalEvent::DispatchEvent(EEventMisType::UseItem, std::vector<std::string>{"Coat_FlyingCarpet"});
  // She ends with as many coins as she had. Only the coming and going can count for a task.
  GameEntry::GetModule<GamePropManager>().AddItem(PropID::SoftCurrency, 500);
  GameEntry::GetModule<GamePropManager>().AddItem(PropID::SoftCurrency, -500);
  GameEntry::GetModule<GamePropManager>().AddItem("Booster_Coat", 5);
  today.Current()->StartRound();
  today.Current()->FinishRound(100000, {"Dress_WrapMidi"});
  // What was done above has to be enough for each task, so a new task in this trunk may need
  // another step here.
  for (const Ref<EventMission>& task : trunk.CurEvent()->GetEventMissions())
    EXPECT_TRUE(EngagementEvent::IsDone(*task)) << task->Config().id << ": " << task->progress();
}

// The document is written between two frames: in none of them may she have paid without having all of it.
TEST_F(TrunkTest, AFullTrunkIsBoughtInOneStep) {
  ASSERT_TRUE(trunk.IsRealActive());
  FillIt();
  // Read before the panel opens, as the amount that the loop below compares with.
  const int gems = Has("HardCurrency");
  const Task<PopupShowResult> panel = EngagementOfferMainPanel::Show("auto");
  Frames(600);  // six finds fly in
  for (const Ref<EventMission>& task : trunk.CurEvent()->GetEventMissions())
    EXPECT_TRUE(trunk.CurEvent()->IsFound(*task));
  trunk.CurEvent()->Pack()->Buy();
  // The first pass comes right after Buy, before any frame, and then there is one before each
  // frame until the panel is done. Whenever the record says bought, the coat and the 300 gems must
  // be there in the same pass; until then neither may be. With 50 gems at first, only 50 without
  // the coat or 350 with it will do.
  for (int i = 0; i < 1200 && !panel.IsDone(); ++i) {
    const bool isBought = trunk.CurEvent()->Record().isPurchased;
    EXPECT_EQ(Has("Coat_FlyingCarpet"), isBought);
    EXPECT_EQ(Has("HardCurrency"), gems + (isBought ? 300 : 0));
    Frames(1);
  }
  EXPECT_TRUE(panel.IsDone());
  // A bought trunk is no longer active, though its week isn't over.
  EXPECT_FALSE(trunk.IsRealActive());
}

TEST_F(TrunkTest, IsShownAgainWhenSheLeavesItTooEarly) {
  BeGuidedBy("");
  EngagementOfferMainPanel::Show("auto").Forget();
  Frames(150);
  EXPECT_TRUE(Guides::IsRunning());
  // The panel is closed in the middle of the guide. The guide must end with it, but not be marked
  // as played, or she would never see the rest.
  Panels().GetUIByType<EngagementOfferMainPanel>()->ClosePanel();
  Frames(90);
  EXPECT_FALSE(Guides::IsRunning());
  EXPECT_FALSE(GameEntry::GetModule<StorageManager>().StorageData().engagementSaveData->isFtuePlayed);
}

}  // namespace

// Get the look, from its first day to the next run: each task brings a piece, and nothing that she has won is lost.
#include "game/events/get_the_look/get_the_look.h"

#include "engine/loop/drive.h"
#include "engine/ui/scroll_view.h"
#include "game/characters/role/role_look.h"
#include "game/common/activities.h"
#include "game/common/features.h"
#include "game/common/level/stylist_xp_control.h"
#include "game/core/saving/storage_manager.h"
#include "game/events/game_event_manager.h"
#include "game/events/get_the_look/look_packs.h"
#include "game/events/get_the_look/look_rail.h"
#include "game/events/get_the_look/look_task.h"
#include "game/items/catalogue/prop_item_config_dress.h"
#include "game/items/inventory/game_prop_manager.h"
#include "game/items/inventory/price.h"
#include "game/tutorial/guide.h"
#include "game/tutorial/obedient_player.h"
#include "game/ui/widgets/qz_button.h"
#include "tests/game/whole_game.h"

namespace {

// Takes one look after another through its calendar: teaser, tasks, a sale of the pieces she
// lacks, and then nothing until the next run. The tests set the clock and call Look() to have the
// events checked, then read state, tasks and prices from looks and the pieces from props. Begin()
// starts the first run, for which a new player lacks the experience. Later tests open the real
// screens, to see that a late purchase, the guide, the rail and the packs keep to the same run.
struct GetTheLook : WholeGame {
  GetTheLookModule& looks = GetTheLookModule::Get();
  GamePropManager& props = GameEntry::GetModule<GamePropManager>();

  static void Look() { GameEntry::GetModule<GameEventManager>().CheckGenerateEvent(); }
  void Begin() {
    GameEntry::GetModule<StylistXpControl>().AddXP(5000);
    Look();
    now = now.AddSeconds(1);
  }
  void GoTo(DateTime time) {
    now = time;
    Look();
  }
  int Owned(const std::string& id) const { return props.GetItemCount(id); }
};

TEST_F(GetTheLook, BeginsWithItsLevelAndGivesEachPieceForATask) {
  Look();
  EXPECT_FALSE(looks.Current()) << "she is new";
  Begin();
  ASSERT_TRUE(looks.Current());
  EXPECT_EQ(looks.Current()->eventId(), "gtl_001");
  EXPECT_EQ(looks.Current()->state(), EventState::Active);
  const auto tasks = looks.Current()->GetEventMissions();
  ASSERT_EQ(tasks.size(), 12u);
  // The last task asks for all the others, so it can't be claimed at the start. The loop below
  // leaves it out for the same reason.
  EXPECT_FALSE(tasks.back()->Claim());
  for (const Ref<EventMission>& task : tasks) {
    if (task == tasks.back()) break;
    EXPECT_FALSE(task->Claim()) << task->Config().id;
    // Finishes the next open task, which is why the loop has to go through them in order: the
    // claim before it must fail and the one after it succeed.
    looks.Current()->FinishTaskForDebugging();
    EXPECT_TRUE(task->Claim()) << task->Config().id;
    EXPECT_EQ(Owned(task->Config().reward.rewardId), 1);
  }
  // Tells the manager of the progress, so that the last task is brought up to date before it is
  // claimed.
  GameEntry::GetModule<GameEventManager>().OnEventProgressChangedAction(*tasks.front());
  EXPECT_TRUE(tasks.back()->Claim()) << "all others are done";
  EXPECT_EQ(Owned("Dress_SeaPearl"), 1);
  EXPECT_TRUE(looks.Current()->MissingPieces().empty());
  // No sale follows here, unlike in the next test: all pieces are hers, so the run is gone right
  // after its end.
  GoTo(looks.Current()->endTime().AddSeconds(1));
  EXPECT_FALSE(looks.Current()) << "nothing is left to sell";
}

TEST_F(GetTheLook, WhatSheForgotIsHersAndWhatIsMissingCostsLess) {
  Begin();
  const Ref<EventMission> done = looks.Current()->GetEventMissions().front();
  const std::string piece = done->Config().reward.rewardId;
  // Both dates are read while the run is there; once the sale is over, Current() is null.
  const DateTime end = looks.Current()->endTime(), last = looks.Current()->saleOfEndTime();
  // The price by the lock stays the usual one. The price by the dress is the one that the sale
  // lowers, and the last line finds the two equal again.
  const int usual = PriceOf(FindDress("Dress_SeaPearl")->lockId)->count;
  looks.Current()->FinishTaskForDebugging();
  GoTo(end.AddSeconds(1));
  EXPECT_EQ(looks.Current()->state(), EventState::EndOfSale);
  EXPECT_EQ(Owned(piece), 1);
  EXPECT_EQ(PriceOf(*FindDress("Dress_SeaPearl"))->count, 67) << "of " << usual;
  // The piece is already hers when the event ends. This list is for showing it to her, so taking
  // it adds nothing to the inventory, and a second call finds it empty.
  const RewardList forgotten = looks.TakeForgotten();
  ASSERT_EQ(forgotten.size(), 1u);
  EXPECT_EQ(forgotten.front()->ID(), piece);
  EXPECT_TRUE(looks.TakeForgotten().empty());
  EXPECT_EQ(Owned(piece), 1);
  GoTo(last.AddSeconds(1));
  EXPECT_FALSE(looks.Current());
  EXPECT_EQ(PriceOf(*FindDress("Dress_SeaPearl"))->count, usual);
}

TEST_F(GetTheLook, TheNextOneComesByTheCalendar) {
  Begin();
  // From here the dates decide: a day without a run, a teaser, the active days, a gap, and then
  // the third look, though she has played none of the second.
  GoTo(DateTime(2027, 2, 3));
  EXPECT_FALSE(looks.Current());
  GoTo(DateTime(2027, 2, 4, 12));
  ASSERT_TRUE(looks.Current());
  EXPECT_EQ(looks.Current()->eventId(), "gtl_002");
  EXPECT_EQ(looks.Current()->state(), EventState::Teaser);
  GoTo(DateTime(2027, 2, 6));
  EXPECT_EQ(looks.Current()->state(), EventState::Active);
  GoTo(DateTime(2027, 2, 20));
  EXPECT_FALSE(looks.Current());
  GoTo(DateTime(2027, 4, 3));
  ASSERT_TRUE(looks.Current());
  EXPECT_EQ(looks.Current()->eventId(), "gtl_003");
}

TEST_F(GetTheLook, AClockThatWasWrongCostsNothing) {
  Begin();
  const DateTime right = now;
  const Ref<EventMission> task = looks.Current()->GetEventMissions().front();
  // The id is kept, because the run goes away and comes back in between and the task has to be
  // looked up in the new one.
  const std::string id = task->Config().id;
  looks.Current()->FinishTaskForDebugging();
  EXPECT_TRUE(task->Claim());
  // With the clock a month back there is no run. Her progress must outlast this, so that the same
  // run returns with its one task done and claimed.
  GoTo(right.AddDays(-30));
  EXPECT_FALSE(looks.Current());
  GoTo(right.AddSeconds(60));
  ASSERT_TRUE(looks.Current());
  EXPECT_EQ(looks.Current()->DoneTasks(), 1);
  EXPECT_EQ(looks.Current()->FindMission(id)->state(), EEventMisState::Complete);
}

// The gems that she lacks are offered first, and meanwhile the last day ends.
TEST_F(GetTheLook, NothingIsSoldAtAPriceThatIsOver) {
  Begin();
  now = looks.Current()->endTime().AddSeconds(1);
  Look();
  // Without gems, a tap on the price leads to an offer of gems, and the purchase waits behind it.
  props.SetItem(PropID::HardCurrency, 0, 1);
  GameEntry::GetModule<GameEventManager>().OpenEventExpend("gtl_001");
  Frames(180);
  const std::vector<GTLMisItemView*> rows = Scenes::FindComponents<GTLMisItemView>();
  ASSERT_FALSE(rows.empty());
  rows.front()->price->onClick();
  Frames(60);
  EXPECT_TRUE(Panels().HasPopup());
  // The sale ends while the offer is still open.
  GoTo(looks.Current()->saleOfEndTime().AddSeconds(1));
  EXPECT_FALSE(looks.Current());
  // Now she could pay, so just the end of the sale can stop the purchase. Going back closes the
  // offer and lets the waiting purchase continue; all 500 gems must be left.
  props.SetItem(PropID::HardCurrency, 500, 1);
  for (UIPanel* popup : Panels().GetUIByLayer("MiddlePopupLayer")) popup->HandleBackButtonPress();
  Frames(200);
  EXPECT_EQ(props.HardCurrencyCount(), 500);
  EXPECT_EQ(GameStateMgr::Instance().CurState, GameStateType::Home);  // she had come from there
}

TEST_F(GetTheLook, ItsCardCanBePointedAt) {
  const int level = Features::OpenLevel(FeatureID::GTL);
  // Goes up in steps of 10, to stop close to the level that opens the feature.
  while (GameEntry::GetModule<StylistXpControl>().Level() < level)
    GameEntry::GetModule<StylistXpControl>().AddXP(10);
  Look();
  now = now.AddSeconds(1);
  GameEntry::GetModule<StylistXpControl>().ClaimReward(level);
  Activities::Open(ActivityType::Events);
  Frames(180);
  const Guide* way = Guide::Find("DirectorNode_Step_GTL");
  ASSERT_TRUE(way && way->isDue());
  const Ref<FTUEUI> screen = Panels().OpenUI<FTUEUI>("ui/FTUEUI").Result();
  const Task<> guiding = way->run(*screen);
  // Does whatever the guide points at until the guide has ended. It reads guiding by reference, so
  // that task has to outlive it.
  const Task<> playing = ObedientPlayer::Play([&] { return guiding.IsDone(); });
  // At most 60 times 30 frames, so a guide that gets stuck fails the test instead of hanging it.
  for (int i = 0; i < 60 && !playing.IsDone(); ++i) Frames(30);
  EXPECT_TRUE(guiding.IsDone());
  Frames(120);
  EXPECT_TRUE(Drive::FindVisible("ActivityMainView/task")) << "its page is open";
}

TEST_F(GetTheLook, TheMiddleOfARailIsLargest) {
  Panels().OpenUI("ui/gallery/Rail").Forget();
  Frames(60);
  const std::vector<GTLActiveRewardListView*> rails = Scenes::FindComponents<GTLActiveRewardListView>();
  ASSERT_EQ(rails.size(), 1u);
  const auto& pairs = rails.front()->Owner()->Children();
  // The original and seven pieces make eight, two to a pair: four pairs beside one more child. The
  // last pair is therefore full up to piece1 alone if the original stands by itself, and its
  // second place is hidden.
  ASSERT_EQ(pairs.size(), 5u) << "the original, and seven pieces";
  EXPECT_GT(pairs[1]->LocalScale().x, pairs[2]->LocalScale().x);
  // Scrolled to the far end, the last pair is nearer the middle than pairs[1], so the order of
  // sizes turns round. The two frames give the rail time to follow.
  rails.front()->Owner()->GetInParents<ScrollView>()->SetHorizontalPosition(1);
  Frames(2);
  EXPECT_LT(pairs[1]->LocalScale().x, pairs[4]->LocalScale().x);
  EXPECT_FALSE(pairs[4]->Find("piece2")->IsActive());
}

TEST_F(GetTheLook, TestersFinishATaskWhereItLeads) {
  Begin();
  const Ref<EventMission> task = looks.Current()->GetEventMissions().front();
  // Both switches are static and hold for all tasks, so they are turned off again before the
  // claim.
  EventMission::isDebugEventMission = EventMission::isDebugShowId = true;
  EXPECT_TRUE(task->des().contains(task->Config().id));
  // With the switch on, following the task finishes it, and the claim below succeeds without play.
  task->GoJumpLogic();
  EventMission::isDebugEventMission = EventMission::isDebugShowId = false;
  EXPECT_TRUE(task->Claim());
}

TEST_F(GetTheLook, PacksAreSoldWhileItRuns) {
  EXPECT_FALSE(LookPacks::AreOnSale());
  Begin();
  EXPECT_TRUE(LookPacks::AreOnSale());
  const Task<> offer = LookPacks::Show("auto");
  Frames(90);
  ShopGTLOfferPopup* popup = Panels().GetUIByType<ShopGTLOfferPopup>();
  ASSERT_TRUE(popup);
  // The clock alone is moved, with no call to Look(): the open popup has to notice the end by
  // itself while the frames pass.
  now = looks.Current()->endTime().AddSeconds(1);
  Frames(200);
  EXPECT_TRUE(offer.IsDone()) << "it ends with the event";
}

}  // namespace

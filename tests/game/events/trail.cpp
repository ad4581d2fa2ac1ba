// The trail of presents: one after the other, each once.
#include "game/common/level/stylist_xp_control.h"
#include "game/common/rewards/stylist_xp_reward_panel.h"
#include "game/core/saving/storage_fixes.h"
#include "game/core/saving/storage_manager.h"
#include "game/events/offer_step_view.h"
#include "game/events/offer_trail_popup.h"
#include "game/events/trail/progress_shop_module.h"
#include "game/events/trail/trail_tour.h"
#include "game/items/inventory/game_prop_manager.h"
#include "game/items/inventory/goods_fixes.h"
#include "game/shop/panel/purchase_button_view.h"
#include "game/tutorial/ftue_ui.h"
#include "game/ui/widgets/qz_button.h"
#include "tests/game/whole_game.h"

namespace {

// Follows the trail of offers from its start to its end, through the module, the popup and the
// saved document. Tests that need a running trail raise her level with 5000 XP before CreateEvent,
// which starts nothing without it. The saved step is the number of presents already taken and
// counts from 0, while Step finds the views in the popup by numbers from 1, so step 0 in the
// status means that Step(1) is next.
class Trail : public WholeGame {
 protected:
  static ProgressShopModule& Shop() { return GameEntry::GetModule<ProgressShopModule>(); }
  static int Coins() { return GameEntry::GetModule<GamePropManager>().SoftCurrencyCount(); }
  // The task of the popup is let go rather than awaited, since the tests act while it is open; the
  // frames give it time to appear.
  static void Open() {
    OfferTrailPopup::Show("ui/popup_progress_shop", Shop().Trail(), "auto").Forget();
    Frames(120);
  }
  // Needs an open popup: nothing here checks for a missing one.
  static OfferStepView* Step(int number) {
    return Panels()
        .GetUIByType<OfferTrailPopup>()
        ->Owner()
        ->Find(Format("step{0}", number))
        ->Get<OfferStepView>();
  }
};

TEST_F(Trail, WaitsForHerLevelAndComesOnce) {
  Shop().CreateEvent();
  EXPECT_FALSE(Shop().IsActive());
  GameEntry::GetModule<StylistXpControl>().AddXP(5000);
  Shop().CreateEvent();
  ASSERT_TRUE(Shop().IsActive());
  EXPECT_TRUE(Shop().IsSelling("Bag_WishLantern"));
  Shop().Finish();
  // The trail is finished by now, and the same call that started it must not bring it again.
  Shop().CreateEvent();
  EXPECT_FALSE(Shop().IsActive());
  EXPECT_FALSE(Shop().IsSelling("Bag_WishLantern"));
}

TEST_F(Trail, ADamagedStepIsItsNearestOne) {
  GameEntry::GetModule<StylistXpControl>().AddXP(5000);
  Shop().CreateEvent();
  // The bad value goes straight into the saved document, so that LaterInit meets it as it would
  // after loading. It turns -3 into 0, the first step.
  GameEntry::GetModule<StorageManager>().Edit().progressShopData_Obsolete->currentList.back().step = -3;
  Shop().LaterInit();
  EXPECT_EQ(Shop().Status()->step, 0);
  EXPECT_FALSE(Shop().IsNextFree() && Shop().Trail().IsComplete());
}

TEST_F(Trail, OnlyTheNextPresentCanBeTakenAndOnce) {
  GameEntry::GetModule<StylistXpControl>().AddXP(5000);
  Shop().CreateEvent();
  Open();
  const int before = Coins();
  Step(4)->onBuy();  // free, but its turn hasn't come
  EXPECT_EQ(Shop().Status()->step, 0);
  // Three presses without a frame between them and a fourth after twenty frames. Together they may
  // pay only once: 200 coins, and one step forward.
  for (int i = 0; i < 3; ++i) Step(1)->onBuy();
  Frames(20);
  Step(1)->onBuy();
  EXPECT_EQ(Coins(), before + 200);
  EXPECT_EQ(Shop().Status()->step, 1);
  // Asked too early: the popup is still there 600 frames later. It takes the second call, further
  // down, to close it.
  Panels().GetUIByType<OfferTrailPopup>()->ClosePanel();
  Frames(600);
  ASSERT_TRUE(Panels().GetUIByType<OfferTrailPopup>()) << "it stays while her present flies";
  EXPECT_TRUE(Step(2)->price->Owner()->IsActive());
  EXPECT_TRUE(Step(1)->doneRoot->IsActive());
  Panels().GetUIByType<OfferTrailPopup>()->ClosePanel();
  Frames(60);
  EXPECT_FALSE(Panels().GetUIByType<OfferTrailPopup>());
}

TEST_F(Trail, PresentsItsLastPieceAndThenCloses) {
  GameEntry::GetModule<StylistXpControl>().AddXP(5000);
  Shop().CreateEvent();
  // With eight steps this sets 7: seven presents taken, and Step(8) is the next.
  ProgressShopModule::EditStatus().step = int(Shop().Trail().steps.size()) - 1;
  Open();
  Step(8)->onBuy();
  Frames(120);
  auto* const card = Panels().GetUIByType<StylistXpRewardPanel>();
  ASSERT_TRUE(card);
  EXPECT_TRUE(card->box->IsActive());
  ASSERT_TRUE(Panels().GetUIByType<OfferTrailPopup>()) << "its lanterns shine behind the card";
  // Nobody closes the popup here. Collecting the card is enough for it to go by itself.
  card->collectButton->onClick();
  Frames(600);
  EXPECT_FALSE(Panels().GetUIByType<OfferTrailPopup>());
  EXPECT_EQ(GameEntry::GetModule<GamePropManager>().GetItemCount("Bag_WishLantern"), 1);
}

TEST_F(Trail, TheHandShowsTheFreePresentAndLetsGoOfTheScreen) {
  GameEntry::GetModule<StylistXpControl>().AddXP(5000);
  Shop().CreateEvent();
  Options().isGuided = true;
  Shop().inGuide = true;
  // The order matters. Closing the popup without the present leaves inGuide set, so the second
  // pass can run the tour again; taking the present clears it and has to come last.
  for (const bool isTaken : {false, true}) {
    Open();
    const Task<> tour = TrailTour::Run();
    Frames(60);
    EXPECT_TRUE(Panels().GetUIByType<FTUEUI>());
    if (isTaken)
      Step(1)->free->Button().onClick();
    else
      Panels().GetUIByType<OfferTrailPopup>()->ClosePanel();
    // The limit makes a tour that never ends fail the test instead of hanging it.
    for (int i = 0; i < 1200 && !tour.IsDone(); ++i) Frames(1);
    Frames(60);
    EXPECT_TRUE(tour.IsDone()) << isTaken;
    EXPECT_FALSE(Panels().GetUIByType<FTUEUI>()) << isTaken;
    EXPECT_EQ(Shop().inGuide, !isTaken);
  }
}

TEST(OfferSteps, AreARoadThereAndBack) {
  using enum OfferStepView::Road;
  // With five steps the first leads right, the second down, the third left and the fourth down and
  // left to the fifth, which leads nowhere as it is the last.
  const OfferStepView::Road roads[] = {Right, Down, Left, DownLeft, None};
  for (int i = 0; i < 5; ++i) EXPECT_EQ(OfferStepView::RoadOf(i, 5), roads[i]) << i;
}

// The first versions ended a trail too early; later ones forgot its pieces.
TEST_F(Trail, ReturningPlayersGetWhatOlderVersionsForgot) {
  // Register hands back what was registered under the name before. Putting nullptr there is a way
  // to get hold of the fix, and the next line puts it back at once.
  const auto fix = StorageDataFixTool::Register("FixProgressShop", nullptr);
  StorageDataFixTool::Register("FixProgressShop", fix);
  StorageData& document = GameEntry::GetModule<StorageManager>().Edit();
  ProgressShopSaveData& saved = *document.progressShopData_Obsolete;
  // The fix looks at the version of the document, so it is set to an older one for this test and
  // restored at its end.
  const int version = std::exchange(document.version, 2499);
  // A trail that was closed after seven presents. The fix moves it from the history back to the
  // running ones, still at step 7, and gives her the piece she should have had by then.
  saved = {.historyList = {{.guid = "hers", .shopID = "progressShop_001", .step = 7}}, .lastIndex = 1};
  EXPECT_TRUE(fix(document));
  EXPECT_TRUE(saved.historyList.empty());
  ASSERT_EQ(saved.currentList.size(), 1u);
  EXPECT_EQ(saved.currentList.front().step, 7);
  EXPECT_TRUE(GoodsFixes::Owns(document, "collection_16"));
  EXPECT_FALSE(fix(document)) << "its piece comes with the eighth present";

  document.version = 2500;
  // Now all eight are taken, so the last piece is owed as well. A second call finds nothing left
  // to do and returns false, as above.
  saved.currentList.front().step = 8;
  EXPECT_TRUE(fix(document));
  EXPECT_TRUE(GoodsFixes::Owns(document, "Bag_WishLantern"));
  EXPECT_FALSE(fix(document));
  document.version = version;
}

}  // namespace

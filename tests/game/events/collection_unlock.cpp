// What is missing of a collection that she has been given: when it is offered, what it costs, and that nothing is given without pay.
#include "game/events/collection_unlock/collection_unlock.h"

#include "game/common/analytics/mission_attempt.h"
#include "game/common/home_doors.h"
#include "game/common/home_popups.h"
#include "game/common/level/stylist_xp_control.h"
#include "game/core/saving/storage_manager.h"
#include "game/core/start/game_state.h"
#include "game/events/collection_unlock/collection_offers.h"
#include "game/events/collection_unlock/collection_sale.h"
#include "game/events/collection_unlock/collection_unlock_multi_panel.h"
#include "game/events/collection_unlock/collection_unlock_panel.h"
#include "game/events/collection_unlock/collection_unlock_single_panel.h"
#include "game/items/catalogue/prop_item_config_dress.h"
#include "game/items/inventory/game_prop_manager.h"
#include "game/missions/mission_manager.h"
#include "game/shop/offers/shop_offer_popup.h"
#include "game/ui/widgets/qz_button.h"
#include "tests/game/whole_game.h"

namespace {

using Ids = CollectionUnlockPopModule::Ids;

// Gives her pieces of collections in the whole game and follows the offer for the rest: which
// collections are listed, how long, at what price, and through which windows. Some tests ask the
// module and CollectionSale directly, others open the windows, press their buttons and wait with
// Finish until the flow has ended. Gems are set to exact sums, so that each balance shows what was
// taken.
struct CollectionOffer : WholeGame {
  CollectionUnlockPopModule& offers = GameEntry::GetModule<CollectionUnlockPopModule>();
  GamePropManager& props = GameEntry::GetModule<GamePropManager>();
  void Give(const std::string& id) { props.AddItem(id, 1); }
  void SetGems(int gems) { props.SetItem(PropID::HardCurrency, gems, 1); }
  // Waits up to 3000 frames and then fails, so a flow that never ends doesn't hold up the tests.
  static void Finish(const Task<bool>& flow) {
    for (int i = 0; i < 3000 && !flow.IsDone(); ++i) Frames(1);
    EXPECT_TRUE(flow.IsDone());
  }
};

TEST_F(CollectionOffer, ComesWithItsCollectionAndGoesWithThePieces) {
  EXPECT_EQ(offers.Offered(), Ids()) << "a new player is left in peace";
  Give("collection_3");  // of the first day
  Give("collection_7");
  Give("collection_7");
  Give("collection_9");
  // Given twice, collection_7 is still listed once, and the one given last stands in front.
  EXPECT_EQ(offers.Offered(), (Ids{"collection_9", "collection_7"}));
  const auto missing = CollectionUnlockPopModule::MissingOf("collection_7");
  // Gives all but the last missing piece and looks before each gift. With i + 1 the loop is also
  // right for an empty list, where size() - 1 would wrap around.
  for (std::size_t i = 0; i + 1 < missing.size(); ++i) {
    EXPECT_EQ(offers.Offered().size(), 2u) << i;
    Give(missing[i]->id);
  }
  EXPECT_EQ(offers.Offered(), Ids{"collection_9"}) << "a single piece is no collection";
}

// After a photo in clothes that were lent to her.
TEST_F(CollectionOffer, ADailyOneStandsInWhereACollectionHasNone) {
  GameEntry::GetModule<StylistXpControl>().AddXP(5000);
  // The lent collection is put in by hand instead of playing the mission. It has no offer of its
  // own, so the shop's popup must come.
  GameEntry::GetModule<MissionManager>().LastSelfieMissionCollectionId = "collection_16";
  HomePopups::CountSale();  // something else has come before
  HomePopups::RunOne("SelfieMissionOffer", SingleShowMode::Force).Forget();
  const ShopOfferPopup* offer = Until<ShopOfferPopup>();
  ASSERT_TRUE(offer);
  EXPECT_EQ(offer->popupOpenType, "auto");
}

TEST_F(CollectionOffer, ItsTimeBeginsWhenSheSeesIt) {
  Give("collection_7");
  // Three days is longer than the one day an offer lasts, but nobody has seen it yet, so it must
  // not expire.
  now = now.AddDays(3);
  offers.DropExpired();
  ASSERT_EQ(offers.Offered(), Ids{"collection_7"});
  HomeDoors::SetKnown("CollectionUnlockPop");
  EXPECT_TRUE(offers.HasDot());
  offers.MarkSeen(offers.Offered());
  EXPECT_FALSE(offers.HasDot());
  const DateTime end = offers.EndOf("collection_7");
  EXPECT_EQ(end, now.AddDays(1));
  // The end itself no longer belongs to the offer: a second before it is still there, at that
  // moment it is gone.
  now = end.AddSeconds(-1);
  offers.DropExpired();
  EXPECT_FALSE(offers.Offered().empty());
  now = end;
  offers.DropExpired();
  EXPECT_TRUE(offers.Offered().empty());
  offers.LaterInit();  // with the next start of the game
  EXPECT_EQ(offers.Offered(), Ids{"collection_7"});
}

TEST_F(CollectionOffer, CostsLessTogether) {
  const CollectionSale alone{.collections = {"collection_7"}},
      both{.collections = {"collection_7", "collection_9"}, .isTogether = true};
  // Twelve pieces cost 67 alone instead of the usual 76. Together with collection_9 the same
  // twelve cost 48, and the other thirteen 116.
  EXPECT_EQ(alone.Cost().count, 67);
  EXPECT_EQ(alone.UsualCost(), 76);
  EXPECT_EQ(both.Cost().count, 48 + 116);
  // One gem short of 67: neither gems nor pieces may change. Later 200 - 164 = 36 are left, and a
  // second purchase takes nothing more.
  SetGems(66);
  EXPECT_TRUE(alone.Buy().empty());
  EXPECT_EQ(props.HardCurrencyCount(), 66);
  EXPECT_EQ(CollectionUnlockPopModule::MissingOf("collection_7").size(), 12u);
  SetGems(200);
  EXPECT_EQ(both.Buy().size(), 25u);
  EXPECT_EQ(props.HardCurrencyCount(), 36);
  EXPECT_TRUE(both.Buy().empty()) << "she has it all";
  EXPECT_EQ(props.HardCurrencyCount(), 36);
}

// After the first of three is bought two are left in the street, after the second the last one has a window of its own.
TEST_F(CollectionOffer, TheStreetGetsShorterUntilOneIsLeft) {
  SetGems(1000);
  for (const char* id : {"collection_7", "collection_9", "collection_6"}) Give(id);
  const Task<bool> flow = CollectionOffers::ShowNew("auto");
  // Three windows stand in the street at first, then two. The last offer is shown in the single
  // panel, which is why the loop ends at 1.
  for (int left = 2; left >= 1; --left) {
    Frames(200);
    const Ref<CollectionUnlockMultiPanel> street = Panels().GetUIByType<CollectionUnlockMultiPanel>();
    ASSERT_TRUE(street);
    const auto windows = street->Owner()->GetAllInChildren<CollectionUnlockPanel>();
    ASSERT_EQ(windows.size(), std::size_t(left + 1));
    // The second tap must not buy again; the balance at the end would show it.
    for (int taps = 0; taps < 2; ++taps) windows.front()->_purchaseButton->onClick();
    Frames(900);
    EXPECT_EQ(offers.Offered().size(), std::size_t(left));
  }
  ASSERT_TRUE(Panels().GetUIByType<CollectionUnlockSinglePanel>());
  EXPECT_FALSE(Panels().GetUIByType<CollectionUnlockMultiPanel>());
  Panels().GetUIByType<CollectionUnlockSinglePanel>()->_panel->_purchaseButton->onClick();
  Finish(flow);
  // Each collection was bought by itself, so each costs its single price: 67 + 157 + 135 = 359,
  // which leaves 641.
  EXPECT_EQ(props.HardCurrencyCount(), 1000 - 67 - 157 - 135);
}

TEST_F(CollectionOffer, WhoeverClosesItGoesOn) {
  Give("collection_7");
  // Whether she presses the button or a change of scene closes the popup, the waiting flow must
  // end. The second round also shows that closing doesn't use up the offer.
  for (const bool isFromOutside : {false, true}) {
    const Task<bool> flow = CollectionOffers::ShowNew("auto");
    Frames(60);
    const auto popup = Panels().GetUIByType<CollectionUnlockSinglePanel>();
    ASSERT_TRUE(popup);
    if (isFromOutside)
      Panels().CloseWhenJumpScene();
    else
      popup->closeButton->onClick();
    Finish(flow);
  }
}

TEST_F(CollectionOffer, TheRestFollowsAPieceBoughtWhileDressing) {
  Give("collection_7");
  // The missing pieces are listed anew for each purchase, so piece 0 is another one every time.
  // With no gems she can only pay in coins.
  const auto buy = [&](std::size_t piece) {
    SetGems(0);
    props.AddItem(PropID::SoftCurrency, 5000);
    EXPECT_TRUE(BuyPiece(*CollectionUnlockPopModule::MissingOf("collection_7").at(piece)));
  };
  GameStateMgr::Instance().ChangeState(GameStateType::Dressup);
  buy(0);
  EXPECT_TRUE(offers.Begun().empty()) << "below level 8";
  GameEntry::GetModule<StylistXpControl>().AddXP(500);
  MissionAttempt::Current().type = "bonus_selfie";
  buy(0);
  EXPECT_TRUE(offers.Begun().empty()) << "for a photo of herself";
  // The attempt is shared by the whole game, so it is emptied before the purchase that should
  // count.
  MissionAttempt::Current() = {};
  buy(0);
  EXPECT_EQ(offers.Begun(), Ids{"collection_7"});
  GameStateMgr::Instance().ChangeState(GameStateType::None);
  GameStateMgr::Instance().ChangeState(GameStateType::Home);
  EXPECT_EQ(offers.Begun(), Ids{"collection_7"});
  buy(0);  // at home there is the shop for that
  // What was begun while dressing survives the way home, but ends when she leaves home; the piece
  // bought there doesn't begin it again.
  GameStateMgr::Instance().ChangeState(GameStateType::None);
  EXPECT_TRUE(offers.Begun().empty());
}

}  // namespace

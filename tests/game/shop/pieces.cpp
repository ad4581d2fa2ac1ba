// What isn't hers yet when a look is judged is bought all at once, or not at all.
#include "game/characters/role/role_look.h"
#include "game/common/pieces/piece_offer.h"
#include "game/items/catalogue/prop_item_config_dress.h"
#include "game/items/inventory/game_prop_manager.h"
#include "game/items/inventory/price.h"
#include "game/shop/panel/star_up_store_popup.h"
#include "game/shop/pieces/dressup_submit_buy_popup.h"
#include "game/shop/pieces/piece_buy_popup.h"
#include "game/shop/shop_module.h"
#include "game/ui/widgets/qz_button.h"
#include "tests/game/common/analytics/events_told.h"
#include "tests/game/whole_game.h"

// Opens the offers for pieces she lacks, and one for boosters, in the whole game and works their
// popups by calling onClick on the buttons. A test starts an offer as a task and runs frames until
// the popup is there. What came of it is then read from the inventory, the analytics events and
// the task itself.
struct UnpaidPieces : WholeGame {
  GamePropManager& props = GameEntry::GetModule<GamePropManager>();
};

TEST_F(UnpaidPieces, AreBoughtAsFarAsSheMarksThem) {
  const int coat = PriceOf(*FindDress("Coat_PrincessSwing"))->count;
  props.SetItem("SoftCurrency", 1000, 1);
  props.SetItem("HardCurrency", 1000, 1);
  const EventsTold events;
  const Task<> decided =
      PieceOffer::AskAll({"Coat_PrincessSwing", "Bag_Bonbon", "Bag_StrawSun"});  // coins, gems, coins
  // AskAll splits the pieces by currency: the page for gems comes first, and the page for coins
  // follows in the same popup, so one reference serves for both.
  Frames(30);
  const Ref<DressupSubmitBuyPopup> popup = Panels().GetUIByType<DressupSubmitBuyPopup>();
  ASSERT_TRUE(popup);
  popup->buyButton->onClick();  // the page for gems
  Frames(5);
  EXPECT_EQ(props.GetItemCount("Bag_Bonbon"), 1);
  // On the page for coins the last item is Bag_StrawSun. A tap takes its mark away, so only the
  // coat's price leaves the 1000 coins.
  SceneObject* bag = popup->items->Children().back().Get();
  bag->Get<QzButton>()->onClick();  // she does without it
  popup->buyButton->onClick();
  Frames(60);
  EXPECT_TRUE(decided.IsDone());
  EXPECT_EQ(props.GetItemCount("Coat_PrincessSwing"), 1);
  EXPECT_EQ(props.GetItemCount("Bag_StrawSun"), 0);
  EXPECT_EQ(props.SoftCurrencyCount(), 1000 - coat);
  EXPECT_EQ(events.Count("popup"), 2) << "one for each page";
  EXPECT_EQ(events.Last("popup").Text("popup_name"), "unpurchased_items");
  EXPECT_EQ(events.Last("popup").Text("popup_result"), "buy");
}

// A sale may end while she looks at its price: she pays no more than she has read.
TEST_F(UnpaidPieces, CostWhatTheirButtonSays) {
  // Being static, it can be read by the lambda below without a capture.
  static float factor;
  const auto before = std::exchange(PieceSales::FactorOf, [](const PropItemConfig_Dress&) { return factor; });
  const int usual = PriceOf(FindDress("Coat_PrincessSwing")->lockId)->count;
  for (const bool isJudged : {false, true}) {
    SCOPED_TRACE(isJudged);
    factor = 0.5f;
    props.SetItem("SoftCurrency", 5000, 1);
    props.SetItem("Coat_PrincessSwing", 0, 1);
    EXPECT_EQ(PercentOff(*FindDress("Coat_PrincessSwing")), 50);
    if (isJudged)
      PieceOffer::AskAll({"Coat_PrincessSwing"}).Forget();
    else
      PieceOffer::Ask("Coat_PrincessSwing").Forget();
    Frames(90);
    // Tells what is gone of the 5000 since the round began, not what this one tap cost. The round
    // decides which of the two popups is there.
    const auto buy = [&] {
      const Ref<DressupSubmitBuyPopup> all = Panels().GetUIByType<DressupSubmitBuyPopup>();
      const Ref<PieceBuyPopup> one = Panels().GetUIByType<PieceBuyPopup>();
      (all ? all->buyButton : one->buyButton)->onClick();
      Frames(5);
      return 5000 - props.SoftCurrencyCount();
    };
    // The sale ends with the popup open. The first tap meets a price other than the one shown and
    // spends nothing; the second pays the usual price.
    factor = 1;
    EXPECT_EQ(buy(), 0);
    EXPECT_EQ(props.GetItemCount("Coat_PrincessSwing"), 0);
    EXPECT_EQ(buy(), usual);  // which it says by now
    EXPECT_EQ(props.GetItemCount("Coat_PrincessSwing"), 1);
    Frames(90);
  }
  // FactorOf outlives this test, so later ones would otherwise read this factor.
  PieceSales::FactorOf = before;
}

TEST_F(UnpaidPieces, BoostersForAStarAreOfferedTwice) {
  for (const bool buysThem : {true, false}) {
    const Task<bool> answer =
        StarUpStorePopup::Ask(GameEntry::GetModule<ShopModule>().GetShopItemById("boosterPack_Dress"));
    Frames(60);
    const Ref<StarUpStorePopup> popup = Panels().GetUIByType<StarUpStorePopup>();
    ASSERT_TRUE(popup);
    // The first close doesn't answer yet: the popup asks once more, and the button tapped next
    // decides the result.
    popup->closeButton->onClick();
    Frames(5);
    EXPECT_FALSE(answer.IsDone());
    (buysThem ? popup->_mButtonBuy : popup->_mButtonClose2)->onClick();
    Frames(60);
    ASSERT_TRUE(answer.IsDone());
    EXPECT_EQ(answer.Result(), buysThem);
  }
}

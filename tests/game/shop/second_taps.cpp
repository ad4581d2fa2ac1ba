// Whoever taps twice where a popup comes up has not read what its button costs: nothing is spent before she could.
#include "engine/scene/rect_transform.h"
#include "game/common/no_enough.h"
#include "game/common/pieces/piece_offer.h"
#include "game/common/wardrobe/next_star.h"
#include "game/common/wardrobe/star_up.h"
#include "game/items/inventory/game_prop_manager.h"
#include "game/items/inventory/prop_bag_data.h"
#include "game/shop/panel/shop_confirm_purchase_pop.h"
#include "game/shop/shop_module.h"
#include "game/shop/tickets/skip_ticket_pack_popup.h"
#include "game/ui/widgets/qz_button.h"
#include "tests/game/whole_game.h"

namespace {

// Opens popups that sell something and taps at once, and repeatedly, where their spending button
// stands. Spending looks for that button in the popup layers, Tap feeds a finger to the input at
// its centre, and TapFor repeats both for a while. A listener on the inventory counts the changes,
// so a test can tell whether a tap has paid for anything.
struct SecondTaps : WholeGame {
  GamePropManager& props = GameEntry::GetModule<GamePropManager>();
  int changes = 0;  // of her purse and her wardrobe
  unsigned listener;
  static constexpr const char* popupLayers[] = {"PopupLayer", "MiddlePopupLayer"};

  SecondTaps() {
    props.SetItem("SoftCurrency", 5000, 1);
    props.SetItem("HardCurrency", 500, 1);
    props.SetItem("Booster_Dress", 50, 1);
    // The listener holds this, so the destructor has to remove it before the fixture is gone.
    listener = props.OnPropChanged.Add([this](PropCategory, const std::string&, int) { ++changes; });
  }
  ~SecondTaps() override { props.OnPropChanged.Remove(listener); }

  // The one that comes up in a popup.
  static QzButton* Spending() {
    // Panels that are already hiding are passed over: their buttons may still exist but are no
    // longer the ones to tap.
    for (const char* layer : popupLayers)
      for (UIPanel* panel : Panels().GetUIByLayer(layer))
        for (QzButton* button : panel->Owner()->GetAllInChildren<QzButton>())
          if (button->spends && !panel->InHide()) return button;
    return nullptr;
  }
  static void Tap(const QzButton& button) {
    const Vector2 place = button.Owner()->Rect()->WorldBounds().Center();
    // Down and up are fed two frames apart, so that the game sees a press and then a release.
    Input::Feed({InputEvent::FingerDown, 0, place});
    Frames(2);
    Input::Feed({InputEvent::FingerUp, 0, place});
    Frames(2);
  }
  static void TapFor(float seconds) {
    // A round takes 9 frames with a button to tap (4 in Tap, 5 here) and 5 without one.
    // TapFor(0.6f) makes 4 rounds, TapFor(0.2f) makes 1.
    for (int i = 0; i < int(seconds / 0.15f); ++i) {
      if (const QzButton* button = Spending()) Tap(*button);
      Frames(5);
    }
  }
};

TEST_F(SecondTaps, PayForNothingThatOnlyComesUpUnderTheFinger) {
  const PropBagData& dress = *props.GetItemBagData("dress_0001_01");
  struct Case {
    const char* name;
    std::function<void()> open;
  };
  const Case cases[] = {
      {"gems that she lacks for a booster",
       [&] {
         props.SetItem("HardCurrency", 5, 1);
         NoEnough::Cover({{"HardCurrency", 15}}).Forget();
       }},
      {"coins in the shop",
       [&] {
         // The case before has left 5 gems, so the purse is filled again.
         props.SetItem("HardCurrency", 500, 1);
         ShopConfirmPurchasePop::Ask(GameEntry::GetModule<ShopModule>().GetShopItemById("softCurrencyPack1"))
             .Forget();
       }},
      {"a piece that she tries on", [] { PieceOffer::Ask("Coat_PrincessSwing").Forget(); }},
      {"a star in the wardrobe", [&] { StarUp::Open(dress).Forget(); }},
      {"a star that a look has just missed",
       [&] { NextStar{.piece = &dress, .stars = 1, .gain = 10, .missing = 5}.Ask(1).Forget(); }},
      {"tickets",
       [] {
         SkipTicketPackPopup::Open({.popupName = "SkipTicketOfferPopup"},
                                   GameEntry::GetModule<ShopModule>().GetShopItemById("ticketPack_offer_001"))
             .Forget();
       }},
      {"pieces of a look", [] { PieceOffer::AskAll({"Coat_PrincessSwing", "Bag_Bonbon"}).Forget(); }},
  };
  for (const Case& one : cases) {
    SCOPED_TRACE(one.name);
    one.open();
    // Some cases set the purse while opening, so the count starts only after that.
    changes = 0;
    TapFor(0.6f);
    EXPECT_EQ(changes, 0);
    // The button must still be there, or the zero above could merely mean that there was nothing
    // to tap.
    EXPECT_TRUE(Spending());
    // A popup left open would give Spending its button in the next case.
    for (const char* layer : popupLayers) Panels().CloseAllUIByLayer(layer);
    Frames(60);
  }
}

TEST_F(SecondTaps, PayForOnePageOnly) {
  PieceOffer::AskAll({"Coat_PrincessSwing", "Bag_Bonbon"}).Forget();  // coins, gems
  // By now the first page has been up long enough for its button to count.
  Frames(90);
  // The first page is paid for within these 4 rounds. The rest of them fall on the page for coins,
  // which has just come up and must not take them.
  TapFor(0.6f);
  EXPECT_EQ(props.GetItemCount("Bag_Bonbon"), 1);
  EXPECT_EQ(props.GetItemCount("Coat_PrincessSwing"), 0);
  Frames(60);
  // After 60 more frames a single round is enough to pay for the coat.
  TapFor(0.2f);
  EXPECT_EQ(props.GetItemCount("Coat_PrincessSwing"), 1);
}

}  // namespace

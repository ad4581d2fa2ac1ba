// A mode may lead the dress-up by its own rules, and end it when the time is up.
#include "game/common/dressup_interactor.h"

#include "game/common/dressup.h"
#include "game/common/pieces/piece_offer.h"
#include "game/dressup/panel/dressup_main_control.h"
#include "game/items/inventory/game_prop_manager.h"
#include "game/shop/no_enough/no_enough_pop.h"
#include "game/shop/pieces/piece_buy_popup.h"
#include "game/shop/preview/shop_pack_preview.h"
#include "game/ui/widgets/qz_button.h"
#include "tests/game/common/analytics/events_told.h"
#include "tests/game/whole_game.h"

// Writes down which callbacks arrive and in which order. While isLeading is set it answers that it
// handles the exit itself, so the back button doesn't close the dress-up.
struct Round : DressupInteractor {
  std::string told;
  bool isLeading = true;
  bool HidesPreview() const override { return true; }
  void OnShowed() override { told += "shown "; }
  void OnShowEnded() override { told += "at rest "; }
  bool OnWillExit() override { return isLeading; }
  void OnFinished(bool isComplete) override { told += isComplete ? "complete" : "incomplete"; }
};

struct DressupRounds : WholeGame {
  // Shared with the dress-up, so the test can read what was told after the dress-up is over.
  std::shared_ptr<Round> round = std::make_shared<Round>();
  Task<DressupResult> Open() {
    return Dressup::Open({.role = Home::Player(), .isHerself = true, .interactor = round});
  }
  Ref<DressupMainControl> View() { return Panels().GetUIByType<DressupMainControl>(); }
  // Leaves her in a coat that she wears but doesn't own, with both currencies at zero and the
  // offer to buy it open. That is the state in which the end of the time has something to decide.
  static Ref<PieceBuyPopup> OfferCoat() {  // she wears it, and has no money
    const Task<bool> dressed = Home::Player()->Wear({"Coat_PrincessSwing"});
    for (int i = 0; i < 600 && !dressed.IsDone(); ++i) Frames(1);
    EXPECT_TRUE(Home::Player()->Look().Has("Coat_PrincessSwing"));
    for (const std::string_view money : {PropID::SoftCurrency, PropID::HardCurrency})
      GameEntry::GetModule<GamePropManager>().SetItem(money, 0, 1);
    PieceOffer::Ask("Coat_PrincessSwing").Forget();
    return Until<PieceBuyPopup>();
  }
};

// When the time is up, the open popups close, the unpaid coat comes off and the rest is submitted
// as a complete result.
TEST_F(DressupRounds, EndWhenTheTimeIsUpWithoutWhatIsntPaid) {
  const Task<DressupResult> result = Open();
  Frames(60);
  ASSERT_TRUE(View());
  EXPECT_EQ(round->told, "shown at rest ");
  // The view follows HidesPreview, which the round answers with true.
  EXPECT_FALSE(View()->roleView->Owner()->IsActive());
  EventsTold told;
  const Ref<PieceBuyPopup> offer = OfferCoat();
  ASSERT_TRUE(offer);
  Tap(offer->buyButton);  // more than she has: another popup sells her that
  ASSERT_TRUE(Until<NoEnoughPop>());
  // Two popups lie above the dress-up at this moment, the offer and the one for more money, and
  // both have to give way.
  Dressup::EndNow();
  for (int i = 0; i < 600 && !result.IsDone(); ++i) Frames(1);
  ASSERT_TRUE(result.IsDone());
  Frames(60);
  EXPECT_FALSE(Panels().GetUIByType<NoEnoughPop>());
  // The dress-up's own view is told as a popup too. It is left out of the check below, since only
  // those above it are cut off by the time.
  EXPECT_GE(told.Count("popup"), 3);
  for (const EventsTold::Told& event : told.all)
    if (event.name == "popup" && event.Text("popup_name") != "dress_view") {
      EXPECT_EQ(event.Text("popup_result"), "timeout") << event.Text("popup_name");
    }
  EXPECT_EQ(told.Last("transaction_failed").Text("reason"), "timeout");
  EXPECT_TRUE(result.Result().isSubmitted);
  EXPECT_EQ(std::ranges::count(result.Result().dressIds, "Coat_PrincessSwing"), 0);
  EXPECT_EQ(round->told, "shown at rest complete");
}

// A purchase that has begun before the end is waited for, and its coat then counts as hers.
TEST_F(DressupRounds, LetHerHaveWhatShePaysInTheLastSecond) {
  const Task<DressupResult> result = Open();
  Frames(60);
  const Ref<PieceBuyPopup> offer = OfferCoat();
  ASSERT_TRUE(offer);
  Tap(offer->buyButton);
  Frames(60);
  NoEnoughPop* const gems = dynamic_cast<NoEnoughPop*>(Panels().GetUI("ui/NoEnoughResPopSubPop"));
  ASSERT_TRUE(gems);
  // This tap starts the payment, and the end follows at once, before any frame can finish it.
  Tap(gems->_iapButton);
  Dressup::EndNow();
  // Twice the usual wait, as the payment has to come through before the result does.
  for (int i = 0; i < 1200 && !result.IsDone(); ++i) Frames(1);
  ASSERT_TRUE(result.IsDone());
  EXPECT_TRUE(result.Result().wasPaying);
  EXPECT_EQ(std::ranges::count(result.Result().dressIds, "Coat_PrincessSwing"), 1);
}

TEST_F(DressupRounds, JudgeWhatSheWoreBeforeAPreview) {
  const Task<DressupResult> result = Open();
  Frames(60);
  // Kept from before the preview, which changes what the same figure wears.
  const std::vector<std::string> before = Home::Player()->Look().Ids();
  ShopPackPreview::Show(
      GameEntry::GetModule<RewardModule>().GenerateRewards(PropSource::Store, {{"dress_0001_01", 1}}), "")
      .Forget();
  for (int i = 0; i < 600 && !Home::Player()->Look().Has("dress_0001_01"); ++i) Frames(1);
  // Makes sure that the preview really changed her look; otherwise the comparison at the end would
  // prove nothing.
  ASSERT_NE(Home::Player()->Look().Ids(), before);
  Frames(120);  // what she wore has been put away
  Dressup::EndNow();
  for (int i = 0; i < 600 && !result.IsDone(); ++i) Frames(1);
  ASSERT_TRUE(result.IsDone());
  Frames(60);
  EXPECT_FALSE(Panels().GetUIByType<ShopPackPreview>());
  // Each earlier piece must be back exactly once, neither lost to the preview nor listed twice.
  for (const std::string& id : before) EXPECT_EQ(std::ranges::count(result.Result().dressIds, id), 1) << id;
}

TEST_F(DressupRounds, MayLeadHerAwayThemselves) {
  const Task<DressupResult> result = Open();
  Frames(60);
  ASSERT_TRUE(View());
  // The round takes the exit over, so the dress-up stays open and the result keeps waiting.
  View()->back->onClick();
  Frames(30);
  EXPECT_FALSE(result.IsDone());
  round->isLeading = false;
  View()->back->onClick();
  Frames(30);
  EXPECT_TRUE(result.IsDone());
  // Leaving by the back button ends the dress-up without calling OnFinished, so neither word is
  // added.
  EXPECT_EQ(round->told, "shown at rest ");
}

// What is left of an event's currency becomes coins for a video, and is never lost without her doing.
#include "game/common/rewarded_video/rv_strategy_module.h"
#include "game/events/currency_event_doors.h"
#include "game/events/game_event_manager.h"
#include "game/events/maze/maze_module.h"
#include "game/events/special_currency_exchange_popup.h"
#include "game/events/special_currency_sale_popup.h"
#include "game/items/inventory/game_prop_manager.h"
#include "game/items/rewards/stylist_points.h"
#include "game/rewarded_video/events/event_rv_popup.h"
#include "game/shop/panel/shop_sell_view.h"
#include "game/ui/widgets/qz_button.h"
#include "tests/game/whole_game.h"

namespace {

// Opens the exchange and sale popups of an event's currency in a running game and presses their
// buttons. The leftover lives in the fixture: OpenExchange hands it over with a settle callback
// that zeroes it, so a test can read from leftover whether it has been taken. The two maze tests
// set the date and have the game event manager generate events first, then ask CurrencyEventWays
// for a popup and look for it among the open panels.
struct CurrencyPopups : WholeGame {
  // The flag is static and would outlive the test; clearing it here also covers a test that an
  // ASSERT ends early.
  ~CurrencyPopups() override { RvStrategyModule::IsDebugSkipRvShow = false; }
  int leftover = 7;
  SpecialCurrencyExchangePopup* OpenExchange(float rate) {
    SpecialCurrencyExchangePopup::Show("ui/Rain_ExchangePopup", {.popName = "test",
                                                                 .currency = "FestivalCoin_A",
                                                                 .count = leftover,
                                                                 .rate = rate,
                                                                 .settle = [this] { leftover = 0; }})
        .Forget();
    // Show is not awaited, so the popup needs frames to appear. The result is null when none came
    // up, which the test of a worthless leftover relies on.
    Frames(90);
    return Panels().GetUIByType<SpecialCurrencyExchangePopup>();
  }
};

TEST_F(CurrencyPopups, PayForTheLeftoverOnceAndTogetherWithTakingIt) {
  RvStrategyModule::IsDebugSkipRvShow = true;
  const int coins = GameEntry::GetModule<GamePropManager>().SoftCurrencyCount();
  SpecialCurrencyExchangePopup* popup = OpenExchange(0.5f);
  ASSERT_TRUE(popup);
  EXPECT_EQ(leftover, 7);  // a phone that ends the game now takes nothing
  // No frame passes between the two presses, so the second meets a popup that is still there. Paid
  // twice, the coins would rise by 8 and not by 4.
  popup->rvButton->onClick();
  popup->rvButton->onClick();
  Frames(2);
  EXPECT_EQ(leftover, 0);
  EXPECT_EQ(GameEntry::GetModule<GamePropManager>().SoftCurrencyCount(),
            coins + 4);  // 3.5, to the even neighbour
  Frames(400);
  EXPECT_FALSE(Panels().GetUIByType<SpecialCurrencyExchangePopup>());
}

TEST_F(CurrencyPopups, LetTheLeftoverGoWhenSheLeavesOrItIsWorthNothing) {
  // Closing settles too: the 7 go to 0 although no video was asked for.
  OpenExchange(1)->closeBtn->onClick();
  EXPECT_EQ(leftover, 0);
  Frames(60);
  // One coin at 0.5 is worth half a coin, which goes to its even neighbour 0. No popup comes, yet
  // settle still runs.
  leftover = 1;
  EXPECT_FALSE(OpenExchange(0.5f));
  EXPECT_EQ(leftover, 0);
}

// When a board's moves run out, the shop comes second.
TEST_F(CurrencyPopups, BringAVideoBeforeTheShop) {
  AddStylistPoints(100000);
  now = DateTime(2027, 4, 14, 9);
  GameEntry::GetModule<GameEventManager>().CheckGenerateEvent();
  MazeModule& maze = GameEntry::GetModule<MazeModule>();
  ASSERT_TRUE(maze.IsActive());
  EventVideos::Begin();
  Frames(60 * 11);
  CurrencyEventWays::GetMore(maze, "test");
  Frames(60);
  const Ref<EventRvPopup> video = Panels().GetUIByType<EventRvPopup>();
  ASSERT_TRUE(video);
  EXPECT_FALSE(Panels().GetUIByType<SpecialCurrencySalePopup>());
  video->closeButton->onClick();
  Frames(60);
  // The same request as before; what has changed is that she has closed the video's popup.
  CurrencyEventWays::GetMore(maze, "test");
  Frames(60);
  EXPECT_TRUE(Panels().GetUIByType<SpecialCurrencySalePopup>());
}

TEST_F(CurrencyPopups, SellNothingUnaskedOnTheFirstDay) {
  AddStylistPoints(100000);
  now = DateTime(2027, 4, 14, 9);
  GameEntry::GetModule<GameEventManager>().CheckGenerateEvent();
  MazeModule& maze = GameEntry::GetModule<MazeModule>();
  // Shows that the packs can be sold already, so the missing popup below is due to the day and not
  // to a closed shop.
  ASSERT_TRUE(maze.IsOfferPackEnable());
  CurrencyEventWays::IntroduceShop(maze).Forget();
  Frames(60);
  EXPECT_FALSE(Panels().GetUIByType<SpecialCurrencySalePopup>());
  now = DateTime(2027, 4, 15, 9);
  CurrencyEventWays::IntroduceShop(maze).Forget();
  Frames(60);
  EXPECT_TRUE(Panels().GetUIByType<SpecialCurrencySalePopup>());
}

TEST_F(CurrencyPopups, SellAsManyPacksAsTheGroupHas) {
  const auto shown = [](const char* group) {
    SpecialCurrencySalePopup::Show("ui/Rain_ShopPopup", group, {.shop = "test"}, nullptr).Forget();
    Frames(60);
    SpecialCurrencySalePopup& popup = *Panels().GetUIByType<SpecialCurrencySalePopup>();
    const std::size_t cards = popup.m_PackList->GetAllInChildren<ShopSellView>().size();
    // A popup left open could be found again by the next call, and its cards counted for the wrong
    // group.
    popup.ClosePanel();
    Frames(60);
    return cards;
  };
  EXPECT_EQ(shown("Gems"), 3u);
  // An unknown group still opens a popup, with an empty list; without one the dereference in the
  // lambda would fail.
  EXPECT_EQ(shown("no such group"), 0u);
}

}  // namespace

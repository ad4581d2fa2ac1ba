// A festival: a card is paid first and chosen then, each present comes once, and whatever is called away in between is hers later.
#include "game/common/guides.h"
#include "game/common/home_popups.h"
#include "game/common/level/stylist_xp_control.h"
#include "game/decoration/panels/item_info_pop.h"
#include "game/decoration/room_deco_module.h"
#include "game/events/festival/festival_board.h"
#include "game/events/festival/festival_card_flip_layer.h"
#include "game/events/festival/festival_card_item_view.h"
#include "game/events/festival/festival_deco_popup.h"
#include "game/events/festival/festival_module.h"
#include "game/events/festival/festival_special_offer.h"
#include "game/events/game_event_manager.h"
#include "game/events/maze/maze_module.h"
#include "game/items/inventory/game_prop_manager.h"
#include "game/items/rewards/stylist_points.h"
#include "game/shop/shop_module.h"
#include "game/ui/widgets/qz_button.h"
#include "tests/game/common/analytics/events_told.h"
#include "tests/game/guided_by.h"
#include "tests/game/items/items_test.h"
#include "tests/game/whole_game.h"
#include "tests/source_folder.h"

namespace {

// Plays festivals through the running game: the clock is set by hand, coins are handed out, and
// the inventory and the saved run are checked after the steps. Festival raises her to level 10 and
// goes to 25 February 2027, when a festival is on; its helpers ask the module anew at each call,
// so they follow whichever festival GoTo has brought. FestivalFurniture adds a studio for which
// the same coins buy furniture. FestivalSaved does without the whole game and starts its modules
// repeatedly over one storage folder, to see what is left after a failed write.
class Festival : public WholeGame {
 protected:
  Festival() {
    GameEntry::GetModule<MazeModule>().ResetForDebugging(2);
    while (GameEntry::GetModule<StylistXpControl>().Level() < 10) AddStylistPoints(1000);
    GoTo(DateTime(2027, 2, 25, 8));
  }
  // Moving the clock and asking the manager to look at it belong together: the tests read the new
  // state of the event right after this call, without letting a frame pass.
  static void GoTo(DateTime time) {
    now = time;
    GameEntry::GetModule<GameEventManager>().CheckGenerateEvent();
  }
  static FestivalModule& Module() { return GameEntry::GetModule<FestivalModule>(); }
  // Needs a current event, as the pointer is dereferenced unchecked. Tests that go past the end of
  // a festival ask Module() for IsActive or GetEndFestivalEvent instead.
  static FestivalEvent& Event() { return *Module().CurEvent(); }
  static int Count(std::string_view id) { return GameEntry::GetModule<GamePropManager>().GetItemCount(id); }
  // The coin is that of the festival now running: FestivalCoin_B in February, FestivalCoin_A in
  // June. Coins given before a GoTo are therefore not those of the next festival.
  static void Give(int coins) { GameEntry::GetModule<GamePropManager>().AddItem(Module().Currency(), coins); }
  // Adds up the rewards of a win that are in the current festival's coin; 0 means that the
  // festival adds nothing to this win.
  static int Paid(const Win& win) {  // beside what other events pay
    int count = 0;
    for (const RewardConfig& reward : ExtraRewards::For(win))
      if (reward.rewardId == Module().Currency()) count += reward.count;
    return count;
  }
};

TEST_F(Festival, OpensACardOnlyOnceItIsPaidAndEachOnce) {
  ASSERT_TRUE(Module().IsRealActive());
  EXPECT_FALSE(Event().OpenCard(1)) << "nothing is paid";
  Give(9);
  EXPECT_FALSE(Event().PayCard());
  // 9 coins were one short of the price of 10; with 16 more she has 25, enough for two cards, so
  // the next refusal isn't for want of coins.
  Give(16);
  EXPECT_TRUE(Event().PayCard());
  EXPECT_FALSE(Event().PayCard()) << "the paid one first";
  // 25 - 10 = 15: the refused second payment took nothing.
  EXPECT_EQ(Count(PropID::FestivalCoin_B), 15);
  EXPECT_TRUE(Event().OpenCard(5));
  // Card 5 has used up the payment, so another card needs a new one.
  EXPECT_FALSE(Event().OpenCard(6));
  EXPECT_TRUE(Event().PayCard());
  // A tap on an open card is refused without using up the payment, which is why IsPaid still holds
  // afterwards.
  EXPECT_FALSE(Event().OpenCard(5)) << "it is open";
  EXPECT_TRUE(Event().IsPaid()) << "and she may still choose another one";
}

TEST_F(Festival, HoldsEachPresentOnceAndTheWholeCollection) {
  // Exactly the price of the whole board: 12 cards at 10 coins. One payment too many inside the
  // loop would leave the last card unpaid.
  Give(120);
  for (int card = 12; card >= 1; --card) {
    EXPECT_TRUE(Event().PayCard());
    EXPECT_TRUE(Event().OpenCard(card));
  }
  for (const std::string& piece : Event().GetPieces()) EXPECT_EQ(Count(piece), 1) << piece;
  EXPECT_TRUE(Event().IsAllOpen());
  EXPECT_EQ(Event().uiState(), CommonUIState::Complete);
  // Enough for one more card, so the refusal comes from the full board and not from an empty
  // purse.
  Give(10);
  EXPECT_FALSE(Event().PayCard());
}

TEST_F(Festival, PaysItsCoinsUntilTheyCoverAllCards) {
  // The same mission win pays 20, 10 or nothing, depending on its last number alone.
  EXPECT_EQ(Paid({WinKind::Mission, 3, 0}), 20);
  EXPECT_EQ(Paid({WinKind::Mission, 3, 1}), 10);
  EXPECT_EQ(Paid({WinKind::Mission, 3, 3}), 0);
  EXPECT_EQ(Paid({WinKind::Battle}), 6);
  // 12 cards at 10 coins are covered now, so the battle that paid 6 a moment ago pays nothing,
  // though no card has been opened yet.
  Give(120);
  EXPECT_EQ(Paid({WinKind::Battle}), 0);
}

TEST_F(Festival, GivesThePriceBackWhenNothingIsLeftToDraw) {
  Give(10);
  Event().PayCard();
  auto& rows = StaticDataService<FestivalEventConfigJson>::Instance().GameData.festivalRewardConfig;
  // Renamed after the payment, so that the card is paid but the draw finds none of its presents.
  // The loop binds by reference and thus changes the shared table itself.
  for (auto& [id, row] : rows) row.reward.rewardId = "gone_" + row.reward.rewardId;
  EXPECT_FALSE(Event().OpenCard(1));
  // The failed draw undoes the payment as a whole: the 10 coins are back and the card no longer
  // counts as paid. Keeping both would give her a free card.
  EXPECT_EQ(Count(PropID::FestivalCoin_B), 10);
  EXPECT_FALSE(Event().IsPaid());
  // Takes off the five characters of "gone_" again; the table is one shared instance, and whatever
  // reads it later in this process needs the real ids.
  for (auto& [id, row] : rows) row.reward.rewardId.erase(0, 5);
}

TEST_F(Festival, LetsHerChooseAfterItsEndWhatShePaidFor) {
  Give(25);
  Event().PayCard();
  // She leaves with one card paid and 25 - 10 = 15 coins over. The end settles the two
  // differently: the coins are exchanged, while the paid card stays open for her choice.
  GoTo(DateTime(2027, 3, 4, 8));
  EXPECT_FALSE(Module().IsActive());
  EXPECT_EQ(Module().FindRun("festival_2027_spring")->exchangedCount, 15);
  ASSERT_TRUE(Module().GetEndFestivalEvent());
  const Task<PopupShowResult> shown = HomePopups::RunOne("Festival_End", SingleShowMode::Force);
  Frames(90);
  auto* popup = Panels().GetUIByType<FestivalEndPopup>();
  ASSERT_TRUE(popup);
  // Showing the popup settles nothing yet. If the game closes here, the ended event is still found
  // and the popup can come again.
  EXPECT_TRUE(Module().GetEndFestivalEvent()) << "whoever is called away now is asked again";
  const auto cards = popup->cards->Owner()->GetAllInChildren<FestivalCardItemView>(true);
  cards[3]->Owner()->Get<QzButton>()->onClick();
  // The second tap comes at once, before a frame has passed. One card was paid, so just one may be
  // noted in playedList.
  cards[4]->Owner()->Get<QzButton>()->onClick();
  EXPECT_FALSE(Module().GetEndFestivalEvent());
  EXPECT_EQ(Module().Read().Dict.Find("festival_2027_spring")->playedList.size(), 1u);
}

TEST_F(Festival, TakesTurnsWithLanternsAndBonbons) {
  // Another festival with its own id, coin and board, all taken from the same module; a battle
  // still pays 6, now in the other coin.
  GoTo(DateTime(2027, 6, 17, 8));
  ASSERT_TRUE(Module().IsRealActive());
  EXPECT_EQ(Event().eventId(), "festival_002");
  EXPECT_EQ(Module().Currency(), PropID::FestivalCoin_A);
  EXPECT_EQ(Module().BoardPath(), "ui/Festival/Festival_CardFlipLayer");
  EXPECT_EQ(Paid({WinKind::Battle}), 6);
}

TEST_F(Festival, BringsNoCollectionOfOneThatSheNeverMet) {
  // The constructor has already been through February, so the record is cleared before the clock
  // moves on. The list must then hold June's festival alone.
  Module().ResetForDebugging(0);
  GoTo(DateTime(2027, 6, 17, 8));
  const std::vector<EventCollection> collections = Module().GetCollectionList();
  ASSERT_EQ(collections.size(), 1u);
  EXPECT_EQ(collections.front().eventId, "festival_002");
}

TEST_F(Festival, ShowsABoardWithWhatSheHasOpened) {
  // Two prices: 10 coins go for card 2, and the other 10 are for the play button below.
  Give(20);
  Event().PayCard();
  Event().OpenCard(2);
  Module().OpenEventLayer();
  Frames(90);
  auto* board = Panels().GetUIByType<FestivalCardFlipLayer>();
  ASSERT_TRUE(board);
  const auto cards = board->cards->Owner()->GetAllInChildren<FestivalCardItemView>(true);
  ASSERT_EQ(cards.size(), 12u);
  // Cards are numbered from 1 and the views from 0, so card 2 is cards[1].
  EXPECT_TRUE(cards[1]->IsCompleted());
  EXPECT_FALSE(cards[0]->Owner()->Get<QzButton>()->IsInteractable());
  // Pays for the next card with the remaining 10 coins. Until then closed cards can't be tapped;
  // afterwards they can, and the button hides, as a second payment would be refused anyway.
  board->play->onClick();
  EXPECT_TRUE(cards[0]->Owner()->Get<QzButton>()->IsInteractable());
  EXPECT_FALSE(board->play->Owner()->IsActiveSelf());
}

TEST_F(Festival, SellsAPackOnceWithAPieceThatIsNotInIt) {
  ASSERT_TRUE(FestivalSpecialOffer::Pack());
  EXPECT_EQ(FestivalSpecialOffer::Pack()->PackID(), "festival_offer_001");
  // A different festival pack, bought in the shop, brings its own earrings and must not use up the
  // offer of this festival.
  GameEntry::GetModule<ShopModule>()
      .GetShopItemById("festival_offer_002")
      ->Buy();  // where all packs are sold
  EXPECT_EQ(Count("Earrings_LittleFlames"), 1);
  ASSERT_TRUE(FestivalSpecialOffer::Pack()) << "that was another one";
  const EventsTold told;
  FestivalSpecialOffer::Pack()->Buy({.shop = "festival", .reason = "festival_offer"});
  // The extra piece is booked as an item of its own, and the shared transaction id below ties it
  // to the purchase that brought it.
  EXPECT_EQ(told.Last("item_transaction").Text("item_id"), "Earrings_Cherries");
  EXPECT_EQ(told.Last("item_transaction").Text("reason_extra"), "festival_offer");
  EXPECT_EQ(told.Last("item_transaction").Text("transaction_id"),
            told.Last("iap_transaction").Text("transaction_id"));
  EXPECT_EQ(Count("Dress_LayerCake"), 1);
  EXPECT_EQ(Count("Earrings_Cherries"), 1);
  EXPECT_FALSE(FestivalSpecialOffer::Pack());
  // A new festival doesn't bring the bought pack back.
  GoTo(DateTime(2027, 6, 17, 8));
  EXPECT_FALSE(FestivalSpecialOffer::Pack());
}

TEST_F(Festival, KeepsHerFirstCardUntilSheIsShownAround) {
  BeGuidedBy("FestivalGuide_B");
  Module().EditRun(Event().key).previewPopupPlayed = true;
  Module().OpenEventLayer();
  Frames(150);
  EXPECT_TRUE(Guides::IsRunning());
  // Closing the board in the middle of the guide stops it, and nothing is noted as complete. That
  // is what lets the guide start over when the board is opened again.
  Panels().GetUIByType<FestivalCardFlipLayer>()->ClosePanel();
  Frames(60);
  EXPECT_FALSE(Guides::IsRunning());
  EXPECT_TRUE(FestivalModule::Read().tutorialCompleteList.empty());
  Module().OpenEventLayer();
  Frames(150);
  EXPECT_TRUE(Guides::IsRunning()) << "it is still hers";
}

// ---- its furniture

class FestivalFurniture : public Festival {
 protected:
  // Runs after Festival's constructor, so the spring festival is already on. It marks the guides
  // of the room as played and each placement of the first studio as unlocked, which gives coins a
  // use beyond the cards.
  FestivalFurniture() {
    for (const char* guide : {DecoGuideName::Opening, DecoGuideName::FirstKeys, DecoGuideName::FirstPiece})
      RoomDecoSaveData::SetPlayed(guide);
    for (DecoPlacement* place :
         GameEntry::GetModule<RoomDecoModule>().elements.Studio("studio_001")->placements)
      place->Mark(DecoUnlockStatus::FullyUnlocked);
  }
  // The two rugs belong to different festivals: this one to the spring festival in which the
  // fixture starts, Blanket to the one in summer.
  static DecoItem& Biscuit() { return *GameEntry::GetModule<RoomDecoModule>().elements.Item("s_rug_102"); }
  static DecoItem& Blanket() { return *GameEntry::GetModule<RoomDecoModule>().elements.Item("s_rug_101"); }
};

TEST_F(FestivalFurniture, CostsItsCoinsWhileItRunsAndGemsFromThenOn) {
  EXPECT_EQ(Biscuit().Cost()->currency, PropID::FestivalCoin_B);
  EXPECT_EQ(Biscuit().Cost()->count, 15);
  EXPECT_TRUE(Biscuit().IsUnlocked());
  EXPECT_FALSE(Blanket().IsUnlocked()) << "its festival comes in summer";
  // 7 and 9 o'clock lie on either side of the moment when the extra day ends. The festival is over
  // at both, so the price is in gems from the first; what changes between them is the place in
  // front, not that she may buy.
  GoTo(DateTime(2027, 3, 4, 7));
  EXPECT_TRUE(Biscuit().IsOnSale()) << "for a day it stays in front";
  EXPECT_EQ(Biscuit().Cost()->currency, PropID::HardCurrency);
  GoTo(DateTime(2027, 3, 4, 9));
  EXPECT_FALSE(Biscuit().IsOnSale());
  EXPECT_TRUE(Biscuit().IsUnlocked());
}

TEST_F(FestivalFurniture, KeepsWinsPaidWhenAllCardsAreCovered) {
  // The same coins and the same battle as in PaysItsCoinsUntilTheyCoverAllCards, where the answer
  // is 0. With furniture to buy, coins are still wanted after the last card, so the 6 are paid on.
  Give(120);
  EXPECT_EQ(Paid({WinKind::Battle}), 6);
}

TEST_F(FestivalFurniture, IsBoughtOnceHoweverFastSheTaps) {
  Give(60);
  FestivalDecoPopup::Show(false).Forget();
  Frames(90);
  auto* room = Panels().GetUIByType<FestivalDecoPopup>();
  ASSERT_TRUE(room);
  EXPECT_FALSE(room->buy->IsInteractable()) << "nothing is chosen";
  // Chooses everything but the rug, which comes to 75 coins against her 60. The purchase is all or
  // nothing: no single piece may be handed over.
  for (FestivalDecoItem* item : room->items->GetAllInChildren<FestivalDecoItem>())
    if (item->place != "rug") item->Owner()->Get<QzButton>()->onClick();
  room->buy->onClick();
  EXPECT_EQ(Count("s_keepsake_102"), 0) << "75 are too many";
  // A second tap takes the plant out of the choice again and brings the sum from 75 to 55.
  for (FestivalDecoItem* item : room->items->GetAllInChildren<FestivalDecoItem>())
    if (item->place == "plant") item->Owner()->Get<QzButton>()->onClick();
  room->buy->onClick();
  // The second tap on the button must find nothing left to buy: 60 - 55 = 5 coins remain, and each
  // piece is there once.
  room->buy->onClick();
  EXPECT_EQ(Count(PropID::FestivalCoin_B), 5);
  EXPECT_EQ(Count("s_keepsake_102"), 1);
  EXPECT_EQ(Count("s_picture_102"), 1);
}

TEST_F(FestivalFurniture, ShowsAChosenPieceFromNear) {
  Give(60);
  FestivalDecoPopup::Show(false).Forget();
  Frames(90);
  FestivalDecoItem* const item =
      Panels().GetUIByType<FestivalDecoPopup>()->items->GetInChildren<FestivalDecoItem>();
  EXPECT_FALSE(item->infoButton->Owner()->IsActive());
  // Choosing the piece brings up its info button, which was inactive before, so the two taps can't
  // change places.
  Tap(item->Owner()->Get<QzButton>());
  Tap(item->infoButton);
  const DecoItemInfoPop* near = Until<DecoItemInfoPop>();
  ASSERT_TRUE(near);
  EXPECT_FALSE(near->_priceViewButton->Owner()->IsActive()) << "it is sold in the room";
}

// Only what a festival needs, so that it can die many times.
class FestivalSaved : public ItemsTest {
 protected:
  // Starts the game from whatever the storage folder holds. The test calls it twice in each round:
  // once to prepare, and once after the failure to see what was saved.
  void Begin() {
    GameFolders().readOnly = SourceFile("/build/content");
    now = DateTime(2027, 2, 25, 9);
    Start();
    Make<GameEventManager>();
    ShopModule& shop = Make<ShopModule>();
    shop.InitModule();
    shop.LaterInit();
    FestivalModule& festivals = Make<FestivalModule>();
    festivals.InitModule();
    festivals.LaterInit();
    while (GameEntry::GetModule<StylistXpControl>().Level() < 10)
      GameEntry::GetModule<StylistXpControl>().AddXP(1000);
    // Both indices are written before CheckGenerateEvent, so that each start meets the same run.
    festivals.EditRun(run).targetIndex = 1;
    FestivalModule::Edit().lastIndex = 1;
    festivals.CheckGenerateEvent();
  }
  static FestivalEvent& Event() { return *GameEntry::GetModule<FestivalModule>().CurEvent(); }
  static constexpr const char* run = "festival_2027_spring";
};

// Whichever file operation is the last one before the plug is pulled: she has her coins, or a card to choose, or what lay behind it.
TEST_F(FestivalSaved, APulledPlugNeitherTakesNorDoublesACard) {
  for (const bool isPaid : {false, true}) {
    int cut = 1;
    // Tries the failure at the first file operation, then at the second, and so on. The loop ends
    // with the first round that gets through unharmed, so it adapts by itself when saving takes
    // more or fewer operations.
    for (bool isCut = true; isCut; ++cut) {
      SCOPED_TRACE(std::to_string(cut) + (isPaid ? " of a choice" : " of a payment"));
      // Ends the loop if the failure never stops striking.
      ASSERT_LT(cut, 100);
      // Backup and document both go, or the coins and cards of the last round would be loaded and
      // counted in the sum below.
      Files::DeleteFolder(folder + "/storage_backup");
      Preferences::SetText(StorageManager::DOCUMENT_KEY, "");
      Preferences::Save();
      Begin();
      now = now.AddSeconds(1);
      Props().AddItem(PropID::FestivalCoin_B, 10);
      if (isPaid) EXPECT_TRUE(Event().PayCard());
      // Lets the preparation be saved before the failure is armed, so that the counted operations
      // are those of the step under test.
      Frame();
      Files::FailOperation(cut, true);
      if (isPaid)
        EXPECT_TRUE(Event().OpenCard(1));
      else
        EXPECT_TRUE(Event().PayCard());
      Frame();
      // Tells whether the plug was pulled: if even this small file can't be written, the failure
      // has struck during this round.
      isCut = !Files::Write(folder + "/probe", "");
      // Disarmed before the restart, which has to load and save normally.
      Files::FailOperation(0);
      Begin();
      const int coins = Count(PropID::FestivalCoin_B);
      // The 10 coins must turn up in exactly one form: 10 + 0 + 0 unpaid, 0 + 10 + 0 paid, or 0 +
      // 0 + 10 for one open card. A sum of 0 means a lost card, 20 a doubled one.
      EXPECT_EQ(coins + (Event().IsPaid() ? 10 : 0) + 10 * Event().OpenCount(), 10);
      // The sum above would accept an open card whose present is missing, so a dress is looked up
      // in the inventory too. Other presents are passed over here.
      if (const FestivalRewardConfig* present = Event().GetPlayedRewardConfig(1))
        if (GameEntry::GetModule<GamePropManager>().GetDressConfigById(present->reward.rewardId))
          EXPECT_EQ(Count(present->reward.rewardId), 1);
      // Without a failure it isn't enough that nothing is lost: the step itself must have been
      // saved.
      if (!isCut) EXPECT_TRUE(isPaid ? Event().OpenCount() == 1 : Event().IsPaid());
    }
  }
}

}  // namespace

/*
 * Follows a coupon's present through the whole game. CouponPresent turns the rewards that a coupon
 * names into what this player can get, Coupons::Grant hands them over and marks the coupon as
 * used, and two popups take the code and show the present. The popup tests call the handlers of
 * the buttons and run frames in between, because opening and closing take time.
 */
#include "game/settings/coupons/coupons.h"

#include "engine/ui/input_field.h"
#include "game/common/level/stylist_xp_control.h"
#include "game/core/saving/storage_manager.h"
#include "game/events/game_event_manager.h"
#include "game/events/maze/maze_module.h"
#include "game/events/zodiac/zodiac_module.h"
#include "game/items/catalogue/prop_id.h"
#include "game/items/catalogue/wardrobe_collection_config.h"
#include "game/items/inventory/game_prop_manager.h"
#include "game/items/rewards/stylist_points.h"
#include "game/settings/coupons/coupon_input_popup.h"
#include "game/settings/coupons/coupon_reward_ui.h"
#include "game/ui/widgets/qz_button.h"
#include "tests/game/common/analytics/events_told.h"
#include "tests/game/whole_game.h"

class CouponsTest : public WholeGame {
 protected:
  // The id 7 and the name test come back later: the one among the consumed ids, the other in the
  // reason told with the coins.
  static CouponPresent Present(std::vector<CouponReward> rewards) {
    return CouponPresent(Coupon{.couponID = 7, .couponName = "test", .rewards = std::move(rewards)});
  }
  static int Coins() { return GameEntry::GetModule<GamePropManager>().SoftCurrencyCount(); }
  EventsTold told;
};

TEST_F(CouponsTest, HoldWhatSheDoesNotHaveYet) {
  GamePropManager& props = GameEntry::GetModule<GamePropManager>();
  const WardrobeCollectionConfig* collection = nullptr;
  // Any collection will do that has at least two pieces, so that one can be owned while another is
  // missing; the last such one is taken.
  for (const auto* each : props.GetAllCollectionConfigList())
    if (each->items.size() > 1) collection = each;
  ASSERT_TRUE(collection);
  // A new game may already own some of the pieces, so all are set to 0 before the first is given:
  // of n pieces, n - 1 must be shown.
  for (const std::string& piece : collection->items) props.SetItem(piece, 0, 1);
  props.SetItem(collection->items[0], 1, 1);
  EXPECT_EQ(Present({{collection->id, 1}}).shownRewards.size(), collection->items.size() - 1);
  for (const std::string& piece : collection->items) props.SetItem(piece, 1, 1);
  EXPECT_TRUE(Present({{collection->id, 1}}).shownRewards.empty());

  EXPECT_EQ(Present({{collection->items[0], 1}}).rewards.size(), 0u);
  // Owning the piece already empties the present but leaves the coupon valid, unlike rewards that
  // come to nothing because their names are unknown or their count is 0.
  EXPECT_EQ(Present({{collection->items[0], 1}}).status, CouponInfoStatus::Valid);
  // Nothing that this version knows: it must not be used up.
  EXPECT_EQ(Present({{"HatOfTheFuture", 1}, {"FestivalCoin", 5}, {"SoftCurrency", 0}}).status,
            CouponInfoStatus::Invalid);
}

TEST_F(CouponsTest, NameTheCoinsOfTheFestivalThatRuns) {
  GameEntry::GetModule<MazeModule>().ResetForDebugging(2);
  while (GameEntry::GetModule<StylistXpControl>().Level() < 10) AddStylistPoints(1000);
  // The level and the date are both set before the events are generated, and the zodiac's currency
  // is read after that.
  now = DateTime(2027, 2, 25, 8);
  GameEntry::GetModule<GameEventManager>().CheckGenerateEvent();
  const ZodiacModule& zodiac = GameEntry::GetModule<ZodiacModule>();
  GameEntry::GetModule<GamePropManager>().SetItem(zodiac.Currency(), 100000, 1);  // more than she needs
  ASSERT_FALSE(zodiac.IsCurrencyPaid());
  const CouponPresent present = Present({{"FestivalCoin", 5}, {"ZodiacCoin", 5}});
  // An assertion, because the rewards are reached by index below.
  ASSERT_EQ(present.rewards.size(), 2u);
  // The coupon uses general names, which are replaced by the ids of the coins in use now.
  EXPECT_EQ(present.rewards[0]->ID(), PropID::FestivalCoin_B);
  EXPECT_EQ(present.rewards[1]->ID(), zodiac.Currency());
}

TEST_F(CouponsTest, PresentAndUseAreSavedTogether) {
  // Measured and not assumed, since a new game may have coins of its own.
  const int before = Coins();
  const CouponPresent present = Present({{"SoftCurrency", 100}});
  Coupons::Grant(present);
  Preferences::Forget();  // killed at once: what lies on the disk?
  // Both halves are looked up: a used coupon without its coins would cheat her, and coins without
  // the mark could be collected again.
  EXPECT_TRUE(CouponList::ConsumedIds().contains(7));
  const auto saved =
      StorageData::FromJson(GameEntry::GetModule<StorageManager>().GetString(StorageManager::DOCUMENT_KEY));
  ASSERT_TRUE(saved);
  EXPECT_EQ(saved->propData->GetItemCount("SoftCurrency"), before + 100);
  EXPECT_EQ(told.Last("currency_transaction").Text("reason_extra"), "coupon_test");
}

TEST_F(CouponsTest, AnAcceptedCodeLocksThePopup) {
  // Counts the questions, so that a tap which gets through the lock shows up.
  int asked = 0;
  CouponInputPopup::Ask([&asked](const std::string& code) {
    ++asked;
    return code == "YES" ? CouponInfoStatus::Valid : CouponInfoStatus::Expired;
  }).Forget();
  // The popup has to open before it can be found among the panels.
  Frames(30);
  const Ref<CouponInputPopup> popup = Panels().GetUIByType<CouponInputPopup>();
  popup->inputField->SetValue("   ");
  // Spaces alone are no code.
  EXPECT_FALSE(popup->buttonConfirm->IsInteractable());
  popup->inputField->SetValue("NO");
  popup->buttonConfirm->onClick();
  EXPECT_TRUE(popup->problem->IsActive());
  // Typing again takes the old complaint away, before anything is confirmed.
  popup->inputField->SetValue("YES");
  EXPECT_FALSE(popup->problem->IsActive());
  popup->buttonConfirm->onClick();
  // The second tap and the back button come after the code was accepted but before the popup
  // closes. Neither may ask again or start to hide it, so asked stays at 2: once for NO and once
  // for YES.
  popup->buttonConfirm->onClick();
  popup->HandleBackButtonPress();
  EXPECT_FALSE(popup->InHide());
  EXPECT_EQ(asked, 2);
  Frames(60);
  // The popup has closed by itself, and the reference to it reads as empty.
  EXPECT_FALSE(popup);
}

TEST_F(CouponsTest, APresentIsCollectedOnce) {
  // The task is kept to see that whoever waits for the popup is released in the end.
  const Task<> shown = CouponRewardUI::Show(Present({{"SoftCurrency", 100}}));
  Frames(30);
  const Ref<CouponRewardUI> popup = Panels().GetUIByType<CouponRewardUI>();
  popup->claimButton->onClick();
  // Going back twice after the claim must neither stop the closing nor leave the task unfinished.
  popup->HandleBackButtonPress();
  popup->HandleBackButtonPress();
  Frames(120);
  EXPECT_TRUE(shown.IsDone());
  EXPECT_FALSE(popup);
}

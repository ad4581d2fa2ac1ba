// Offers for some players: they begin when they show themselves, run to their end, and never come again.
#include "engine/ui/text.h"
#include "game/common/home_doors.h"
#include "game/common/home_popups.h"
#include "game/common/reminders.h"
#include "game/common/rewarded_video/rv_strategy_module.h"
#include "game/common/wardrobe/event_collection.h"
#include "game/core/saving/storage_manager.h"
#include "game/events/vip/exclusive_vip_module.h"
#include "game/events/vip/exclusive_vip_reward_panel.h"
#include "game/items/inventory/game_prop_manager.h"
#include "game/services/experiments/game_segment_module.h"
#include "game/shop/offers/shop_offer_popup.h"
#include "game/shop/panel/shop_pack_view.h"
#include "game/shop/shop_module.h"
#include "game/ui/widgets/qz_button.h"
#include "tests/game/common/analytics/events_told.h"
#include "tests/game/whole_game.h"

namespace {

// Writes the saved state of the exclusive offers by hand, then begins them, buys from them and
// moves the clock to see when they end. That state, reached through Saved(), is what decides:
// without an entry no Begin succeeds, as the first test shows, and an entry's openTime in ticks
// says since when its offer has run. Most tests therefore set an entry first and turn the time
// forward afterwards.
class ExclusiveOffers : public WholeGame {
 protected:
  static int Gems() { return GameEntry::GetModule<GamePropManager>().HardCurrencyCount(); }
  // The id must be one the shop knows, as the item found is used without a check.
  static void Buy(std::string_view id) { GameEntry::GetModule<ShopModule>().GetShopItemById(id)->Buy(); }
  static ExclusiveVipSaveData& Saved() { return ExclusiveVipSaveData::Edit(); }
  static bool HasCollection(std::string_view id) {
    for (const EventCollection& collection : ExclusiveVipModule::Collections())
      if (collection.collectionId == id) return true;
    return false;
  }
};

TEST_F(ExclusiveOffers, LeaveNoTraceWithoutAGroup) {
  EXPECT_FALSE(ExclusivePack::hatBox.Begin());
  EXPECT_FALSE(ExclusivePack::hatful.Begin());
  EXPECT_FALSE(ExclusiveClothes::Begin());
  EXPECT_FALSE(ExclusiveTrail::Begin());
  EXPECT_TRUE(ExclusiveVipModule::Collections().empty());
  EXPECT_FALSE(ExclusiveVipModule::IsSelling("Dress_FridayForever"));
}

TEST_F(ExclusiveOffers, APackIsShownWithItsOwnWords) {
  // With openTime set to now the pack is running already, so the door has something to show.
  Saved().exclusivePopData = ExclusivePopData{.openTime = now.ticks};
  HomeDoors::Open("ExclusiveVipPack").Forget();
  const ShopOfferPopup* popup = Until<ShopOfferPopup>();
  ASSERT_TRUE(popup);
  EXPECT_EQ(popup->card->story->text, "It didn’t fit through the door.");
}

TEST_F(ExclusiveOffers, APackRunsToItsEndAndIsSoldOnce) {
  Saved().exclusivePopData = ExclusivePopData{.openTime = now.ticks};
  EXPECT_TRUE(ExclusivePack::hatBox.IsRunning());
  const int before = Gems();
  Buy(ExclusivePack::hatBox.shopId);
  // The second purchase must bring nothing: the gems rise by 900, not by 1800.
  Buy(ExclusivePack::hatBox.shopId);
  EXPECT_EQ(Gems(), before + 900);
  EXPECT_FALSE(ExclusivePack::hatBox.Begin());
  Saved().exclusiveOfferPopData = ExclusivePopData{.openTime = now.ticks};
  // After 1.9 days the second pack still runs, after 2.1 it doesn't, so its end lies between the
  // two.
  now = now.AddDays(1.9);
  EXPECT_TRUE(ExclusivePack::hatful.Begin());
  now = now.AddDays(0.2);
  EXPECT_FALSE(ExclusivePack::hatful.Begin());
}

TEST_F(ExclusiveOffers, ClothesGiveWayToTheNextOnes) {
  // An empty entry puts her among those who get the offer, with nothing begun; the first Begin
  // then opens the clothes at index 0.
  Saved().dressPopData.emplace();
  ASSERT_TRUE(ExclusiveClothes::Begin());
  EXPECT_TRUE(ExclusiveClothes::IsSelling("Dress_FridayForever"));
  EXPECT_FALSE(ExclusiveClothes::IsSelling("Coat_NoAlarm"));
  Buy("ExclusiveVipDressPop_001");
  // The first piece is bought, so Begin moves on from index 0 to 1 without waiting for its time to
  // run out.
  ASSERT_TRUE(ExclusiveClothes::Begin());
  EXPECT_EQ(ExclusiveClothes::Index(), 1);
  // Now the piece at index 1 runs out unsold. SkipOver moves to index 2 but doesn't start its
  // time; that waits for the Begin that shows it.
  now = now.AddDays(1.1);
  ExclusiveClothes::SkipOver();
  EXPECT_EQ(ExclusiveClothes::Index(), 2);
  EXPECT_FALSE(ExclusiveClothes::IsRunning()) << "she hasn't seen it";
  ASSERT_TRUE(ExclusiveClothes::Begin());
  // This was the last piece, so Begin has nothing to go on to.
  Buy("ExclusiveVipDressPop_003");
  EXPECT_FALSE(ExclusiveClothes::Begin());
  EXPECT_TRUE(HasCollection("collection_50")) << "what she has bought stays to be seen";
}

TEST_F(ExclusiveOffers, AParcelWaitsForWhoHasBeenAwayAndIsGivenOnce) {
  DebugSettings::Instance().isEnabled = true;
  // The segment alone isn't enough: until the second one is set below, leaving the game writes no
  // data for her return.
  GameSegmentModule::SetDebugSegment("tiska_value_seg_param", "tiska_churn_pu_10");
  Reminders::All(now);
  EXPECT_FALSE(Saved().returnUserData) << "she isn't in the test";
  GameSegmentModule::SetDebugSegment("tiska_s41_segment_test", "1");
  const auto meet = [] {
    // A task that is done at once means that no parcel was shown.
    return HomePopups::RunOne("ExclusiveReturnUserNotification_InActive", SingleShowMode::Force);
  };
  // Asking for the reminders stands for her leaving the game; her absence is counted from then.
  const auto leave = [] { Reminders::All(now); };
  leave();
  now = now.AddDays(2);
  EXPECT_TRUE(meet().IsDone()) << "it comes after three days";
  leave();
  // 4.9 days have passed since she first left, but 2.9 since she last did, and the last time
  // counts.
  now = now.AddDays(2.9);
  EXPECT_TRUE(meet().IsDone()) << "she had been there meanwhile";
  // 2.9 and 0.2 make 3.1 days away, so the parcel is due before she leaves again.
  now = now.AddDays(0.2);
  leave();  // it is there already: it doesn't go away again
  const int before = Gems();
  const Task<PopupShowResult> parcel = meet();
  // The gems are hers as soon as the parcel opens, before she presses the button, so ending the
  // game here loses nothing.
  EXPECT_EQ(Gems(), before + 40);
  Frames(120);
  ASSERT_TRUE(Panels().GetUIByType<ExclusiveVipRewardPanel>());
  Panels().GetUIByType<ExclusiveVipRewardPanel>()->_collectButton->onClick();
  // The limit turns a parcel that never closes into a failed check instead of an endless loop.
  for (int i = 0; i < 1200 && !parcel.IsDone(); ++i) Frames(1);
  EXPECT_TRUE(parcel.IsDone());
  leave();
  // Nine days would be long enough for another parcel, but she has had hers.
  now = now.AddDays(9);
  EXPECT_TRUE(meet().IsDone());
  EXPECT_EQ(Gems(), before + 40);
}

TEST_F(ExclusiveOffers, EachStepOfTheTrailIsToldAsAPackOfItsOwn) {
  Saved().chainOfferPopData = ChainOfferPopData{.openTime = now.ticks};
  RvStrategyModule::IsDebugSkipRvShow = true;
  const EventsTold told;
  // The map serves as a filter too: steps with another way of paying are skipped.
  const std::map<EPurchaseType, std::string> reasons{{EPurchaseType::Free, "vip_chain_offer_free"},
                                                     {EPurchaseType::RV, "vip_chain_offer_rv"},
                                                     {EPurchaseType::IAP, "Store Purchase"}};
  std::set<EPurchaseType> seen;
  const OfferTrail trail = ExclusiveTrail::Trail();
  for (const Ref<ShopItem>& step : trail.steps) {
    if (!reasons.contains(step->PurchaseType())) continue;
    SCOPED_TRACE(step->PackID());
    seen.insert(step->PurchaseType());
    // Remembers where this step's events begin, so the search can't find the goods of an earlier
    // step again.
    const std::size_t before = told.all.size();
    step->Buy(trail.visit(*step, {.source = "HomeIcon_click"}));
    Frames(10);
    const auto goods =
        std::find_if(told.all.begin() + std::ptrdiff_t(before), told.all.end(),
                     [](const EventsTold::Told& event) { return event.Text("reason") != "-"; });
    ASSERT_NE(goods, told.all.end());
    EXPECT_EQ(goods->Text("reason"), "collect");
    EXPECT_EQ(goods->Text("reason_extra"), reasons.at(step->PurchaseType()));
    EXPECT_EQ(goods->Text("button_id"), step->PackID() + "_buy");
    EXPECT_EQ(goods->Text("shop_name"), step->PackID());
  }
  // Without this the loop could pass by skipping steps; it proves that free, video and paid steps
  // were all tried.
  EXPECT_EQ(seen.size(), 3u);
  EXPECT_EQ(told.Last("iap_transaction").Text("button_source"), "requireClick");
  RvStrategyModule::IsDebugSkipRvShow = false;
}

TEST_F(ExclusiveOffers, TheTrailEndsInTime) {
  Saved().chainOfferPopData = ChainOfferPopData{.openTime = now.ticks};
  EXPECT_TRUE(ExclusiveTrail::IsRunning());
  Buy("ChainOffer_001");
  EXPECT_EQ(ExclusiveTrail::Trail().taken(), 1);
  EXPECT_TRUE(ExclusiveVipModule::IsSelling("Shoes_SunnySideUp"));
  // The trail ends by time with steps still untaken, and its shoes go off sale with it.
  now = now.AddDays(3);
  EXPECT_FALSE(ExclusiveTrail::Begin());
  EXPECT_FALSE(ExclusiveVipModule::IsSelling("Shoes_SunnySideUp"));
}

}  // namespace

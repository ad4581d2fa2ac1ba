/*
 * Buys from the small shop of ShopTest and compares what was taken with what was given, for coins,
 * gems, store purchases and gifts. Other tests follow the daily offers through levels, days and
 * new starts of the game. She begins with 100 coins, no gems and level 1, and the numbers expected
 * below build on that. Calling Open again stands for a new start, so what is still true afterwards
 * has come from the save.
 */
#include "game/shop/shop_module.h"

#include "game/common/dress_shops.h"
#include "game/common/rewarded_video/skip_tickets.h"
#include "game/shop/all_packs/group_z_popup.h"
#include "shop_test.h"

namespace {

TEST_F(ShopTest, EachKindOfPriceIsTakenForItsGoods) {
  // 19 gems pay for coins_1 once, at 10, and leave 9: one too few for a second time.
  Props().AddItem("HardCurrency", 19);
  EXPECT_TRUE(Buy("coins_1"));
  EXPECT_EQ(Count("HardCurrency"), 9);
  EXPECT_EQ(Count("SoftCurrency"), 600);
  EXPECT_FALSE(Buy("coins_1"));  // a gem is missing
  EXPECT_EQ(Count("HardCurrency"), 9);
  EXPECT_EQ(Count("SoftCurrency"), 600);

  // Takes 100 of the 600 coins and adds 80 gems to the 9.
  EXPECT_TRUE(Buy("swap"));
  EXPECT_EQ(Count("HardCurrency"), 89);
  EXPECT_EQ(Count("SoftCurrency"), 500);

  EXPECT_FALSE(Shop().IsPaidUser());
  EXPECT_TRUE(Buy("gems_1"));
  EXPECT_TRUE(Buy("gems_2"));
  EXPECT_EQ(Count("HardCurrency"), 249);
  EXPECT_TRUE(Shop().IsPaidUser());
  // gems_1 and gems_2 share the iapId "gems", so the history has one entry for them, with a count
  // of 2.
  EXPECT_EQ(
      GameEntry::GetModule<StorageManager>().StorageData().shopSaveData->iapHistoryData.list.at(0).count, 2);
}

TEST_F(ShopTest, GemsBringTicketsOnlyToWhoKnowsThem) {
  WriteTable("rewardGroupConfig", R"({"Gems": {"id": "Gems", "rewards": [
    {"rewardId": "HardCurrency", "count": 80}, {"rewardId": "SkipAds", "count": 2}]}})");
  // The shop has to start again to read the new table.
  Open();
  EXPECT_TRUE(Buy("gems_1"));
  EXPECT_EQ(Count("HardCurrency"), 80);
  EXPECT_EQ(Count("SkipAds"), 0);
  // Gems alone came before; with the feature unlocked the same pack also brings its 2 tickets. The
  // switch is static and is put back after the purchase.
  SkipTickets::IsDebugUnlocked = true;
  EXPECT_TRUE(Buy("gems_1"));
  SkipTickets::IsDebugUnlocked = false;
  EXPECT_EQ(Count("SkipAds"), 2);
}

TEST_F(ShopTest, WhatCannotBeSoldCostsNothingAndSaysSo) {
  EXPECT_FALSE(Buy("broken"));  // its contents are missing
  EXPECT_FALSE(Buy("sale_2"));  // the store doesn't have it
  StorePurchase::IsDeclined = true;
  EXPECT_FALSE(Buy("gems_1"));
  StorePurchase::IsDeclined = false;
  // "broken" costs 1 coin, so the full 100 show that nothing was taken for it.
  EXPECT_EQ(Count("SoftCurrency"), 100);
  EXPECT_EQ(Count("HardCurrency"), 0);
  EXPECT_FALSE(Shop().IsPaidUser());
}

TEST_F(ShopTest, AListenerThatFailsDoesNotComeBetweenPriceAndGoods) {
  Props().OnPropChanged.Add(
      [](PropCategory, const std::string&, int) { throw std::runtime_error("a broken counter"); });
  // The pack holds two rewards, and the listener throws when props change. Both must still arrive,
  // and the failure ends up in the log.
  EXPECT_TRUE(Buy("look"));
  EXPECT_EQ(Count("Dress_Blue"), 1);
  EXPECT_EQ(Count("HardCurrency"), 9);
  EXPECT_TRUE(log.Has("a broken counter"));
}

TEST_F(ShopTest, AGiftComesAgainAfterItsTime) {
  now = now.AddSeconds(1);
  ASSERT_TRUE(Shop().FreeGiftCard()->IsReady());
  EXPECT_TRUE(Buy("gift"));
  EXPECT_EQ(Count("SoftCurrency"), 150);  // the larger one is for a higher level
  EXPECT_FALSE(Buy("gift"));
  EXPECT_EQ(Count("SoftCurrency"), 150);
  Frame();
  Open();
  // The gift's duration is 3600 seconds and goes on counting across the new start: after 3599 it
  // is still refused, 2 seconds later it is given.
  now = now.AddSeconds(3599);
  EXPECT_FALSE(Buy("gift"));
  now = now.AddSeconds(2);
  EXPECT_TRUE(Buy("gift"));
}

TEST_F(ShopTest, ASaleKeepsThePacksThatItDoesNotChange) {
  std::string ids;
  // A pack id is the group and the activity, joined by an underscore. sale_2 takes the place of
  // gems_2, which has the same index; the others come from Default.
  for (const Ref<ShopItem>& item : *Shop().GetShopItemByPackId("Gems_StoreSale")) ids += item->PackID() + " ";
  EXPECT_EQ(ids, "gems_1 sale_2 gems_3 ");
  // 104 gems instead of 80 for the pack at the same index: 30 percent more.
  EXPECT_EQ(Shop().PercentMore(Item("sale_2")), 30);
  EXPECT_EQ(Shop().PercentMore(Item("gems_2")), 0);
  EXPECT_EQ(Shop().PercentMore(Item("coins_1")), 0);
  EXPECT_EQ(Shop().GetShopItemByPackId("Gems"), Shop().GetShopItemByPackId("Gems_Default"));
  EXPECT_EQ(Shop().GetShopItemByPackId("Hats"), nullptr);
  EXPECT_EQ(Shop().GetShopItemById("alone"), nullptr);  // an offer without a day
}

TEST_F(ShopTest, GroupZSeesOnePackOfEachProduct) {
  std::string ids;
  for (const ShopItem* item : GroupZPopup::Packs()) ids += item->PackID() + " ";
  // gems_2 and gems_3 are left out, as they share their iapId with gems_1. Packs that cost coins
  // or gems don't appear either.
  EXPECT_EQ(ids, "late coat look sale_2 gems_1 ");
}

// A question mark after the id stands for an offer that can't be bought yet.
std::string Names(const DailyOffers::Cards& cards) {
  std::string names;
  for (const auto& card : cards) names += card->PackID() + (card->IsAvailable() ? " " : "? ");
  return names;
}

TEST_F(ShopTest, OffersWaitForTheirLevelAndThenTakeTurns) {
  DailyOffers& offers = Shop().DailyOffers();
  EXPECT_EQ(Names(offers.GetShopItems(3)), "");
  EXPECT_EQ(Names(offers.GetShopItems(3, true)), "look? coat? late? ");  // as what is to come
  RiseToLevel(2);

  // This call is for its effect: it starts the offers that the next call, a second later, finds
  // running.
  offers.GetShopItems(2);  // those that have waited longest begin
  now = now.AddSeconds(1);
  EXPECT_EQ(Names(offers.GetShopItems(2)), "coat late ");
  EXPECT_TRUE(offers.IsSelling("Dress_Blue")) << "a tap opens its offer, whosever turn it is";
  EXPECT_TRUE(offers.IsSelling("Coat_Wool"));
  EXPECT_EQ(Count("Autumn"), 1);  // the wardrobe shows its collection

  // An offer lasts 86400 seconds. With the second that has passed before, both are over; look,
  // which had to wait, now gets a place.
  now = now.AddDays(1);  // both have ended: the third has its turn
  offers.GetShopItems(2);
  now = now.AddSeconds(1);
  EXPECT_EQ(Names(offers.GetShopItems(2)), "look coat ");
}

TEST_F(ShopTest, TheOfferThatSheHasSeenLeastComesFirst) {
  RiseToLevel(2);
  std::string seen;
  for (int start = 0; start < 4; ++start) {
    const Ref<ShopItemBigCard> next = Shop().DailyOffers().NextUnseen();
    // NextUnseen only chooses; this call counts the showing, and the count must outlast the new
    // start. Among equals the larger order goes first: look 30, coat 20, late 10. Then all have
    // been shown once and look begins again.
    Shop().DailyOffers().CountShown(*next);
    seen += next->PackID() + " ";
    Frame();
    Open();  // also on the same day
  }
  EXPECT_EQ(seen, "look coat late look ");
}

TEST_F(ShopTest, AnOfferIsSoldOnce) {
  RiseToLevel(2);
  EXPECT_TRUE(Buy("coat"));
  EXPECT_FALSE(Buy("coat"));
  Frame();
  Open();
  EXPECT_FALSE(Buy("coat"));
  // There is room for three, but coat stays away, as its purchase is known after the new start
  // too.
  Shop().DailyOffers().GetShopItems(3);
  now = now.AddSeconds(1);
  EXPECT_EQ(Names(Shop().DailyOffers().GetShopItems(3)), "look late ");
}

TEST_F(ShopTest, OffersOfAnOlderGameAreRepairedOnce) {
  // Puts the save into the state that an older game could have left, look bought and coat begun,
  // and starts with the given version number.
  const auto openOld = [&](int version) {
    ShopSaveData::Edit().Record("look")._purchased = true;
    ShopSaveData::Edit().Record("coat")._startDate = now;
    Preferences::SetInt("DailyOfferUpdateVersion", version);
    Frame();
    Open();
  };
  // At 2200 there is nothing to repair: look is marked as bought, yet its dress isn't handed out.
  openOld(2200);
  EXPECT_EQ(Count("Dress_Blue"), 0);
  EXPECT_EQ(DateTime(ShopSaveData::Read().Find("coat")->_startDate), now);
  // From 2000 the dress of the bought offer is made good, but not the 9 gems of the same pack.
  openOld(2000);
  EXPECT_EQ(Count("Dress_Blue"), 1);  // she had bought it
  EXPECT_EQ(Count("HardCurrency"), 0);
  EXPECT_EQ(DateTime(ShopSaveData::Read().Find("coat")->_startDate), now);
  // From 0 the start of coat also moves back by 80 days. The dress isn't given a second time.
  openOld(0);
  EXPECT_EQ(Count("Dress_Blue"), 1);
  EXPECT_EQ(DateTime(ShopSaveData::Read().Find("coat")->_startDate), now.AddDays(-80));
  EXPECT_EQ(Preferences::GetInt("DailyOfferUpdateVersion"), 2200);
}

// Whichever file operation is the last one before the plug is pulled: both sides are there, or neither.
TEST_F(ShopTest, APulledPlugNeverSeparatesPriceAndGoods) {
  const std::pair<const char*, const char*> cases[] = {{"coins_1", "HardCurrency -10 SoftCurrency 500"},
                                                       {"swap", "HardCurrency 80 SoftCurrency -100"},
                                                       {"gems_1", "HardCurrency 80 SoftCurrency 0"},
                                                       {"gift", "HardCurrency 0 SoftCurrency 50"},
                                                       {"look", "HardCurrency 9 SoftCurrency 0"}};
  for (const auto& [id, change] : cases) {
    int cut = 1;
    // The failure moves one file operation further in each round, until a purchase gets through
    // without meeting it.
    for (bool isCut = true; isCut; ++cut) {
      SCOPED_TRACE(Format("{0}, operation {1}", id, cut));
      ASSERT_LT(cut, 100);
      // Both places of the save are emptied, or the look sold in one round would be missing in the
      // next.
      Files::DeleteFolder(folder + "/storage_backup");
      Preferences::SetText(StorageManager::DOCUMENT_KEY, "");
      Preferences::Save();
      Open();
      now = now.AddSeconds(1);
      Props().AddItem("HardCurrency", 50);
      Frame();
      // Only the differences from here on are compared, whatever she owned before.
      const int gems = Count("HardCurrency"), coins = Count("SoftCurrency");

      Files::FailOperation(cut, true);
      ASSERT_TRUE(Buy(id));
      Frame();
      // The probe tells whether the failure has been reached: if even this write succeeds, the
      // purchase was saved undisturbed and the rounds can end.
      isCut = !Files::Write(folder + "/probe", "");
      // The files have to work again before the game starts anew and reads what was saved.
      Files::FailOperation(0);
      Open();

      const std::string after = Format("HardCurrency {0} SoftCurrency {1}", Count("HardCurrency") - gems,
                                       Count("SoftCurrency") - coins);
      const ShopSaveData& saved = *GameEntry::GetModule<StorageManager>().StorageData().shopSaveData;
      const bool isPaid = after == change;
      EXPECT_TRUE(isPaid || after == "HardCurrency 0 SoftCurrency 0") << after;
      // With nothing cut off, having neither side is no longer good enough.
      if (!isCut) EXPECT_TRUE(isPaid);
      if (std::string(id) == "look") {
        EXPECT_EQ(Count("Dress_Blue"), isPaid);
        EXPECT_EQ(saved.Find("look")->_purchased, isPaid);
      }
      if (Item(id).PurchaseType() == EPurchaseType::IAP) EXPECT_EQ(saved.hasAnyPaid, isPaid);
      // The waiting time belongs to the gift's price: it must run if the coins are there, and must
      // not if they aren't.
      if (std::string(id) == "gift") EXPECT_EQ(Item(id).CanBuy(), !isPaid);
    }
  }
}

}  // namespace

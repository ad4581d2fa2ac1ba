/*
 * Checks which analytics events arise when currency and items change hands, from a transaction
 * built by hand up to presses on real shop panels. EventsTold records what GameAnalytics sends,
 * and the tests compare names, amounts and the transaction_id that ties the events of one deal
 * together. Most tests set a balance or reach a state first, then clear the record, so that only
 * the events of the step in question are left. The last two follow an intention that was given up
 * and the events of a new stylist level.
 */
#include "game/common/analytics/transaction.h"

#include <map>

#include "game/common/analytics/intention.h"
#include "game/common/analytics/mission_attempt.h"
#include "game/common/level/stylist_xp_config.h"
#include "game/common/level/stylist_xp_control.h"
#include "game/common/no_enough.h"
#include "game/items/catalogue/prop_item_config_dress.h"
#include "game/items/inventory/game_prop_manager.h"
#include "game/shop/no_enough/no_enough_pop.h"
#include "game/shop/offers/shop_offer_popup.h"
#include "game/shop/panel/purchase_button_view.h"
#include "game/shop/panel/shop_sell_view.h"
#include "game/shop/shop_module.h"
#include "game/ui/widgets/qz_button.h"
#include "tests/game/common/analytics/events_told.h"
#include "tests/game/whole_game.h"

class TransactionTest : public WholeGame {
 protected:
  EventsTold told;
};

TEST_F(TransactionTest, TellsEachChangeUnderOneId) {
  GamePropManager& props = GameEntry::GetModule<GamePropManager>();
  const auto dresses = props.GetDressConfigData(DressCategory::Dress);
  ASSERT_FALSE(dresses.empty());
  const PropItemConfig_Dress& dress = *dresses.front();
  // AnalyticsTransaction only tells and moves nothing: after a delta of -50 the balance is still
  // told as 70. The real change is up to the caller.
  props.SetItem(PropID::HardCurrency, 70, 1);

  // A reason given with Add goes before that of the whole transaction. The currency is told with
  // "bought", the dress has none of its own and gets "unpurchased_bought".
  AnalyticsTransaction({.button = "buy", .reason = "unpurchased_bought"})
      .Add(PropID::HardCurrency, -50, "bought")
      .Add(dress.id, 1)
      .Add("Feature_OOTD", 1)  // opens something; nobody owns it
      .Add("no such thing", 1)
      .Tell();

  // Four things were added but two events come out: a feature and an unknown id are left out
  // without spoiling the rest.
  ASSERT_EQ(told.Names(), "currency_transaction item_transaction");
  const auto& [spent, gained] = std::tie(told.all[0], told.all[1]);
  EXPECT_EQ(spent.Text("transaction_id"), gained.Text("transaction_id"));
  EXPECT_EQ(spent.Text("currency_delta") + spent.Text("currency_name") + spent.Text("currency_balance"),
            "-50gems70");
  // The sign of the amount decides the reason: -50 is "use", +1 is "collect". The text from the
  // caller goes to reason_extra.
  EXPECT_EQ(spent.Text("reason") + " " + spent.Text("reason_extra"), "use bought");
  EXPECT_EQ(gained.Text("reason") + " " + gained.Text("reason_extra"), "collect unpurchased_bought");
  EXPECT_EQ(gained.Text("item_id") + gained.Text("item_type") + gained.Text("item_status"),
            dress.id + "clothesupgradable");
  EXPECT_TRUE(gained.Text("item_name").starts_with(dress.id));
  // shop_name has a value of its own for no shop, "none", while mission_id isn't sent at all,
  // which Text shows as "-".
  EXPECT_EQ(spent.Text("shop_name") + spent.Text("mission_id"), "none-");
}

// Some of them are packs: what is in them is told, each thing once.
TEST_F(TransactionTest, ThePresentsOfHerLevelsAreTold) {
  GamePropManager& props = GameEntry::GetModule<GamePropManager>();
  StylistXpControl& levels = GameEntry::GetModule<StylistXpControl>();
  while (levels.Level() < 20) levels.AddXP(1000);
  // Taken after the levels are gained and before the first claim, so the differences below come
  // from the claims alone.
  const int coins = props.GetItemCount(PropID::SoftCurrency), gems = props.GetItemCount(PropID::HardCurrency);
  told.all.clear();
  // WaitingLevel gives 0 when nothing is left to claim. A refused claim also ends the loop, which
  // might otherwise ask for the same level without end.
  while (const int level = levels.WaitingLevel())
    if (!levels.ClaimReward(level)) break;
  std::map<std::string, int> sums;
  // Events of items have no currency_name and land under "-", where atoi makes 0 of the missing
  // delta, so they don't disturb the sums.
  for (const EventsTold::Told& event : told.all)
    if (event.Text("reason_extra") == "level_up_reward")
      sums[event.Text("currency_name")] += std::atoi(event.Text("currency_delta").c_str());
  // Without this the two comparisons below would also hold if nothing were given and nothing told,
  // as 0 equals 0.
  EXPECT_GT(sums["coins"] + sums["gems"], 0);
  EXPECT_EQ(sums["coins"], props.GetItemCount(PropID::SoftCurrency) - coins);
  EXPECT_EQ(sums["gems"], props.GetItemCount(PropID::HardCurrency) - gems);
}

TEST_F(TransactionTest, APurchaseOfTheShopNamesPriceAndGoods) {
  // Enough gems that the price in hard currency doesn't stop the loop from buying.
  GameEntry::GetModule<GamePropManager>().SetItem(PropID::HardCurrency, 100000, 1);
  for (const auto& [id, config] : ShopTables::Get().shopItemConfigs) {
    ShopItem* item = GameEntry::GetModule<ShopModule>().GetShopItemById(id);
    // Leaves out what can't be bought now and what is paid for by RV. CanBuy is asked anew for
    // each item, as earlier purchases of the loop may have changed the answer.
    if (!item || !item->CanBuy() || item->PurchaseType() == EPurchaseType::RV) continue;
    told.all.clear();
    item->Buy();
    ASSERT_FALSE(told.all.empty()) << id;
    for (const EventsTold::Told& event : told.all) {
      if (!event.name.ends_with("_transaction")) continue;
      // Compared with the last event told, so that one has to be a transaction too: without an id
      // it would read "-" and fail against the others.
      EXPECT_EQ(event.Text("transaction_id"), told.all.back().Text("transaction_id")) << id;
      // The goods of an IAP purchase carry the reason "Store Purchase"; the iap_transaction itself
      // is the payment and is exempt.
      if (item->PurchaseType() == EPurchaseType::IAP && event.name != "iap_transaction")
        EXPECT_EQ(event.Text("reason"), "Store Purchase") << id;
    }
    EXPECT_EQ(told.Count("iap_transaction"), item->PurchaseType() == EPurchaseType::IAP ? 1 : 0) << id;
  }
}

TEST_F(TransactionTest, APurchaseNamesThePanelOnWhichItWasMade) {
  // Presses the buy button of the first ShopSellView under the panel and returns shop, source and
  // button of the payment. The text is built before the next call clears the record to which paid
  // refers.
  const auto buyOn = [&](const SceneObject& panel) {
    told.all.clear();
    panel.GetInChildren<ShopSellView>()->buy->Button().onClick();
    const EventsTold::Told& paid = told.Last("iap_transaction");
    return paid.Text("shop_name") + "|" + paid.Text("button_source") + "|" + paid.Text("button_id");
  };
  Panels().OpenUI("ui/ShopMainView").Forget();
  // Opening isn't awaited, so frames have to pass until the panel and its sell views can be found.
  Frames(120);
  ShopItem& pack = *GameEntry::GetModule<ShopModule>().GetShopItemById("starter_pack_offer_001");
  // The last argument, "auto", comes back as button_source in the expected text below.
  ShopOfferPopup::Show(&pack, "ui/StarterOffer_ActivityPopup_1", DateTime::Now().AddDays(1), "auto").Forget();
  Frames(60);
  const ShopOfferPopup* offer = Panels().GetUIByType<ShopOfferPopup>();
  ASSERT_TRUE(offer);
  EXPECT_EQ(buyOn(*offer->Owner()), "starter_pack_offer|auto|starter_pack_offer_buy");
  // Both panels are open now, so the names must come from the panel pressed and not from the one
  // on top. Only the start is compared, as the rest depends on which pack comes first.
  EXPECT_TRUE(buyOn(*Scenes::FindObject("Gems")).starts_with("MainShop|home_shop|hardCurrencyPack_"));
}

TEST_F(TransactionTest, PacksOfOnePressAreToldTogether) {
  GameEntry::GetModule<GamePropManager>().SetItem(PropID::SoftCurrency, 20000, 1);
  // Asks for two kinds of booster at once, which one popup then offers for a single price.
  NoEnough::Cover({{"Booster_Dress", 40}, {"Booster_Shoes", 40}}).Forget();
  Frames(60);
  const auto popups = Scenes::FindComponents<NoEnoughPop>();
  ASSERT_EQ(popups.size(), 1);
  told.all.clear();
  popups.front()->_hardCurrencyButton->onClick();
  ASSERT_EQ(told.Names(), "currency_transaction booster_transaction booster_transaction");
  const int left = GameEntry::GetModule<GamePropManager>().GetItemCount(PropID::SoftCurrency);
  // The price isn't written here but taken from what is left: with 19000 left, the delta would
  // have to be "-1000".
  EXPECT_EQ(told.all[0].Text("currency_delta"), std::to_string(left - 20000));
  EXPECT_EQ(told.all[0].Text("reason_extra"), "mixPack_bought");
  for (const EventsTold::Told& gained : told.all)
    EXPECT_EQ(gained.Text("transaction_id"), told.all.front().Text("transaction_id"));
  // Delta and balance are equal only if she had none of this booster before, so the balance is the
  // one after the purchase.
  EXPECT_EQ(told.all[1].Text("booster_delta"), told.all[1].Text("booster_balance"));
}

TEST_F(TransactionTest, WhatSheDidNotBuyIsToldWithTheFirstPrice) {
  using Intention = AnalyticsDressUp;
  // Ends the intention with a result and sums up the transaction_failed event, or gives "-|-|-" if
  // none was told.
  const auto leave = [&](const std::string& result) {
    told.all.clear();
    Intention::CommitTransactionIntention(result);
    const EventsTold::Told& event = told.Last("transaction_failed");
    return event.Text("transaction_name") + "|" + event.Text("currency") + "|" + event.Text("value");
  };
  // The mission is set only while the intention starts and is reset right after. That "0003" is
  // still told below shows that it is kept from the start, not read at the end.
  MissionAttempt::Current().id = "0003";
  Intention::StartTransactionIntention("Booster_Dress", Intention::TRANSACTION_PURPOSE_UPGRADE);
  MissionAttempt::Current() = {};
  // A price of 0 doesn't count as the first one, so the 30 gems and 2 boosters after it are taken,
  // and the 200 after those is ignored.
  Intention::UpdateTransactionIntention(GameLockType::SoftCurrency, 0);
  Intention::UpdateTransactionIntention({{"HardCurrency", 30}, {"Booster_Dress", 2}});
  Intention::UpdateTransactionIntention(GameLockType::SoftCurrency, 200);
  // A price of several parts is told as lists in the same order: gems with 30, Booster_Dress with
  // 2.
  EXPECT_EQ(leave("cancel"), "currency_transaction, booster_transaction|gems, Booster_Dress|30, 2");
  EXPECT_EQ(told.all.front().Text("mission_id") + told.all.front().Text("transaction_purpose"),
            "0003upgrade");
  EXPECT_EQ(leave("cancel"), "-|-|-");  // it is over

  Intention::StartTransactionIntention("Booster_Dress", Intention::TRANSACTION_PURPOSE_BUY);
  Intention::UpdateStorePrice("€", 4.99);
  EXPECT_EQ(leave("timeout"), "iap_transaction|€|4.99");
  Intention::StartTransactionIntention("Booster_Dress", Intention::TRANSACTION_PURPOSE_BUY);
  Intention::UpdateStorePrice("", 5);
  // Success isn't a failure, so no transaction_failed is told even though a price was known.
  EXPECT_EQ(leave("success"), "-|-|-");
}

TEST_F(TransactionTest, ANewLevelIsTold) {
  StylistXpControl& level = GameEntry::GetModule<StylistXpControl>();
  const int before = level.Level();
  while (level.Level() == before) level.AddXP(10);
  ASSERT_EQ(told.Names(), "level_up missionCompleted missionStarted");
  // The two numbers are joined as text: from level 3 to 4 it would be "34". The mission that
  // starts bears the number of the new level.
  EXPECT_EQ(told.all[0].Text("prev_level") + told.all[2].Text("missionID"),
            std::to_string(before) + std::to_string(before + 1));
  EXPECT_EQ(GameAnalytics::UserProperties().Find("user_level")->Text(), std::to_string(level.Level()));
}

// What is offered to who lacks something: enough of everything that is missing, and she pays what the page says.
#include "game/shop/no_enough/no_enough_offers.h"
#include "shop_test.h"
#include "tests/game/whole_game.h"

namespace {

// A shop with a few packs of its own at simple prices, for a player with 700 coins and no bags.
// Tests name what something costs and compare the pages offered as one line of text.
class NoEnoughTest : public ShopTest {
 protected:
  NoEnoughTest() {
    std::string groups, items;
    // Adds one pack to both tables. Its reward group has the same id as the pack, and the comma is
    // left out while items is still empty, which holds for both texts since they grow together.
    const auto sell = [&](std::string id, const char* payment, int price, std::string contents,
                          bool isOffered = true) {
      const char* comma = items.empty() ? "" : ", ";
      groups += Format(R"({0}"{1}": {{"id": "{1}", "rewards": [{2}]}})", comma, id, contents);
      items += Format(
          R"({0}"{1}": {{"id": "{1}", "groupId": "{2}", "activityId": "{3}", "_cardType": "SmallCard", "rewardGroupId": "{1}",
             "useNoEnough": {4}, "price": {{"purchaseType": "{5}", "purchaseCount": {6}, "iapId": "x"}}}})",
          comma, id, id.starts_with("gems") ? "Gems" : "Packs", id.starts_with("gems") ? "Default" : "",
          isOffered ? "true" : "false", payment, price);
    };
    const auto goods = [](const char* id, int count) {
      return Format(R"({{"rewardId": "{0}", "count": {1}}})", id, count);
    };
    sell("coins_500", "HardCurrency", 10, goods("SoftCurrency", 500));
    sell("coins_2000", "HardCurrency", 30, goods("SoftCurrency", 2000));
    sell("coins_film", "RV", 0, goods("SoftCurrency", 5000));  // no page sells it
    // The single coin in it is there for the case in which she lacks exactly one.
    sell("bags", "HardCurrency", 15, goods("SoftCurrency", 1) + ", " + goods("Booster_Bag", 10));
    // The only pack with coats, and marked as not to be offered, so coats can't be had here.
    sell("coats", "HardCurrency", 15, goods("Booster_Coat", 10), false);
    sell("gems_80", "IAP", 0, goods("HardCurrency", 80));
    sell("gems_300", "IAP", 0, goods("HardCurrency", 300));
    // The rows were gathered without the braces around the whole table, which are added here.
    WriteTable("rewardGroupConfig", "{" + groups + "}");
    WriteTable("shopItemConfigs", "{" + items + "}");
    Open();
    Props().SetItem("SoftCurrency", 700, 1);
    Props().SetItem("Booster_Bag", 0, 1);
  }

  // "IAP: 1 gems_80; HardCurrency 40: 1 coins_500, 2 bags"
  static std::string Pages(const std::vector<Price>& costs) {
    // Two kinds of nothing are kept apart: no value means that something missing can't be bought,
    // while an empty list of pages means that nothing is missing and gives an empty text.
    const auto pages = NoEnoughOffers::PagesFor(NoEnoughOffers::Missing(costs));
    if (!pages) return "not on sale";
    std::string text;
    for (const NoEnoughPopTask& page : *pages) {
      text += (text.empty() ? "" : "; ") + std::string(NameOf(page.PurchaseType()));
      // Only a price in the game's currency is written out; pages paid with real money show none.
      if (page.IsPaidInCurrency()) text += " " + std::to_string(page.TotalPrice().count);
      text += ":";
      for (const NoEnoughOffer& offer : page.offers)
        text += Format("{0} {1} {2}", &offer == &page.offers.front() ? "" : ",", offer.count,
                       offer.item->PackID());
    }
    return text;
  }
};

TEST_F(NoEnoughTest, OffersTheSmallestPacksThatAreEnough) {
  // With 700 coins, a cost of 1300 leaves 600 missing: too much for 500, so the pack of 2000 is
  // taken. 6700 leaves 6000, three of those. 25 bags need three packs of 10, for 45. If even the
  // largest gems pack is too small, it is offered once all the same. One thing that can't be
  // bought, like the coat, leaves no pages for the rest either.
  const std::pair<std::vector<Price>, const char*> cases[] = {
      {{{"SoftCurrency", 700}, {"HardCurrency", 0}}, ""},
      {{{"SoftCurrency", 500}, {"SoftCurrency", 500}}, "HardCurrency 10: 1 coins_500"},  // together too much
      {{{"SoftCurrency", 1300}}, "HardCurrency 30: 1 coins_2000"},
      {{{"SoftCurrency", 6700}}, "HardCurrency 90: 3 coins_2000"},
      {{{"Booster_Bag", 25}}, "HardCurrency 45: 3 bags"},
      {{{"Booster_Bag", 5}, {"SoftCurrency", 800}}, "HardCurrency 25: 1 bags, 1 coins_500"},
      {{{"Booster_Bag", 5}, {"SoftCurrency", 701}}, "HardCurrency 15: 1 bags"},  // it holds a coin too
      {{{"Booster_Bag", 5}, {"HardCurrency", 90}}, "IAP: 1 gems_300; HardCurrency 15: 1 bags"},
      {{{"HardCurrency", 9000}}, "IAP: 1 gems_300"},
      {{{"Booster_Coat", 5}, {"SoftCurrency", 800}}, "not on sale"}};
  for (const auto& [costs, pages] : cases) EXPECT_EQ(Pages(costs), pages);
}

// Uses the shop's tables as the game has them, not the small ones above.
class ShippedOffers : public WholeGame {};

TEST_F(ShippedOffers, SellEachBoosterAndCurrencyThatCanBeMissing) {
  std::vector<Price> costs = {{"SoftCurrency", 100000}, {"HardCurrency", 100000}};
  for (const std::string_view id : PropID::BoosterIds) costs.push_back({std::string(id), 50});
  // Each cost is asked for alone, so that a failure names the one that has no offer.
  for (const Price& cost : costs) EXPECT_TRUE(NoEnoughOffers::PagesFor({cost})) << cost.currency;
}

// A star takes boosters and coins, and the boosters cost coins themselves.
TEST_F(ShippedOffers, BringAllCoinsForAStarAtOnce) {
  const std::vector<Price> star = {{"Booster_Dress", 2}, {"SoftCurrency", 350}};
  // Without any of these boosters both parts of the star cost coins, whatever she owns in the loop
  // below.
  GameEntry::GetModule<GamePropManager>().SetItem("Booster_Dress", 0, 1);
  // From nothing to plenty. 400 is a telling amount: it covers the star's own 350 but leaves just
  // 50 for the boosters.
  for (const int owned : {0, 300, 400, 700, 1000, 5000}) {
    GameEntry::GetModule<GamePropManager>().SetItem("SoftCurrency", owned, 1);
    NoEnoughPopTask page = *NoEnoughOffers::NextPage(star);
    // What this page costs is added to what the star needs besides it, as both are paid from the
    // same purse.
    std::vector<Price> costs = page.besides;
    costs.push_back(page.TotalPrice());
    // If the purse can't cover that sum, the page that counts is the first one for what is
    // missing.
    if (page.PurchaseType() == EPurchaseType::SoftCurrency && !NoEnoughOffers::Missing(costs).empty())
      page = NoEnoughOffers::PagesFor(NoEnoughOffers::Missing(costs))->front();
    // Plays the purchase: a page paid in gems adds its packs times the coins in each, read from
    // the first offer and its first reward.
    int coins = owned;
    if (page.PurchaseType() == EPurchaseType::HardCurrency)
      coins += page.offers.front().count * page.offers.front().item->Rewards().front()->Count();
    GameEntry::GetModule<GamePropManager>().SetItem("SoftCurrency", coins, 1);
    page = *NoEnoughOffers::NextPage(star);
    // After at most one purchase of coins the next page must be the one for boosters, paid in
    // coins.
    ASSERT_EQ(page.PurchaseType(), EPurchaseType::SoftCurrency) << owned;
    // Paying for the boosters must leave the star's 350, or she would be sent to buy coins a
    // second time.
    EXPECT_GE(coins, page.TotalPrice().count + 350) << owned;
  }
}

}  // namespace

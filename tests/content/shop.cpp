// What the shop promises must be true: prices that exist, discounts that are none on paper only.
#include <gtest/gtest.h>

#include <cmath>

#include "engine/base/text.h"
#include "tables.h"

// The short functions from here on answer "" or 0 for what isn't there, so that the tests can ask
// any pack about any field. On them rests a chain: ContentsOf tells what a pack holds, Gems what
// one piece of it is worth, and DollarsForGems what that would cost as gems. The discounts are
// measured against the result.
static const Dict<std::string, Row>& Items() { return ReadTable("shopItemConfigs"); }
static const JsonValue& PriceOf(const Row& item) { return *item.json.Find("price"); }
static std::string TextOf(const JsonValue& record, const char* field) {
  const JsonValue* value = record.Find(field);
  return value ? value->text : "";
}
// Takes a pointer so that the result of Find can be passed on directly: a pack without a badge has
// the discount 0.
static double NumberOf(const JsonValue* record, const char* field) {
  const JsonValue* value = record ? record->Find(field) : nullptr;
  return value ? value->NumberOr(0) : 0;
}
// An unknown product costs 0.
static double Dollars(const std::string& product) {
  const Row* row = ReadTable("storePriceConfig").Find(product);
  return row ? std::stod(row->Text("USD")) : 0;
}
// A trunk holds what its tasks find.
static std::vector<JsonValue> FindsOf(const std::string& packId) {
  // An offer names its pack and a group of missions; each task of that group adds its one reward.
  // For a pack that is no trunk the list stays empty.
  std::vector<JsonValue> finds;
  for (const auto& [id, trunk] : ReadTable("engagementOfferConfig"))
    for (const auto& [taskId, task] : ReadTable("eventMissionConfig"))
      if (trunk.Text("shopPackId") == packId && task.Text("mainID") == trunk.Text("missionGroupId"))
        finds.push_back(*task.json.Find("reward"));
  return finds;
}
static std::vector<JsonValue> ContentsOf(const Row& item) {
  // One blank value stands for contents that aren't known yet. Callers can then take front() of
  // any pack, and find no reward id in it.
  static const std::vector<JsonValue> drawn(1);  // a gift, when it is taken
  if (item.Text("rewardGroupId").empty()) {
    const std::vector<JsonValue> finds = FindsOf(item.Text("id"));
    return finds.empty() ? drawn : finds;
  }
  return ReadTable("rewardGroupConfig").at(item.Text("rewardGroupId")).json.Find("rewards")->items;
}

TEST(Shop, EveryStoreProductHasItsPrices) {
  for (const auto& [id, item] : Items()) {
    // Other packs are paid with what the player has in the game.
    if (TextOf(PriceOf(item), "purchaseType") != "IAP") continue;
    const Row* row = ReadTable("storePriceConfig").Find(TextOf(PriceOf(item), "iapId"));
    ASSERT_TRUE(row) << id;
    EXPECT_EQ(row->Text("EUR"), row->Text("USD")) << id;
    // Rounded up to half dollars, each worth 75 yen, and then up to tens: 4.99 makes 10 halves and
    // 750 yen, 1.50 makes 3 halves, 225 and so 230 yen.
    const double halfDollars = std::ceil(std::stod(row->Text("USD")) * 2);
    EXPECT_EQ(std::stod(row->Text("JPY")), std::ceil(halfDollars * 7.5) * 10) << id;
  }
}

TEST(Shop, BestValueIsTheMostForTheMoney) {
  for (const auto& [id, item] : Items()) {
    if (item.Text("groupId") != "Gems") continue;
    // Gems for one dollar. Only the first reward is counted.
    const auto value = [](const Row& pack) {
      return NumberOf(&ContentsOf(pack).front(), "count") / Dollars(TextOf(PriceOf(pack), "iapId"));
    };
    const JsonValue* badge = item.json.Find("extraBadge");
    if (!badge || TextOf(*badge, "extraBadge") != "txt_Shop_BestValue") continue;
    // Packs compete only within their own activity, so a sale doesn't take the badge from the
    // everyday shop.
    for (const auto& [otherId, other] : Items())
      if (other.Text("groupId") == "Gems" && other.Text("activityId") == item.Text("activityId"))
        EXPECT_GE(value(item), value(other)) << id << " " << otherId;
  }
}

// What one of these costs alone, in gems; a piece as much as the cheapest other one of its kind and rarity.
static double Gems(const std::string& id) {
  // Gems are the unit in which all else is measured, and end the recursion below.
  if (id == "HardCurrency") return 1;
  for (const auto& [packId, pack] : Items()) {
    const std::string currency = TextOf(PriceOf(pack), "purchaseType");
    // Only packs with a single kind of content tell the price of one: 3 for 60 gems make 20 each.
    // A price in soft currency is turned into gems by a second call, so soft currency must not be
    // sold for itself.
    if ((currency == "HardCurrency" || currency == "SoftCurrency") && ContentsOf(pack).size() == 1 &&
        TextOf(ContentsOf(pack).front(), "rewardId") == id)
      return Gems(currency) * NumberOf(&PriceOf(pack), "purchaseCount") /
             NumberOf(&ContentsOf(pack).front(), "count");
  }
  const Row* piece = ReadTable("propConfigDress").Find(id);
  double least = 0;
  for (const auto& [otherId, other] : ReadTable("propConfigDress")) {
    const Row* lock = ReadTable("storeLockConfig").Find(other.Text("lockId"));
    constexpr double rubiesForGem = 5;
    const bool isInRubies = lock && lock->Text("storeType") == "ContestCurrency";
    // Only pieces with a price in gems or rubies can be compared, and only with the same kind and
    // rarity.
    if (!piece || !lock || (lock->Text("storeType") != "HardCurrency" && !isInRubies) ||
        other.Text("clothesType") != piece->Text("clothesType") ||
        other.Text("rarity") != piece->Text("rarity"))
      continue;
    // A piece for 100 rubies counts as 20 gems.
    const double price = lock->Number("currencyCount") / (isInRubies ? rubiesForGem : 1);
    // 0 means that none was found yet. If it stays 0 there is no price to compare with, and
    // DiscountsAreTrue fails on it.
    least = least == 0 ? price : std::min(least, price);
  }
  return least;
}

// In the smallest pack of gems that is enough for them.
static double DollarsForGems(double gems) {
  double dollars = 0, size = 0;
  for (const auto& [id, pack] : Items()) {
    const double count = NumberOf(&ContentsOf(pack).front(), "count");
    if (!id.starts_with("hardCurrencyPack_") || !pack.Text("activityId").ends_with("Default")) continue;
    // Passes over packs that are too small, and those larger than the best so far; size 0 means
    // none so far.
    if (count < gems || (size > 0 && count > size)) continue;
    size = count;
    // Only the share that is needed is counted: 300 gems out of 500 for 5 dollars cost 3. If no
    // pack is large enough the result stays 0.
    dollars = gems / count * Dollars(TextOf(PriceOf(pack), "iapId"));
  }
  return dollars;
}

// These sell what she can also win: whoever can't wait.
static bool IsOfLook(const Row& item) {
  for (const auto& [id, look] : ReadTable("getTheLookConfig"))
    if (!item.Text("groupId").empty() && look.Text("shopPackId") == item.Text("groupId")) return true;
  return false;
}

// Where the discount is a present of gems, the rest costs what it costs everywhere.
static double DollarsWithout(double discount, double gems, const std::string& id) {
  // With a discount of 0.25 on 1000 gems, most packs may cost three quarters of their price. For a
  // TopStylist pack 200 of them are the present, and it may cost what 800 do.
  return id.find("_TopStylist_") == id.npos ? DollarsForGems(gems) * (1 - discount)
                                            : DollarsForGems(gems / (1 + discount));
}

TEST(Shop, DiscountsAreTrue) {
  for (const auto& [id, item] : Items()) {
    const double discount = NumberOf(item.json.Find("extraBadge"), "discount");
    // Packs of tickets are measured against the shop's own by the next test.
    if (discount == 0 || id.starts_with("ticketPack")) continue;
    double gems = 0;
    const std::vector<JsonValue> contents = ContentsOf(item);
    for (const JsonValue& reward : contents) {
      const double one = Gems(TextOf(reward, "rewardId"));
      // A reward without a known worth would add nothing to the sum, and the pack would seem
      // dearer than it is.
      EXPECT_GT(one, 0) << id << " " << TextOf(reward, "rewardId");
      gems += one * NumberOf(&reward, "count");
      const Row* piece = ReadTable("propConfigDress").Find(TextOf(reward, "rewardId"));
      // The look is asked for first, then the trunk; what is neither must be a plain pack.
      const char* const source = IsOfLook(item)        ? "GetTheLook"
                                 : FindsOf(id).empty() ? "ShopPack"
                                                       : "EngagementOffer";
      if (piece) EXPECT_EQ(piece->Text("source"), source) << id << ": others may give the same";
    }
    EXPECT_LE(Dollars(TextOf(PriceOf(item), "iapId")), DollarsWithout(discount, gems, id)) << id;
  }
}

TEST(Shop, TicketsOfPopupsCostLessThanAsManyInTheShop) {
  int compared = 0;
  for (const auto& [id, offer] : Items()) {
    const double discount = NumberOf(offer.json.Find("extraBadge"), "discount");
    if (!id.starts_with("ticketPack") || discount == 0) continue;
    for (const auto& [packId, pack] : Items()) {
      // Only the same number of tickets is compared. With a discount of 0.2, a pack that costs 5
      // dollars in the shop may cost 4 at most in the popup.
      if (pack.Text("groupId") != "Tickets" ||
          NumberOf(&ContentsOf(pack).front(), "count") != NumberOf(&ContentsOf(offer).front(), "count"))
        continue;
      ++compared;
      EXPECT_LE(Dollars(TextOf(PriceOf(offer), "iapId")),
                Dollars(TextOf(PriceOf(pack), "iapId")) * (1 - discount))
          << id;
    }
  }
  // Shows that the loops found their pairs. Otherwise a renamed group or a changed count would
  // leave nothing to compare, and the test would pass.
  EXPECT_EQ(compared, 2);
}

TEST(Shop, NoPieceHasAStorePrice) {  // nobody could pay it
  for (const auto& [id, lock] : ReadTable("storeLockConfig"))
    EXPECT_NE(lock.Text("storeType"), "Store") << id;
}

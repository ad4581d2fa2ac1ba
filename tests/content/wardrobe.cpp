// Faults in the wardrobe's data that nobody would see at once: the piece is just never offered, never drawn,
// or scores nothing.
#include <gtest/gtest.h>

#include <map>
#include <set>

#include "tables.h"

static bool Owned(const std::string& id) { return Has("bagDefaultConfig", id); }

static bool Upgradable(const Row& row) {
  return std::ranges::find(upgradableKinds, row.Text("clothesType")) != upgradableKinds.end();
}

TEST(Wardrobe, PiecesCanAppearInADressUp) {
  for (const auto& [id, row] : ReadTable("propConfigDress")) {
    if (Upgradable(row)) EXPECT_NE(row.Text("collectionId"), "") << id << " belongs to no collection";
    if (Owned(id) && Upgradable(row))
      EXPECT_TRUE(Owned(row.Text("collectionId"))) << id << " is owned but not shown";
  }
}

TEST(Wardrobe, EveryKindIsWorthCollecting) {
  for (const std::string& kind : upgradableKinds) {
    int owned = 0, coins = 0, gems = 0, shown = 0, drawable = 0, discounted = 0;
    std::set<std::string> rarities;
    for (const auto& [id, row] : ReadTable("propConfigDress")) {
      if (row.Text("clothesType") != kind) continue;
      rarities.insert(row.Text("rarity"));
      const bool inShownCollection = Owned(row.Text("collectionId")), forSale = !row.Text("lockId").empty();
      owned += Owned(id);
      coins += row.Text("lockId").starts_with("Coins_");
      gems += row.Text("lockId").starts_with("Gems_") || row.Text("lockId").starts_with("Rubies_");
      shown += inShownCollection && (Owned(id) || forSale);
      drawable += inShownCollection && !Owned(id) && row.Text("source").empty();
      discounted += inShownCollection && !Owned(id) && row.Number("saleDiscount") > 0;
    }
    EXPECT_EQ(rarities.size(), 5u) << kind;
    EXPECT_GE(owned, 3) << kind;
    EXPECT_GE(coins, 5) << kind;
    EXPECT_GE(gems, 3) << kind;
    EXPECT_GE(shown, 8) << kind << ": the row of recommendations stays half empty on the first day";
    EXPECT_GE(drawable, 1) << kind << ": mystery boxes never hold one";
    EXPECT_GE(discounted, 1) << kind << ": no recommendation can have its discount";
  }
}

// A count goes to the currency whose name stands anywhere in an id.
TEST(Wardrobe, NoIdIsTakenForACurrency) {
  for (const char* table : {"propConfigDress", "propConfigWardrobe", "clientConfig"}) {
    for (const auto& [id, row] : ReadTable(table)) {
      for (const char* currency : {"HardCurrency", "SoftCurrency", "ContestCurrency", "Energy", "FWButton",
                                   "MazeCoin", "SkipAds", "RoomDecoKey"}) {
        EXPECT_EQ(id.find(currency), std::string::npos) << id;
      }
    }
  }
}

// Later tables win the catalogue's place, so the earlier thing could never be owned.
TEST(Wardrobe, NoTwoThingsShareAnId) {
  std::set<std::string> ids;
  for (const std::string& table : itemTables) {
    for (const auto& [id, row] : ReadTable(table)) {
      EXPECT_TRUE(ids.insert(id).second) << id;
      EXPECT_EQ(row.Text("id"), id);
    }
  }
}

TEST(Wardrobe, HairComesWithAHairColour) {
  for (const auto& [id, row] : ReadTable("propConfigDress")) {
    if (row.Text("clothesType") != "HairStyle") continue;
    const Row* colour = ReadTable("propConfigDress").Find(row.Text("defaultColor"));
    EXPECT_TRUE(colour && colour->Text("clothesType") == "HairColor") << id;
  }
}

// What a price is worth in gems, at the rate of the shop's first pack of coins.
static double Gems(const std::string& lock) {
  const Row* row = ReadTable("storeLockConfig").Find(lock);
  if (!row) return 0;
  const Row& pack = ReadTable("shopItemConfigs").at("softCurrencyPack1");
  const JsonValue& reward =
      ReadTable("rewardGroupConfig").at(pack.Text("rewardGroupId")).json.Find("rewards")->items[0];
  const double rate =
      reward.Find("count")->NumberOr(0) / pack.json.Find("price")->Find("purchaseCount")->NumberOr(0);
  return row->Number("currencyCount") / (row->Text("storeType") == "SoftCurrency" ? rate : 1);
}

// Whole gems: a single small piece may cost one more.
TEST(Wardrobe, OffersAreNotDearerThanTheShop) {
  struct Prices {
    double together = 0, alone = 0, single = 0;
  };
  std::map<std::string, Prices> collections;
  for (const auto& [id, row] : ReadTable("propConfigDress")) {
    if (row.Text("collectionUnlockSinglePrice").empty()) continue;
    Prices& prices = collections[row.Text("collectionId")];
    prices.alone += Gems(row.Text("collectionUnlockSinglePrice"));
    prices.together += Gems(row.Text("collectionUnlockMultiPrice"));
    prices.single += Gems(row.Text("lockId"));
  }
  EXPECT_FALSE(collections.empty());
  for (const auto& [id, prices] : collections) {
    EXPECT_LT(prices.together, prices.alone) << id;
    EXPECT_LT(prices.alone, prices.single) << id;
  }
}

// What she can win in an event, or has from the first day, is never offered as a whole.
TEST(Wardrobe, OnlyCollectionsOnOfferHaveOfferPrices) {
  for (const auto& [id, row] : ReadTable("propConfigDress")) {
    const std::string collection = row.Text("collectionId");
    if (collection.empty()) continue;
    const bool isBirthstone =
        ReadTable("propConfigWardrobe").at(collection).Text("featureId") == "Birthstone";
    const bool isOffered = Has("collectionUnlockPopConfig", collection) || isBirthstone;
    const bool hasPrices = !row.Text("collectionUnlockSinglePrice").empty();
    EXPECT_EQ(hasPrices, isOffered && !row.Text("lockId").empty()) << id;
    EXPECT_EQ(row.Text("priceFunc") == "BirthStoneOffer", isBirthstone && hasPrices) << id;
  }
  for (const auto& [id, row] : ReadTable("collectionUnlockPopConfig")) EXPECT_FALSE(Owned(id)) << id;
}

// Without its row a star can't be bought, and a level without a present would be a chest with nothing in it.
TEST(Wardrobe, EveryStarHasAPriceAndEveryLevelAPresent) {
  const int most = std::stoi(ReadTable("generalDataConfig").at("Max_Star_Level").Text("Value"));
  for (const std::string& kind : upgradableKinds)
    for (int star = 2; star <= most; ++star)
      EXPECT_TRUE(Has("wardrobeStarUpConfig", kind + "_" + std::to_string(star))) << kind << " " << star;
  for (const auto& [id, row] : ReadTable("wardrobeExpConfig")) {
    EXPECT_GT(row.Number("needExp"), 0) << id;
    EXPECT_TRUE(IsItem(row.json.Find("reward")->Find("rewardId")->text)) << id;
  }
  // The guide gives exactly what the second star of a top costs.
  const Row& top = ReadTable("wardrobeStarUpConfig").at("Shirt_2");
  for (const JsonValue& gift :
       ReadTable("rewardGroupConfig").at("FTUE_StarUpgrade_001").json.Find("rewards")->items)
    EXPECT_EQ(gift.Find("count")->NumberOr(0),
              top.Number(gift.Find("rewardId")->text == "SoftCurrency" ? "softCurrency" : "booster"));
  // The guide's first upgrade must not fill it: nobody could open the chest then.
  EXPECT_GT(ReadTable("wardrobeExpConfig").at("1").Number("needExp"), top.Number("points"));
}

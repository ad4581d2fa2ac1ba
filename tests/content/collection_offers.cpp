// What the little shops beside her podium sell must be theirs alone: else a mystery box gives it away, or a list shows it without them.
#include <gtest/gtest.h>

#include "tables.h"

// A group without rewards gives an empty list, but each reward that is there must have a rewardId.
static std::vector<std::string> GoodsOf(const Row& group) {
  std::vector<std::string> goods;
  if (const JsonValue* rewards = group.json.Find("rewards"))
    for (const JsonValue& reward : rewards->items) goods.push_back(reward.Find("rewardId")->text);
  return goods;
}

// The ASSERT leaves only this helper; the calling test goes on with its next lines. The collection
// itself must have a row, or at() throws.
static void ExpectOnlySoldHere(const std::string& piece, const std::string& collection) {
  const Row* dress = ReadTable("propConfigDress").Find(piece);
  ASSERT_TRUE(dress) << piece;
  EXPECT_EQ(dress->Text("collectionId"), collection) << piece;
  EXPECT_EQ(dress->Text("rarity"), "Rarity_5") << piece;
  EXPECT_TRUE(Has("rewardGroup_Source", dress->Text("source"))) << piece << " could be in a mystery box";
  EXPECT_EQ(ReadTable("propConfigWardrobe").at(collection).Text("groupType"), "Event") << collection;
}

TEST(CollectionOffers, PiecesToChooseHaveARowEachAndAPriceForLater) {
  for (const char* table : {"birthstoneOfferConfig", "dynamicOfferConfig"})
    for (const auto& [id, offer] : ReadTable(table)) {
      int pieces = 0;
      for (const auto& [packId, pack] : ReadTable("rewardGroupConfig")) {
        // Packs are joined to their offer by the group's id, so a pack added to the group counts
        // as one more piece.
        if (pack.Text("groupId") != offer.Text("rewardGroupId")) continue;
        ++pieces;
        // Has to stop the test, because front() is read right below.
        ASSERT_EQ(GoodsOf(pack).size(), 1u) << packId;
        ExpectOnlySoldHere(GoodsOf(pack).front(), offer.Text("CollectionID"));
        EXPECT_TRUE(
            Has("storeLockConfig", ReadTable("propConfigDress").at(GoodsOf(pack).front()).Text("lockId")));
      }
      // Five pieces for a dynamic offer, four for a birthstone. One side is made a std::string
      // because two plain pointers would compare addresses, not letters.
      EXPECT_EQ(pieces, table == std::string("dynamicOfferConfig") ? 5 : 4) << id;
    }
}

TEST(CollectionOffers, PacksOfAPageHoldItAndBundlesHoldNothing) {
  const Table &items = ReadTable("shopItemConfigs"), &groups = ReadTable("rewardGroupConfig");
  for (const auto& [id, tale] : ReadTable("fantasySaleConfig"))
    for (const char* pack : {"RewardGroupId", "DailyRewardGroupId"}) {
      ASSERT_TRUE(items.Find(tale.Text(pack))) << id;
      // The way from a page to its pieces: its pack's row in shopItemConfigs names a reward group,
      // and that group lists the goods.
      for (const std::string& piece : GoodsOf(groups.at(items.at(tale.Text(pack)).Text("rewardGroupId")))) {
        ExpectOnlySoldHere(piece, tale.Text("CollectionId"));
        // Unlike the pieces to choose above, which must have a row in storeLockConfig, these may
        // have no lock at all.
        EXPECT_TRUE(ReadTable("propConfigDress").at(piece).Text("lockId").empty()) << piece;
      }
    }
  for (const auto& [id, hair] : ReadTable("hairOfferConfig")) {
    // The lookup below uses the row's own id as the shop item, so the two names have to be equal.
    EXPECT_EQ(hair.Text("RewardGroupId"), id) << "its row is called like its pack";
    for (const std::string& style : GoodsOf(groups.at(items.at(id).Text("rewardGroupId")))) {
      const Row& dress = ReadTable("propConfigDress").at(style);
      EXPECT_EQ(dress.Text("clothesType"), "HairStyle") << style << ": a bundle gives hair alone";
      EXPECT_TRUE(dress.Text("lockId").empty() && dress.Text("collectionId").empty())
          << style << " would show without its offer";
    }
  }
  // The goods belong to the single packs; a bundle that named a reward group too would hand them
  // out a second time.
  for (const auto& [id, item] : items)
    if (id.contains("_Multi_") || item.Text("groupId") == "DynamicOffer")
      EXPECT_TRUE(item.Text("rewardGroupId").empty()) << id << " would give everything twice";
}

TEST(CollectionOffers, EveryDateHasItsRow) {
  const std::pair<const char*, const char*> offers[] = {{"Birthstone", "birthstoneOfferConfig"},
                                                        {"DynamicOffer", "dynamicOfferConfig"},
                                                        {"HairOffer", "hairOfferConfig"}};
  for (const auto& [type, table] : offers)
    for (const auto& [id, run] : ReadTable("activityScheduleConfig")) {
      if (run.Text("eventType") != type) continue;
      // One row with the run's number is enough. Runs without a start date are checked as well,
      // but a row that no run uses isn't reported.
      bool hasRow = false;
      for (const auto& [rowId, row] : ReadTable(table))
        hasRow |= row.Number("Index") == run.Number("ActivityIndex");
      EXPECT_TRUE(hasRow) << id;
    }
}

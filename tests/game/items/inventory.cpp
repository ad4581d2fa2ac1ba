/*
 * Checks what she owns: how counts change and where they stop, how prices are paid, how bag
 * entries follow the saved document, and how old or damaged documents are put right. The fixture
 * starts the game, so a test begins with the goods of a new player, among them 100 coins and the
 * red dress. Changes go in through Props(), or straight into the document through Edit(), and are
 * read back as counts, bag entries or saved items.
 */
#include "engine/base/json.h"
#include "game/items/inventory/game_prop_save_data_fix.h"
#include "game/items/inventory/price.h"
#include "game/items/inventory/wardrobe_save_data.h"
#include "tests/game/items/items_test.h"

namespace {

class Inventory : public ItemsTest {
 protected:
  Inventory() { Start(); }
  static const StorageData& Document() { return GameEntry::GetModule<StorageManager>().StorageData(); }
  static StorageData& Edit() { return GameEntry::GetModule<StorageManager>().Edit(); }
};

TEST_F(Inventory, CountsStayBetweenNothingAndTheLargestNumber) {
  std::string changes;
  // Notes the change that was asked for and, behind it, the count that came of it.
  Props().OnPropChanged.Add([&](PropCategory category, const std::string& id, int count) {
    changes += Format("{0} {1} {2} {3}, ", category, id, count, Count(id));
  });
  // 100 - 150 stops at 0. Further down, 2147483640 + 10 would pass the largest int by 3 and stops
  // at 2147483647. Listeners still hear of the full -150 and 10.
  Props().AddItem("SoftCurrency", -150);
  Props().AddItem("SoftCurrency", 2147483640);
  Props().AddItem("SoftCurrency_Mission", 10);  // counts as the one currency
  EXPECT_EQ(changes,
            "SoftCurrency SoftCurrency -150 0, SoftCurrency SoftCurrency 2147483640 2147483640, "
            "SoftCurrency SoftCurrency 10 2147483647, ");
  EXPECT_EQ(Props().SoftCurrencyCount(), 2147483647);
}

TEST_F(Inventory, WhatIsOwnedOnceKeepsItsBestStar) {
  Props().AddItem("Dress_Blue", 1, 3, PropSource::Store);
  Props().AddItem("Dress_Blue", 1, 2, PropSource::MissionReward);
  const PropBagData& dress = *Props().GetItemBagData("Dress_Blue");
  // Added twice but owned once. The better star 3 outlasts the later 2, while the source is that
  // of the last time.
  EXPECT_EQ(dress.SaveData()->count, 1);
  EXPECT_EQ(dress.Star(), 3);
  EXPECT_EQ(dress.SaveData()->source, PropSource::MissionReward);
  // Setting, unlike adding, may lower the star.
  Props().SetItem("Dress_Blue", 1, 1);
  EXPECT_EQ(dress.Star(), 1);
  Props().AddItem("Dress_Blue", 0);
  EXPECT_FALSE(dress.IsGained());
  // Taking the dress away leaves its entry in the list, so its place stays the same.
  EXPECT_EQ(Props().GetSaveIndex("Dress_Blue"), 4);  // behind the four that every player has
}

TEST_F(Inventory, APriceIsPaidAsAWholeOrNotAtAll) {
  Props().SetItem("Booster_Bag", 2, 1);  // beside 100 coins
  // There are coins enough but one booster too few, and the 50 coins must not be gone afterwards.
  EXPECT_FALSE(Pay({{"SoftCurrency", 50}, {"Booster_Bag", 3}}));
  // Lines of the same currency are added up before the check: 60 + 60 is more than 100, although
  // either alone could be paid.
  EXPECT_FALSE(Pay({{"SoftCurrency", 60}, {"SoftCurrency", 60}}));
  EXPECT_FALSE(Pay({{"SoftCurrency", -60}}));  // a wrong table of the services doesn't pay her
  EXPECT_EQ(Count("SoftCurrency"), 100);
  // Takes exactly what is there: 60 + 40 coins and both boosters.
  EXPECT_TRUE(Pay({{"SoftCurrency", 60}, {"Booster_Bag", 2}, {"SoftCurrency", 40}}));
  EXPECT_EQ(Count("SoftCurrency") + Count("Booster_Bag"), 0);
}

TEST_F(Inventory, AnUnknownIdChangesNothing) {
  bool isCalled = false;
  Props().OnPropChanged.Add([&](PropCategory, const std::string&, int) { isCalled = true; });
  Props().AddItem("Dress_Nobody", 1);
  Props().SetItem("Dress_Nobody", 1, 1);
  EXPECT_FALSE(isCalled);
  EXPECT_EQ(Count("Dress_Nobody"), 0);
  EXPECT_TRUE(log.Has("PropConfig not find - Dress_Nobody"));
  // Nothing has changed, so there is nothing to save.
  EXPECT_FALSE(Document().Dirty());
}

TEST_F(Inventory, BagEntriesFollowWhateverNameTheirPropCameUnder) {
  Edit().propData->RemoveItem("SoftCurrency");
  // These two are fetched while the document has no entry for them: they count as not gained, with
  // star 1.
  const PropBagData& mission = *Props().GetItemBagData("SoftCurrency_Mission");
  const PropBagData& dress = *Props().GetItemBagData("Dress_Blue");
  EXPECT_FALSE(mission.IsGained());
  EXPECT_EQ(dress.Star(), 1);
  Props().AddItem("SoftCurrency", 5);
  Props().AddItem("Dress_Blue", 1, 4);
  // Bag entries fetched earlier see what came later, so they can't simply keep what they found at
  // first. The mission's coins are stored under "SoftCurrency", yet its entry keeps its own id.
  EXPECT_TRUE(mission.IsGained());
  EXPECT_EQ(mission.ConfigId(), "SoftCurrency_Mission");
  EXPECT_EQ(dress.Star(), 4);
}

TEST_F(Inventory, EntriesStayWhereTheyAreWhileOthersCome) {
  // Compares addresses: callers may hold on to an entry, so the list must not move it when it
  // grows.
  const GamePropSaveItem* red = Props().GetItemSaveData("Dress_Red");
  for (int i = 0; i < 2000; ++i) Edit().propData->AddItem(std::to_string(i), 1);
  EXPECT_EQ(Props().GetItemSaveData("Dress_Red"), red);
  EXPECT_EQ(red->id, "Dress_Red");
}

TEST_F(Inventory, EveryPlayerStartsWithTheSameThingsOnce) {
  EXPECT_EQ(Count("SoftCurrency"), 100);
  EXPECT_EQ(Count("Dress_Red"), 1);
  EXPECT_EQ(Document().wardrobe->oldList.size(), 4u);  // they carry no "new" mark
  // Spent down to 0 and started again: an empty purse must not be taken for that of a new player.
  Props().AddItem("SoftCurrency", -100);
  Frame();
  Start();
  EXPECT_EQ(Count("SoftCurrency"), 0);
  EXPECT_EQ(Count("Dress_Red"), 1);
}

TEST_F(Inventory, OldPlayersGetWhatHasBecomeEverybodys) {
  // Puts the document back to one state, without the red dress and with one booster, so that the
  // version alone makes the difference. The text tells whether something changed, then the dresses
  // and the boosters.
  const auto fixed = [&](int version) {
    Edit().version = version;
    Props().SetItem("Dress_Red", 0, 1);
    Props().SetItem("Booster_Bag", 1, 1);
    const bool hasChanged = GamePropSaveDataFix::Fix(Edit());
    return Format("{0} {1} {2}", hasChanged, Count("Dress_Red"), Count("Booster_Bag"));
  };
  EXPECT_EQ(fixed(4100), "False 0 1");
  // Two boosters are added to the one she has. The dress stays away, since from this version on
  // its absence isn't repaired.
  EXPECT_EQ(fixed(3900), "True 0 3");  // boosters came with 4000
  EXPECT_EQ(fixed(9), "True 1 3");     // so old a document may have lost clothes
  // Giving the dress back must not list it a second time.
  EXPECT_EQ(Document().wardrobe->oldList.size(), 4u);
}

// Two entries of one id can only come from a damaged document.
TEST_F(Inventory, ADamagedDocumentStillCounts) {
  GamePropSaveData goods;
  ReadJson(R"({"propList": [{"id": "a", "count": 2}, {"id": "a", "count": 9}, {"id": "b", "count": -4}]})",
           goods);
  // The first of the two entries counts; they are neither added up nor replaced by the later one.
  EXPECT_EQ(goods.GetItemCount("a"), 2);
  // -4 + 1 is still below zero and is raised to 0.
  EXPECT_EQ(goods.AddItem("b", 1).count, 0);
  // The doubled entry keeps its place, so b stays third.
  EXPECT_EQ(goods.GetSaveIndex("b"), 2);
}

}  // namespace

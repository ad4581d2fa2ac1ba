// A phone may die at any moment of a purchase.
#include "game/events/collection_unlock/collection_sale.h"

#include "engine/base/text.h"
#include "engine/device/files.h"
#include "engine/device/preferences.h"
#include "game/core/saving/storage_manager.h"
#include "game/events/collection_unlock/collection_unlock.h"
#include "tests/game/shop/shop_test.h"

namespace {

// Builds a small shop of two collections with two pieces each, and buys them while the files fail
// at one operation after another. The constructor writes the tables, which must be there before
// Begin opens the game. Each round begins with nothing saved, buys with a cut in the way, and
// calls Begin again to see what has reached the disk.
struct CollectionSaleTest : ShopTest {
  CollectionSaleTest() {
    std::string pieces = "{", collections = "{", offers = "{";
    for (const char* collection : {"Sea", "Train"}) {
      collections += Format(R"("{0}": {{"id": "{0}", "category": 301}},)", collection);
      offers += Format(R"("{0}": {{"id": "{0}", "duration": 60}},)", collection);
      for (const char* piece : {"Dress", "Coat"})
        pieces += Format(
            R"("{0}_{1}": {{"id": "{0}_{1}", "category": 201, "clothesType": "{0}", "collectionId": "{1}",
                          "lockId": "usual", "collectionUnlockSinglePrice": "alone",
                          "collectionUnlockMultiPrice": "together"}},)",
            piece, collection);
    }
    // Every entry ends with a comma, which JSON doesn't allow after the last one. The closing
    // brace takes its place.
    for (std::string* table : {&pieces, &collections, &offers}) table->back() = '}';
    WriteTable("propConfigDress", pieces);
    WriteTable("propConfigWardrobe", collections);
    WriteTable("collectionUnlockPopConfig", offers);
    WriteTable("storeLockConfig", R"({
      "usual": {"id": "usual", "storeType": "HardCurrency", "currencyCount": 9},
      "alone": {"id": "alone", "storeType": "HardCurrency", "currencyCount": 7},
      "together": {"id": "together", "storeType": "HardCurrency", "currencyCount": 5}})");
  }
  void Begin() {
    Open();
    Make<CollectionUnlockPopModule>();
  }
  static int Pieces() {
    return Count("Dress_Sea") + Count("Coat_Sea") + Count("Dress_Train") + Count("Coat_Train");
  }
};

// Whichever file operation is the last one before the plug is pulled: price and pieces have changed, or neither.
TEST_F(CollectionSaleTest, APulledPlugNeverSeparatesPriceAndPieces) {
  // Two pieces at the single price of 7 make 14; four at 5 each, together, make 20.
  const struct {
    CollectionSale sale;
    int price, pieces;
  } cases[] = {{{.collections = {"Sea"}}, 14, 2},
               {{.collections = {"Sea", "Train"}, .isTogether = true}, 20, 4}};
  for (const auto& [sale, price, pieces] : cases) {
    int cut = 1;
    for (bool isCut = true; isCut; ++cut) {
      SCOPED_TRACE(Format("{0} pieces, operation {1}", pieces, cut));
      ASSERT_LT(cut, 100);
      Files::DeleteFolder(folder + "/storage_backup");
      Preferences::SetText(StorageManager::DOCUMENT_KEY, "");
      Preferences::Save();
      Begin();
      now = now.AddSeconds(1);
      Props().AddItem("HardCurrency", 50);
      Frame();
      Files::FailOperation(cut, true);
      // Buy succeeds in memory even when the files fail. Only the next start shows what was saved.
      ASSERT_EQ(int(sale.Buy().size()), pieces);
      Frame();
      isCut = !Files::Write(folder + "/probe", "");
      Files::FailOperation(0);
      Begin();
      // She has 50 - 14 = 36 or 50 - 20 = 30 gems if the purchase was saved, and otherwise the 50
      // she began with and no pieces.
      const bool isPaid = Count("HardCurrency") == 50 - price;
      EXPECT_TRUE(isPaid || Count("HardCurrency") == 50) << Count("HardCurrency");
      EXPECT_EQ(Pieces(), isPaid ? pieces : 0);
      if (!isCut) EXPECT_TRUE(isPaid);
    }
  }
}

}  // namespace

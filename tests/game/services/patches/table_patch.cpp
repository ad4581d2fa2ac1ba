/*
 * Tries patches at two levels. Small JSON texts go straight through PatchTable, and the resulting
 * text is compared whole, so that the order of rows and fields counts too. The other test goes the
 * long way round: a patch is stored in the preferences, the fetch module is initialised, and the
 * shop's static tables are loaded after that, so that a price read from them shows whether the
 * patch took effect.
 */
#include "game/services/patches/table_patch.h"

#include "engine/base/json.h"
#include "engine/base/type_info.h"
#include "game/core/tables/static_data.h"
#include "game/services/patches/game_remote_fetch_module.h"
#include "game/shop/shop_module.h"
#include "tests/game/whole_game.h"

static std::string Patched(const std::string& table, const std::string& patch, bool addsRows = true) {
  return PatchTable("table", table, JsonValue::Parse(patch), addsRows).text;
}

TEST(TablePatch, ChangesAddsAndRemovesRows) {
  // Row a has a number, a text and a list, so a patch can meet each kind with a value of another
  // kind; row b is there to be removed.
  const std::string table = R"({"a":{"n":1,"t":"x","l":[1]},"b":{"n":2}})";
  const struct {
    std::string patch, result;
  } cases[] = {
      {R"({"a":{"n":5,"t":"y"}})", R"({"a":{"n":5,"t":"y","l":[1]},"b":{"n":2}})"},
      {R"({"a":{"n":1.5}})", R"({"a":{"n":1.5,"t":"x","l":[1]},"b":{"n":2}})"},  // all numbers are one kind
      {R"({"a":{"l":"[2,3]"}})", R"({"a":{"n":1,"t":"x","l":[2,3]},"b":{"n":2}})"},  // the text of a list
      {R"({"a":{"n":"many","l":{},"t":null,"new":1}})", table},                      // nothing that fits
      {R"({"b":{"__REMOVE__":true}})", R"({"a":{"n":1,"t":"x","l":[1]}})"},
      {R"({"c":{"__REMOVE__":true}})", table},
      {R"({"b":3,"":{}})", table},
      {R"({"c":{"l":"[1]","t":"[no list"}})",
       R"({"a":{"n":1,"t":"x","l":[1]},"b":{"n":2},"c":{"l":[1],"t":"[no list"}})"}};
  for (const auto& [patch, result] : cases) EXPECT_EQ(Patched(table, patch), result) << patch;
  // With addsRows false the unknown row c is passed over and the text stays as it was.
  EXPECT_EQ(Patched(table, R"({"c":{"n":3}})", false), table);
}

class RemotePatchTest : public WholeGame {
 protected:
  // Two starts: the patch of the last run counts for this one.
  static int PriceWith(const std::string& patch) {
    // The order matters: the patch has to be stored before PreInit, and the tables are loaded last
    // into a fresh object, so nothing of an earlier call's price remains in it.
    Preferences::SetText(GameRemoteFetchModule::SAVE_KEY, patch);
    GameEntry::GetModule<GameRemoteFetchModule>().PreInit();
    ShopTables tables;
    const ShopTables nothing;
    LoadStaticTables(&tables, &nothing, ShopTables::Info());
    return tables.shopItemConfigs.Find("softCurrencyPack1")->price.purchaseCount;
  }
};

TEST_F(RemotePatchTest, APriceChangesForThisVersionOnly) {
  // No patch gives the price as shipped, the yardstick for the cases below in which a patch must
  // change nothing.
  const int price = PriceWith("");
  const std::string change = R"("configData": {"shopItemConfigs": {"softCurrencyPack1":
      {"price": {"purchaseType": "HardCurrency", "purchaseCount": 777}}}})";
  // The patch counts when its projectVersion is that of the running game, 1.0.0; the same change
  // marked 1.0.1 leaves the price alone.
  EXPECT_EQ(PriceWith(R"({"projectVersion": "1.0.0", )" + change + "}"), 777);
  EXPECT_EQ(PriceWith(R"({"projectVersion": "1.0.1", )" + change + "}"), price);
  EXPECT_EQ(PriceWith("<html>"), price);
  // A change that the table can't take costs nothing but itself.
  for (const char* value : {R"("Shells", "purchaseCount": 777)", R"("HardCurrency", "purchaseCount": 7.5)"})
    EXPECT_EQ(PriceWith(Format(R"({{"projectVersion": "1.0.0", "configData": {{"shopItemConfigs":
        {{"softCurrencyPack1": {{"price": {{"purchaseType": {0}}}}}}}}}}})",
                               value)),
              price)
        << value;
}

// A test with a small shop of its own, on the wardrobe of ItemsTest.
#pragma once
#include "game/shop/shop_module.h"
#include "game/shop/shop_save_data.h"
#include "game/tutorial/ftue_module.h"
#include "tests/game/items/items_test.h"

// Writes the tables of a small shop as JSON and starts the modules that read them. The constructor
// ends with Open, and a test calls Open again to start the game anew or to have a changed table
// read. Shop and Item look the module up at each call, so a test needn't hold a reference across
// an Open. Numbers and ids in the tables are tied to the results that the tests expect.
class ShopTest : public ItemsTest {
 protected:
  ShopTest() {
    // Shop items name these groups by rewardGroupId. MoreGems has 104 against the 80 of Gems,
    // which makes the sale 30 percent larger.
    WriteTable("rewardGroupConfig", R"({
      "Coins": {"id": "Coins", "rewards": [{"rewardId": "SoftCurrency", "count": 500}]},
      "Gems": {"id": "Gems", "rewards": [{"rewardId": "HardCurrency", "count": 80}]},
      "MoreGems": {"id": "MoreGems", "rewards": [{"rewardId": "HardCurrency", "count": 104}]},
      "Look": {"id": "Look", "rewards": [{"rewardId": "Dress_Blue", "count": 1}, {"rewardId": "HardCurrency", "count": 9}]},
      "Coat": {"id": "Coat", "rewards": [{"rewardId": "Coat_Wool", "count": 1}]}})");
    // Some rows are odd on purpose. "broken" names a group that doesn't exist, "alone" has no row
    // in dailyOffersConfig, gems_1 to gems_3 share one iapId, and sale_2 has the index of gems_2.
    // "swap" and "broken" have no groupId and are reached by their id.
    WriteTable("shopItemConfigs", R"({
      "coins_1": {"id": "coins_1", "groupId": "Coins", "_cardType": "SmallCard", "rewardGroupId": "Coins",
                  "price": {"purchaseType": "HardCurrency", "purchaseCount": 10}},
      "swap": {"id": "swap", "rewardGroupId": "Gems", "price": {"purchaseType": "SoftCurrency", "purchaseCount": 100}},
      "broken": {"id": "broken", "rewardGroupId": "Nowhere", "price": {"purchaseType": "SoftCurrency", "purchaseCount": 1}},
      "gems_1": {"id": "gems_1", "groupId": "Gems", "index": 1, "activityId": "Default", "_cardType": "SmallCard",
                 "rewardGroupId": "Gems", "price": {"purchaseType": "IAP", "iapId": "gems"}},
      "gems_2": {"id": "gems_2", "groupId": "Gems", "index": 2, "activityId": "Default", "_cardType": "SmallCard",
                 "rewardGroupId": "Gems", "price": {"purchaseType": "IAP", "iapId": "gems"}},
      "gems_3": {"id": "gems_3", "groupId": "Gems", "index": 3, "activityId": "Default", "_cardType": "SmallCard",
                 "rewardGroupId": "Gems", "price": {"purchaseType": "IAP", "iapId": "gems"}},
      "sale_2": {"id": "sale_2", "groupId": "Gems", "index": 2, "activityId": "StoreSale", "_cardType": "SmallCard",
                 "rewardGroupId": "MoreGems", "price": {"purchaseType": "IAP", "iapId": "None"}},
      "gift": {"id": "gift", "groupId": "Gifts", "_cardType": "GiftCard", "duration": 3600},
      "look": {"id": "look", "groupId": "Special", "_cardType": "BigCard", "rewardGroupId": "Look",
               "price": {"purchaseType": "IAP", "iapId": "look"}},
      "coat": {"id": "coat", "groupId": "Special", "_cardType": "BigCard", "rewardGroupId": "Coat",
               "price": {"purchaseType": "IAP", "iapId": "coat"}},
      "late": {"id": "late", "groupId": "Special", "_cardType": "BigCard", "rewardGroupId": "Coins",
               "price": {"purchaseType": "IAP", "iapId": "late"}},
      "alone": {"id": "alone", "groupId": "Special", "_cardType": "BigCard", "rewardGroupId": "Coins"}})");
    // She starts below level 2, so the offers are closed until a test calls RiseToLevel.
    WriteTable("shopGroupConfigs", R"({"Special": {"id": "Special", "unlockLevel": 2}})");
    // "b" has nine times the weight of "a" but needs level 3. At level 1 the gift is therefore
    // certain to be 50 coins.
    WriteTable("shopGiftGachaConfigs", R"({
      "a": {"id": "a", "rewardConfig": {"rewardId": "SoftCurrency", "count": 50}, "weight": 1},
      "b": {"id": "b", "rewardConfig": {"rewardId": "SoftCurrency", "count": 999}, "weight": 9, "unlockLevel": 3}})");
    // The larger order stands first in a list: look, coat, late. The expiration is in seconds,
    // here one day.
    WriteTable("dailyOffersConfig", R"({
      "look": {"id": "look", "order": 30, "expiration": 86400, "active": true, "shopId": "look"},
      "coat": {"id": "coat", "order": 20, "expiration": 86400, "active": true, "shopId": "coat"},
      "late": {"id": "late", "order": 10, "expiration": 86400, "active": true, "shopId": "late"}})");
    // Each level takes 10 points, which RiseToLevel counts on.
    WriteTable("stylistXpConfig", R"({
      "1": {"id": "1", "level": 1, "eachLevelXp": 10}, "2": {"id": "2", "level": 2, "cumulativeXp": 10, "eachLevelXp": 10},
      "3": {"id": "3", "level": 3, "cumulativeXp": 20, "eachLevelXp": 10}})");
    Open();
  }

  void Open() {  // as at a start of the game
    Start();
    Make<FTUEModule>();  // a purchase ends what a guide could still take back
    ShopModule& shop = Make<ShopModule>();
    shop.InitModule();
    shop.LaterInit();
    // What was logged during the start is dropped, so a test finds only its own messages.
    log.messages.clear();
  }

  static ShopModule& Shop() { return GameEntry::GetModule<ShopModule>(); }
  // The id must be one that the shop knows: GetShopItemById gives null for others, such as
  // "alone".
  static ShopItem& Item(std::string_view id) { return *Shop().GetShopItemById(id); }
  static bool Buy(std::string_view id) {
    bool isBought = false;
    // The handler holds a local by reference and is removed right after Buy, so the result has to
    // be told within that call. Without one the answer stays false.
    const unsigned handler = Item(id).OnPurchaseResultAction.Add(
        [&isBought](const ShopPurchaseResult& result) { isBought = result.success; });
    Item(id).Buy();
    Item(id).OnPurchaseResultAction.Remove(handler);
    return isBought;
  }
  // Adds points instead of setting a level: 10 for level 2, 20 for level 3. It reaches the level
  // named only when she has none yet, so a second call would carry her too far.
  static void RiseToLevel(int level) { GameEntry::GetModule<StylistXpControl>().AddXP((level - 1) * 10); }
};

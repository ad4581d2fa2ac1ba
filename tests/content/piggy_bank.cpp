// A piggy is worth her price.
#include <gtest/gtest.h>

#include <map>

#include "tables.h"

static std::string ProductOf(const Row& pack) {
  const JsonValue* product = pack.json.Find("price")->Find("iapId");
  return product ? product->text : "";
}

// From the moment on at which she opens, she holds as many gems as the shop has for that money, its sale included.
TEST(PiggyBank, IsNoDearerThanTheShop) {
  const Dict<std::string, Row>& packs = ReadTable("shopItemConfigs");
  std::map<std::string, double> gems;  // by what they cost
  for (const auto& [id, pack] : packs) {
    const Row* price = ReadTable("storePriceConfig").Find(ProductOf(pack));
    if (!id.starts_with("hardCurrencyPack_") || id.find("_TopStylist_") != id.npos || !price) continue;
    const JsonValue& contents =
        *ReadTable("rewardGroupConfig").at(pack.Text("rewardGroupId")).json.Find("rewards");
    double& most = gems[price->Text("USD")];
    most = std::max(most, contents.items.front().Find("count")->NumberOr(0));
  }
  for (const auto& [id, piggy] : ReadTable("piggyBankConfig")) {
    const Row* pack = packs.Find(piggy.Text("IapID"));
    ASSERT_TRUE(pack) << id;
    const Row* price = ReadTable("storePriceConfig").Find(ProductOf(*pack));
    ASSERT_TRUE(price) << id;
    EXPECT_GT(gems[price->Text("USD")], 0) << id << ": the shop sells nothing for that";
    EXPECT_GE(piggy.Number("MinAmount"), gems[price->Text("USD")]) << id;
  }
}

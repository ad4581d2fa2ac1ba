/*
 * Checks how static tables get from JSON files into typed rows, and how single tunables are read
 * from a table of their own. Tests write files with WriteTable; Init on the service then reads
 * each member of the config struct from the file of the same name into GameData. Rows stay there
 * until a later Init reads the file successfully, so the order of writing and reading matters.
 */
#include "game/core/tables/static_data.h"

#include "engine/base/type_info.h"
#include "game/core/tables/general_data.h"
#include "tests/game/core/core_test.h"

struct BeadTestConfig : GameStaticData {
  int price = 5;
  RECORD_OF(GameStaticData, price)
};
REGISTER_TYPE(BeadTestConfig)
struct BeadTestConfigJson {
  // The member names double as table names: glassBeads is read from _GameData/glassBeads.json.
  Dict<std::string, BeadTestConfig> glassBeads, woodenBeads;
  RECORD(glassBeads, woodenBeads)
};
REGISTER_TYPE(BeadTestConfigJson)

namespace {

struct StaticDataTest : CoreTest {
  void WriteTable(const std::string& name, std::string_view text) {
    ASSERT_TRUE(Files::Write(folder + "/_GameData/" + name + ".json", text));
  }
  // The hook is static and would otherwise go on rewriting the tables of later tests.
  ~StaticDataTest() override { StaticDataHook::DataUpdateFunc = nullptr; }
};

TEST_F(StaticDataTest, ATableThatCannotBeReadKeepsItsRowsAndTheOthersLoad) {
  auto& beads = StaticDataService<BeadTestConfigJson>::Instance();
  // "later" is no field of the record and is passed over; "ash" gives no fields and keeps the
  // defaults.
  WriteTable("woodenBeads", R"({"oak": {"id": "oak", "price": 7, "later": [1]}, "ash": {}})");
  beads.Init();
  EXPECT_TRUE(log.Has("Couldn't load the static data: glassBeads"));
  EXPECT_TRUE(beads.GameData.glassBeads.empty());
  EXPECT_EQ(beads.GameData.woodenBeads.at("oak").price, 7);
  // The key of a row isn't copied into its id.
  EXPECT_EQ(beads.GameData.woodenBeads.at("ash").id, "_id_");

  WriteTable("glassBeads", R"({"red": {"price": 2}})");
  // The table is taken whole or not at all. Merging "elm" would make three rows; replacing the old
  // rows would lose the price of 7.
  WriteTable("woodenBeads", R"({"elm": {"price": 1}, "oak": {"price": "dear"}})");  // one bad row
  beads.Init();
  EXPECT_EQ(beads.GameData.glassBeads.at("red").price, 2);
  EXPECT_EQ(beads.GameData.woodenBeads.size(), 2u);
  EXPECT_EQ(beads.GameData.woodenBeads.at("oak").price, 7);
}

TEST_F(StaticDataTest, RowsOutliveASecondReading) {
  auto& beads = StaticDataService<BeadTestConfigJson>::Instance();
  WriteTable("woodenBeads", R"({"oak": {"price": 7}})");
  // This reference is held across the second Init, which must neither free nor overwrite the row.
  const BeadTestConfig& oak = beads.Init().woodenBeads.at("oak");
  WriteTable("woodenBeads", R"({"oak": {"price": 8}})");
  EXPECT_EQ(beads.Init().woodenBeads.at("oak").price, 8);
  EXPECT_EQ(oak.price, 7);
}

TEST_F(StaticDataTest, TheHookRewritesATableBeforeItIsRead) {
  WriteTable("woodenBeads", R"({"oak": {"price": 7}})");
  StaticDataHook::DataUpdateFunc = [](std::string_view name, const std::string& text) {
    return name == "woodenBeads" ? Replace(text, "7", "70") : text;
  };
  EXPECT_EQ(StaticDataService<BeadTestConfigJson>::Instance().Init().woodenBeads.at("oak").price, 70);
}

TEST_F(StaticDataTest, TunablesReadNumbersWithGroupsAndListsWithout) {
  WriteTable("generalDataConfig", R"({"fee": {"Value": " 1,500 "}, "steps": {"Value": "3;x;5"},
      "names": {"Value": "a,,b"}, "none": {"Value": ""}, "rate": {"Value": "1.5e1"}, "huge": {"Value": "99999999999"}})");
  // As one number, the comma only groups digits and the spaces are dropped; as a list, the same
  // text splits into 1 and 500.
  EXPECT_EQ(GeneralDataMgr::GetInt("fee"), 1500);
  EXPECT_EQ(GeneralDataMgr::GetIntArray("fee", ','), (std::vector{1, 500}));
  EXPECT_EQ(GeneralDataMgr::GetIntArray("steps", ';'), (std::vector{3, 0, 5}));
  EXPECT_EQ(GeneralDataMgr::GetStringArray("names", ','), (std::vector<std::string>{"a", "", "b"}));
  EXPECT_EQ(GeneralDataMgr::GetStringArray("missing", ','), std::nullopt);
  EXPECT_EQ(GeneralDataMgr::GetInt("none", 7), 7);
  // A number too large for an int yields the default, as an empty value does.
  EXPECT_EQ(GeneralDataMgr::GetInt("huge", 7), 7);
  EXPECT_TRUE(GeneralDataMgr::HasKey("none"));
  EXPECT_FLOAT_EQ(GeneralDataMgr::GetFloat("rate"), 15);
  EXPECT_FLOAT_EQ(GeneralDataMgr::GetFloat("missing"), 0);
}

}  // namespace

// Whatever a row names must exist.
#include <gtest/gtest.h>

#include "tables.h"
#include "tests/source_folder.h"

namespace fs = std::filesystem;

// Fields that name a row of another table, or a text.
struct Reference {
  // The value of the field in each row of the table must be the id of a row in the target.
  std::string table, field, target;
};

TEST(References, ReachTheRowsThatTheyName) {
  const std::string texts = "multilingualConfig";
  std::vector<Reference> references = {
      {"propConfigDress", "collectionId", "propConfigWardrobe"},
      {"propConfigDress", "lockId", "storeLockConfig"},
      {"propConfigDress", "collectionUnlockSinglePrice", "storeLockConfig"},
      {"propConfigDress", "collectionUnlockMultiPrice", "storeLockConfig"},
      {"propConfigDress", "defaultColor", "propConfigDress"},
      {"propConfigDress", "source", "rewardGroup_Source"},
      {"propConfigWardrobe", "lockId", "storeLockConfig"},
      {"propConfigWardrobe", "source", "rewardGroup_Source"},
      {"propConfigWardrobe", "capitalName", texts},
      {"clientConfig", "source", "rewardGroup_Source"},
      {"rewardGroup_Source", "description", texts},
      {"shopItemConfigs", "rewardGroupId", "rewardGroupConfig"},
      {"bodyHiddenIdConfig", "ClothId", "propConfigDress"},
      {"enumData", "name", texts},
      {"enumData", "capitalName", texts},
      {"enumData", "tip", texts},
      {"enumData", "multiTip", texts},
  };
  // These two fields are checked alike for all kinds of items, so a table added to itemTables is
  // covered without a change here.
  for (const std::string& items : itemTables) {
    references.push_back({items, "name", texts});
    references.push_back({items, "description", texts});
  }
  for (const auto& [table, field, target] : references) {
    for (const auto& [id, row] : ReadTable(table)) {
      const std::string named = row.Text(field);
      // An empty field names nothing and is allowed.
      EXPECT_TRUE(named.empty() || Has(target, named))
          << PlaceOf(table, id) << field << " names " << named << ", which is not there";
    }
  }
}

// The player would read the key itself.
static void CheckTexts(const JsonValue& value, const std::string& table, const std::string& id) {
  // Only the prefix tells a key from other text, so a key without it would not be checked.
  if (value.kind == JsonValue::Text && value.text.starts_with("txt_"))
    EXPECT_TRUE(Has("multilingualConfig", value.text) || Has("dialogMultilingualConfig", value.text))
        << PlaceOf(table, id) << "there is no text " << value.text;
  // Lists keep their values in items and records in members. Following both reaches a key at any
  // depth, such as one in a record within a list.
  for (const JsonValue& item : value.items) CheckTexts(item, table, id);
  for (const auto& [name, member] : value.members) CheckTexts(member, table, id);
}

TEST(References, ReachTheTextsOfAllTables) {
  for (const auto& file : fs::directory_iterator(builtContent + "/_GameData")) {
    // The file name without its extension is the name of the table.
    const std::string table = file.path().stem();
    // The first letter is left out on purpose: the end then fits both multilingualConfig and
    // dialogMultilingualConfig, which write it differently.
    if (table.ends_with("ultilingualConfig")) continue;  // the texts themselves
    for (const auto& [id, row] : ReadTable(table)) CheckTexts(row.json, table, id);
  }
}

// A value that is no member of its enumeration reads as none, and the item fits no mission any more.
TEST(References, UseWordsThatExist) {
  // Both tags of a pair share one enumeration: tagA1 and tagA2 are DressTag1, tagB1 and tagB2
  // DressTag2.
  const std::vector<std::pair<std::string, std::string>> fields = {
      {"category", "PropCategory"}, {"clothesType", "DressCategory"}, {"color", "DressColor"},
      {"tagA1", "DressTag1"},       {"tagA2", "DressTag1"},           {"tagB1", "DressTag2"},
      {"tagB2", "DressTag2"}};
  for (const std::string& table : itemTables) {
    for (const auto& [id, row] : ReadTable(table)) {
      for (const auto& [field, enumeration] : fields) {
        const std::string word = row.Text(field);
        // The rows of enumData are named by enumeration and member: color "Pink" needs the row
        // DressColor_Pink. An empty word passes, since not every item has each field.
        EXPECT_TRUE(word.empty() || Has("enumData", enumeration + "_" + word))
            << PlaceOf(table, id) << field << " can't be " << word;
      }
    }
  }
}

TEST(References, RewardsCanBeGiven) {
  for (const auto& [id, row] : ReadTable("rewardGroupConfig")) {
    const JsonValue* rewards = row.json.Find("rewards");
    // The loop below follows this pointer, so the test has to stop here if there is no list. An
    // empty one would pass the loop unseen.
    ASSERT_TRUE(rewards && !rewards->items.empty()) << id;
    for (const JsonValue& reward : rewards->items)
      EXPECT_GT(reward.Find("count")->NumberOr(0), 0) << PlaceOf("rewardGroupConfig", id);
  }
  for (const auto& [id, row] : ReadTable("propConfigRewardGroup")) {
    // Presents of a Mystery type are drawn when they are opened and need no fixed contents. Any
    // other needs a reward group with the same id.
    const bool drawn = row.Text("rewardType").starts_with("Mystery");
    EXPECT_TRUE(drawn || Has("rewardGroupConfig", id)) << "the present " << id << " is empty";
  }
  for (const auto& [id, row] : ReadTable("bagDefaultConfig")) EXPECT_TRUE(IsItem(id)) << id;
}

TEST(References, EveryItemHasAPicture) {
  for (const std::string& table : itemTables) {
    for (const auto& [id, row] : ReadTable(table)) {
      const std::string kind = row.Text("category");
      if (kind == "Clothes") continue;  // drawn from their 3D models: see Garments
      // The icon's name has to follow from the id, because the file below is looked for by id and
      // not by this field.
      EXPECT_EQ(row.Text("icon"), "icons/" + id);
      // A client has a finished PNG, other items an SVG source.
      const std::string icon = kind == "Client" ? "/icons/" + id + ".png" : "/icon_sources/" + id + ".svg";
      EXPECT_TRUE(fs::exists(builtContent + icon)) << id;
    }
  }
  // Read once, before the loop, as each row of the shop looks into it.
  const JsonValue sprites = JsonValue::Parse(ReadText(builtContent + "/sprites/sprites.json"));
  for (const auto& [id, row] : ReadTable("shopItemConfigs")) {
    // An icon may come from three places: an entry of sprites.json, a .sprite file of its own, or
    // a plain PNG. One is enough.
    const std::string icon = row.Text("icon");
    EXPECT_TRUE(icon.empty() || sprites.Find("sprites")->Find(icon) ||
                fs::exists(builtContent + "/sprites/" + icon + ".sprite") ||
                fs::exists(builtContent + "/" + icon + ".png"))
        << PlaceOf("shopItemConfigs", id) << "there is no picture " << icon;
  }
}

// Clothes are written down twice: how they look for the tailor, what they are worth for the wardrobe.
TEST(References, ClothesAndGarmentsAreTheSame) {
  const std::string folder = SourceFile("/content/garments");
  // Going through a folder that doesn't exist would throw. GTEST_SKIP also returns from the test.
  if (!fs::exists(folder)) GTEST_SKIP() << "no garments yet";
  // Used as a set: only the presence of an id counts, and one that is written twice is kept once.
  Dict<std::string, bool> garments;
  for (const auto& file : fs::directory_iterator(folder)) {
    if (file.path().extension() != ".txt") continue;
    std::istringstream lines(ReadText(file.path()));
    for (std::string line, id; std::getline(lines, line);) {
      // Reading a word skips blanks before it and fails on an empty line, so id[0] is only looked
      // at when there is a word.
      if (std::istringstream(line) >> id && id[0] != '#') garments[id] = true;
    }
  }
  // The two loops check both directions: garments that nobody can own, and clothes that nobody has
  // made.
  for (const auto& [id, made] : garments)
    EXPECT_TRUE(Has("propConfigDress", id)) << id << " is in no wardrobe";
  for (const auto& [id, row] : ReadTable("propConfigDress")) {
    // The table holds other categories as well, and those need no garment.
    if (row.Text("category") == "Clothes") EXPECT_TRUE(garments.Find(id)) << id << " has no garment";
  }
}

TEST(References, HiddenPiecesBelongToTheBody) {
  for (const auto& [id, row] : ReadTable("bodyHiddenIdConfig")) {
    for (const JsonValue& piece : row.json.Find("HiddenBodyIds")->items) {
      const std::string name = piece.text;
      const bool arm = name.starts_with("L_Arm_0") || name.starts_with("R_Arm_0");
      const bool other =
          name.starts_with("L_Leg_0") || name.starts_with("R_Leg_0") || name.starts_with("UpperBody_0");
      // The digit before the closing "00" is the number of the piece: '2' in "L_Arm_0200". A name
      // too short for it gets '0', which is below the range and fails.
      const char number = name.size() > 3 ? name[name.size() - 3] : '0';
      // Arms have pieces 1 to 3, legs and the upper body 1 to 5. So "L_Leg_0400" passes and
      // "L_Arm_0400" does not.
      EXPECT_TRUE((arm || other) && name.ends_with("00") && number >= '1' && number <= (arm ? '3' : '5'))
          << id << " " << name;
    }
  }
}

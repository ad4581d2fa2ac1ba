/*
 * Checks how records become JSON and come back: exact round trips, lenient conversions, saved
 * records that keep unknown members, and limits on numbers and depth. The records describe their
 * fields through macros, and the tests mostly read a text into them and compare what WriteJson
 * gives back. ReadJson throws JsonError at the first thing it cannot take, while ReadSavedJson
 * drops single values, returns false and throws only when the structure itself is broken.
 */
#include "engine/base/json.h"

#include <gtest/gtest.h>

#include <deque>
#include <optional>

#include "engine/base/date_time.h"
#include "engine/base/dict.h"
#include "engine/base/log.h"
#include "engine/base/math.h"
#include "engine/base/type_info.h"

ENUM(Fabric, int, Cotton = 1, Silk = 5)

struct Entry {
  std::string id;
  int count = 1;
  RECORD(id, count)
};
struct Base {
  std::int64_t _big = 0;
  RECORD(_big)
};
struct Document : Base {
  std::vector<Entry> entries;
  Dict<std::string, int> counts;
  Dict<int, Entry> byLevel;
  Fabric fabric = Fabric::Cotton;
  std::optional<Entry> chosen;
  float power = 0;
  DateTime last;
  JsonText later;
  Color color;
  RECORD_OF(Base, entries, counts, byLevel, fabric, chosen, power, last, later, color)
};
// A box holds a box, so a text can nest this type as deep as it likes.
struct Box {
  std::unique_ptr<Box> inside;
  RECORD(inside)
};
// As a saved record it keeps members it does not know and writes them after its own.
struct Shelf {
  std::vector<Shelf> parts;
  int height = 0;
  SAVED_RECORD(parts, height)
};
REGISTER_TYPE(Shelf)
REGISTER_TYPE(Entry)
REGISTER_TYPE(Box)
REGISTER_TYPE(Base)
REGISTER_TYPE(Document)

TEST(Json, WritesAndReadsBackTheSameDocument) {
  Document document;
  // This is 2^53 + 1, which a double cannot hold: a detour through one would write ...992.
  document._big = 9007199254740993;
  // The bytes C3 A9 are a valid é, while FF is not UTF-8 and is written as the replacement
  // character.
  document.entries = {{"Dress \"A\"\n", 2}, {"\xC3\xA9\xFF", 3}};
  document.counts["z"] = 1;
  document.counts["a"] = 2;
  document.byLevel[12].id = "x";
  document.fabric = Fabric::Silk;
  document.power = 0.1f;
  // JsonText is written as it stands, so the spaces and the trailing zero of 1.50 survive.
  document.later.text = R"({"kept": [1.50, null]})";
  const std::string text = WriteJson(document);
  EXPECT_EQ(
      text,
      R"({"_big":9007199254740993,"entries":[{"id":"Dress \"A\"\n","count":2},{"id":"é�","count":3}],)"
      R"("counts":{"z":1,"a":2},"byLevel":{"12":{"id":"x","count":1}},"fabric":5,"chosen":null,"power":0.1,)"
      R"("last":"0001-01-01T00:00:00.0000000","later":{"kept": [1.50, null]},"color":"#FFFFFF"})");
  Document back;
  ReadJson(text, back);
  EXPECT_EQ(WriteJson(back), text);
}

TEST(Json, SavedRecordsKeepWhatTheyDoNotKnow) {
  Shelf shelf;
  ReadJson(
      R"({"wood": {"kind": "oak", "rings": [7, 1.50]}, "height": 3, "parts": [{"a\"b": null}, {}], "old": 1})",
      shelf);
  // Unknown members belong to their shelf, not to a position: after the erase and the insert,
  // "a\"b" is written with the shelf that is now second.
  shelf.parts.erase(shelf.parts.begin() + 1);
  shelf.parts.insert(shelf.parts.begin(), Shelf{.height = 2});
  EXPECT_EQ(WriteJson(shelf),
            R"({"parts":[{"parts":[],"height":2},{"parts":[],"height":0,"a\"b":null}],"height":3,)"
            R"("wood":{"kind": "oak", "rings": [7, 1.50]},"old":1})");
  EXPECT_THROW(ReadJson(R"({"wood": {"kind": oak}})", shelf), JsonError) << "it would damage what is written";
}

TEST(Json, InASavedRecordAValueThatCannotBeReadCostsOnlyItself) {
  const ExpectedLog expected;
  // 300 levels are refused as too deep; 150 are still accepted in a test below.
  const std::string deep = std::string(300, '[') + std::string(300, ']');
  for (const std::string& odd :
       {std::string("NaN"), std::string("1e400"), std::string("01"), std::string("tru"),
        std::string("falsey"), std::string(R"("\ud800")"), std::string(R"({"a":[1,{"b":nul}]})"), deep}) {
    Shelf shelf;
    // The odd value stands in for a known member, an unknown member and a whole list element. The
    // bad height falls back to 0 while its neighbour "a" is kept, and the bad element leaves an
    // empty shelf, so the later ones keep their places.
    EXPECT_FALSE(ReadSavedJson(R"({"wood":)" + odd + R"(,"parts":[{"height":)" + odd + R"(,"a":1},)" + odd +
                                   R"(,{"height":2,"\ud800":3}],"height":4,"old":5,"end":)" + odd + "}",
                               &shelf, Shelf::Info()))
        << odd;
    const std::string text = WriteJson(shelf);
    EXPECT_EQ(text, R"({"parts":[{"parts":[],"height":0,"a":1},{"parts":[],"height":0},)"
                    R"({"parts":[],"height":2}],"height":4,"old":5})")
        << odd;
    Document document;
    EXPECT_FALSE(ReadSavedJson(R"({"counts":{"a":1,"b":)" + odd +
                                   R"(,"c":3},"byLevel":{"x":{},"2":{"count":)" + odd +
                                   R"(,"id":"y"}},"chosen":)" + odd + R"(,"fabric":"Wool","_big":7})",
                               &document, Document::Info()));
    // Unlike a list, a dictionary leaves a bad entry out: "b" goes, and so does the key "x", which
    // is no int.
    EXPECT_EQ(document.counts.size(), 2u) << "an entry of first values would pass for a saved one";
    EXPECT_EQ(document.counts.at("a") + document.counts.at("c"), 4) << odd;
    EXPECT_EQ(document.byLevel.size(), 1u);
    EXPECT_EQ(document.byLevel.at(2).id, "y");
    // Only the odd text that opens an object may leave an entry here, since its bad members are
    // dropped one by one.
    EXPECT_FALSE(document.chosen && odd[0] != '{');
    EXPECT_EQ(document._big, 7);
  }
  Shelf shelf;
  // With a brace, colon or comma missing or wrong, the reader gives up on the whole text instead
  // of dropping one value.
  for (const char* damaged : {R"({"height":1)", R"({"height" 1,"old":2})",
                              R"({"parts":[{"height":1 "a":2}],"height":3})", R"({"height":1]})", "[1"})
    EXPECT_THROW(ReadSavedJson(damaged, &shelf, Shelf::Info()), JsonError) << damaged;
}

TEST(Json, ReadsLeniently) {
  Document document;
  document.entries = {{"first"}};
  // Accepted here: unknown members, an enum by its name, a number inside a string, 7.0 for an
  // integer because it has no fraction, and null for a dictionary.
  ReadJson(R"({"unknown":{"a":[1,2]},"entries":[{"id":"second"}],"fabric":"Silk","power":"1.5","_big":7.0,
              "chosen":{"count":4},"counts":null})",
           document);
  EXPECT_EQ(document.entries.size(), 2u);  // stored entries follow the constructor's
  EXPECT_EQ(document.fabric, Fabric::Silk);
  EXPECT_EQ(document.power, 1.5f);
  EXPECT_EQ(document._big, 7);
  EXPECT_EQ(document.chosen->count, 4);
  ReadJson(R"({"entries":[]})", document, JsonLists::Replace);
  EXPECT_TRUE(document.entries.empty());
}

TEST(Json, RefusesWhatIsNoDocument) {
  // Among these, 3000000000 is above 2147483647, the most a 32-bit int holds, and "x" follows a
  // document that is already complete.
  for (const char* text :
       {"", "null", "5", "{", R"({"entries":[{"id":"a"})", R"({"fabric":"Wool"})", R"({"power":"x"})",
        R"({"entries":5})", R"({"_big":1} x)", R"({"entries":[{"count":3000000000}]})", "<html>"}) {
    Document document;
    EXPECT_THROW(ReadJson(text, document), JsonError) << text;
  }
}

// Else a text of the service could end the game, once or for good.
TEST(Json, RefusesMoreLevelsThanAStackCanTake) {
  const std::string open(300'000, '['), inside = "{\"inside\":";
  EXPECT_THROW(JsonValue::Parse(open), JsonError);
  EXPECT_THROW(JsonValue::Parse(open + std::string(open.size(), ']')), JsonError);
  std::string boxes;
  // The boxes are never closed, so the text is wrong in any case; what counts is that it ends in a
  // JsonError and not in a stack overflow.
  for (int i = 0; i < 100'000; ++i) boxes += inside;
  Box box;
  EXPECT_THROW(ReadJson(boxes, box), JsonError);
  EXPECT_EQ(JsonValue::Parse(std::string(150, '[') + std::string(150, ']')).items.size(), 1u);
}

TEST(Json, LargeNumbersFitOrAreRefused) {
  std::uint64_t number = 7;
  const TypeInfo& type = InfoOf<std::uint64_t>();
  ReadPlainValue("18446744073709551615", &number, type);
  EXPECT_EQ(number, UINT64_MAX);
  // The second text is one more than the largest value. A refused text must leave the number as it
  // was.
  for (const char* wrong : {"", "18446744073709551616", "-1", "many"}) {
    EXPECT_THROW(ReadPlainValue(wrong, &number, type), JsonError) << wrong;
    EXPECT_EQ(number, UINT64_MAX) << wrong;
  }
}

TEST(Json, TreesKeepOrderAndDigits) {
  const std::string text = R"({"z":1.50,"a":[true,null,"x"],"m":{}})";
  JsonValue tree = JsonValue::Parse(text);
  EXPECT_EQ(tree.Print(), text);
  // Assigning to an existing key keeps its place, and numbers are kept as text, so 1.50 is printed
  // with its zero.
  tree["a"] = JsonValue(JsonValue::Number, "2");
  tree.Remove("m");
  EXPECT_EQ(tree.Print(2), "{\n  \"z\": 1.50,\n  \"a\": 2\n}");
}

TEST(TypeInfo, FindsRegisteredTypes) {
  EXPECT_EQ(TypeInfo::Find("Entry"), &Entry::Info());
  EXPECT_TRUE(Document::Info().Is(Base::Info()));
  EXPECT_EQ(TypeInfo::Find("Missing"), nullptr);
}

/*
 * Packs values of many kinds into one Arguments and reads them back by position and type. The
 * first test covers the types a value may be read as, the second what happens when it can't be: a
 * fallback and, for a wrong type, a complaint in the log.
 */
#include "game/core/basics/arguments.h"

#include "tests/game/core/core_test.h"

namespace {

struct Row {
  int price = 7;
};
struct Shop : Object {};
struct Wardrobe : Object {};

using ArgumentsTest = CoreTest;

TEST_F(ArgumentsTest, AreFoundUnderEveryTypeThatTheyCanBeReadAs) {
  Row row;
  const Ref<Shop> shop = MakeRef<Shop>();
  std::string heard;
  const Arguments all(std::size_t(3), 2.5f, &row, shop, "hat",
                      [&](const std::string& name) { return heard += name, 5; });
  EXPECT_EQ(all.Get<int>(0), 3);
  EXPECT_EQ(all.Get<float>(0), 3);
  EXPECT_EQ(all.Get<double>(1), 2.5);
  EXPECT_EQ(all.Get<const Row*>(2)->price, 7);
  EXPECT_EQ(all.Get<Row*>(2), &row);
  EXPECT_EQ(all.Get<Shop*>(3), shop.Get());
  EXPECT_EQ(all.Get<Ref<Shop>>(3), shop);
  EXPECT_EQ(all.Get<std::string>(4), "hat");
  all.Get<std::function<void(std::string)>>(5)("a");
  EXPECT_EQ(all.Get<std::function<int(const std::string&)>>(5)("b"), 5);
  EXPECT_EQ(heard, "ab");
  // Both are Objects but unrelated, so the answer is null and, as the next line shows, without a
  // complaint.
  EXPECT_FALSE(all.Get<Wardrobe*>(3));
  EXPECT_FALSE(log.Has("argument"));
}

TEST_F(ArgumentsTest, SayWhenTheyAreOfAnotherType) {
  const Arguments all("hat", 1000, [] {}, std::function<void()>());
  EXPECT_EQ(all.Get<int>(0, 4), 4);
  EXPECT_TRUE(log.Has("argument 0 is"));
  // 1000 is beyond the 127 of a signed char, so the default 0 comes back rather than a cut-off
  // number.
  EXPECT_EQ(all.Get<signed char>(1), 0);
  EXPECT_TRUE(log.Has("argument 1 is"));
  EXPECT_FALSE(all.Get<std::function<void(int)>>(2));
  EXPECT_TRUE(log.Has("argument 2 is"));
  // An empty function of the right type is a proper value: it comes back empty and isn't logged.
  EXPECT_FALSE(all.Get<std::function<void()>>(3));
  EXPECT_EQ(all.Get<int>(9, 4), 4);
  EXPECT_FALSE(log.Has("argument 3 is"));
}

}  // namespace

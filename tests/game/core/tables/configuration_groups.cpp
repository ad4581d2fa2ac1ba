/*
 * Checks a group of configuration items that are found by id and know their order. Items are made
 * by a creator handed to the group, which passes each its index. The neighbours are then asked for
 * with and without cycling, including from ids that don't exist.
 */
#include "game/core/tables/configuration_groups.h"

#include "game/core/tables/static_data.h"
#include "tests/game/core/core_test.h"

namespace {

struct Round : GameStaticData {};
using RoundItem = ConfigItem<Round>;
struct RoundCreator : IConfigItemCreator<Round, RoundItem> {
  std::unique_ptr<RoundItem> CreateConfigItem(const Round& round, int index) const override {
    return std::make_unique<RoundItem>(round, index);
  }
};

struct ConfigGroupTest : CoreTest {
  RoundCreator creator;
  ConfigGroup<Round, RoundItem> rounds{&creator};

  RoundItem* Add(const std::string& id) {
    Round round;
    round.id = id;
    return rounds.AddSubConfigItem(round);
  }
  // Turns a missing item into an empty text, so the table below can write "no neighbour" as "".
  static std::string IdOf(const RoundItem* item) { return item ? item->Config().id : ""; }
};

TEST_F(ConfigGroupTest, ItemsKnowTheirNeighbours) {
  for (const char* id : {"A", "B", "C"}) ASSERT_TRUE(Add(id));
  EXPECT_FALSE(Add("B"));
  EXPECT_FALSE(Add(""));
  EXPECT_TRUE(log.Has("Round, config: B, id exists"));

  struct Case {
    const char *id, *next, *nextCycling, *previous, *previousCycling;
  };
  // An empty id stands outside the row: next is the first item, previous the last. An unknown id
  // has no next, even when cycling, but its previous is the last item.
  for (const Case& c : {Case{"A", "B", "B", "", "C"}, Case{"C", "", "A", "B", "B"},
                        Case{"", "A", "A", "C", "C"}, Case{"gone", "", "", "C", "C"}}) {
    SCOPED_TRACE(c.id);
    EXPECT_EQ(IdOf(rounds.GetNextSubConfigItem(c.id, false)), c.next);
    EXPECT_EQ(IdOf(rounds.GetNextSubConfigItem(c.id, true)), c.nextCycling);
    EXPECT_EQ(IdOf(rounds.GetPrevSubConfigItem(c.id, false)), c.previous);
    EXPECT_EQ(IdOf(rounds.GetPrevSubConfigItem(c.id, true)), c.previousCycling);
  }
  rounds.ClearAllSubConfigItems();
  EXPECT_FALSE(rounds.GetNextSubConfigItem("", true));
  // Clearing also restarts the numbering, so the new item gets index 0 and not 3.
  EXPECT_EQ(Add("D")->Index(), 0);
}

}  // namespace

// The hidden treasure, and with it how events with a currency of their own come and go by the calendar.
#include "engine/base/text.h"
#include "engine/loop/drive.h"
#include "game/common/level/stylist_xp_control.h"
#include "game/events/game_event_manager.h"
#include "game/events/maze/maze_module.h"
#include "game/events/treasure/hidden_main_pop.h"
#include "game/events/treasure/hidden_module.h"
#include "game/items/inventory/game_prop_manager.h"
#include "game/items/rewards/stylist_points.h"
#include "tests/game/events/board_game.h"

namespace {

// Leads the hidden treasure through its calendar and its boards by moving the game's clock. All
// dates are counted in days from this one: a day before there is nothing, half a day before a
// teaser, and a day after the event itself. IsThereAt sets the clock and lets the events be made
// anew, so each call changes what the next one finds. The boards are cleared once through the
// event alone and once by tapping the fields of its panel.
const DateTime start(2027, 1, 20, 8);

class Treasure : public BoardGame {
 protected:
  // The level is read again after each thousand points, so the loop ends as soon as she has
  // reached level 10.
  Treasure() {
    GameEntry::GetModule<MazeModule>().ResetForDebugging(2);
    while (GameEntry::GetModule<StylistXpControl>().Level() < 10) AddStylistPoints(1000);
  }
  static HiddenModule& Module() { return GameEntry::GetModule<HiddenModule>(); }
  // Only to be used while there is an event, so tests assert IsThereAt first.
  static HiddenEvent& Event() { return *Module().CurEvent(); }
  static int Brushes() { return GameEntry::GetModule<GamePropManager>().GetItemCount(PropID::Brush); }
  // More than a question: it leaves the clock at this time and may start or end a run.
  static bool IsThereAt(DateTime time) {
    now = time;
    GameEntry::GetModule<GameEventManager>().CheckGenerateEvent();
    return Module().CurEvent();
  }
  static void SweepBoard() {  // where things lie
    // Opening the last thing moves the event on to its next stage. Without the comparison with
    // this number the loop would go on opening fields of the new board at places read from the old
    // one.
    const int stage = Event().Stage();
    const HiddenBoard& board = Event().Board(stage);
    for (int y = 0; y < board.Size(); ++y)
      for (int x = 0; x < board.Size(); ++x)
        if (board.ThingAt({x, y}) && Event().Stage() == stage) Event().OpenTile({x, y});
  }
};

TEST_F(Treasure, ComesAndGoesByTheCalendar) {
  EXPECT_FALSE(IsThereAt(start.AddDays(-1)));
  ASSERT_TRUE(IsThereAt(start.AddDays(-0.5)));
  EXPECT_TRUE(Event().IsTeaser());
  EXPECT_FALSE(Module().IsActive());
  ASSERT_TRUE(IsThereAt(start.AddDays(1)));
  EXPECT_TRUE(Module().IsShopActive());
  GameEntry::GetModule<GamePropManager>().AddItem(PropID::Brush, 9);

  Module().ResetForDebugging(0);  // as after a start: a run that has begun stays, whatever else begins
  ASSERT_TRUE(IsThereAt(start.AddDays(1)));
  const int map = Event().Data().mapIndex;
  // Marks the run as seen. Without this the later date would bring hidden_001 again, as the next
  // test shows.
  Module().EditRun(Event().key).mainPopPlayed = true;
  GameEntry::GetModule<GamePropManager>().SetItem(PropID::Brush, 9, 1);
  // The run is over: her nine brushes are taken away and noted in it as exchanged.
  EXPECT_FALSE(IsThereAt(start.AddDays(6.1)));
  EXPECT_EQ(Brushes(), 0);
  EXPECT_EQ(Module().FindRun("1")->exchangedCount, 9);

  ASSERT_TRUE(IsThereAt(start.AddDays(112.5)));
  EXPECT_EQ(Event().eventId(), "hidden_002");
  // The next map, and after the seventh the first again: 3 leads to 4, 7 to 1.
  EXPECT_EQ(Event().Data().mapIndex, map % 7 + 1);
  EXPECT_EQ(Module().WaitingExchange(), "1");
}

TEST_F(Treasure, WhoeverNeverOpenedItFindsTheSameTheNextTime) {
  ASSERT_TRUE(IsThereAt(start.AddDays(1)));
  ASSERT_TRUE(IsThereAt(start.AddDays(112.5)));
  EXPECT_EQ(Event().eventId(), "hidden_001");
}

TEST_F(Treasure, PaysEachBoxOnceAndTakesNoBrushFromAFinishedBoard) {
  ASSERT_TRUE(IsThereAt(start.AddDays(1)));
  EXPECT_FALSE(Event().OpenTile({0, 0})) << "she has no brushes yet";
  GameEntry::GetModule<GamePropManager>().AddItem(PropID::Brush, 100);
  for (int stage = 1; stage <= 5; ++stage) {
    EXPECT_EQ(Event().Stage(), stage);
    EXPECT_FALSE(Event().IsAllRewarded());
    SweepBoard();
    // Not everything in a stage is a garment; only what has a dress config is counted, and she
    // must own it exactly once.
    for (const std::string& item : Event().Config().StageItems(stage))
      if (GameEntry::GetModule<GamePropManager>().GetDressConfigById(item))
        EXPECT_EQ(GameEntry::GetModule<GamePropManager>().GetItemCount(item), 1) << item;
  }
  EXPECT_TRUE(Event().IsAllRewarded());
  EXPECT_FLOAT_EQ(Event().GetProgress(), 1);
  const int left = Brushes(), tickets = GameEntry::GetModule<GamePropManager>().GetItemCount(PropID::SkipAds);
  // One brush for each field, and the sweep opens only fields where something lies: 56 over the
  // five stages, which leaves 44.
  EXPECT_EQ(left, 100 - 4 - 7 - 10 - 16 - 19);
  for (int x = 0; x < 8; ++x) EXPECT_FALSE(Event().OpenTile({x, 0}));
  EXPECT_EQ(Brushes(), left);
  EXPECT_EQ(GameEntry::GetModule<GamePropManager>().GetItemCount(PropID::SkipAds), tickets);
  EXPECT_FALSE(Module().IsRealActive());
}

TEST_F(Treasure, IsPlayedToItsEndOnTheBeach) {
  ASSERT_TRUE(IsThereAt(start.AddDays(1)));
  GameEntry::GetModule<GamePropManager>().AddItem(PropID::Brush, 100);
  Module().OpenEventLayer();
  ASSERT_TRUE(Until<HiddenMainPop>());
  for (int stage = 1; stage <= 5; ++stage) {
    Frames(180);
    // A thing covers SizeX by SizeY fields from its place, and each has to be opened. One at 2, 1
    // that is two wide and one high lies under the fields 2_1 and 3_1.
    for (const HiddenThing& thing : Event().Board(stage).Things())
      for (int y = 0; y < thing.config->SizeY; ++y)
        for (int x = 0; x < thing.config->SizeX; ++x) {
          const std::string field = Format("HiddenMainPop/{0}_{1}", thing.place.x + x, thing.place.y + y);
          SceneObject* const sand = Drive::FindVisible(field);
          ASSERT_TRUE(sand) << stage << " " << field;
          sand->Get<QzButton>()->onClick();
        }
    // The box is taken before the next board is touched, also after the fifth stage.
    ASSERT_TRUE(TakeBox()) << stage;
  }
  ASSERT_TRUE(CloseCollection());
  EXPECT_FALSE(Panels().GetUIByType<HiddenMainPop>());
}

}  // namespace

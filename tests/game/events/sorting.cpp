// The sorting table: every table can be tidied up, and each pays its box once.
#include "engine/base/text.h"
#include "engine/loop/drive.h"
#include "game/common/level/stylist_xp_control.h"
#include "game/events/game_event_manager.h"
#include "game/events/maze/maze_module.h"
#include "game/events/sorting/sorting_main_pop.h"
#include "game/events/sorting/sorting_module.h"
#include "game/items/inventory/game_prop_manager.h"
#include "game/items/rewards/stylist_points.h"
#include "tests/game/events/board_game.h"
#include "tests/source_folder.h"

namespace {

// Plays the sorting table twice over: by its rules, through MovePiece, and at its panel, by
// dragging pieces from slot to slot. The constructor raises her level and sets the clock before
// CheckGenerateEvent, then hands out the spools that moves cost. A place is one number, with the
// slot in its last two digits: 302 is slot 2 of 3. The moves to play are read from the drawn
// boards, so the tests follow the content.
class Sorting : public BoardGame {
 protected:
  Sorting() {
    GameEntry::GetModule<MazeModule>().ResetForDebugging(2);
    while (GameEntry::GetModule<StylistXpControl>().Level() < 10) AddStylistPoints(1000);
    now = DateTime(2027, 3, 18, 8);
    GameEntry::GetModule<GameEventManager>().CheckGenerateEvent();
    GameEntry::GetModule<GamePropManager>().AddItem(PropID::SortingPiece, 500);
  }
  static SortingEvent& Event() { return *GameEntry::GetModule<SortingModule>().CurEvent(); }
  static int Spools() { return GameEntry::GetModule<GamePropManager>().GetItemCount(PropID::SortingPiece); }
  static void Begin(int map) {
    // The map and stage go straight into the saved run, and RestartStage then lays the table out
    // from them. Without that call the old pieces would still lie there.
    auto& run = static_cast<SortingItemSaveData&>(GameEntry::GetModule<SortingModule>().EditRun(Event().key));
    run.mapIndex = map;
    run.curStage = 1;
    Event().RestartStage();
  }
  static SortingMainPop* Open() {
    GameEntry::GetModule<SortingModule>().OpenEventLayer();
    auto* const table = Until<SortingMainPop>();
    Frames(60);
    return table;
  }
  static void Drag(int from, int to) {  // as a finger does it
    const auto press = [](int place) {
      // A slot is found by its split number and a piece by its whole one: 302 is looked for as
      // 3/slot2 here, but as 302 below.
      const SceneObject* slot =
          Drive::FindVisible(Format("SortingMainPop/{0}/slot{1}", place / 100, place % 100));
      return PointerEvent{.position = {slot->Position().x, slot->Position().y}};
    };
    SceneObject* const piece = Drive::FindVisible(Format("SortingMainPop/{0}", from));
    ASSERT_TRUE(piece) << from;
    auto* const table = Panels().GetUIByType<SortingMainPop>();
    // The piece is taken at its own slot and is already over the target when carried, so Drop lets
    // go where Carry has brought it.
    table->Take(*piece, press(from));
    table->Carry(press(to));
    table->Drop(press(to));
  }
  // "302>502 700>1002", from the drawing.
  static std::vector<std::pair<int, int>> SolutionOf(int map, int stage) {
    std::string text;
    Files::Read(SourceFile("/content/tables/sorting/sorting.boards"), text);
    // The line break is part of the search, so that stage 1 can't be mistaken for stage 10. The
    // moves are those of the first "moves:" after that heading, up to the end of its line; the 6
    // skips the word itself.
    const std::size_t table = text.find(Format("map {0}, stage {1}\n", map, stage)),
                      moves = text.find("moves:", table) + 6;
    std::vector<std::pair<int, int>> solution;
    // Cuts at the arrow: "700>1002" becomes the pair 700 and 1002. Words without an arrow, such as
    // an empty one, are passed over.
    for (const std::string& move : Split(text.substr(moves, text.find('\n', moves) - moves), ' '))
      if (const std::size_t arrow = move.find('>'); arrow != move.npos)
        solution.push_back({std::stoi(move.substr(0, arrow)), std::stoi(move.substr(arrow + 1))});
    return solution;
  }
};

TEST_F(Sorting, EachTableCanBeTidiedUpAndPaysItsBoxOnce) {
  // The moves of all maps are paid from the 500 spools of the constructor, so more or longer maps
  // may need a bigger stock.
  for (int map = 1; map <= SortingLayout::MAPS; ++map) {
    Begin(map);
    for (int stage = 1; stage <= 5; ++stage) {
      int boxes = 0;
      for (const auto& [from, to] : SolutionOf(map, stage)) {
        // Checked before each move, so a drawing with moves left over after its stage is done is
        // caught; one that ends too soon leaves boxes at 0.
        EXPECT_EQ(Event().Stage(), stage);
        const auto move = Event().MovePiece(from, to);
        ASSERT_TRUE(move) << map << " " << stage << ": " << from << ">" << to;
        boxes += move->isStageDone;
        EXPECT_EQ(move->box.empty(), !move->isStageDone);
      }
      EXPECT_EQ(boxes, 1) << map << " " << stage;
    }
    EXPECT_TRUE(Event().IsAllRewarded());
    EXPECT_FLOAT_EQ(Event().GetProgress(), 1);
  }
}

TEST_F(Sorting, TakesASpoolForEachMoveThatCanBe) {
  Begin(1);
  const int spools = Spools();
  // Refused moves must cost nothing, so the spools are compared after both.
  EXPECT_FALSE(Event().MovePiece(100, 502)) << "nothing stands there";
  EXPECT_FALSE(Event().MovePiece(302, 501)) << "that place is taken";
  EXPECT_EQ(Spools(), spools);
  const auto move = Event().MovePiece(302, 502);
  ASSERT_TRUE(move);
  ASSERT_EQ(move->changes.size(), 1u);
  EXPECT_TRUE(move->changes.front().isMatch);
  EXPECT_EQ(Event().GetCurCode(500), 0);
  EXPECT_EQ(Spools(), spools - 1);
  GameEntry::GetModule<GamePropManager>().SetItem(PropID::SortingPiece, 0, 1);
  // Place 302 was emptied by the move before, so it isn't a taken place that stands in the way
  // here.
  EXPECT_FALSE(Event().MovePiece(300, 302));
  Event().RestartStage();
  EXPECT_GT(Event().GetCurCode(500), 0);
  EXPECT_EQ(Spools(), 0) << "what was spent is gone";
}

TEST_F(Sorting, PaysTheMoveThatShowsWhatStandsBehind) {
  Begin(1);
  // The guide step set below belongs to stage 2, so stage 1 is played through first.
  for (const auto& [from, to] : SolutionOf(1, 1)) Event().MovePiece(from, to);
  ASSERT_EQ(Event().Stage(), 2);
  Event().ChangeGuideStep(SortingGuideStep::Stage2);
  // With no spools left, only a move that the guide pays for can succeed.
  GameEntry::GetModule<GamePropManager>().SetItem(PropID::SortingPiece, 0, 1);
  EXPECT_FALSE(Event().MovePiece(301, 400)) << "the guide asks for another one";
  // Has to be read before the move: once the front piece has gone, this code must turn up as the
  // current one.
  const int behind = Event().GetNextCode(200);
  ASSERT_GT(behind, 0);
  ASSERT_TRUE(Event().MovePiece(200, 400));
  EXPECT_EQ(Event().GetCurCode(200), behind);
  EXPECT_TRUE(Event().IsGuideOver());
  EXPECT_FALSE(Event().MovePiece(200, 401)) << "only once";
}

TEST_F(Sorting, TakesOnlyTheMoveThatTheGuideAsksFor) {
  SortingMainPop* const table = Open();
  ASSERT_TRUE(table);
  table->Ask(302, 502);
  const int spools = Spools();
  // The first drag has the right target but the wrong start, the second the right start but the
  // wrong target. Both must be turned down without taking a spool.
  Drag(102, 502);
  Drag(302, 700);
  EXPECT_EQ(Spools(), spools);
  Drag(302, 502);
  EXPECT_EQ(Spools(), spools - 1);
  EXPECT_EQ(Event().GetCurCode(500), 0) << "three alike have gone";
}

TEST_F(Sorting, IsPlayedToItsEndAtTheShelf) {
  Begin(1);
  ASSERT_TRUE(Open());
  for (int stage = 1; stage <= 5; ++stage) {
    for (const auto& [from, to] : SolutionOf(1, stage)) {
      Drag(from, to);
      Frames(120);  // three alike go, and perhaps three more
    }
    // The box comes between two stages and is taken before the next solution is dragged.
    ASSERT_TRUE(TakeBox()) << stage;
  }
  ASSERT_TRUE(CloseCollection());
  EXPECT_FALSE(Panels().GetUIByType<SortingMainPop>());
}

}  // namespace

// Pages, strips that snap or come round, and strips in lists, moved by real fingers.
#include "engine/device/files.h"
#include "engine/ui/layout.h"
#include "game/ui/scrolling/auto_scroll_rect.h"
#include "game/ui/scrolling/scroll_rect_content.h"
#include "game/ui/scrolling/scroll_rect_page.h"
#include "game/ui/scrolling/ui_pagination_scroll_view.h"
#include "tests/engine/ui/screen_test.h"
#include "tests/source_folder.h"

namespace {

// Each test shows its markup, lets frames pass so that it is laid out, drags with a finger and
// then measures where the cells lie. Places are compared with the view's own, so the tests do not
// depend on where the view sits on the screen.
class ScrollingTest : public ScreenTest {
 protected:
  // The cells are named cell0, cell1 and so on, which is how the tests find them again. They carry
  // a fixed size, so cell i starts at i * width within its strip as long as no padding is given.
  static std::string Cells(int count, float width) {
    std::string cells;
    for (int i = 0; i < count; ++i) cells += Format(R"(<Object name="cell{0}" size="{1}, 100"/>)", i, width);
    return cells;
  }
  // A view 400 wide with children side by side.
  static std::string Strip(const std::string& type, const std::string& cells, const std::string& more = "") {
    // The fitter widens the strip to the sum of its cells, while fitWidth="false" leaves the cells
    // their own width. Four cells of 400 therefore make a strip of 1600 in a view of 400, with
    // three pages' worth to move.
    return R"(<TouchArea name="view" anchor="top" size="400, 100"><component type=")" + type +
           R"(" horizontal="true" vertical="false" content="strip" )" + more + R"(/>
      <HorizontalLayout name="strip" anchor="downLeft" fitWidth="false"><component type="SizeFitter" width="true"/>)" +
           cells + "</HorizontalLayout></TouchArea>";
  }
  // The text in around may open a TouchArea with an Object in it and must leave both open: the
  // closing tags are added here, behind the strip. The pages are then told that they lie inside
  // another scroll view.
  ScrollRectPage& ShowPages(int count, const std::string& around = "") {
    Show(around +
         Strip("ScrollRectPage", Cells(count, 400), around.empty() ? "" : R"(isParentScroll="true")") +
         (around.empty() ? "" : "</Object></TouchArea>"));
    Frames(1);
    ScrollRectPage& pages = Get<ScrollRectPage>("view");
    pages.SetPageCount(count);
    pages.SetPage(0, false);
    // Setting the first page may itself report an arrival. The five frames let that happen and the
    // list is emptied afterwards, so a test finds in arrived only what its own moves caused.
    pages.OnMoveEndAction.Add([this](int page) { arrived.push_back(page); });
    Frames(5);
    arrived.clear();
    return pages;
  }
  // Zero means that the cell begins exactly at the view's left edge, which is where the current
  // page has to rest.
  float LeftOf(const std::string& name) const { return PlaceOf(name).x - PlaceOf("view").x; }
  std::vector<int> arrived;
};

TEST_F(ScrollingTest, APageTurnsByAFlickOrALongDrag) {
  ScrollRectPage& pages = ShowPages(4);
  // 0.15 of the width 886 is 132.9. A slow drag of 132.9 counts as 120.9 once the first 12 are
  // taken off and stays; one of 148.9 counts as 136.9 and turns the page.
  const float critical = 886 * 0.15f;  // measured from where the drag begins, 12 from the press
  // The rows build on each other, each starting from the page where the one before came to rest,
  // so their order matters. The flick covers 60 in three steps, less than half the critical way,
  // and still turns from page 1 to page 2: there the speed decides.
  struct {
    const char* what;
    Vector2 way;
    int steps;
    int page;
  } const drags[] = {{"a slow short one", {-critical, 0}, 100, 0},
                     {"a slow long one", {-critical - 16, 0}, 100, 1},
                     {"a flick", {-60, 0}, 3, 2},
                     {"back", {200, 0}, 10, 1},
                     {"to the end", {-200, 0}, 10, 2},
                     {"and again", {-200, 0}, 10, 3},
                     {"beyond it", {-200, 0}, 10, 3}};
  for (const auto& drag : drags) {
    SCOPED_TRACE(drag.what);
    Drag(Middle("view"), drag.way, drag.steps);
    // The finger is already up here, but the page still has to glide into place, and that time
    // counts as being handled too.
    EXPECT_TRUE(pages.IsInHandle());
    Frames(60);
    EXPECT_EQ(pages.currentPage(), drag.page);
    EXPECT_NEAR(LeftOf(Format("cell{0}", drag.page)), 0, 0.01f);
    // One arrival is reported for each drag, also when the page falls back to where it was: the
    // first row reports 0 and the last one reports 3 again.
    EXPECT_EQ(arrived, std::vector{drag.page});
    EXPECT_FALSE(pages.IsInHandle());
    arrived.clear();
  }
}

TEST_F(ScrollingTest, PagesAreSetByCode) {
  ScrollRectPage& pages = ShowPages(4);
  std::vector<std::pair<int, bool>> ends;
  // This is told of moves made by code as well, with the page aimed at and whether it glides
  // there.
  pages.OnDragEndAction.Add([&](int page, bool animate) { ends.emplace_back(page, animate); });
  int finished = 0;
  pages.SetPage(2, true, [&] { ++finished; });
  // A page out of range is ignored and leaves the glide under way alone: page 2 is still reached,
  // its callback runs once, and neither 4 nor -1 turns up in ends.
  pages.SetPage(4, true);  // there is none
  pages.SetPage(-1, true);
  Frames(60);
  EXPECT_EQ(finished, 1);
  pages.SetPage(1, false);
  EXPECT_NEAR(LeftOf("cell1"), 0, 0.01f);
  Frames(10);
  EXPECT_EQ(arrived, std::vector{2});  // a jump does not arrive
  EXPECT_EQ(ends, (std::vector<std::pair<int, bool>>{{2, true}, {1, false}}));
}

// The drag of 200 is longer than the critical 132.9, but there is no neighbour to turn to, so page
// 0 comes back and reports its arrival.
TEST_F(ScrollingTest, ASinglePageRestsInItsPlace) {
  ScrollRectPage& pages = ShowPages(1);
  Drag(Middle("view"), {-200, 0});
  Frames(60);
  EXPECT_EQ(pages.currentPage(), 0);
  EXPECT_NEAR(LeftOf("cell0"), 0, 0.01f);
  EXPECT_EQ(arrived, std::vector{0});
}

// The main direction of a drag decides who gets it. Mostly upwards, {10, 40} moves the rows and
// leaves the page alone; mostly sideways, {-150, 80} turns the page and leaves the rows alone.
TEST_F(ScrollingTest, ACrossingDragMovesTheListAround) {
  ScrollRectPage& pages = ShowPages(
      3, R"(<TouchArea name="list" anchor="top" size="400, 500"><component type="ScrollView" content="rows"/>
            <Object name="rows" anchor="acrossTop" height="2000">)");
  Drag(Middle("view"), {10, 40}, 20, 30);
  // 1575 is where the rows' top lies at rest. The tolerance of 15 leaves room for the 12 that pass
  // before a drag begins.
  EXPECT_NEAR(PlaceOf("rows").Top(), 1575 + 40, 15);
  EXPECT_NEAR(LeftOf("cell0"), 0, 0.01f);
  Drag(Middle("view"), {-150, 80}, 10);
  Frames(60);
  EXPECT_EQ(pages.currentPage(), 1);
  // The same number as before the second drag: its 80 upwards must not reach the rows.
  EXPECT_NEAR(PlaceOf("rows").Top(), 1575 + 40, 15);
}

TEST_F(ScrollingTest, DotsShowAWindowOfThePages) {
  Show(R"(<HorizontalLayout name="dots" anchor="acrossTop" height="20">
    <component type="ScrollNavigation" _itemAssetPath="parts/PageDot"/><component type="ScaleEffect"/></HorizontalLayout>)");
  // The template of a dot comes from the built content, not from the test's own folder. The path
  // is swapped just around SetCount, which makes the dots, and then put back.
  const std::string shipped = std::exchange(GameFolders().readOnly, SourceFile("/build/content"));
  ScrollNavigation& dots = Get<ScrollNavigation>("dots");
  dots.SetCount(8);
  GameFolders().readOnly = shipped;
  // Twenty frames let the dots finish growing or shrinking before they are read, one letter each:
  // O for full size, o for a middle one, a point for a small one.
  const auto sizes = [&] {
    Frames(20);
    std::string text;
    for (const Ref<SceneObject>& dot : Find("dots").Children()) {
      const float scale = dot->LocalScale().x;
      text += scale > 0.99f ? 'O' : scale > 0.69f ? 'o' : '.';
    }
    return text;
  };
  // On page 0 the first five dots are full, the sixth is smaller and the last two are small. On
  // page 5 the full ones are dots 2 to 5, tapering off on both sides, and on page 6 the window
  // reaches the end, so nothing tapers on the right.
  EXPECT_EQ(sizes(), "OOOOOo..");
  for (int page = 1; page <= 5; ++page) dots.SetPage(static_cast<float>(page));
  EXPECT_EQ(sizes(), ".oOOOOo.");
  dots.SetPage(6);
  EXPECT_EQ(sizes(), "..oOOOOO");
}

// A cell of 100 in the middle of a view of 400 has its left edge at (400 - 100) / 2 = 150. The
// padding of 150 on both sides gives cell0 and cell5 the room to get there.
TEST_F(ScrollingTest, AStripSnapsToTheNearest) {
  // The first and the last entry can stand in the middle too.
  Show(R"(<TouchArea name="view" anchor="top" size="400, 100">
      <component type="AutoScrollRect" horizontal="true" vertical="false" content="strip"/>
      <HorizontalLayout name="strip" anchor="downLeft" padding="150, 0, 150, 0" fitWidth="false"><component type="SizeFitter" width="true"/>)" +
       Cells(6, 100) + "</HorizontalLayout></TouchArea>");
  Frames(1);
  for (const float way : {-160.0f, -140.0f, 90.0f}) {
    Drag(Middle("view"), {way, 0}, 20);
    Frames(15);  // a quarter of a second
    float nearest = 1000;
    // Inside the loop it is enough that some cell stands in the middle; which one it is after all
    // three drags is checked at the end.
    for (int i = 0; i < 6; ++i) nearest = std::min(nearest, std::abs(LeftOf(Format("cell{0}", i)) - 150));
    EXPECT_NEAR(nearest, 0, 0.01f) << way;
  }
  EXPECT_NEAR(LeftOf("cell1"), 150, 0.01f);
}

TEST_F(ScrollingTest, APageSwingsInOnASpring) {
  Show(Strip("ScrollView", Cells(5, 400)));
  UIPaginationScrollView& pages = *Find("view").Add<UIPaginationScrollView>();
  pages.smoothTime = 0.1f;
  // With a limit no finger here reaches, a flick cannot turn the page, and the two slow drags test
  // the distance alone: 0.28 of a page (112) falls back to page 2, 0.36 (144) goes on to page 3.
  pages.turnSpeed = 1e6f;  // only the way counts
  Frames(1);
  pages.ScrollTo(2);
  Frames(90);
  EXPECT_NEAR(LeftOf("cell2"), 0, 1);
  Drag(Middle("view"), {-0.28f * 400, 0}, 60, 5);
  Frames(90);
  EXPECT_EQ(pages.Index(), 2);
  Drag(Middle("view"), {-0.36f * 400, 0}, 60, 5);
  Frames(90);
  EXPECT_EQ(pages.Index(), 3);
  EXPECT_NEAR(LeftOf("cell3"), 0, 1);
  // With a low limit speed is enough: 100 in four steps is less than the 112 that failed before,
  // yet it turns back to page 2. Index() tells the new page right after the drag, before the
  // spring has moved it in.
  pages.turnSpeed = 80;
  Drag(Middle("view"), {100, 0}, 4);
  EXPECT_EQ(pages.Index(), 2);
}

TEST_F(ScrollingTest, ASingleSwingingPageStaysInSight) {
  Show(Strip("ScrollView", Cells(1, 400)));
  UIPaginationScrollView& pages = *Find("view").Add<UIPaginationScrollView>();
  pages.SetIndex(0);
  Frames(10);
  Drag(Middle("view"), {-100, 0});
  Frames(60);
  EXPECT_NEAR(LeftOf("cell0"), 0, 1);
}

// Six entries 100 apart fill 600, more than the view's 400, so those that leave on one side can be
// put back on the other. An entry changes sides when it passes one of the edges, low at -100 or
// high at 501.
TEST_F(ScrollingTest, ARingReportsWhatComesRound) {
  Show(R"(<TouchArea name="view" anchor="top" size="400, 100" pivot="0, 0.5" offset="0, -50">
      <component type="ScrollView" horizontal="true" vertical="false" endless="true" content="ring"/>
      <component type="ScrollRectContentLoop" _itemsRoot="ring" _edge0="low" _edge1="high" _itemOffset="100"
        _items="a, b, c, d, e, f"/>
      <Object name="ring" anchor="left" size="100, 100">
        <Object name="a" anchor="left" pivot="0, 0.5" offset="0, 0"/><Object name="b" anchor="left" pivot="0, 0.5" offset="100, 0"/>
        <Object name="c" anchor="left" pivot="0, 0.5" offset="200, 0"/><Object name="d" anchor="left" pivot="0, 0.5" offset="300, 0"/>
        <Object name="e" anchor="left" pivot="0, 0.5" offset="400, 0"/><Object name="f" anchor="left" pivot="0, 0.5" offset="500, 0"/>
      </Object>
      <Object name="low" anchor="left" size="0, 0" offset="-100, 0"/><Object name="high" anchor="left" size="0, 0" offset="501, 0"/>
    </TouchArea>)");
  auto& ring = Get<ScrollRectContentLoop>("view");
  std::vector<std::pair<std::string, int>> changes;
  ring.OnItemChangeAction.Add([&](SceneObject* item, int row) { changes.emplace_back(item->name, row); });
  // At -210 entry a lies at -210 and b at -110, both beyond the edge at -100, while c at -10
  // stays. One call must therefore move both: they become rows 6 and 7, and the ring now starts at
  // row 2.
  Find("ring").Rect()->anchoredPosition.x = -210;  // two have left in one step
  ring.MoveItemLoop();
  EXPECT_EQ(changes, (std::vector<std::pair<std::string, int>>{{"a", 6}, {"b", 7}}));
  EXPECT_EQ(ring._startIndex, 2);

  // Dragging to the right brings in rows before the first, so the start index runs below zero, and
  // the ring must keep working there.
  for (int i = 0; i < 40; ++i) Drag(Middle("view"), {300, 0}, 3);  // far to the left of where it began
  EXPECT_LT(ring._startIndex, -20);
  // _items is kept in the order the entries stand in, from left to right, so entry i lies i * 100
  // from the first however often they came round. The tolerance is for rounding far from the
  // origin.
  for (std::size_t i = 0; i < 6; ++i)
    EXPECT_NEAR(ring._items[i]->LocalPosition().x - ring._items[0]->LocalPosition().x, 100.0f * float(i),
                0.1f);
  // Positions are left edges, as the pivot is at 0. The first entry must begin at or before the
  // view's left edge and the last, 100 wide, must end at or after its right edge.
  EXPECT_LE(ring._items.front()->Position().x, PlaceOf("view").x);  // no gap shows
  EXPECT_GE(ring._items.back()->Position().x + 100, PlaceOf("view").Right());
}

// The curve is read at 1 - distance / 200, the distance taken from the middle of the view. At the
// middle that is 1 and gives full size; 200 away it is 0 and gives 0.5.
TEST_F(ScrollingTest, EntriesGrowTowardsTheMiddle) {
  Show(R"(<TouchArea name="view" anchor="top" size="400, 100" pivot="0, 0.5" offset="0, -50">
      <component type="ScrollView" horizontal="true" vertical="false" content="strip"/>
      <component type="ScrollRectContentAnimation" _scaleValue="200" _scaleCurve="0:0.5, 1:1" setImmediate="true"/>
      <Object name="strip" anchor="left" size="1000, 100">
        <Object name="first" anchor="left" pivot="0.5, 0.5" offset="0, 0"/><Object name="middle" anchor="left" pivot="0.5, 0.5" offset="200, 0"/>
      </Object></TouchArea>)");
  Frames(1);
  EXPECT_FLOAT_EQ(Find("middle").LocalScale().x, 1);
  EXPECT_FLOAT_EQ(Find("first").LocalScale().x, 0.5f);
  // Of the 112 the first 12 are lost before the drag begins, so the middle entry ends 100 away.
  // The curve is then read at 0.5, halfway between 0.5 and 1, which gives 0.75.
  Drag(Middle("view"), {-112, 0}, 20, 20);
  EXPECT_NEAR(Find("middle").LocalScale().x, 0.75f, 0.02f);
}

}  // namespace

// Bringing the entries of a list into sight, and the signs that it goes on.
#include "engine/base/type_info.h"
#include "engine/ui/scroll_view.h"
#include "game/ui/scrolling/group_list_tool.h"
#include "game/ui/scrolling/loop_list_control.h"
#include "game/ui/scrolling/scroll_rect_edge_sign_control.h"
#include "game/ui/scrolling/scroll_rect_move_tool.h"
#include "tests/engine/ui/screen_test.h"

namespace {

// Builds a real scroll view with rows of fixed size, so that the expected places can be worked out
// by hand. The move tool sits in an optional because it needs the view, which exists only once
// ShowList has run.
class ListMovesTest : public ScreenTest {
 protected:
  // Rows 100 high with gaps of 10, and 20 above the first and below the last, in a view 500 high.
  void ShowList(int rows) {
    std::string text =
        R"(<TouchArea name="list" anchor="top" size="400, 500"><component type="ScrollView" content="rows"/>
      <component type="ScrollRectEdgeSignControl" m_ScrollRect="list" m_ContentLayout="rows" m_SignTop="above" m_SignBottom="below" m_ItemHeight="100"/>
      <VerticalLayout name="rows" anchor="acrossTop" padding="0, 20, 0, 20" spacing="10" fitHeight="false"><component type="SizeFitter" height="true"/>)";
    for (int i = 0; i < rows; ++i) text += Format(R"(<Object name="row{0}" size="300, 100"/>)", i);
    Show(text + R"(</VerticalLayout><Object name="above"/><Object name="below"/></TouchArea>)");
    // The layout and the size fitter need these frames before the places of the rows can be used.
    Frames(2);
    tool.emplace(&Get<ScrollView>("list"));
    // The tool is told padding and spacing separately. They must match the numbers in the markup
    // above, or its places drift away from those of the rows.
    tool->padding = {0, 20, 0, 20};
    tool->spacing = 10;
    ScrollRectMoveTool::ItemDict places;
    for (int i = 0; i < rows; ++i) places[Row(i)] = i;
    tool->SetItemDict(std::move(places));
  }
  const RectTransform* Row(int index) const { return Find(Format("row{0}", index)).Rect(); }
  // 0 at the top of the list, growing as it is scrolled towards the end.
  float Pushed() const { return Find("rows").Rect()->anchoredPosition.y; }
  // "above " keeps its space when it stands alone, and the comparisons count on that.
  std::string Signs() const {
    return std::string(Find("above").IsActive() ? "above " : "") + (Find("below").IsActive() ? "below" : "");
  }
  std::optional<ScrollRectMoveTool> tool;
};

TEST_F(ListMovesTest, FindsThePlaceOfEachRow) {
  ShowList(20);  // 20 x 100 + 19 x 10 + 40 = 2230, so the end is at 1730
  struct {
    int row;
    float top, middle;
  } const places[] = {{0, 0, 0}, {1, 120, 0}, {5, 560, 420}, {10, 1110, 970}, {19, 1730, 1730}};
  // Row 5 begins at 20 + 5 x 110 = 570. Its top place leaves one gap above it, 560, and its middle
  // place lies 150 before it, 420. Results are held between 0 and 1730: for row 1 the middle would
  // be 130 - 150, so it becomes 0, and row 19 would pass the end in both columns.
  for (const auto& place : places) {
    EXPECT_FLOAT_EQ(tool->GetTopPosY(*Row(place.row)), place.top) << place.row;
    EXPECT_FLOAT_EQ(tool->GetMiddlePosY(*Row(place.row)), place.middle) << place.row;
  }
  tool->SetBottom(Row(10));
  // 1575 - 500 is the lower edge of the view, and the row stops one gap of 10 above it.
  EXPECT_FLOAT_EQ(PlaceOf("row10").y, 1575 - 500 + 10);
  tool->SetBottom(Row(19));
  EXPECT_FLOAT_EQ(Pushed(), 1730);
}

TEST_F(ListMovesTest, AShortListStaysAtItsTop) {
  // 20 + 100 + 10 + 100 + 20 = 250, half the height of the view, so there is nowhere to scroll to
  // and neither sign is shown.
  ShowList(2);
  for (const int row : {0, 1}) {
    tool->SetTop(*Row(row));
    EXPECT_FLOAT_EQ(Pushed(), 0);
    tool->SetBottom(Row(row));
    EXPECT_FLOAT_EQ(Pushed(), 0);
  }
  EXPECT_EQ(Signs(), "");
}

TEST_F(ListMovesTest, GlidesJustIntoSight) {
  ShowList(20);
  int ended = 0;
  const auto end = [&] { ++ended; };
  EXPECT_TRUE(tool->InViewPort(Row(2)));
  // Row 2 covers 240 to 340 and is in sight. The callback still runs at once, for a missing row
  // too, so a caller that waits for it is not left hanging.
  tool->MoveToViewPort(Row(2), end);
  tool->MoveToViewPort(nullptr, end);
  EXPECT_EQ(ended, 2);  // nothing to do

  EXPECT_FALSE(tool->InViewPort(Row(9)));
  tool->MoveToViewPort(Row(9), end);  // 630 away: 0.44 s
  Frames(24);
  EXPECT_EQ(ended, 2);
  Frames(4);
  EXPECT_EQ(ended, 3);
  // Row 9 ends at 20 + 9 x 110 + 100 = 1110. Less the view of 500 and plus one gap of 10, that is
  // 620, no further than needed.
  EXPECT_NEAR(Pushed(), 620, 0.01f);
  EXPECT_TRUE(tool->InViewPort(Row(9)));

  tool->MoveToTop(*Row(19), end);
  Frames(5);
  tool->MoveToViewPort(Row(0), end);  // overtakes it
  Frames(80);
  // The move that was overtaken doesn't call back: 4 and not 5.
  EXPECT_EQ(ended, 4);
  EXPECT_NEAR(Pushed(), 0, 0.01f);
}

TEST_F(ListMovesTest, SignsTellWhereItGoesOn) {
  ShowList(20);
  EXPECT_EQ(Signs(), "below");
  Get<ScrollView>("list").SetVerticalPosition(0.5f);
  EXPECT_EQ(Signs(), "above below");
  // 1 is the top and 0 the end, against the sense of Pushed.
  Get<ScrollView>("list").SetVerticalPosition(0);
  EXPECT_EQ(Signs(), "above ");
  // Three rows take 20 + 300 + 20 + 20 = 360 of 500, so once the content has shrunk both signs
  // must go.
  for (int i = 3; i < 20; ++i) Find(Format("row{0}", i)).SetActive(false);
  Frames(3);
  EXPECT_EQ(Signs(), "");
}

struct Thing : ILoopListItemData {
  int number;
  // Not explicit, so that plain numbers can be put into the list of things.
  Thing(int number) : number(number) {}
  // The name must be one of the templates in the list's markup; 8 gives "even".
  std::string templateName() const override { return number % 2 ? "odd" : "even"; }
};
class ThingList : public ILoopListControl<Thing> {
 public:
  std::vector<Thing> things;
  const std::vector<Thing>& dataList() const override { return things; }
  void InitItemView(SceneObject& view, const Thing& thing, int) override { shown[&view] = thing.number; }
  // Keyed by view, so a view that is used again overwrites its number, and the size tells how many
  // views were ever made.
  std::map<SceneObject*, int> shown;
  COMPONENT(ILoopListControl)
};

}  // namespace

REGISTER_TYPE(ThingList)

namespace {

TEST_F(ListMovesTest, AListShowsItsDataFromTheTopEachTime) {
  Show(R"(<TouchArea name="list" anchor="top" size="400, 500"><component type="ScrollView" content="rows"/>
    <component type="RecyclingList" templates="odd, even"/>
    <Object name="rows" anchor="acrossTop"><Object name="odd" size="300, 100"/><Object name="even" size="300, 100"/></Object></TouchArea>)");
  ThingList& list = *Find("list").Add<ThingList>();
  for (int i = 0; i < 1000; ++i) list.things.push_back(i);
  list.InitUI();
  // Goes to the end first, so that the second InitUI has to bring the list back to its top.
  Get<ScrollView>("list").SetVerticalPosition(0);
  Frames(2);
  EXPECT_EQ(list.shown[Get<RecyclingList>("list").Shown(999)], 999);
  EXPECT_LT(list.shown.size(), 20u);  // views are used again

  list.things.assign({7, 8, 9});
  list.InitUI();
  Frames(1);
  EXPECT_EQ(Get<RecyclingList>("list").ShownIndexes(), (std::vector{0, 1, 2}));
  EXPECT_EQ(list.shown[Get<RecyclingList>("list").Shown(1)], 8);
  EXPECT_EQ(Get<RecyclingList>("list").Shown(1)->name, "even");
  // With three entries 2 is the last index, and one past it gives no view instead of reading
  // beyond the data.
  EXPECT_FALSE(list.OnGetItemByIndex(Get<RecyclingList>("list"), 3));
}

// The last row takes what is left over. A count that divides evenly adds no empty row, and an
// empty list gives no rows at all.
TEST(GroupListTool, FillsRowsInOrder) {
  using Rows = std::vector<std::vector<int>>;
  EXPECT_EQ(GroupListTool::GetGroupList(std::vector{1, 2, 3, 4, 5}, 2), (Rows{{1, 2}, {3, 4}, {5}}));
  EXPECT_EQ(GroupListTool::GetGroupList(std::vector{1, 2, 3, 4}, 2), (Rows{{1, 2}, {3, 4}}));
  EXPECT_EQ(GroupListTool::GetGroupList(std::vector<int>(), 2), Rows());
}

}  // namespace

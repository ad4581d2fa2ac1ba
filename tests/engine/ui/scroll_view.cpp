/*
 * Drags, taps and wheels over a list in the upper left corner and checks how far its content has
 * moved. The first fixture looks at the scroll view alone; the second puts a recycling list on
 * top, whose provider counts how often it is asked for an entry. Since frames have a fixed length,
 * the speed of a drag follows from its way and its number of frames. The list is 500 high, and
 * most expected numbers come from that and the height of the entries.
 */
#include "engine/ui/scroll_view.h"

#include "engine/ui/button.h"
#include "engine/ui/recycling_list.h"
#include "tests/engine/ui/screen_test.h"

namespace {

class ScrollViewTest : public ScreenTest {
 protected:
  // The height of the content comes as text because it is pasted into the markup, as are further
  // attributes of the scroll view.
  void ShowList(const std::string& content, const std::string& more = "") {
    Show(R"(<TouchArea name="list" anchor="topLeft" size="400, 500"><component type="RectMask"/>
              <component type="ScrollView" )" +
         more + R"(/>
              <Object name="content" anchor="acrossTop" height=")" +
         content + R"("/></TouchArea>)");
  }
  float Top() const { return PlaceOf("content").Top() - 1575; }  // how far it has been pushed up
};

TEST_F(ScrollViewTest, FollowsTheFingerAndGlidesOn) {
  ShowList("2000");
  // 1 is the top and 0 the end.
  EXPECT_FLOAT_EQ(Get<ScrollView>("list").Position().y, 1);
  Drag(Middle("list"), {30, 200}, 100, 60);
  EXPECT_NEAR(Top(), 200, 15);  // held still before the release, it stays
  // The finger also went 30 sideways, which the content must not follow.
  EXPECT_FLOAT_EQ(PlaceOf("content").x, 0);

  // The same way in a tenth of the frames, released while moving, so the list keeps its speed.
  Drag(Middle("list"), {0, 200}, 10);
  Frames(1);
  const float released = Top();
  EXPECT_GT(released, 360);
  Frames(30);
  EXPECT_GT(Top(), released + 100);
  Press(Middle("list"));  // a touch stops it
  const float caught = Top();
  Frames(10);
  EXPECT_EQ(Top(), caught);
}

TEST_F(ScrollViewTest, ATouchOnARunningListOnlyStopsIt) {
  Show(R"(<TouchArea name="list" anchor="topLeft" size="400, 500"><component type="ScrollView"/>
      <Object name="content" anchor="acrossTop" height="5000"><Button name="buy" anchor="fill"><component type="TouchArea"/></Button></Object>
      </TouchArea>)");
  int bought = 0;
  Get<Button>("buy").onClick.Add([&] { ++bought; });
  // The button fills the content, so the finger is over it during the drag and both taps. The
  // first tap catches the gliding list and must not buy; the second finds it at rest and does.
  Drag(Middle("list"), {0, 200}, 6);
  Frames(3);
  Tap(Middle("list"));
  const float caught = Top();
  Frames(10);
  EXPECT_EQ(Top(), caught);
  EXPECT_EQ(bought, 0);
  Tap(Middle("list"));
  EXPECT_EQ(bought, 1);
}

TEST_F(ScrollViewTest, SpringsBackFromItsEnds) {
  ShowList("800");
  Press(Middle("list"));
  // Pulls 200 down from the top, where nothing is left to show. The content gives way by less than
  // 150, so it resists.
  for (int i = 1; i <= 20; ++i) Move(Middle("list") - Vector2{0, i * 10.0f});
  EXPECT_LT(Top(), -30);
  EXPECT_GT(Top(), -150);  // less and less with the finger
  Release(Middle("list"));
  Frames(120);
  EXPECT_NEAR(Top(), 0, 0.5f);
  Get<ScrollView>("list").SetVerticalPosition(0);
  // At the end 800 - 500 = 300 is pushed out at the top. No frame is needed after
  // SetVerticalPosition.
  EXPECT_NEAR(Top(), 300, 0.5f);
  Input::Feed({.kind = InputEvent::Wheel, .position = Middle("list"), .amount = -1});
  Frames(2);
  EXPECT_NEAR(Top(), 300, 0.5f);  // the wheel ends at the end
}

TEST_F(ScrollViewTest, AShortContentRestsAtTheTop) {
  ShowList("200");
  Drag(Middle("list"), {0, 150}, 10, 3);
  Frames(120);
  EXPECT_NEAR(Top(), 0, 0.5f);
  Get<ScrollView>("list").SetVerticalPosition(0);
  // 200 fits into 500, so there is nothing to scroll, and even position 0 must leave the content
  // at the top rather than at the lower edge.
  EXPECT_NEAR(Top(), 0, 0.5f);
}

class RecyclingListTest : public ScreenTest {
 protected:
  // With height 0 all entries are rows of 50. Otherwise every hundredth is a head of 80 and the
  // rows differ by index: with 20 they are 50, 70 or 90 high. The provider has to be set before
  // the count, which makes the list ask for entries.
  RecyclingList& ShowList(int count, const std::string& more = "", float height = 0) {
    Show(
        R"(<TouchArea name="list" anchor="topLeft" size="400, 500"><component type="RectMask"/><component type="ScrollView"/>
              <component type="RecyclingList" templates="row, head" )" +
        more + R"(/>
              <Object name="content" anchor="acrossTop" height="100">
                <Object name="row" size="100, 50"/><Object name="head" size="300, 80"/></Object></TouchArea>)");
    RecyclingList& list = Get<RecyclingList>("list");
    list.provider = [&list, height, this](int index) {
      const Ref<SceneObject> entry = list.Take(index % 100 == 0 && height > 0 ? "head" : "row");
      entry->Rect()->SetHeight(index % 100 == 0 && height > 0 ? 80 : 50 + height * (index % 3));
      ++asked;
      return entry;
    };
    list.SetCount(count);
    Frames(1);
    return list;
  }
  // Distance from the upper edge of the screen, which is also that of the list. The entry must be
  // shown at the moment.
  float TopOf(const RecyclingList& list, int index) const {
    return 1575 - list.Shown(index)->Rect()->WorldBounds().Top();
  }
  int asked = 0;
};

TEST_F(RecyclingListTest, KeepsOnlyWhatIsInSight) {
  RecyclingList& list = ShowList(10000, R"(spacing="0, 10")");
  EXPECT_EQ(list.ShownIndexes().front(), 0);
  // Entries are 60 apart: number 8 starts at 480 and is in sight, number 9 would start at 540.
  EXPECT_EQ(list.ShownIndexes().back(), 8);
  EXPECT_FLOAT_EQ(Get<ScrollView>("list").HiddenSize().y, 10000 * 60 - 10 - 500);
  asked = 0;
  Drag({200, 1200}, {0, 200}, 200, 60);
  EXPECT_NEAR(TopOf(list, 4), 4 * 60 - 200, 15);
  // Pushed up by 200, the list shows what starts before 700. Number 11 starts at 660, so 9, 10 and
  // 11 are new and the others are not asked for again.
  EXPECT_EQ(asked, 3);
  // The two templates are children of the content too; the rest are entries, kept few by using
  // them again.
  EXPECT_LE(Find("content").Children().size(), 2u + 11u);
  list.JumpTo(9000);
  EXPECT_NEAR(TopOf(list, 9000), 0, 0.5f);
  list.JumpTo(9999);
  EXPECT_NEAR(TopOf(list, 9999), 450, 0.5f);  // as near as the end allows
  list.SetCount(3);
  Frames(1);
  // Three entries need 170 of 500, so the list must come back from its far end to the top.
  EXPECT_EQ(list.ShownIndexes().size(), 3u);
  EXPECT_NEAR(TopOf(list, 0), 0, 0.5f);
  list.SetCount(0);
  Frames(1);
  EXPECT_TRUE(list.ShownIndexes().empty());
}

TEST_F(RecyclingListTest, MeasuresEntriesOfDifferentSizes) {
  RecyclingList& list = ShowList(1000, R"(padding="5")", 20);
  EXPECT_NEAR(TopOf(list, 0), 5, 0.01f);
  EXPECT_NEAR(TopOf(list, 1), 85, 0.01f);
  // Number 0 is 80 high, 1 is 70 and 2 is 90, so after the padding number 3 starts at 5 + 80 + 70
  // + 90 = 245.
  EXPECT_NEAR(TopOf(list, 3), 85 + 70 + 90, 0.01f);
  list.JumpTo(500);
  Frames(1);
  EXPECT_NEAR(TopOf(list, 500), 5, 0.5f);  // below the padding, as the first one
  const std::vector<int> shown = list.ShownIndexes();
  for (std::size_t i = 1; i < shown.size(); ++i) {
    const Rect before = list.Shown(shown[i - 1])->Rect()->WorldBounds(),
               next = list.Shown(shown[i])->Rect()->WorldBounds();
    EXPECT_NEAR(before.y, next.Top(), 0.01f);  // without gaps
  }
  // The last entry reaches the lower edge of the list, so no empty strip is left there.
  EXPECT_LE(list.Shown(shown.back())->Rect()->WorldBounds().y, 1575 - 500);
}

TEST_F(RecyclingListTest, ItsProviderMayChangeTheCount) {
  RecyclingList& list = ShowList(0);
  // A copy, because the new provider replaces the one in the list and still calls it.
  const auto provider = list.provider;
  list.provider = [&, provider](int index) {
    // Both changes happen while the list is in the middle of asking. After the first, the index
    // being asked for no longer exists, and the list has to start over with the new count.
    if (index == 3 && list.Count() == 5) list.SetCount(2);   // there is less than it thought
    if (index == 1 && list.Count() == 2) list.SetCount(20);  // then more is loaded
    return provider(index);
  };
  list.SetCount(5);
  Frames(3);
  EXPECT_EQ(list.Count(), 20);
  // Number 10 starts exactly at 500, and an entry touching the edge counts as shown.
  EXPECT_EQ(list.ShownIndexes().size(), 11u);
  for (const int index : list.ShownIndexes()) EXPECT_NEAR(TopOf(list, index), index * 50, 0.01f);
}

TEST_F(RecyclingListTest, EntriesKeepTheirObjectsWhenTheyAreShownAnew) {
  RecyclingList& list = ShowList(1000);
  list.JumpTo(500);
  list.JumpTo(495);
  std::vector<const SceneObject*> before, after;
  for (const int index : list.ShownIndexes()) before.push_back(list.Shown(index));
  list.RefreshAll();
  for (const int index : list.ShownIndexes()) after.push_back(list.Shown(index));
  // Objects are compared by address and in order: a refresh fills the same object for the same
  // index, so entries don't swap places.
  EXPECT_EQ(after, before);

  asked = 0;
  list.Owner()->Rect()->SetHeight(600);
  Frames(2);
  // 100 more in height make room for two rows of 50.
  EXPECT_EQ(list.ShownIndexes().size(), before.size() + 2);
  EXPECT_EQ(asked, 2);  // only what has come into sight
}

TEST_F(RecyclingListTest, FillsLinesWithAsManyAsFit) {
  RecyclingList& list = ShowList(100, R"(columns="0" spacing="10, 10")");
  // Three columns take 3 * 100 + 2 * 10 = 320 of 400, a fourth would need 430. That leaves 40 on
  // either side, and the third column starts at 40 + 2 * 110 = 260.
  EXPECT_EQ(list.Columns(), 3);
  EXPECT_FLOAT_EQ(list.Shown(0)->Rect()->WorldBounds().x, 40);  // the columns stand in the middle
  EXPECT_FLOAT_EQ(list.Shown(5)->Rect()->WorldBounds().x, 260);
  EXPECT_NEAR(TopOf(list, 5), 60, 0.01f);
}

}  // namespace

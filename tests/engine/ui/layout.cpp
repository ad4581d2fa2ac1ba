/*
 * Shows small screens written as markup, lets a frame run and compares where the layouts have put
 * the objects. Place gives a position as whole numbers, so an expected string can be worked out by
 * hand from the sizes, spacing and padding in the markup above it. A test that changes an object
 * afterwards has to run a frame or call Layout::Rebuild before it looks again.
 */
#include "engine/ui/layout.h"

#include "engine/ui/text.h"
#include "tests/engine/ui/screen_test.h"

namespace {

class LayoutTest : public ScreenTest {
 protected:
  // From the upper left corner of the screen, as a designer reads it.
  std::string Place(const std::string& name) const {
    // World bounds count upwards from the lower edge, so the top is taken from the 1575 of the
    // fixture's screen. Rounding hides fractions; tests that need them read PlaceOf.
    const Rect r = PlaceOf(name);
    return Format("{0} {1} {2} {3}", int(std::round(r.x)), int(std::round(1575 - r.Top())),
                  int(std::round(r.width)), int(std::round(r.height)));
  }
};

TEST_F(LayoutTest, PlacesRowsAndColumns) {
  Show(R"(<VerticalLayout name="column" anchor="topLeft" size="400, 300" padding="10, 20, 30, 40" spacing="5">
            <Object name="a" size="100, 50"/><Object name="gone" active="false" size="90, 90"/><Object name="b" size="60, 30"/>
          </VerticalLayout>
          <HorizontalLayout name="row" anchor="topLeft" offset="0, -400" size="400, 100" spacing="10" alignment="MiddleCenter">
            <Object name="c" size="100, 50"/><Object name="d" size="50, 80"/>
          </HorizontalLayout>)");
  // The padding gives left 10 and top 20. The inactive object takes neither room nor spacing, so b
  // starts at 20 + 50 + 5 = 75.
  EXPECT_EQ(Place("a"), "10 20 100 50");
  EXPECT_EQ(Place("b"), "10 75 60 30");
  // The row needs 100 + 10 + 50 = 160 of 400, which leaves 120 on either side. Being 50 of 100
  // high, c starts 25 below 400.
  EXPECT_EQ(Place("c"), "120 425 100 50");
  EXPECT_EQ(Place("d"), "230 410 50 80");
}

TEST_F(LayoutTest, SharesTheRoomThatIsLeft) {
  Show(R"(<HorizontalLayout anchor="topLeft" size="400, 100" spacing="10">
            <Object name="fixed" size="90, 50"/>
            <Object name="one" size="0, 50"><component type="LayoutElement" preferredWidth="0" flexibleWidth="1"/></Object>
            <Object name="two" size="0, 50"><component type="LayoutElement" preferredWidth="0" flexibleWidth="2"/></Object>
          </HorizontalLayout>)");
  // 400 - 90 - 2 * 10 leaves 290 for the shares 1 and 2, which are 96.67 and 193.33. The last one
  // starts at 100 + 96.67 + 10 = 206.67.
  EXPECT_EQ(Place("fixed"), "0 0 90 50");
  EXPECT_EQ(Place("one"), "100 0 97 50");
  EXPECT_EQ(Place("two"), "207 0 193 50");
}

TEST_F(LayoutTest, FillsLinesWithCells) {
  Show(
      R"(<GridLayout name="grid" anchor="topLeft" size="250, 400" cellSize="100, 60" spacing="10, 5" alignment="TopCenter">
            <Object name="a"/><Object name="b"/><Object name="c"/></GridLayout>)");
  // Two cells and their gap take 210 of 250 and a third would need 320, so the line starts at 20.
  EXPECT_EQ(Place("a"), "20 0 100 60");
  EXPECT_EQ(Place("b"), "130 0 100 60");
  EXPECT_EQ(Place("c"), "75 65 100 60");  // a last line that is not full stands in the middle too
}

TEST_F(LayoutTest, GrowsWithItsContentInOneFrame) {
  Show(
      R"(<VerticalLayout name="outer" anchor="topLeft" size="10, 10" padding="7"><component type="SizeFitter" width="true" height="true"/>
            <HorizontalLayout name="middle" padding="3"><component type="SizeFitter" width="true" margin="20, 0" minimum="50, 0"/>
              <Object name="inner" size="100, 40"/>
            </HorizontalLayout></VerticalLayout>)");
  // From the inside out: 100 + 6 padding + 20 margin + 14 padding = 140 wide, and 40 + 6 + 14 = 60
  // high.
  EXPECT_EQ(Place("outer"), "0 0 140 60");
  Find("inner").Rect()->sizeDelta = {200, 80};
  Frames(1);
  EXPECT_EQ(Place("outer"), "0 0 240 100");
  EXPECT_EQ(Place("middle"), "7 7 226 86");
  Find("inner").SetActive(false);
  Frames(1);
  // Without content, padding and margin come to 26, so the minimum of 50 decides.
  EXPECT_EQ(Place("middle").substr(0, 7), "7 7 50 ");
}

TEST_F(LayoutTest, GivesWrappedTextsTheHeightTheyNeedAtOnce) {
  Show(
      R"(<VerticalLayout name="card" anchor="topLeft" size="400, 10" padding="20" fillWidth="true"><component type="SizeFitter" height="true"/>
            <HorizontalLayout name="row" spacing="10">
              <Object size="60, 60"/>
              <Text name="text" type="body" text="A rather long sentence that needs some lines"><component type="LayoutElement" flexibleWidth="1"/></Text>
              <Object name="end" size="50, 60"/></HorizontalLayout></VerticalLayout>)");
  EXPECT_EQ(PlaceOf("end").Right(), 380);  // the text gives way
  EXPECT_EQ(PlaceOf("text").width, 400 - 40 - 60 - 50 - 20);
  const float height = Get<Text>("text").PreferredHeight(230);
  // Above 80 the text, not the objects of 60 beside it, decides how high the row is.
  EXPECT_GT(height, 80);
  EXPECT_FLOAT_EQ(PlaceOf("card").height, height + 40);
}

TEST_F(LayoutTest, StacksButtonsThatDontFitSideBySide) {
  Show(
      R"(<VerticalLayout name="card" anchor="topLeft" size="500, 10" fillWidth="true"><component type="SizeFitter" height="true"/>
            <ButtonRow spacing="20" spacingDown="30" squeeze="10">
              <Object name="second" size="100, 100"/><Object name="main" size="240, 100"/></ButtonRow></VerticalLayout>)");
  // Both get half of what the gap leaves, (500 - 20) / 2 = 240, though this one asks for 100.
  EXPECT_EQ(Place("second"), "0 0 240 100");
  EXPECT_EQ(Place("main"), "260 0 240 100");
  Find("main").Rect()->sizeDelta.x = 260;
  Find("second").Rect()->sizeDelta.x = 260;
  Layout::Rebuild(*screen);
  // Two of 260 and their gap would need 540 of 500, so they are stacked, the last one on top. With
  // spacingDown between them that makes 100 + 30 + 100 = 230.
  EXPECT_EQ(Place("main"), "0 0 500 100");
  EXPECT_EQ(Place("second"), "0 130 500 100");
  EXPECT_EQ(Place("card"), "0 0 500 230");
}

TEST_F(LayoutTest, KeepsThePlaceOfRotatedScreens) {
  Show(R"(<Object name="corner" anchor="bottomRight" size="100, 100"/>)");
  Screen::SetSize({1181, 1575});
  Frames(1);
  EXPECT_EQ(PlaceOf("corner").Right(), 1181);
  Screen::SetSize({443, 960});  // half as many pixels, and higher
  Frames(1);
  // 443 / 886 = 0.5 is smaller than 960 / 1575 and sets the scale: 100 units become 50 pixels, and
  // 960 pixels are 1920 units.
  EXPECT_EQ(PlaceOf("corner").width, 50);
  EXPECT_EQ(PlaceOf("corner").Right(), 443);
  EXPECT_FLOAT_EQ(screen->Rect()->Height(), 1920);
}

}  // namespace

/*
 * Lays out text with the real fonts and checks widths, line breaks, shrinking, alignment and
 * cursor places. Expected sizes are mostly derived from other measurements with the same style, so
 * that the tests depend little on the font's exact numbers. The fixture loads the fonts before
 * each test and unloads them after it.
 */
#include "engine/draw/text_layout.h"

#include <gtest/gtest.h>

#include "engine/draw/line_break.h"
#include "tests/source_folder.h"

class TextLayoutTest : public testing::Test {
 protected:
  TextLayoutTest() {
    Fonts::Load(SourceFile("/build/content/fonts"));
    ForgetTexts();
  }
  ~TextLayoutTest() override { Fonts::Unload(); }
  // The text's lines, joined by "/".
  static std::string Lines(std::string_view text, const TextStyle& style, float width) {
    std::string result;
    // The lines are cut from the original text by their source offsets, so soft hyphens and spaces
    // show up as they were typed. A height of 0 doesn't limit the number of lines.
    for (const TextLine& line : LayOutText(text, style, {width, 0}).lines)
      result +=
          (result.empty() ? "" : "/") + std::string(text.substr(line.source, line.sourceEnd - line.source));
    return result;
  }
};

TEST_F(TextLayoutTest, MeasuresTheSameAsItLaysOut) {
  const TextStyle style{.size = 40};
  const float width = PreferredWidth("Submit look", style);
  EXPECT_NEAR(width, 223, 8);  // as in the pictures of the look
  EXPECT_EQ(LayOutText("Submit look", style, {width, 0}).lines.size(), 1u);
  // One unit less than the preferred width is already too narrow, so the text breaks at its space.
  // This pins measuring and layout to the same sums.
  EXPECT_EQ(LayOutText("Submit look", style, {width - 1, 0}).lines.size(), 2u);
  EXPECT_NEAR(PreferredHeight("Submit look", style, width - 1), 2 * PreferredHeight("Submit look", style, 0),
              0.01f);
  EXPECT_EQ(PreferredWidth("", style), 0);
}

TEST_F(TextLayoutTest, BreaksLinesWhereTheLanguageAllows) {
  const TextStyle style{.size = 30, .isBold = false};
  // A closing newline leaves an empty last line, hence "a/b/". The narrow no-break space takes
  // "tenue" along with its question mark, and a soft hyphen stays at the end of the line that it
  // breaks. In the last case the comma may not begin a line, so the character before it moves down
  // too.
  const struct {
    const char* text;
    float width;
    const char* expected;
  } cases[] = {
      {"Wear it home, or change back", 260, "Wear it home, or/change back"},
      {"a\nb\n", 300, "a/b/"},
      {"Garder cette tenue\u202F?", 270, "Garder cette/tenue\u202F?"},
      {"Wohnungs\u00ADeinrichtung", 200, "Wohnungs\u00AD/einrichtung"},
      {"Wohnungs\u00ADeinrichtung", 500, "Wohnungs\u00ADeinrichtung"},
      {"元の服に着替えるかを選べます。", 340, "元の服に着替えるかを/選べます。"},
      {"ああああああ、ああ", 170, "あああああ/あ、ああ"},
  };
  for (const auto& item : cases) EXPECT_EQ(Lines(item.text, style, item.width), item.expected);
}

TEST_F(TextLayoutTest, NeverBeginsALineWithWhatBelongsToTheOneBefore) {
  // Looping over a literal also visits its closing zero, which the condition in the loop skips.
  for (const char32_t character : U"、。ーっゃッ」？")
    if (character) EXPECT_EQ(BreakBetween(U'あ', character), LineBreak::Never);
  EXPECT_EQ(BreakBetween(U'「', U'あ'), LineBreak::Never);
  EXPECT_EQ(BreakBetween(U'3', U'個'), LineBreak::Never);
  EXPECT_EQ(BreakBetween(U'を', U'選'), LineBreak::Good);
}

TEST_F(TextLayoutTest, ShrinksBeforeItCuts) {
  // With one line allowed, the space is no way out: the text must shrink or be cut.
  TextStyle style{.size = 40, .smallestSize = 34, .maxLines = 1};
  const float width = PreferredWidth("Look behalten", style);
  const TextLayout smaller = LayOutText("Look behalten", style, {width * 0.9f, 60});
  EXPECT_FALSE(smaller.isCut);
  EXPECT_EQ(smaller.lines.size(), 1u);
  // 0.9 of the width needs 0.9 of the size: 40 * 0.9 = 36, still above the smallest size.
  EXPECT_NEAR(smaller.fontSize, 36, 0.5f);
  // 0.6 of the width would need size 24, below the smallest 34, so the size stops at 34 and the
  // text is cut to fit.
  const TextLayout cut = LayOutText("Look behalten", style, {width * 0.6f, 60});
  EXPECT_TRUE(cut.isCut);
  EXPECT_EQ(cut.fontSize, 34);
  EXPECT_LE(cut.size.x, width * 0.6f);
}

TEST_F(TextLayoutTest, AlignsInItsBox) {
  // Heights count upwards: in a box of 200 by 100, text at the top has its upper edge at 100, and
  // text at the bottom starts at 0.
  const auto place = [](TextAcross across, TextUpright upright) {
    return LayOutText("Hi", {.size = 20, .across = across, .upright = upright}, {200, 100}).lines[0].place;
  };
  const Rect upperLeft = place(TextAcross::Left, TextUpright::Top),
             middle = place(TextAcross::Center, TextUpright::Middle),
             lowerRight = place(TextAcross::Right, TextUpright::Bottom);
  EXPECT_FLOAT_EQ(upperLeft.x, 0);
  EXPECT_FLOAT_EQ(upperLeft.Top(), 100);
  EXPECT_FLOAT_EQ(middle.Center().x, 100);
  EXPECT_FLOAT_EQ(middle.Center().y, 50);
  EXPECT_FLOAT_EQ(lowerRight.Right(), 200);
  EXPECT_FLOAT_EQ(lowerRight.y, 0);
}

TEST_F(TextLayoutTest, GivesAllDigitsOneWidthWhenAsked) {
  const TextStyle counter{.size = 31, .hasEqualDigits = true};
  // Both have four digits and a colon, so only the widths of the digits can make a difference.
  EXPECT_FLOAT_EQ(PreferredWidth("11:11", counter), PreferredWidth("08:40", counter));
  EXPECT_NE(PreferredWidth("11:11", {.size = 31}), PreferredWidth("08:40", {.size = 31}));
}

TEST_F(TextLayoutTest, PutsTheCursorAfterTypedSpacesToo) {
  // Place 3 is behind the last character, and the space must still move the cursor on, or typing
  // it would show nothing.
  const TextLayout text = LayOutText("ab ", {.size = 30, .wraps = false, .isRich = false}, {300, 40});
  EXPECT_EQ(CursorPlace(text, 0).x, 0);
  EXPECT_LT(CursorPlace(text, 1).x, CursorPlace(text, 2).x);
  EXPECT_LT(CursorPlace(text, 2).x, CursorPlace(text, 3).x);
}

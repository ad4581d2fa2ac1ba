/*
 * Parses marked-up strings and compares the resulting spans, written out as short text by
 * Describe, with what is expected. A span holds offsets into the plain text for what is shown, and
 * a separate offset into the marked text.
 */
#include "engine/draw/rich_text.h"

#include <gtest/gtest.h>

#include "engine/base/named_color.h"
#include "engine/draw/vertex_2d.h"

static std::string Describe(const RichText& text) {  // {plain|size|color|bold slanted underlined|sprite}...
  std::string result;
  for (const RichSpan& span : text.spans) {
    // Room for eight hex digits and the closing zero.
    char color[12];
    std::snprintf(color, sizeof color, "%08x", span.color);
    // A color of 0 means that none was set, so it is left out.
    result += "{" + text.plain.substr(span.begin, span.end - span.begin) + "|" +
              std::to_string(int(span.size)) + (span.color ? std::string("|") + color : "") +
              (span.isBold ? " b" : "") + (span.isSlanted ? " i" : "") + (span.isUnderlined ? " u" : "") +
              (span.sprite.empty() ? "" : " " + span.sprite) + "}";
  }
  return result;
}

// Colors come out with red in the lowest byte: #0000FF gives ffff0000 and red "berry" ff0000ff.
// Sizes build on the one around them, so +4 inside 30 is 34, and 50% of the base 20 is 10. Unknown
// or unmatched marks stay as text.
TEST(RichText, ObeysMarksAndKeepsWhatIsNone) {
  SetNamedColor("berry", {1, 0, 0, 1});
  const struct {
    const char *text, *expected;
  } cases[] = {
      {"plain", "{plain|20}"},
      {"a<color=#0000FF>b<color=berry>c</color>d</color>e",
       "{a|20}{b|20|ffff0000}{c|20|ff0000ff}{d|20|ffff0000}{e|20}"},
      {"<size=30>a<size=+4>b</size></size><size=50%>c", "{a|30}{b|34}{c|10}"},
      {"<b>a<i>b</b>c</i><u>d", "{a|20 b}{b|20 b i}{c|20 i}{d|20 u}"},
      {"a<br>b", "{a|20}{\n|20}{b|20}"},
      {"<size=+5><sprite=\"Items\" name=\"coin\"></size>3", "{\uFFFC|25 Items/coin}{3|20}"},
      {"<sprite name=\"icons/star\">", "{\uFFFC|20 icons/star}"},
      {"2 < 3 <3 a<b <what> </b> <color=nosuch>x", "{2 < 3 <3 a<b <what> </b> <color=nosuch>x|20}"},
      {"", ""},
  };
  for (const auto& item : cases)
    EXPECT_EQ(Describe(ParseRichText(item.text, 20, false)), item.expected) << item.text;
}

TEST(RichText, KnowsWhereInTheMarkedTextEachSpanBegan) {
  const RichText text = ParseRichText("ab<b>cd</b>", 20, false);
  ASSERT_EQ(text.spans.size(), 2u);
  // "ab<b>" takes five bytes, so "c" is at 5 in the marked text, though at 2 in the plain one.
  EXPECT_EQ(text.spans[1].source, 5u);
}

#include <gtest/gtest.h>

#include <algorithm>
#include <filesystem>
#include <fstream>

#include "tests/source_folder.h"
#include "tools/art/drawing.h"
#include "tools/art/sources.h"

namespace fs = std::filesystem;

TEST(Art, ABrokenPictureIsNamedAndTheRestIsDrawn) {
  const fs::path folder = fs::path(testing::TempDir()) / "broken_art";
  fs::remove_all(folder);
  fs::create_directories(folder / "art/ui");
  fs::create_directories(folder / "style");
  const auto write = [&](const char* name, const char* text) { std::ofstream(folder / name) << text; };
  write("style/style.json", R"({"colours": {"ink": "#3A2740"}})");
  write("art/shared.xml", "");
  write("art/ui/frames.xml", R"(<frames><frame name="good" size="20 10" radius="5" fill="ink"/>
                                <frame name="bad" size="20 10" fill="inkk"/></frames>)");
  write("art/good.svg", R"(<svg xmlns="http://www.w3.org/2000/svg" width="8" height="6"/>)");
  write("art/cut.svg", "<svg width=\"8\"\nheight=\"6\"><path d=");
  write("art/odd.svg", "<svg width=\"8\" height=\"6\">\n\n<path fill=\"#zFFF6E6\"/></svg>");

  Problems problems;
  const std::vector<Picture> pictures = FindPictures(folder / "", folder / "built", problems);
  const std::vector<Pixels> drawn = DrawAll(pictures, folder / "drawn", problems);
  ASSERT_EQ(pictures.size(), 2);
  EXPECT_EQ(pictures[0].name, "good");
  EXPECT_EQ(drawn[0].width, 8);
  EXPECT_EQ(pictures[1].name, "ui/good");
  EXPECT_EQ(drawn[1].rgba[drawn[1].width * 5 + 10], 0xFF40273A);
  ASSERT_EQ(problems.size(), 3);
  std::ranges::sort(problems);  // the files of a folder come in any order
  const char* const expected[] = {"cut.svg: line 2", "odd.svg: line 3: #zFFF6E6 is no colour",
                                  "frame bad: unknown colour \"inkk\""};
  for (int i = 0; i < 3; ++i) EXPECT_NE(problems[i].find(expected[i]), std::string::npos) << problems[i];
}

// A 9-slice whose corners leave no middle can't be stretched.
TEST(Art, BordersOfAllSpritesLeaveAMiddle) {
  Problems problems;
  const std::string content = SourceFile("/content");
  for (const Picture& picture : FindPictures(content, "", problems)) {
    if (!picture.border.Any()) continue;
    const Pixels drawn = Draw(picture);
    const Edges& border = picture.border;
    EXPECT_LT((border.left + border.right) * picture.scale, drawn.width) << picture.name;
    EXPECT_LT((border.top + border.bottom) * picture.scale, drawn.height) << picture.name;
  }
  EXPECT_EQ(problems, Problems());
}

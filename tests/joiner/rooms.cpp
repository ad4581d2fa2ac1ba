#include "tools/joiner/collection.h"

#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>
#include <set>

#include "engine/draw/picture.h"
#include "tests/source_folder.h"
#include "tools/joiner/painter.h"

static const std::string content = SourceFile("/content");

static Collection Shipped() {
  return {content + "/furniture", content + "/style/style.json", SourceFile("/build/content")};
}

TEST(Joiner, EveryShippedPieceBuilds) {
  const Collection collection = Shipped();
  std::set<std::string> names;
  for (const Description& piece : collection.All()) {
    EXPECT_TRUE(names.insert(piece.id).second) << piece.id << " is there twice";
    if (piece.pieces.empty()) continue;
    const Interior room = collection.Build(piece.id);
    EXPECT_FALSE(room.things.empty() && room.panes.empty()) << piece.id;
    for (const Thing& thing : room.things)
      for (const Corner& corner : thing.solid.corners)
        ASSERT_TRUE(std::isfinite(glm::length(corner.position) + glm::length(corner.normal))) << piece.id;
  }
}

TEST(Joiner, MistakesNameThePieceAndItsSolid) {
  const std::string folder = testing::TempDir() + "/furniture";
  std::filesystem::create_directories(folder);
  struct {
    const char *text, *says;
  } const cases[] = {
      {"chair main=#FFFFFF / box sise=4,4,4", "chair, box: unknown word sise"},
      {"chair main=#FFFFFF / bocks", "chair, bocks: there is no solid called bocks"},
      {"chair main=#FFFFFF / box colour=blurple", "chair, box: there is no colour called blurple"},
      {"chair main=#FFFFFF / turn by=\"3,0\"", "chair, turn: a line needs two points: 3,0"},
      {"chair main=#FFFFFF / chair", "contains itself"},
  };
  for (const auto& [text, says] : cases) {
    std::ofstream(folder + "/pieces.txt") << text << "\ncolours gold=#F2BE5C ivory=#FFF6EA\n";
    const Collection collection(folder, content + "/style/style.json", "");
    try {
      collection.Build("chair");
      ADD_FAILURE() << text;
    } catch (const std::exception& mistake) {
      EXPECT_NE(std::string(mistake.what()).find(says), std::string::npos) << mistake.what();
    }
  }
}

TEST(Joiner, WallAndFloorKeepLightAndColourApart) {
  const Room painted = Paint(Shipped().Build("home"), {{0, 108, 550}}, .5f, "");
  for (const char* name : {"wall", "floor"}) {
    const auto part = std::ranges::find(painted.parts, name, &RoomPart::surface);
    ASSERT_NE(part, painted.parts.end()) << name;
    EXPECT_EQ(part->kind, RoomPart::Surface);
    ASSERT_GE(part->picture, 0);
    Picture light;
    ASSERT_TRUE(DecodePng(painted.pictures[size_t(part->picture)], light));
    const auto [dark, bright] = std::ranges::minmax(light.pixels);
    EXPECT_LT(dark + 30, bright) << name;  // furniture throws shade, the window light
  }
}

// Every garment that is described was made, fits the figure, and has an icon that fills its frame.
#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>

#include "engine/draw/model_file.h"
#include "engine/draw/picture.h"
#include "tests/source_folder.h"

namespace fs = std::filesystem;

namespace {

// Later paths are joined to this with a plain +, hence the slash at its end.
const std::string built = SourceFile("/build/content/");

std::vector<std::string> Garments() {
  std::vector<std::string> ids;
  for (const auto& file : fs::directory_iterator(SourceFile("/content/garments"))) {
    std::ifstream in(file.path());
    // The extension is part of the loop's condition, so other files are passed over without
    // reading a line.
    for (std::string line; file.path().extension() == ".txt" && std::getline(in, line);) {
      // The id ends at the first space: "Dress_X | Pink" gives "Dress_X". Without a space, find
      // returns npos and the whole line is the id.
      if (!line.empty() && line[0] != '#') ids.push_back(line.substr(0, line.find(' ')));
    }
  }
  return ids;
}

}  // namespace

TEST(Garments, FitTheFigure) {
  const Model body = ReadModel(built + "models/Body.model");
  for (const std::string& id : Garments()) {
    const Model model = ReadModel(built + "models/" + id + ".model");
    // Three indices make a triangle, so this asks for more than 300 of them.
    EXPECT_GT(model.indices.size(), 900u) << id;
    // There is one entry for each vertex of the body, so another count means that the body has
    // changed since the fitting.
    EXPECT_EQ(model.covers.size(), body.vertices.size()) << id << " was fitted to another body";
    EXPECT_EQ(model.anchors.size(), model.vertices.size()) << id;
    for (const ModelAnchor& anchor : model.anchors) {
      // Corners are indices into the body's vertices, not the garment's. An ASSERT ends the whole
      // test at the first bad one, rather than telling thousands.
      for (const uint16_t corner : anchor.corner) ASSERT_LT(corner, body.vertices.size()) << id;
    }
    for (const ModelVertex& vertex : model.vertices) {
      for (const uint8_t bone : vertex.bone) ASSERT_LT(bone, body.bones.size()) << id;
      for (const float place : vertex.position) ASSERT_LT(std::abs(place), 1300) << id;  // also not a number
      // The hundredth above 1 leaves room for rounding.
      for (const float place : vertex.normal) ASSERT_LE(std::abs(place), 1.01f) << id;
    }
  }
}

TEST(Garments, HaveIconsThatFillTheirFrame) {
  for (const std::string& id : Garments()) {
    std::ifstream in(built + "icons/" + id + ".png", std::ios::binary);
    const std::string file{std::istreambuf_iterator<char>(in), {}};
    Picture icon;
    ASSERT_TRUE(DecodePng(file, icon)) << id;
    ASSERT_EQ(icon.width, 256) << id;
    // The bounds start inside out. If nothing is drawn they stay so, and -1 - 256 = -257 fails as
    // too small.
    int left = 256, right = -1, top = 256, bottom = -1;
    for (int y = 0; y < icon.height; ++y) {
      for (int x = 0; x < icon.width; ++x) {
        // Pixels that are almost clear don't count as drawn.
        if (icon.At(x, y)[3] < 8) continue;
        left = std::min(left, x), right = std::max(right, x);
        top = std::min(top, y), bottom = std::max(bottom, y);
      }
    }
    // At least four pixels stay empty on each side: 0 to 3 and 252 to 255.
    EXPECT_TRUE(left > 3 && top > 3 && right < 252 && bottom < 252) << id << " is cut off";
    // The longer side decides, so a long, thin piece passes.
    EXPECT_GT(std::max(right - left, bottom - top), 215) << id << " is too small";
  }
}

TEST(HairStyles, AreNoHeavierThanAHead) {
  for (const auto& file : fs::directory_iterator(built + "models"))
    if (file.path().filename().string().starts_with("HairStyle_"))
      EXPECT_LT(ReadModel(file.path()).indices.size() / 3, 6000u) << file.path().filename();
}

TEST(EyeMakeup, IsDrawnAroundHerEyes) {
  std::ifstream in(SourceFile("/content/wardrobe/makeup.txt"));
  int count = 0;
  for (std::string line; std::getline(in, line);) {
    if (line.find("| EyeMakeup") == line.npos) continue;
    const std::string id = line.substr(0, line.find(' '));
    EXPECT_TRUE(fs::exists(built + "makeup/" + id + ".png")) << id << " is missing in eye_makeup.svg";
    ++count;
  }
  // Without this the test would pass when the sheet can't be opened or no line matches.
  EXPECT_GT(count, 0);
}

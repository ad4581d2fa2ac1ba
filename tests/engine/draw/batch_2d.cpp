/*
 * Checks 2D drawing by what a batch collects and by what comes out. Batch2DTest looks at the
 * positions and colours of the vertices and opens no window. Batch2DPicture opens one offscreen,
 * draws and reads pixels back; its tests are skipped where the Gpu is off. The atlas is tried
 * there over several frames: what finds no room after one BeginFrame is asked for again after the
 * next.
 */
#include "engine/draw/batch_2d.h"

#include <gtest/gtest.h>

#include "engine/device/window.h"
#include "engine/draw/drawing.h"
#include "tests/source_folder.h"

// The area that the collected triangles cover, of the batch's vertices in order: four corners a quad.
static Rect Bounds(const std::vector<Vertex2D>& vertices) {
  // Starts inside out, so the first vertex sets all four sides; no vertices give a negative size.
  float left = 1e9f, right = -1e9f, bottom = 1e9f, top = -1e9f;
  for (const Vertex2D& vertex : vertices) {
    left = std::min(left, vertex.x), right = std::max(right, vertex.x);
    bottom = std::min(bottom, vertex.y), top = std::max(top, vertex.y);
  }
  return {left, bottom, right - left, top - bottom};
}

class Batch2DTest : public testing::Test {
 protected:
  Batch2DTest() { batch.Begin(atlas, 400, 400); }
  Atlas atlas;
  Batch2D batch;
  // A frame of 40 x 30 with borders of 10, and a shadow that reaches 4 below.
  const Sprite frame{
      .name = "frame", .width = 40, .height = 34, .border = {10, 14, 10, 10}, .outset = {0, 4, 0, 0}};
};

TEST_F(Batch2DTest, KeepsTheBordersOfASlicedSprite) {
  // Makes three by three quads. The outset adds 4 at the bottom, so the rows run from 96 to 180;
  // the lower border of 14 ends at 110 and the upper one of 10 begins at 170.
  batch.Image({100, 100, 200, 80}, frame);
  ASSERT_EQ(batch.Vertices().size(), 9 * 4u);
  EXPECT_EQ(Bounds(batch.Vertices()), (Rect{100, 96, 200, 84}));  // the shadow lies outside the frame
  std::vector<float> columns, rows;
  for (const Vertex2D& vertex : batch.Vertices()) columns.push_back(vertex.x), rows.push_back(vertex.y);
  for (std::vector<float>* lines : {&columns, &rows}) {
    std::sort(lines->begin(), lines->end());
    lines->erase(std::unique(lines->begin(), lines->end()), lines->end());
  }
  EXPECT_EQ(columns, (std::vector<float>{100, 110, 290, 300}));
  EXPECT_EQ(rows, (std::vector<float>{96, 110, 170, 180}));
}

TEST_F(Batch2DTest, FillsASlicedSpriteWithoutStretchingIt) {
  // A quarter of 200 is 50; the height stays, as the picture is cut, not squeezed.
  batch.Image({100, 100, 200, 80}, frame, {}, {.fill = ImageFill::Right, .amount = 0.25f});
  EXPECT_EQ(Bounds(batch.Vertices()), (Rect{100, 96, 50, 84}));
}

TEST_F(Batch2DTest, ClipsNestedAreasAndDropsWhatIsOutside) {
  batch.PushClip({50, 50, 100, 100});
  // Only what both areas share is left: 100 to 150 across and 50 to 150 up. The small square at
  // 200 lies in the second area alone, so it adds nothing until both are popped.
  batch.PushClip({100, 0, 200, 200});
  batch.Fill({0, 0, 400, 400}, {});
  EXPECT_EQ(Bounds(batch.Vertices()), (Rect{100, 50, 50, 100}));
  const std::size_t count = batch.Vertices().size();
  batch.Fill({200, 60, 20, 20}, {});
  EXPECT_EQ(batch.Vertices().size(), count);
  batch.PopClip();
  batch.PopClip();
  batch.Fill({200, 60, 20, 20}, {});
  EXPECT_EQ(batch.Vertices().size(), count + 4);
}

TEST_F(Batch2DTest, FadesAtSoftEdgesAndClipsTurnedAreas) {
  batch.PushClip({100, 100, 100, 100}, {.left = 20});
  batch.Fill({0, 0, 400, 400}, {});
  // The top byte is alpha. Corners stand at both ends of the fade, 100 and 120, so 110 parts the
  // clear ones from the solid ones.
  for (const Vertex2D& vertex : batch.Vertices()) EXPECT_EQ(vertex.color >> 24, vertex.x < 110 ? 0u : 255u);
  batch.PopClip();

  batch.Begin(atlas, 400, 400);
  batch.SetPlace(Matrix4::Placement({200, 200, 0}, Quaternion::Euler({0, 0, 45}), {1, 1, 1}));
  // The area is turned by the place set at this moment and stays turned when the place is reset. A
  // square of 100 standing on its corner is 100 * 1.414 wide.
  batch.PushClip({-50, -50, 100, 100});
  batch.SetPlace({});
  batch.Fill({0, 0, 400, 400}, {});
  EXPECT_NEAR(Bounds(batch.Vertices()).width, 141.4f, 0.1f);
}

TEST_F(Batch2DTest, KeepsTheColoursOfClippedTriangles) {
  const FreeVertex corners[] = {
      {{0, 0}, {}, {1, 0, 0, 1}}, {{200, 0}, {}, {0, 0, 0, 1}}, {{0, 200}, {}, {1, 0, 0, 1}}};
  const std::uint16_t indices[] = {0, 1, 2};
  // Cuts a rectangle out of the triangle, clear of its slope, hence four corners. Red falls from 1
  // at x = 0 to 0 at x = 200, so a corner at 50 has to keep 0.75 of it.
  batch.PushClip({50, 0, 50, 50});
  batch.Triangles(corners, indices, nullptr);
  ASSERT_EQ(batch.Vertices().size(), 4u);
  for (const Vertex2D& vertex : batch.Vertices())
    EXPECT_NEAR(vertex.color & 255, 255 * (1 - vertex.x / 200), 1);
}

// ---- What really comes out, compared by the mean colour of places

class Batch2DPicture : public testing::Test {
 protected:
  Batch2DPicture() {
    Window::Open(WindowMode::Offscreen, 300, 300, "test");
    Drawing::Open(SourceFile("/build/content"));
  }
  ~Batch2DPicture() override {
    Drawing::Close();
    Window::Close();
  }
  // Averages size x size pixels, of which x and yFromTop name the upper left one.
  static std::string MeanColor(const Picture& picture, int x, int yFromTop, int size = 8) {
    float sum[3] = {};
    for (int row = 0; row < size; ++row)
      for (int column = 0; column < size; ++column)
        for (int channel = 0; channel < 3; ++channel)
          sum[channel] += float(picture.At(x + column, yFromTop + row)[channel]) / 255 / float(size * size);
    return Color{sum[0], sum[1], sum[2]}.ToHex();
  }
  static void ExpectNear(const std::string& shown, const char* wanted) {
    Color a, b;
    Color::Parse("#" + shown, a);
    Color::Parse(wanted, b);
    EXPECT_LT(std::abs(a.r - b.r) + std::abs(a.g - b.g) + std::abs(a.b - b.b), 0.06f)
        << shown << " is not " << wanted;
  }
};

TEST_F(Batch2DPicture, GlyphsThatFoundNoRoomComeWithTheNextFrame) {
  if (!Gpu::IsOn()) GTEST_SKIP() << "this machine can't draw";
  Atlas atlas;
  const std::uint16_t letter = Fonts::Shape("M", FontFace::Bold)[0].glyph;
  const auto countMissing = [&](int from, int count) {
    int missing = 0;
    // Each size is a glyph of its own to the atlas, so ranges that don't overlap ask for new ones
    // each time. A width of 0 means that it isn't there yet.
    for (int i = from; i < from + count; ++i)
      missing += atlas.Find({.face = FontFace::Bold, .glyph = letter, .size = 200 + i / 16.0f}).width == 0;
    return missing;
  };
  EXPECT_EQ(countMissing(0, 60), 0);
  atlas.BeginFrame();
  EXPECT_GT(countMissing(100, 70), 0);  // more than one frame can take
  atlas.BeginFrame();
  EXPECT_EQ(countMissing(100, 70), 0);
  // The count doesn't matter here; asking is what lets the next frame make room.
  countMissing(200, 160);  // more than a layer holds
  atlas.BeginFrame();
  EXPECT_EQ(countMissing(200, 160), 0);
}

// Else a full screen would be unpacked and written again in each frame.
TEST_F(Batch2DPicture, WhatAFullScreenShowsIsDrawnOnce) {
  if (!Gpu::IsOn()) GTEST_SKIP() << "this machine can't draw";
  Atlas atlas;
  const std::uint16_t letter = Fonts::Shape("M", FontFace::Bold)[0].glyph;
  const auto show = [&] {
    std::vector<AtlasGlyph> places;
    for (int i = 0; i < 150; ++i)
      places.push_back(atlas.Find({.face = FontFace::Bold, .glyph = letter, .size = 200 + i / 16.0f}));
    return places;
  };
  // Gives the atlas time to settle before places are compared.
  for (int frame = 0; frame < 8; ++frame) {
    atlas.BeginFrame();
    show();
  }
  const std::vector<AtlasGlyph> before = show();
  atlas.BeginFrame();
  const std::vector<AtlasGlyph> after = show();
  EXPECT_FALSE(atlas.IsShort());
  for (std::size_t i = 0; i < before.size(); ++i) {
    EXPECT_GT(after[i].width, 0);
    EXPECT_TRUE(before[i].layer == after[i].layer && before[i].x == after[i].x && before[i].y == after[i].y);
  }
}

TEST_F(Batch2DPicture, LargeSpritesTakeNoRoomFromOthers) {
  if (!Gpu::IsOn()) GTEST_SKIP() << "this machine can't draw";
  Atlas atlas;
  for (const char* name :
       {"treasure/rope", "fortune_wheel/golden_wheel_03", "week/window", "contest/premium_tall", "phone/rim",
        "vip/ribbons", "look/glass", "treasure/case", "week/umbrella"})
    EXPECT_GT(atlas.Find(*Sprites::Find(name)).width, 0) << name;
  EXPECT_FALSE(atlas.IsShort());
}

TEST_F(Batch2DPicture, ShowsSpritesMasksAndTargetsInTheirPlaces) {
  if (!Gpu::IsOn()) GTEST_SKIP() << "this machine can't draw";
  RenderTarget inner(40, 40, {.samples = 4});
  const RenderTarget* before = Gpu::DrawInto(&inner);
  Gpu::Clear({0, 0, 0.5f, 0.5f});  // as it is given
  Gpu::DrawInto(before);
  const Picture read = inner.Read();
  EXPECT_EQ(read.At(5, 5)[2], 128);
  EXPECT_EQ(read.At(5, 5)[3], 128);

  Batch2D& batch = Drawing::BeginFrame({1, 1, 1, 1});
  batch.Image({20, 180, 200, 112}, *Sprites::Find("ui/button_main"));
  batch.PushMask({20, 20, 100, 100}, *Sprites::Find("ui/portrait"));  // a disc
  batch.Fill({20, 20, 100, 100}, {0, 0, 0, 1});
  batch.PopMask();
  // The content counts as already multiplied by its alpha: over white, blue comes to 0.5 + 0.5 = 1
  // and red to 0 + 0.5, which is #7F7FFF.
  batch.Picture({200, 20, 60, 60}, inner.Content());
  Drawing::EndFrame();
  // The button, the masked disc and the picture: the mask takes no draw of its own.
  EXPECT_EQ(batch.DrawCount(), 3);
  const Picture shown = Drawing::Target().Read();
  // Rows count from the top here but from the bottom in the batch: the button's middle at 180 + 56
  // = 236 is row 64, within the rows 60 to 67 that are averaged.
  ExpectNear(MeanColor(shown, 116, 60), "#C5335B");     // the middle of the button
  ExpectNear(MeanColor(shown, 66, 226), "#000000");     // the middle of the disc
  ExpectNear(MeanColor(shown, 22, 182, 4), "#FFFFFF");  // its corner
  ExpectNear(MeanColor(shown, 226, 246), "#7F7FFF");
}

/*
 * Checks that FindCover encloses each visible pixel in rectangles and leaves out empty areas, and
 * that a texture drawn by such parts puts them where the whole picture would have had them.
 */
#include "engine/draw/cover.h"

#include <gtest/gtest.h>

#include "engine/draw/batch_2d.h"

static bool Shows(const Cover& cover, float x, float y) {
  return std::ranges::any_of(cover.parts, [&](const Rect& part) { return part.Contains({x, y}); });
}

TEST(Cover, LeavesOutWhatIsEmpty) {
  constexpr int size = 500;
  Picture hoop(size, size);
  for (int y = 0; y < size; ++y)
    for (int x = 0; x < size; ++x) {
      const float fromMiddle = std::hypot(float(x - size / 2), float(y - size / 2));
      hoop.At(x, y)[3] = fromMiddle > 180 && fromMiddle < 200 ? 1 : 0;  // hardly to be seen
    }
  const Cover cover = FindCover(hoop.pixels.data(), size, size);
  EXPECT_FALSE(cover.isOpaque);
  // An alpha of 1 in 255 already counts as visible. Pixel centres are turned into fractions of the
  // picture, as the parts are.
  for (int y = 0; y < size; ++y)
    for (int x = 0; x < size; ++x)
      if (hoop.At(x, y)[3])
        ASSERT_TRUE(Shows(cover, (float(x) + 0.5f) / size, (float(y) + 0.5f) / size)) << x << ", " << y;
  EXPECT_FALSE(Shows(cover, 0.5f, 0.5f));
  EXPECT_FALSE(Shows(cover, 0.01f, 0.01f));

  // Every fourth byte is alpha; with all of them full, one part takes the whole picture.
  for (std::size_t alpha = 3; alpha < hoop.pixels.size(); alpha += 4) hoop.pixels[alpha] = 255;
  const Cover whole = FindCover(hoop.pixels.data(), size, size);
  EXPECT_TRUE(whole.isOpaque);
  EXPECT_EQ(whole.parts, (std::vector<Rect>{{0, 0, 1, 1}}));
}

// The lower right half of a picture whose left third shows nothing.
TEST(Cover, KeepsWhatIsDrawnInItsPlace) {
  Atlas atlas;
  Batch2D batch;
  batch.Begin(atlas, 400, 400);
  Texture texture(300, 300);
  texture.SetCover({.parts = {{1 / 3.f, 0, 2 / 3.f, 0.75f}, {0.5f, 0.75f, 0.5f, 0.25f}}});
  batch.Picture({100, 100, 200, 200}, texture, {}, {0, 0, 1, 0.5f});
  ASSERT_EQ(batch.Vertices().size(), 8u);
  // Half of the texture is drawn, so v = 0.5 lies at the top, y = 300, and v = 1 at the bottom, y
  // = 100. The cover begins at u = 1/3, which is x = 166.7.
  for (const Vertex2D& vertex : batch.Vertices()) {
    EXPECT_NEAR(vertex.x, 100 + 200 * float(vertex.u) / 65535, 0.01f);
    EXPECT_NEAR(vertex.y, 300 - 400 * (float(vertex.v) / 65535 - 0.5f), 0.01f);
    EXPECT_GT(vertex.x, 166);
  }
}

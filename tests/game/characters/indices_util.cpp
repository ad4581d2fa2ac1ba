// The order in which triangles of see-through cloth are drawn.
#include "game/characters/figure/indices_util.h"

#include <gtest/gtest.h>

#include <algorithm>

// Checks how the camera's place becomes a sector number and how each sector gets its own list of
// triangles, sorted from far to near. CalculateDirection picks the sector, and
// CalculateDirectionIndices makes the lists that such a number selects. IndicesData keeps those
// lists by part and direction, and is packed into bytes and read back. Sector 0 lies straight
// ahead along the forward axis, and the numbers grow towards positive x.
TEST(IndicesUtil, TellsInWhichSectorTheCameraStands) {
  const auto sector = [](float degrees, float height = 0) {
    const float way = degrees * DegreesToRadians;
    return IndicesUtil::CalculateDirection({std::sin(way), height, std::cos(way)}, {}, {0, 0, 1}, {0, 1, 0},
                                           8);
  };
  EXPECT_EQ(sector(0), 0);
  // Eight sectors are 45 degrees wide and centred on their directions, so sector 0 reaches to 22.5
  // and 22 still belongs to it.
  EXPECT_EQ(sector(22), 0);
  EXPECT_EQ(sector(45, 3), 1);  // how high it stands doesn't matter
  EXPECT_EQ(sector(-45), 7);
  EXPECT_EQ(sector(180), 4);
  // Nothing is left of the direction once height is ignored, and the answer has to be 0 all the
  // same.
  EXPECT_EQ(IndicesUtil::CalculateDirection({0, 5, 0}, {}, {0, 0, 1}, {0, 1, 0}, 8), 0);  // right above
}

TEST(IndicesUtil, DrawsWhatIsFarFirst) {
  // Two triangles, one behind her and one before her.
  const std::vector<Vector3> vertices{{0, 0, -1}, {1, 0, -1}, {0, 1, -1}, {0, 0, 1}, {1, 0, 1}, {0, 1, 1}};
  // The nearer triangle, at z = 1, comes first in made. From the front the one at z = -1 must be
  // drawn first, which gives fromFront; from behind, made is right already.
  const IndexList made{3, 4, 5, 0, 1, 2}, fromFront{0, 1, 2, 3, 4, 5};
  const std::vector<IndexList> eight = IndicesUtil::CalculateDirectionIndices(made, vertices, 8, {});
  ASSERT_EQ(eight.size(), 8u);
  EXPECT_EQ(eight[0], fromFront);
  EXPECT_EQ(eight[4], made);
  // With an odd count no sector has an exact opposite. Sector 3 of 7 looks from about 154 degrees,
  // still behind her, so the order is that of made.
  const std::vector<IndexList> seven = IndicesUtil::CalculateDirectionIndices(made, vertices, 7, {});
  ASSERT_EQ(seven.size(), 7u);
  EXPECT_EQ(seven[3], made);
}

TEST(IndicesUtil, KeepsTheOrderOfWhatIsAsFarAway) {
  // Three triangles in a row along z, and one beside them.
  const std::vector<Vector3> corners = {{0, 0, -1}, {0, 1, -1}, {0, 0, 0}, {0, 1, 0},
                                        {0, 0, 1},  {0, 1, 1},  {3, 0, 0}};
  const IndexList triangles = {2, 3, 2, 4, 5, 4, 0, 1, 0, 6, 6, 6};
  const std::vector<IndexList> lists = IndicesUtil::CalculateDirectionIndices(triangles, corners, 4, {});
  ASSERT_EQ(lists.size(), 4u);
  // From the front, 2 3 2 and 6 6 6 are equally far away at z = 0 and keep their order from the
  // input.
  EXPECT_EQ(lists[0], (IndexList{0, 1, 0, 2, 3, 2, 6, 6, 6, 4, 5, 4}));
  // The opposite sector has the first list backwards, triangle by triangle, so the two equally far
  // ones change places here.
  EXPECT_EQ(lists[2], (IndexList{4, 5, 4, 6, 6, 6, 2, 3, 2, 0, 1, 0}));
  EXPECT_EQ(lists[3].front(), 6);  // its opposite has it last
  EXPECT_EQ(lists[1].back(), 6);
  EXPECT_EQ(IndicesUtil::CalculateDirectionIndices(triangles, corners, 3, {}).size(), 3u);
}

TEST(IndicesUtil, TellsTheAngleOfTheNearestSector) {
  // Four sectors are 90 degrees wide: -60 is nearer to 270 than to 0 and gives 3, while 170 is
  // nearest to 180 and gives 2.
  for (const auto& [degrees, index] : {std::pair(0.f, 0), {-30.f, 0}, {-60.f, 3}, {100.f, 1}, {170.f, 2}}) {
    const float turned = degrees * DegreesToRadians;
    float angle = 0;
    EXPECT_EQ(IndicesUtil::CalculateDirection({5 * std::sin(turned), 7, 5 * std::cos(turned)}, {}, {0, 0, 1},
                                              {0, 1, 0}, 4, &angle),
              index)
        << degrees;
    // The angle is measured from straight ahead, not from the middle of the sector: 100 degrees
    // gives 100 and not 10. Its sign is left open.
    EXPECT_NEAR(std::abs(angle), std::abs(degrees), 0.01f);
  }
}

TEST(IndicesUtil, ReadsWhatItPacked) {
  IndicesData data;
  data.SetIndices(2, {{0, 1, 2}, {}, {2, 1, 0}});
  const std::vector<std::uint8_t> bytes = IndicesUtil::SaveIndicesData(data);
  const IndicesData read = IndicesUtil::LoadIndicesData(bytes);
  EXPECT_EQ(read.Directions, 3);
  ASSERT_TRUE(read.GetIndices(2, 2));
  EXPECT_EQ(*read.GetIndices(2, 2), (IndexList{2, 1, 0}));
  // In turn: a list that was stored empty, a direction past the last, a negative one, and a part
  // that was never set. None of them may give a list.
  for (const auto [part, direction] : {std::pair{2, 1}, {2, 3}, {2, -1}, {0, 0}})
    EXPECT_FALSE(read.GetIndices(part, direction)) << part << ' ' << direction;
  // Whatever is cut off: nothing is read rather than half of it.
  for (std::size_t size = 0; size < bytes.size(); ++size)
    EXPECT_EQ(IndicesUtil::LoadIndicesData({bytes.begin(), bytes.begin() + long(size)}).Directions, 0)
        << size;
}

// The order in which triangles of see-through cloth are drawn.
#include "game/characters/figure/indices_util.h"

#include <gtest/gtest.h>

#include <algorithm>

TEST(IndicesUtil, TellsInWhichSectorTheCameraStands) {
  const auto sector = [](float degrees, float height = 0) {
    const float way = degrees * DegreesToRadians;
    return IndicesUtil::CalculateDirection({std::sin(way), height, std::cos(way)}, {}, {0, 0, 1}, {0, 1, 0},
                                           8);
  };
  EXPECT_EQ(sector(0), 0);
  EXPECT_EQ(sector(22), 0);
  EXPECT_EQ(sector(45, 3), 1);  // how high it stands doesn't matter
  EXPECT_EQ(sector(-45), 7);
  EXPECT_EQ(sector(180), 4);
  EXPECT_EQ(IndicesUtil::CalculateDirection({0, 5, 0}, {}, {0, 0, 1}, {0, 1, 0}, 8), 0);  // right above
}

TEST(IndicesUtil, DrawsWhatIsFarFirst) {
  // Two triangles, one behind her and one before her.
  const std::vector<Vector3> vertices{{0, 0, -1}, {1, 0, -1}, {0, 1, -1}, {0, 0, 1}, {1, 0, 1}, {0, 1, 1}};
  const IndexList made{3, 4, 5, 0, 1, 2}, fromFront{0, 1, 2, 3, 4, 5};
  const std::vector<IndexList> eight = IndicesUtil::CalculateDirectionIndices(made, vertices, 8, {});
  ASSERT_EQ(eight.size(), 8u);
  EXPECT_EQ(eight[0], fromFront);
  EXPECT_EQ(eight[4], made);
  const std::vector<IndexList> seven = IndicesUtil::CalculateDirectionIndices(made, vertices, 7, {});
  ASSERT_EQ(seven.size(), 7u);
  EXPECT_EQ(seven[3], made);
}

TEST(IndicesUtil, ReadsWhatItPacked) {
  IndicesData data;
  data.SetIndices(2, {{0, 1, 2}, {}, {2, 1, 0}});
  const std::vector<std::uint8_t> bytes = IndicesUtil::SaveIndicesData(data);
  const IndicesData read = IndicesUtil::LoadIndicesData(bytes);
  EXPECT_EQ(read.Directions, 3);
  ASSERT_TRUE(read.GetIndices(2, 2));
  EXPECT_EQ(*read.GetIndices(2, 2), (IndexList{2, 1, 0}));
  for (const auto [part, direction] : {std::pair{2, 1}, {2, 3}, {2, -1}, {0, 0}})
    EXPECT_FALSE(read.GetIndices(part, direction)) << part << ' ' << direction;
  // Whatever is cut off: nothing is read rather than half of it.
  for (std::size_t size = 0; size < bytes.size(); ++size)
    EXPECT_EQ(IndicesUtil::LoadIndicesData({bytes.begin(), bytes.begin() + long(size)}).Directions, 0)
        << size;
}
